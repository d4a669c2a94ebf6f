/*
 * Fills event windows and the apple animation with invented data, so that they can be looked at
 * without a running event. The list gets its rows directly, while the puzzle popups read static
 * fields that are set beforehand.
 */
#include "core/date_time_cheat.h"
#include "debug/gallery/samples.h"
#include "engine/base/values/text.h"
#include "engine/scene/template.h"
#include "events/golden_apples/apple_views.h"
#include "events/live/events_list_popup.h"
#include "events/puzzle_collection/puzzle_collection_handler.h"
#include "events/puzzle_collection/puzzle_popups.h"
#include "presentation/kit/pieces.h"

static const WindowSample<LVEventsListPopup> eventsSample{[](LVEventsListPopup& popup) {
    popup.setEnabled(false); // it would ask which ones run
    popup.titleText->setText("EVENTS 2");
    for (const auto& [title, left] :
         {std::pair{"LEVEL CHALLENGE", "01:07:42"}, {"PUZZLE TIME", "03:19:05"}}) {
        auto& row = *popup.EventListItemPrefab->copy(popup.buttonsParent.get()).get<EventListItem>();
        row.titleText->setText(title);
        row.timerText->setText(left);
    }
}};

// Writes to the handler's static fields, so the sample values stay there after the window closes.
static void beginSamplePuzzle()
{
    using Puzzles = PuzzleCollectionHandler;
    Puzzles::CurrentPuzzleName = std::string(Puzzles::DEFAULT_PUZZLE_NAME);
    // One entry for each of the 16 squares, nine of them set.
    Puzzles::CurrentPuzzleProgress = Puzzles::Squares{1, 0, 1, 1, 0, 1, 1, 0, 1, 1, 0, 0, 0, 1, 1, 0};
    // Counted from the adjustable clock, so the event always has 2 days, 7 hours and 42 minutes
    // left when the sample opens.
    Puzzles::PuzzleCollectionEventTimeExpire = toText(DateTimeCheat::UtcNow() + TimeSpan::hours(55.7));
}
static const WindowSample<LVPuzzleProgressPopup> puzzleSample{
    [](LVPuzzleProgressPopup&) { beginSamplePuzzle(); }};
static const WindowSample<LVPuzzleCompletePopup> wholePuzzleSample{
    [](LVPuzzleCompletePopup&) { beginSamplePuzzle(); }};

static void buildAppleCollection(SceneObject& root)
{
    root.transform().fillParent();
    auto& apples = root.add<GoldenCurrencyCollectAnimationInstantiator>();
    apples.statViewParent = addArea(root, "Counter", {middle, {0, 500}, {}});
    apples.particlesStartPos = addArea(root, "Source", {middle, {0, -300}, {}});
    // The delayed call belongs to the component that it captures by reference.
    apples.callLater(1, [&apples] { apples.Play(12, 20); });
}
static const Template appleCollection{"samples/Apple Collection", buildAppleCollection, [](SceneObject&) {}};
