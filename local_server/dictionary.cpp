#include "dictionary.h"

#include "own_definitions.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <sstream>
#include <vector>

namespace game_server {

namespace {

const std::filesystem::path wordnet = "/usr/share/wordnet";

struct Category {
    const char *name, *file;
    std::string_view marks;                                   // by which the counts of senses name it
    std::vector<std::pair<std::string, std::string>> endings; // of a regular form, and of its base
};
const Category categories[] = {
    {"Noun",
     "noun",
     "1",
     {{"s", ""},
      {"ses", "s"},
      {"xes", "x"},
      {"zes", "z"},
      {"ches", "ch"},
      {"shes", "sh"},
      {"men", "man"},
      {"ies", "y"}}},
    {"Verb",
     "verb",
     "2",
     {{"s", ""},
      {"ses", "s"},
      {"xes", "x"},
      {"zes", "z"},
      {"ches", "ch"},
      {"shes", "sh"},
      {"oes", "o"},
      {"ies", "y"},
      {"ed", "e"},
      {"ed", ""},
      {"ing", "e"},
      {"ing", ""}}},
    {"Adjective", "adj", "35", {{"er", "e"}, {"er", ""}, {"est", "e"}, {"est", ""}}},
    {"Adverb", "adv", "4", {}}};

std::vector<std::string> fieldsOf(const std::string& line)
{
    std::istringstream stream(line);
    return {std::istream_iterator<std::string>(stream), {}};
}

// The lines that begin so, found by halving: the files are sorted.
std::vector<std::vector<std::string>> linesStarting(const std::string& file, const std::string& start)
{
    std::ifstream stream(wordnet / file, std::ios::ate);
    std::string line;
    std::streamoff low = 0, high = stream.tellg();
    const auto goToLineAfter = [&](std::streamoff place) {
        stream.clear();
        stream.seekg(place);
        if (place > 0) std::getline(stream, line);
    };
    while (high - low > 1) {
        const std::streamoff middle = (low + high) / 2;
        goToLineAfter(middle);
        (std::getline(stream, line) && line < start ? low : high) = middle;
    }
    std::vector<std::vector<std::string>> found;
    for (goToLineAfter(low); std::getline(stream, line) && (line < start || line.starts_with(start));)
        if (line.starts_with(start)) found.push_back(fieldsOf(line));
    return found;
}

// A sense is a line "OFFSET FILE TYPE COUNT word id word id ... pointers | gloss; "example"". Answers the
// gloss, unless the sense is unfit for this word.
std::optional<std::string> fitGloss(const Category& category, const std::string& offset,
                                    const std::string& word)
{
    std::ifstream stream(wordnet / (std::string("data.") + category.file));
    std::string line;
    std::getline(stream.seekg(std::stol(offset)), line);
    const size_t bar = line.find(" | ");
    if (bar == line.npos) return std::nullopt;
    const std::string head = line.substr(0, bar);
    std::string gloss = line.substr(bar + 3, line.find('"', bar) - (bar + 3));

    // Names and abbreviations are written with capitals.
    if (head.find(' ' + word + ' ') == head.npos && head.find(' ' + word + '(') == head.npos)
        return std::nullopt;
    // Marked as disparaging, a slur, obscene, slang or a trade name.
    for (const char* usage : {";u 06717170", ";u 06718862", ";u 07124340", ";u 07157273", ";u 06845599"})
        if (head.find(usage) != head.npos) return std::nullopt;
    for (const char* sign : {"offensive term", "offensive name", "disparaging", "derogatory", "slur)",
                             "obscene", "vulgar", "sexual", "have sex", "prostitut", "promiscu", "erotic",
                             "genital", "penis", "terroris", "street name", "slang", "terms for money"})
        if (gloss.find(sign) != gloss.npos) return std::nullopt;

    // It may begin with the field that it belongs to, or with how the word is used: "(physics) ".
    for (size_t end = 0; gloss.starts_with('(') && (end = gloss.find(") ")) != gloss.npos;)
        gloss.erase(0, end + 2);
    gloss.erase(0, gloss.find_first_not_of(' '));

    // It may say how another word is used: " (`aged' is pronounced as two syllables)".
    for (size_t start; (start = gloss.find(" (`")) != gloss.npos;)
        gloss.erase(start, gloss.find(')', start) - start + 1);

    constexpr size_t roomOnScreen = 130;
    while (gloss.size() > roomOnScreen && gloss.rfind(';') != gloss.npos) gloss.resize(gloss.rfind(';'));
    gloss.resize(gloss.find_last_not_of(" ;:,.(") + 1);
    std::replace(gloss.begin(), gloss.end(), '`', '\'');
    return gloss;
}

struct Meaning {
    const Category* category;
    std::string base, gloss;
    int count; // how often the base was met as such a word in a body of texts
};

std::optional<Meaning> meaningOf(const std::string& base, const Category& category)
{
    // "word type SENSES ... offset offset", the commonest sense first.
    const auto entry = linesStarting(std::string("index.") + category.file, base + ' ');
    if (entry.empty()) return std::nullopt;
    for (auto offset = entry[0].end() - std::stoi(entry[0].at(2)); offset != entry[0].end(); ++offset) {
        const auto gloss = fitGloss(category, *offset, base);
        if (!gloss) continue;
        int count = 0;
        for (const auto& sense : linesStarting("cntlist.rev", base + '%')) // "word%MARK:... number count"
            if (category.marks.find(sense[0][base.size() + 1]) != category.marks.npos)
                count += std::stoi(sense.at(2));
        return Meaning{&category, base, *gloss, count};
    }
    return std::nullopt;
}

// What the word may be a form of.
std::vector<std::string> basesOf(const std::string& word, const Category& category)
{
    const auto irregular = linesStarting(std::string(category.file) + ".exc", word + ' ');
    if (!irregular.empty()) return {irregular[0].begin() + 1, irregular[0].end()};
    std::vector<std::string> bases;
    for (const auto& [ending, ofBase] : category.endings)
        if (word.ends_with(ending) && !word.ends_with("ss") &&
            word.size() + ofBase.size() >= ending.size() + 3)
            bases.push_back(word.substr(0, word.size() - ending.size()) + ofBase);
    return bases;
}

const OwnDefinition* ownDefinition(const std::string& word)
{
    const auto found = std::ranges::find(ownDefinitions, word, &OwnDefinition::word);
    return found == std::end(ownDefinitions) ? nullptr : found;
}

std::string sentence(std::string text)
{
    text[0] = char(std::toupper(static_cast<unsigned char>(text[0])));
    return text + '.';
}

}

std::optional<Definition> define(std::string word)
{
    for (char& letter : word) letter = char(std::tolower(static_cast<unsigned char>(letter)));
    if (word.empty() || word.find_first_not_of("abcdefghijklmnopqrstuvwxyz") != word.npos)
        return std::nullopt;
    if (const OwnDefinition* known = ownDefinition(word))
        return Definition{known->category, sentence(known->text)};

    std::optional<Meaning> best;
    const auto consider = [&](const std::string& base, const Category& category) {
        if (const auto meaning = meaningOf(base, category);
            meaning && (!best || meaning->count > best->count))
            best = meaning;
    };
    for (const Category& category : categories) consider(word, category);
    // A word that is in use by itself stays itself, ROSE a flower; but EYES are more often two than an
    // opinion.
    if (!best || best->count < 2 || word.ends_with('s'))
        for (const Category& category : categories)
            for (const std::string& base : basesOf(word, category)) consider(base, category);
    if (!best) return std::nullopt;
    Definition found{best->category->name, best->gloss};
    if (const OwnDefinition* known = ownDefinition(best->base)) {
        // HAILS can be a form of the noun or of the verb, HAILED only of the verb.
        const std::string_view its = known->category;
        if (its == found.category || (word.ends_with('s') && (its == "Noun" || its == "Verb")))
            found = {known->category, known->text};
    }
    found.text = sentence(best->base == word ? found.text : "from " + best->base + ": " + found.text);
    return found;
}

}
