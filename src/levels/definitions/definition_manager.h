#pragma once

#include "core/mono_singleton.h"
#include "engine/base/json/json.h"

#include <functional>
#include <map>
#include <string>

// The dictionary: it tells what a word means, in English. Definitions come from the game server, one request
// at a time, and are cached in a file, so that each word is asked for once. A definition is an object with
// "lookup", the word in capitals, "lexical_category" and "definition".
class LVDefinitionManager : public MonoSingletonSelfGenerating<LVDefinitionManager> {
public:
    static constexpr const char* definitionDirectory = "/Definitions.def"; // among the persistent files
    static constexpr char dictionaryKeySplitter = ':';
    using Reply = std::function<void(const Json& reply)>;

    bool currentlyRequesting = false;
    std::string currentlyRequestedWord; // what the open window waits for

    void displayDefinition(const std::string& word, bool flyout = false);
    void RequestWord(const std::string& word);
    void RequestWordVaidator(const std::string& word, Reply callback,
                             Reply failure); // past the cache and the window
    void StopWaitingForRequest();            // the window has gone

    void StoreNewDef(const Json& reply);
    void OnRequestFailure(const Json& reply);
    void GotDefintion(const Json& definition, bool flyout = false);

    const std::map<std::string, Json>& getStoredWords();
    void StoreWord(const std::string& word, const Json& definition);
    void PopulateStoredWords();

private:
    std::map<std::string, Json> storedWords;
    bool loaded = false;
};
