/*
 * Looks a word up in the cached file and, failing that, asks the game server, then shows the
 * outcome in the definition window. A reply ends in StoreNewDef or OnRequestFailure. Two fields
 * steer this: currentlyRequesting holds back a second request, and currentlyRequestedWord tells
 * whether the window still waits, so a definition that comes too late is cached but not shown.
 */
#include "levels/definitions/definition_manager.h"

#include "app/app.h"
#include "engine/base/values/text.h"
#include "engine/storage/files.h"
#include "levels/definitions/definition_window.h"
#include "levels/lv_server_controller.h"
#include "player/player.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_manager.h"

#include <algorithm>

// Skips the leading slash, which leaves "Definitions.def".
static const std::string fileName = LVDefinitionManager::definitionDirectory + 1;

static Ref<DisplayWordDefinition> showDefinitionWindow()
{
    auto flyouts = LVFlyoutManager::Instance();
    return flyouts ? flyouts->ShowUGUIFlyOut<DisplayWordDefinition>() : nullptr;
}

void LVDefinitionManager::displayDefinition(const std::string& word, bool flyout)
{
    const Localization* texts = Localization::instance();
    if (!texts || texts->currentLanguage() != "en") return;
    const std::string lookup = toUpper(word);
    if (const auto known = getStoredWords().find(lookup); known != getStoredWords().end()) {
        GotDefintion(known->second, flyout);
    } else {
        // Another unknown word is dropped while a request is out, and isn't counted as viewed;
        // cached words still open.
        if (currentlyRequesting) return;
        currentlyRequestedWord = lookup;
        if (auto window = showDefinitionWindow()) window->OpenButLoad(word);
        // Must come before RequestWord: without a server the failure runs inside that call and
        // resets the flag. Set afterwards, it would stay true and block the next unknown words.
        currentlyRequesting = true;
        RequestWord(word);
    }
    App::Player()->Properties().LifetimeDefinitionsViewed++;
}

// A word that nobody waits for any more may fail in silence; the next one may be on its way already.
void LVDefinitionManager::RequestWord(const std::string& word)
{
    RequestWordVaidator(
        word, [this](const Json& reply) { StoreNewDef(reply); },
        [this, lookup = toUpper(word)](const Json& reply) {
            if (lookup == currentlyRequestedWord) OnRequestFailure(reply);
        });
}

// Nobody is called back once this manager has gone with its scene.
void LVDefinitionManager::RequestWordVaidator(const std::string& word, Reply callback, Reply failure)
{
    auto server = LVServerController::Instance();
    if (!server) return failure({});
    auto whileHere = [self = Ref(this)](Reply call) {
        return [self, call](const Json& reply) {
            if (self) call(reply);
        };
    };
    server->GetWordDefinition(word, whileHere(std::move(callback)), whileHere(std::move(failure)));
}

void LVDefinitionManager::StopWaitingForRequest()
{
    // With both cleared, a new word can be asked for while the old reply is still on its way.
    currentlyRequestedWord.clear();
    currentlyRequesting = false;
}

void LVDefinitionManager::StoreNewDef(const Json& reply)
{
    Json definition = reply["definition"];
    const std::string lookup = toUpper(definition["lookup"].toText());
    // A reply without a word or a meaning counts as failed and never reaches the cache.
    if (lookup.empty() || definition["definition"].toText().empty()) return OnRequestFailure(reply);
    currentlyRequesting = false;
    definition.set("lookup", lookup);
    StoreWord(lookup, definition);
    if (lookup == currentlyRequestedWord) GotDefintion(definition);
}

void LVDefinitionManager::OnRequestFailure(const Json&)
{
    currentlyRequesting = false;
    // Takes the word and clears it in one step; if it was empty already, no window is told.
    if (std::exchange(currentlyRequestedWord, "").empty()) return;
    if (auto window = showDefinitionWindow()) window->OnFailure();
}

void LVDefinitionManager::GotDefintion(const Json& definition, bool)
{
    if (auto window = showDefinitionWindow()) window->Init(definition);
}

// ------------------------------------------------------------------------------------------------ the file

const std::map<std::string, Json>& LVDefinitionManager::getStoredWords()
{
    if (!loaded) PopulateStoredWords();
    return storedWords;
}

// Each entry stands behind a line break, so one that was cut off by a crash spoils no other.
void LVDefinitionManager::StoreWord(const std::string& word, const Json& definition)
{
    // Read as unsigned, since bytes of accented letters could otherwise be negative and pass for
    // control characters.
    const bool fitsInALine = std::none_of(word.begin(), word.end(), [](unsigned char letter) {
        return letter < ' ' || letter == dictionaryKeySplitter;
    });
    // getStoredWords loads the file first, so a word already in it isn't appended twice.
    if (getStoredWords().contains(word) || !fitsInALine) return;
    storedWords[word] = definition;
    persistentFiles().append(fileName, "\n" + word + dictionaryKeySplitter + definition.write());
}

void LVDefinitionManager::PopulateStoredWords()
{
    storedWords.clear();
    // Set even if the file is missing, which then counts as an empty cache and isn't read again.
    loaded = true;
    for (const std::string& line : splitLines(persistentFiles().read(fileName).value_or(""))) {
        // The first colon ends the word, so those inside the JSON stay with the definition.
        const size_t splitter = line.find(dictionaryKeySplitter);
        if (splitter == std::string::npos) continue;
        if (auto definition = Json::parse(line.substr(splitter + 1)); definition && definition->isObject())
            storedWords.emplace(line.substr(0, splitter), *definition);
    }
}
