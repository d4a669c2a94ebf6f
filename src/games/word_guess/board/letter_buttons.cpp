/*
 * Builds the letter keys, spreads them over rows and colours them by what is known of the word.
 * onCreate makes a fixed pool of keys once; Initialize gives them the letters of a level and parks
 * the spare ones under an inactive area. A tap goes to InputWord::AddInput, whose RefreshUI comes
 * back to the RefreshUI here to colour the keys. ArrangeButtons keeps the order of the keys in
 * letterButtonSortOrder and hangs their holders into the rows. The invalid word notice belongs
 * here too, and a tap on it clears the row.
 */
#include "games/word_guess/board/letter_buttons.h"

#include "core/util/plugin_extension.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/draw/text/text.h"
#include "engine/motion/fades.h"
#include "engine/scene/template.h"
#include "engine/ui/layout.h"
#include "engine/ui/selectable.h"
#include "games/word_guess/board/input_word.h"
#include "games/word_guess/play/vorrowick_controller.h"
#include "games/word_guess/shorthands.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/pieces.h"
#include "presentation/widgets/placement/transform_behaviours.h"

#include <algorithm>
#include <limits>

// --------------------------------------------------------------------------------------------------- a key

void VRKLetterButton::onCreate()
{
    inputWord = controller().inputWord;
    button->clicked.add(*this, &VRKLetterButton::OnClick);
}

void VRKLetterButton::OnClick()
{
    inputWord->AddInput(_letter);
    SceneObject& face = *rectTransform;
    // A quick second tap would otherwise start its punch from whatever scale the first had
    // reached. The key moves even if the row refuses the letter.
    stopMoves(face);
    face.transform().setScale(1);
    const float size = pressScaleSize;
    punchScale(face, {size, size, size}, pressScaleDuration, 10, pressScaleElasticity);
}

// Sets the letter that a tap types as well as the picture. SetLetter changes only the looks.
void VRKLetterButton::setLetter(const std::string& letter)
{
    _letter = letter;
    SetLetter(letter);
}

void VRKLetterButton::SetLetter(const std::string& letter)
{
    const auto& settings = *letterTileSettings;
    for (const auto& image : {letterSprite, letterShadowSprite}) image->object().setActive(!letter.empty());
    letterSprite->setPicture(letter.empty() ? nullptr : settings.GetLetterSprite(letter.front()));
    letterShadowSprite->setPicture(letter.empty() ? nullptr : settings.GetLetterShadowSprite(letter.front()));
    if (letter.empty()) tileSpriteRenderer->setPicture(settings.tileEmptySprite.get());
}

static Color brighter(Color color)
{
    // Brightens by up to 15 percent without pushing a channel past 1. A strongest channel of 0.8
    // becomes 0.92, while 0.95 stops at 1, with a factor of about 1.05. All three share one
    // factor, which keeps the hue, and 0.001 avoids dividing by zero for black.
    const float most = std::max({color.r, color.g, color.b, 0.001f}), factor = std::min(1.15f, 1 / most);
    return {color.r * factor, color.g * factor, color.b * factor, color.a};
}

void VRKLetterButton::SetHighlight(HighlightState state)
{
    currentHighlightState = state;
    const auto& settings = *letterTileSettings;
    const Color color = state == HighlightState::NotInWord     ? settings.letterButtonNotInWordColor
                        : state == HighlightState::GivenLetter ? settings.letterButtonGivenLetterColor
                                                               : settings.letterButtonDefaultColor;
    // The button gets the colours for its later changes of state, and the shade set below colours
    // the face at once.
    button->colors[size_t(Selectable::State::Normal)] = color;
    button->colors[size_t(Selectable::State::Highlighted)] = brighter(color);
    letterSprite->setAlpha(state == HighlightState::NotInWord ? 0.7f : 1);
    tileSpriteRenderer->setShade(color);
}

void VRKKeyboardInput::onFirstFrame() { wordController = controller(); }

VRKLetterButton& addLetterButton(SceneObject& holder,
                                 const std::shared_ptr<const VRKLetterTileSettings>& settings)
{
    VRKLetterButton* made = nullptr;
    // The key's onCreate uses button, a field that is filled only after add has returned, so all
    // the parts are put together in one go.
    buildTogether([&] {
        SceneObject& root = addFilling(holder, "VRKLetterButton");
        // OnClick scales this inner object, so the punch does not disturb the root, which
        // LagPosition moves.
        SceneObject& moving = addFilling(root, "Moving"); // the root follows its place with a lag
        moving.transform().fillParent(7, 4, 7, 12);
        auto& face = moving.add<Image>();
        face.setPicture(skin("tile/letter"));
        // The same four numbers as the inset of the moving part above; change them together.
        face.inputMargins = {7, 4, 7, 12};
        auto& button = root.add<PieceButton>();
        button.target = face;
        made = &root.add<VRKLetterButton>();
        made->button = button;
        made->tileSpriteRenderer = face;
        made->rectTransform = moving;
        made->letterTileSettings = settings;
        const auto letter = [&](float drop) -> Image& {
            Image& image = addFilling(moving, "Letter").add<Image>();
            // Equal and opposite insets shift the picture down without changing its size: 4 for
            // the shadow, 0 for the letter.
            image.transform().fillParent(0, drop, 0, -drop);
            // The face behind it takes the taps.
            image.takesInput = false;
            image.keepAspect = true;
            return image;
        };
        // Made before the letter, so that the letter is drawn on top of it.
        made->letterShadowSprite = letter(4);
        made->letterShadowSprite->setColor(settings->defaultShadowColor);
        made->letterSprite = letter(0);
        made->letterSprite->setColor(settings->defaultLetterColor);
    });
    return *made;
}

// ------------------------------------------------------------------------------------------------ all keys

void InputLetterButtons::onCreate()
{
    SceneObject& grid = gridLayoutGroup->object();
    // Walks a copy, because destroying a child can change the list it is in.
    for (SceneObject* old : std::vector(grid.children())) old->destroy();
    gridLayoutGroup->fixedColumns = 1;
    for (int i = 0; i < MAX_NUMBER_OF_ROWS; i++) {
        SceneObject& row = addArea(grid, "row " + toText(i));
        auto& layout = row.add<GridLayout>();
        layout.fixedRows = 1;
        layout.align = middle;
        layout.cell = DetermineCellSize();
        letterRows[size_t(i)] = layout;
    }
    SceneObject& unused = addArea(grid, "Unused");
    // Keeps the parking place from taking up a cell among the rows.
    unused.add<LayoutEntry>().ignored = true;
    unusedLettersParent = unused;
    for (int i = 0; i < MAX_NUMBER_OF_BUTTONS; i++) {
        SceneObject& holder = addArea(unused, toText(i), {middle, {}, IdealCellSize});
        VRKLetterButton& button = letterButtonTemplate(holder);
        button.object().setName(button.object().name() + " " + toText(i) + " (Clone)");
        letterButtons[size_t(i)] = button;
        // Keyed by the address of the key, which stays good because levels reuse the pool and
        // don't rebuild it.
        letterButtonLagPositions[&button] = button.object().add<LagPosition>();
    }
    unused.setActive(false);
    invalidWordButton->clicked.add(*this, &InputLetterButtons::ClickedInvalidWordButton);
    ShowInvalidWord(false);
}

// The size is looked at each frame, but the layout is touched only when it has changed.
void InputLetterButtons::onFrame() { OnLayoutResize(); }

void InputLetterButtons::OnLayoutResize()
{
    const Vec2 size = transform().size();
    if (size == lastLayoutsize) return;
    lastLayoutsize = size;
    const Vec2 cell = DetermineCellSize();
    // The outer grid has a single column, so its cell is a whole row: full width, and as high as a
    // key.
    gridLayoutGroup->cell = {size.x, cell.y};
    for (const auto& row : letterRows) row->cell = cell;
}

// Gives the ideal size if a full set of rows and columns fits at that size, otherwise a square of
// the smaller side. With room for 50 by 70 and a larger ideal, the keys become 50 by 50. It counts
// the largest possible grid, so the size does not depend on the number of letters in the level.
Vec2 InputLetterButtons::DetermineCellSize() const
{
    const auto& [left, top, right, bottom] = gridLayoutGroup->padding;
    const Vec2 size = transform().size(), gap = gridLayoutGroup->spacing;
    const float w = (size.x - left - right - float(MAX_PER_ROW - 1) * gap.x) / float(MAX_PER_ROW);
    const float h =
        (size.y - top - bottom - float(MAX_NUMBER_OF_ROWS - 1) * gap.y) / float(MAX_NUMBER_OF_ROWS);
    if (h >= IdealCellSize.y && w >= IdealCellSize.x) return IdealCellSize;
    return {std::min(w, h), std::min(w, h)};
}

void InputLetterButtons::Initialize(const std::string& letters, bool shuffle)
{
    // Letters beyond the size of the pool are dropped.
    numberOfLetters = std::min(int(letters.size()), MAX_NUMBER_OF_BUTTONS);
    for (int i = 0; i < MAX_NUMBER_OF_BUTTONS; i++) {
        VRKLetterButton& button = *letterButtons[size_t(i)];
        const bool used = i < numberOfLetters;
        button.setLetter(used ? letters.substr(size_t(i), 1) : "");
        holderOf(button).setActive(used);
        // Spare keys have to leave their rows before ArrangeButtons runs, since it hides a row
        // only when nothing hangs in it.
        if (!used) holderOf(button).setParent(unusedLettersParent.get(), Keep::Local);
    }
    ArrangeButtons(false, shuffle, false);
    RefreshUI();
    FadeVisible(true);
    ShowInvalidWord(false);
}

int InputLetterButtons::GetMaxPerRow() const
{
    // Rounds up so that the upper rows are the fuller ones: 9 letters make 2 rows with at most 5
    // in each, 14 make 3 rows with at most 5. Up to 6 letters stay in one row.
    const int n = numberOfLetters, rows = n < 7 ? 1 : n <= 12 ? 2 : 3;
    return rows == 1 ? MAX_PER_ROW : std::min((n + rows - 1) / rows, MAX_PER_ROW);
}

// Gives an order in which no place keeps its own index, by drawing again until one turns up. For
// 3, {1, 2, 0} will do, while {0, 2, 1} is thrown away because 0 stayed.
std::vector<int> InputLetterButtons::GetUniqueRandomOrder(int count)
{
    std::vector<int> order;
    // A single item can't change its place, so the loop below would not end.
    if (count < 2) return std::vector(size_t(count), 0);
    const auto keepsOne = [&] {
        for (int i = 0; i < count; i++)
            if (order[size_t(i)] == i) return true;
        return false;
    };
    do {
        std::vector<std::pair<int, int>> keys;
        for (int i = 0; i < count; i++)
            keys.emplace_back(
                sharedRandom().range(std::numeric_limits<int>::min(), std::numeric_limits<int>::max()), i);
        // Sorting the places by random keys shuffles them.
        std::stable_sort(keys.begin(), keys.end(),
                         [](const auto& a, const auto& b) { return a.first < b.first; });
        order.clear();
        for (const auto& [key, place] : keys) order.push_back(place);
    } while (keepsOne());
    return order;
}

void InputLetterButtons::ArrangeButtons(bool animated, bool shuffle, bool garaunteeUnique)
{
    // Rebuilt only when the count changes. A level with as many letters keeps the earlier order,
    // which still holds the same first keys of the pool, now with new letters.
    if (int(letterButtonSortOrder.size()) != numberOfLetters)
        letterButtonSortOrder.assign(letterButtons.begin(), letterButtons.begin() + numberOfLetters);
    if (shuffle && garaunteeUnique) {
        // The new order reads from a copy, as writing in place would lose keys. A, B, C with {1,
        // 2, 0} becomes B, C, A.
        const auto before = letterButtonSortOrder;
        const std::vector<int> order = GetUniqueRandomOrder(numberOfLetters);
        for (size_t i = 0; i < before.size(); i++) letterButtonSortOrder[i] = before[size_t(order[i])];
    } else if (shuffle) {
        PluginExtension::Shuffle(letterButtonSortOrder);
    }
    const size_t perRow = size_t(GetMaxPerRow());
    for (size_t i = 0; i < letterButtonSortOrder.size(); i++) {
        VRKLetterButton& button = *letterButtonSortOrder[i];
        // With the lag on, a key glides to its new place; without it, the key is there at once.
        letterButtonLagPositions[&button]->setEnabled(animated);
        SceneObject& holder = holderOf(button);
        // With 5 in a row, key 7 goes to row 1, place 2.
        holder.setParent(&letterRows[i / perRow]->object(), Keep::Local);
        holder.setSiblingIndex(int(i % perRow));
    }
    // Empty rows are hidden, except while isFTUX() holds.
    for (const auto& row : letterRows)
        row->object().setActive(controller().isFTUX() || !row->object().children().empty());
}

void InputLetterButtons::OnShuffleClicked()
{
    // The third argument asks for an order in which each of two or more keys moves, so a tap
    // visibly changes something.
    ArrangeButtons(true, true, true);
    playSound(LVAudioDefinition::GeneralClip::ShuffleWords);
}

// A letter known to be unneeded keeps that colour even where it would match a given one. The given
// colour depends on the next free place in the row, so InputWord::RefreshUI calls this after
// working that out.
void InputLetterButtons::RefreshUI()
{
    const std::string unneeded = controller().FoundUnneededLetters();
    for (const auto& button : letterButtons) {
        const std::string letter = button->letter();
        if (letter.empty()) continue;
        button->SetHighlight(contains(unneeded, letter) ? HighlightState::NotInWord
                             : highlightGivenLetters && controller().inputWord->IsInputOnGivenLetter(letter)
                                 ? HighlightState::GivenLetter
                                 : HighlightState::Default);
    }
}

void InputLetterButtons::AddLetterNotInWord(char letter)
{
    const std::string one(1, letter);
    // Keeps a letter from being entered twice when it is reported again.
    if (!contains(controller().FoundUnneededLetters(), one)) controller().AddFoundUnneededLetter(one);
    RefreshUI();
}

// Takes small letters too, as the argument is raised to capitals. Spare keys hold "", so an empty
// argument is kept from matching them. Callers have to expect nullptr when no key has the letter.
VRKLetterButton* InputLetterButtons::GetButton(const std::string& letter) const
{
    for (const auto& button : letterButtons)
        if (!letter.empty() && button->letter() == toUpper(letter)) return button.get();
    logError("Tutorial couldn't find letter button '" + letter + "'");
    return nullptr;
}

// --------------------------------------------------------------------------------------------------- looks

void InputLetterButtons::ShowInvalidWord(bool state)
{
    invalidWordButton->setInteractable(state);
    invalidWordButton->object().setActive(state);
    // Copies the row as it stands now, so show the notice before the row is cleared.
    if (state) invalidWordText->setText(controller().inputWord->GetCurrentInput());
}

void InputLetterButtons::ClickedInvalidWordButton() { controller().inputWord->ClearInput(false); }

void InputLetterButtons::FadeVisible(bool state)
{
    CanvasGroup& group = *buttonsCanvasGroup;
    // interactable also records which way the last fade went, so repeating a state does not
    // restart it. Taps are let in or shut out at once, not when the fade ends.
    if (group.interactable != state) {
        stopTweens(group);
        fadeTo(group, state ? 1 : 0, 0.3f);
        group.interactable = state;
        if (state) FixButtonHighlights();
    }
    // Runs even if the keys were already showing, so the notice goes in that case too.
    if (state) ShowInvalidWord(false);
}

void InputLetterButtons::SetVisible(bool state)
{
    stopTweens(*buttonsCanvasGroup);
    buttonsCanvasGroup->setAlpha(state ? 1 : 0);
    // Kept in step with the alpha, because FadeVisible compares against it to decide whether to
    // fade.
    buttonsCanvasGroup->interactable = state;
}

void InputLetterButtons::FixButtonHighlights()
{
    for (const auto& button : letterButtons) {
        // Takes each key through being disabled and enabled again; it ends enabled whatever it was
        // before.
        button->button->setEnabled(false);
        button->button->setEnabled(true);
    }
}
