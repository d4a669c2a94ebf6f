// The collection's tiles and words.
#include "core/util/mono_utils.h"
#include "engine/base/values/text.h"
#include "engine/ui/selectable.h"
#include "events/alphabet/alphabet_views.h"
#include "presentation/localization/localization.h"

#include <algorithm>

using Rarity = Alphabet2Manager::Rarity;

// The colours stand in the order of the enum, from COMMON to SUPER, and are picked by its number.
// A new rarity needs an entry here and in nameOf, or the index runs past the end.
Color colorOf(Rarity rarity)
{
    static const Color colors[] = {Color::fromHex("#7cc576"), Color::fromHex("#5fb0ee"),
                                   Color::fromHex("#b283ee"), Color::fromHex("#ffb52e")};
    return colors[rarity];
}

std::string nameOf(Rarity rarity)
{
    // Words is here the pair of a text's key and its English wording, not the list of strings that
    // Alphabet2Manager calls by the same name.
    static const Words names[] = {{"common_upper", "COMMON"},
                                  {"uncommon_upper", "UNCOMMON"},
                                  {"rare_upper", "RARE"},
                                  {"super_rare_upper", "SUPER RARE"}};
    return Localization::Localize(names[rarity].key, names[rarity].text);
}

// ---------------------------------------------------------------------------------------------------- tile

void AlphabetTile::onFirstFrame()
{
    const auto letters = Alphabet2Manager::Instance();
    const auto* cell = object().getAbove<Cell>();
    if (!letters) return;
    // The letter of the cell above wins if it is asked for and there is one, then the letter of
    // the video offer, and last the tile of the current level. For that last one the manager's
    // letter has to be set before the first frame of the tile.
    const Rarity rarity = useParentLetter && cell ? letters->GetRarity(cell->letter)
                          : useVideoLetter        ? letters->GetRarity(letters->GetCurrentVideoRewardLetter())
                                                  : letters->GetCurrentRarity();
    // The scale of the cell's letter, or its own where there is none; Setup uses it only with
    // matchParentScale.
    Setup(rarity, cell && cell->getLetter() ? cell->getLetter()->transform().scale() : transform().scale());
}

void AlphabetTile::Setup(Rarity rarity, Vec3 scale)
{
    bgImage->setColor(colorOf(rarity));
    if (matchParentScale) transform().setScale(scale);
}

// Both pictures let input through, so the tile doesn't catch touches meant for the cell it covers.
// The coloured ground is the one that Setup tints.
static const Template tile{"game/shared/tiles/AlphabetTile", [](SceneObject& root) {
                               root.transform().setSize({80, 80});
                               Image& ground = addPicture(root, "tile/white");
                               ground.transform().fillParent(4, 4, 4, 4);
                               ground.takesInput = false;
                               Image& sign = addPicture(root, "picture/letter_box");
                               sign.transform().fillParent(12, 10, 12, 14);
                               sign.keepAspect = true;
                               sign.takesInput = false;
                               root.add<AlphabetTile>().bgImage = ground;
                           }};

// --------------------------------------------------------------------------------------------------- words

void AlphabetWordRegion::Setup(const std::vector<std::string>& collection,
                               const std::vector<std::string>& records)
{
    // Copies are kept because build goes on only at the end of the frame, when the caller's lists
    // may be gone.
    words = collection;
    progress = records;
    startRoutine(build());
}

// Gives one mask for each word, in the order of the second list. With the record "SEA001" the word
// "SEA" gets "001", and without a record "000". The length check is the one CollectTileFromBox
// uses, so both agree on which record belongs to a word.
std::vector<std::string> AlphabetWordRegion::GetLevelProgress(const std::vector<std::string>& records,
                                                              const std::vector<std::string>& ordered)
{
    std::vector<std::string> masks;
    for (const std::string& word : ordered) {
        const size_t count = letterCount(word);
        const auto record = std::find_if(records.begin(), records.end(), [&](const std::string& each) {
            return each.size() == word.size() + count && each.starts_with(word);
        });
        masks.push_back(record == records.end() ? std::string(count, '0') : record->substr(word.size()));
    }
    return masks;
}

Routine AlphabetWordRegion::build()
{
    co_await endOfFrame();
    // Lines of an earlier Setup go first, so it can be called again with new progress.
    for (const auto& line : lines) line->object().destroy();
    lines.clear();
    std::vector<std::string> ordered = words;
    // Short words come first and equal lengths go by the alphabet: "SUN", "TO", "SEA" become "TO",
    // "SEA", "SUN". The comparison has to rank every two different words the same way round, as
    // std::sort demands.
    std::sort(ordered.begin(), ordered.end(), [](const auto& a, const auto& b) {
        return letterCount(a) != letterCount(b) ? letterCount(a) < letterCount(b) : a < b;
    });
    // Made from the sorted list, so that the mask at an index belongs to the word at that index in
    // the loop below.
    const auto masks = GetLevelProgress(progress, ordered);
    numWords = static_cast<int>(ordered.size());
    chooseColumns(ordered);
    for (size_t i = 0; i < ordered.size(); i++) {
        auto& line = *lineTemplate->copy(&object()).get<LineWord>();
        // The answer and cell size are set before the line is measured and built, and the progress
        // comes last because it is shown on the cells that Build makes.
        line.answer = toUpper(ordered[i]);
        line.cellSize = cellSize;
        line.SetLineWidth();
        line.Build(*cellTemplate);
        line.SetProgress(masks[i]);
        for (const auto& cell : line.cells) { // no buttons here, so they aren't greyed out either
            cell->object().get<Button>()->transition = Selectable::Transition::None;
            cell->object().get<Button>()->setInteractable(true);
            cell->object().get<Image>()->takesInput = false;
        }
        line.transform().setScale(1);
        line.transform().setLocalPosition({});
        lines.emplace_back(line);
    }
    SetLinesPosition();
    startRoutine(ScaleToPositionAndFitLate());
}

// The answers were put in upper case by build, so the word is too before comparing. Gives null for
// an unknown word, and also until build has run at the end of the frame.
LineWord* AlphabetWordRegion::lineOf(const std::string& word) const
{
    for (const auto& line : lines)
        if (line->answer == toUpper(word)) return line.get();
    return nullptr;
}
