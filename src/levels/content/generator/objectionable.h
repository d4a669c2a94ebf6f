#pragma once

#include <string>
#include <string_view>
#include <vector>

// The profanity filter: it tells offensive texts from others, by the words of content/data/objectionables.
// Nothing in the game uses it.
class Objectionable {
public:
    static bool Valid(std::string_view words);

private:
    static inline bool initialized = false;
    static inline std::vector<std::string> objectionables;
};

// An empty stub: the list of objectionable words is content, not scraped by the app. Nothing in the game uses
// it.
class ObjectionableScraper {};
