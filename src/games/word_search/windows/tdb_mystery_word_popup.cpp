/*
 * Shows a card that points at a word in the list whose letters are still dashes, and explains what
 * the dashes mean. queueIfDue opens the window only when the game screen takes input, such a word
 * exists and seenKey isn't set. Enabling it starts point(), which lines the highlight, arrow and
 * text box up with the word while the window is transparent, then fades it in. Pressing the button
 * stores seenKey, which ends the prompting.
 */
#include "games/word_search/windows/tdb_mystery_word_popup.h"

#include "core/storage/c_player_prefs.h"
#include "engine/base/log.h"
#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "games/word_search/board/word_list.h"
#include "games/word_search/play/word_search_controller.h"
#include "presentation/screens/game_screen_window.h"
#include "presentation/screens/ui_screen_controller.h"
#include "presentation/widgets/placement/following.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"

namespace WordSearch {

void TDBMysteryWordPopup::onCreate() { ContinueButton->clicked.add(*this, &TDBMysteryWordPopup::OnContinue); }

void TDBMysteryWordPopup::onEnable()
{
    // Transparent from the start, since point() needs time before the pieces stand where they
    // belong.
    object().getOrAdd<CanvasGroup>().setAlpha(0);
    startRoutine(point());
}

// A word counts as hidden when its shown text holds an underscore. Gives the first such item in
// list order, or null without a controller, a list or a match. Callers look it up afresh instead
// of keeping the pointer.
static const WordListItem* firstHidden()
{
    const auto controller = WordSearchController::Instance();
    if (controller && controller->CurrentWordList())
        for (const auto& [word, item] : controller->CurrentWordList()->GetWordList())
            if (contains(item->wordText->text(), "_")) return item.get();
    return nullptr;
}

void TDBMysteryWordPopup::queueIfDue()
{
    const auto screens = UIScreenController::Instance();
    const bool inSight = screens && screens->takesInput(UIScreenController::GameScreenId);
    if (inSight && firstHidden() && !CPlayerPrefs::GetBool(seenKey)) showWindow<TDBMysteryWordPopup>();
}

Routine TDBMysteryWordPopup::point()
{
    co_await seconds(0.2f); // until the list is laid out
    // The list can have changed during the wait, so what queueIfDue saw is checked again. hide()
    // leaves seenKey unset, so the window can come up another time.
    if (!firstHidden()) {
        logError("for some reason we didn't find a word with __ in it, this should never be the case");
        hide();
        co_return;
    }
    keepPlaced(object(), [this] {
        const WordListItem* item = firstHidden();
        if (!item) return;
        auto& bar = WordHighlight->transform();
        const Transform& window = object().transform();
        // The item's scene position is turned into the window's local space. Only the width
        // follows the word; the height stays.
        bar.setLocalPosition(window.toLocal(item->transform().position().xy()));
        bar.setSizeDelta({item->transform().size().x, bar.sizeDelta().y});
        Arrow->transform().setAnchoredPosition(bar.anchoredPosition() + Vec2{0, -100});
        auto& box = textBox->transform();
        // With the bar at height 500 the arrow lands at 400 and the box at 70, the same heights
        // that build() gives them.
        box.setAnchoredPosition({box.anchoredPosition().x, Arrow->transform().anchoredPosition().y - 330});
    });
    ContinueButton->setInteractable(false); // nobody dismisses what they can't see yet
    co_await seconds(1.2f);
    ContinueButton->setInteractable(true);
    // Alpha climbs by a tenth a frame and reaches 1 on the tenth step.
    for (int step = 1; step <= 10; step++) {
        object().get<CanvasGroup>()->setAlpha(0.1f * float(step));
        co_await nextFrame();
    }
}

void TDBMysteryWordPopup::OnContinue()
{
    // Stored before closing, so queueIfDue stays quiet from now on.
    CPlayerPrefs::SetBool(seenKey, true);
    CPlayerPrefs::Save();
    hide();
}

void TDBMysteryWordPopup::hide() { FBGWindow::CloseWindow(object()); }

static void build(SceneObject& window, TDBMysteryWordPopup& popup)
{
    window.add<GameScreenWindow>();
    // The word list that it points at has to be seen.
    window.get<LVWindowSetting>()->backgroundType = LVWindowBackgroundType::INVISIBLE;
    Image& veil = addPicture(window, "shape/square"); // sets the card off from the board, which is as light
    veil.transform().fillParent();
    veil.setColor(Color::black().withAlpha(0.4f));
    popup.WordHighlight = addPicture(window, "shape/pill_frame", {middle, {0, 500}, {260, 84}});
    popup.WordHighlight->setColor(palette().accent);
    popup.WordHighlight->takesInput = false;
    popup.Arrow = addIcon(window, "arrow_up", 110, palette().accent, {0, 400});
    popup.Arrow->takesInput = false;
    scaleTo(popup.Arrow->object(), 1.25f, 0.5f).ease(Ease::InOutSine).loops(-1, Repeat::ToAndFro);
    SceneObject& box = addPicture(window, "panel/card", {middle, {0, 70}, {920, 490}}).object();
    popup.textBox = box;
    Text& text = addWords(
        box,
        {"mystery_word_explanation",
         "Some words are hidden. Each dash stands for a letter. Find the word in the grid to reveal it!"},
        46, {top, {0, -36}, {840, 240}});
    text.setWrapping(true);
    popup.ContinueButton =
        addButton(box, {"continue_upper", "CONTINUE"}, ButtonKind::Primary, {bottom, {0, 44}, {480, 136}});
}
static const WindowTemplate<TDBMysteryWordPopup> mysteryWords{build};

} // namespace WordSearch
