/*
 * Leads through the first boards step by step, with a text, a hand that shows the trace and a word
 * that has to be spelled. SetLevel picks the starting phase, and each FtuxProceed from the screen
 * moves on by one, until the phases run out and EndFTUX switches the component off.
 */
#include "minigames/word_fill/tutorial.h"

#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "engine/scene/time.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/word_fill/screen.h"
#include "presentation/localization/localization.h"

#include <algorithm>

namespace {
struct Phase {
    const char *key, *message;
    int hand[6]; // three places: x, y
    const char* word;
};
// Phases 0 and 3 are empty: each is the state before the first step of a board. The hand for RED
// starts at column 1 of the top row, goes to column 0 and then one row down.
constexpr Phase phases[] = {
    {"", "", {}, ""},
    {"minigame_match_theme", "Find words that match the theme", {1, 0, 0, 0, 0, 1}, "RED"},
    {"minigame_find_every_word", "Complete levels by finding every word", {2, 0, 2, 1, 1, 1}, "TAN"},
    {"", "", {}, ""},
    {"minigame_extra_words_time", "Extra words award more time!", {1, 0, 1, 1, 0, 1}, "HOW"}};
constexpr int phaseCount = 5;
}

void WordFillFTUXManager::SetLevel(int lev)
{
    if (!IsFtuxLevel(lev)) return EndFTUX();
    // One before the first step, as StartLevel calls FtuxProceed: the first board begins with
    // phase 1, the second with phase 4.
    ftuxPhase = lev == 0 ? 0 : 3;
    ftux = true;
    setEnabled(true);
}

void WordFillFTUXManager::FtuxProceed()
{
    if (!ftux) return;
    ftuxPhase++;
    say(*FTUXText, "");
    HideHand();
    if (ftuxPhase >= phaseCount) return EndFTUX();
    // Blocks the board until ShowFTUXElements lifts the overlay, 1.5 seconds later.
    WordFillUIController::Instance()->SetOverlay(true);
    startRoutine(ShowFTUXElements());
}

Routine WordFillFTUXManager::ShowFTUXElements()
{
    const auto screen = WordFillUIController::Instance();
    co_await seconds(0.5f);
    if (ftuxPhase < phaseCount)
        say(*FTUXText, Localization::Localize(phases[ftuxPhase].key, phases[ftuxPhase].message));
    co_await seconds(1);
    // Tested again after each wait, since the phase may have moved on meanwhile. Empty phases get
    // no hand.
    if (ftuxPhase < phaseCount && *phases[ftuxPhase].message) {
        const int* at = phases[ftuxPhase].hand;
        ShowHand(*screen->GetGridPos(at[0], at[1]), *screen->GetGridPos(at[2], at[3]),
                 *screen->GetGridPos(at[4], at[5]));
    }
    screen->SetOverlay(false);
}

void WordFillFTUXManager::EndFTUX()
{
    ftux = false;
    say(*FTUXText, "");
    HideHand();
    setEnabled(false);
}

std::string WordFillFTUXManager::RequiredFtuxAnswer() const
{
    // Empty means that release accepts words as usual.
    return ftux && ftuxPhase < phaseCount ? phases[ftuxPhase].word : "";
}

void WordFillFTUXManager::ShowHand(SceneObject& one, SceneObject& two, SceneObject& three)
{
    way = {one, two, three};
    FTUXHand->transform().setPosition(one.transform().position());
    FTUXHand->object().setActive(true);
    curveTime = -curveFade;
    animatingCurve = true;
}

void WordFillFTUXManager::HideHand()
{
    FTUXHand->object().setActive(false);
    animatingCurve = false;
}

// The hand bends over three letters; it fades in large before, and out after.
void WordFillFTUXManager::onFrame()
{
    // Switches itself off in the first frame if no tutorial was started.
    if (!ftux) EndFTUX();
    if (!animatingCurve || !way[0]) return;
    curveTime += Time::delta();
    const float t = std::clamp(curveTime / curveEnd, 0.f, 1.f), u = 1 - t;
    const auto at = [&](size_t tile) { return way[tile]->transform().position().xy(); };
    // A quadratic curve that starts at the first tile and ends at the third. Halfway the weights
    // are 0.25, 0.5 and 0.25, so the middle tile pulls the hand without being hit exactly on a
    // bend.
    FTUXHand->transform().setPosition(Vec3(at(0) * (u * u) + at(1) * (2 * t * u) + at(2) * (t * t)));
    // The seconds before the start or after the end of the stroke, otherwise 0. At 0.2 the hand
    // has scale 1.2 and alpha 0.6.
    const float beside = std::max({-curveTime, curveTime - curveEnd, 0.f});
    FTUXHand->transform().setScale(1 + beside);
    FTUXHand->setAlpha(1 - 2 * beside);
    if (curveTime > curveEnd + curveFade) curveTime = -curveFade;
}
