/*
 * Gathers the slots under the finger into an ordered selection and keeps the preview, the
 * highlights and the line in step with it. A press may select the first letter, a drag adds
 * letters or takes the last one back, and the end of the gesture submits the previewed text or
 * drops it. The line is rebuilt from the selection on each move, so no part of it has to be
 * corrected. Letters count only while their slot is allowed, and a word found with the wheel
 * allows them all.
 */
#include "crossword/wheel/line_drawer.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "crossword/board/word_region.h"
#include "crossword/main_controller.h"
#include "crossword/wheel/pan.h"
#include "crossword/wheel/text_preview.h"
#include "engine/draw/canvas.h"
#include "engine/draw/line.h"
#include "engine/draw/particles.h"
#include "engine/motion/tween.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/themes/themes_handler.h"

#include <algorithm>

// The drawer created last, since each new one takes the place of the one before.
static Ref<LineDrawer> latestDrawer;

LineDrawer* LineDrawer::instance() { return latestDrawer.get(); }

void LineDrawer::onCreate()
{
    latestDrawer = this;
    NotificationCenter::DefaultCenter().AddObserver(*this, Event_OnEnableAllLetters);
}

void LineDrawer::receivers(Receivers& on) { on(Event_OnEnableAllLetters, &LineDrawer::AllowAll); }

void LineDrawer::onFirstFrame()
{
    if (auto* board = WordRegion::instance()) board->onWordFound.add(*this, &LineDrawer::OnWordFound);
    // White, as themes have it that name no colour, leaves the line in that of the edition.
    if (auto themes = App::ThemesHandler())
        lineRenderer->startColor = lineRenderer->endColor =
            lineRenderer->startColor * themes->CurrentTheme().themeSettings.lineDragColor;
}

// ------------------------------------------------------------------------------------------- the selection

void LineDrawer::DoPointerDown(Vec2 mousePos)
{
    // A second press during a drag is ignored, so it cannot disturb the selection.
    if (wheelLevelComplete() || isDragging) return;
    mousePoint = mousePos;
    const int slot = Pan::instance()->IsInRectofAnyTile(mousePos);
    if (slot >= 0 && NearestEnabled(slot)) {
        if (currentIndexes.empty()) select(slot);
        showPreview();
    }
    BuildPoints(false);
    draw();
}

void LineDrawer::BeginDrag()
{
    if (wheelLevelComplete()) return;
    NotificationCenter::DefaultCenter().PostNotification(this, TextPreview::ON_DRAG_BEGIN);
    isDragging = true;
}

// Back to the letter before the last takes the last one away; any other selected letter is passed over.
void LineDrawer::DoDrag(Vec2 mousePos)
{
    if (wheelLevelComplete()) return;
    mousePoint = mousePos;
    const int slot = Pan::instance()->IsInRectofAnyTile(mousePos);
    if (slot >= 0 && NearestEnabled(slot)) {
        const size_t count = currentIndexes.size();
        // With slots 0, 2, 1 selected, a finger back on 2 removes 1 and leaves 0, 2.
        if (count >= 2 && currentIndexes[count - 2] == slot) {
            Pan::instance()->HighlightLetter(currentIndexes.back(), false);
            currentIndexes.pop_back();
            textPreview->SetIndexes(currentIndexes);
        } else if (std::find(currentIndexes.begin(), currentIndexes.end(), slot) == currentIndexes.end()) {
            select(slot);
        }
        showPreview();
    }
    BuildPoints(true);
    if (points.size() >= 2 && isDragging) draw();
}

void LineDrawer::select(int slot)
{
    Pan::instance()->HighlightLetter(slot, true);
    currentIndexes.push_back(slot);
    textPreview->SetIndexes(currentIndexes);
    if (auto audio = LVAudioController::Instance())
        audio->sound->PlayGameSpecificSound("LetterSelect", static_cast<int>(currentIndexes.size()) - 1);
}

void LineDrawer::showPreview()
{
    textPreview->SetActive(true, false);
    textPreview->FadeIn();
}

void LineDrawer::EndDrag(bool checkAnswer)
{
    // The release and the end of a drag both come here: the second finds the preview fading.
    if (textPreview->IsInvisibleOrFading()) return;
    // The answer is checked while the selection still stands, because OnWordFound() does nothing
    // once currentIndexes is empty and takes the places of the sparks from it.
    if (checkAnswer)
        WordRegion::instance()->CheckAnswer(textPreview->GetText());
    else
        textPreview->FadeOut();
    isDragging = false;
    currentIndexes.clear();
    points.clear();
    draw();
    Pan::instance()->UnhighlightAllLetters();
}

// The number of slots stays as it is; only their flags change.
void LineDrawer::AllowAll() { allowedPositions.assign(allowedPositions.size(), true); }

bool LineDrawer::NearestEnabled(int slot) const
{
    // A slot beyond the list counts as not allowed. Negative slots must be sorted out before the
    // call, as both callers do.
    return slot < static_cast<int>(allowedPositions.size()) && allowedPositions[static_cast<size_t>(slot)];
}

void LineDrawer::OnWordFound()
{
    if (currentIndexes.empty()) return;
    MakeParticles();
    AllowAll();
}

void LineDrawer::MakeParticles()
{
    if (!lineDrawerParticles) return;
    std::vector<Vec3> places;
    for (int slot : currentIndexes) places.push_back(letterPositions[static_cast<size_t>(slot)]);
    lineDrawerParticles->Play(places);
}

// ------------------------------------------------------------------------------------------------ the line

// It ends at the finger between letters and snaps to the letter on which the finger rests.
void LineDrawer::BuildPoints(bool withFinger)
{
    points.clear();
    for (int slot : currentIndexes) points.push_back(letterPositions[static_cast<size_t>(slot)]);
    const bool overLetter = Pan::instance()->IsInRectofAnyTile(mousePoint) >= 0;
    // With just one letter selected the finger is added even while it rests on that letter, as a
    // line needs two points. With two or more, a finger on any letter adds nothing and the line
    // ends at the last selected one.
    if (withFinger && (points.size() == 1 || (!points.empty() && !overLetter)))
        if (const Camera* camera = Camera::main())
            points.push_back(Vec3(camera->screenToWorld(mousePoint), 90));
}

void LineDrawer::draw()
{
    // Fewer than two points give an empty path, which is how EndDrag() wipes the line after
    // clearing the points.
    positions = points.size() < 2 ? std::vector<Vec3>() : smoothPath(points, 8);
    std::vector<Vec2> flat;
    for (const Vec3& point : positions) flat.push_back(point.xy());
    lineRenderer->setPoints(std::move(flat));
}

void LineDrawerParticles::Play(std::vector<Vec3> positions) { startRoutine(play(std::move(positions))); }

// One emitter is moved from letter to letter, so a word of five letters takes five frames. The
// positions are taken by value because the routine goes on after Play() has returned.
Routine LineDrawerParticles::play(std::vector<Vec3> positions)
{
    auto* sparks = object().get<Particles>();
    for (const Vec3& position : positions) {
        transform().setPosition(position);
        sparks->emit(10);
        co_await nextFrame();
    }
}
