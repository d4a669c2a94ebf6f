/*
 * Moves the decorations: a separator is placed anew each frame from its target, and rows of
 * pictures run in an endless sequence.
 */
#include "levels/select/decorations.h"

#include "engine/base/log.h"
#include "engine/draw/canvas.h"

#include <algorithm>

void ChapterSeparator::onFirstFrame() { initialPosition = transform().localPosition().y; }

void ChapterSeparator::onFrame()
{
    if (!target) return;
    const Vec3 own = transform().position();
    // Taking the target's world height first lets the limits below be worked out in local
    // coordinates. With a local y of 100 and a height of 400, ChapterEnd gives 100 - 412 = -312,
    // but an initial position of -300 holds it at -300.
    transform().setPosition({own.x, target->transform().position().y, own.z});
    const Vec3 there = transform().localPosition();
    const float height = target->transform().size().y;
    const float y = separatorPosition == SeparatorPosition::ChapterEnd
                        ? std::max(there.y - (height + extraHeight), initialPosition)
                        : std::min(there.y - height + extraHeight, initialPosition);
    transform().setLocalPosition({there.x, y, there.z});
}

void GridLinesEffect::onFirstFrame()
{
    // Hidden until Play has put the rows at their starting places.
    canvasGroup->setAlpha(0);
    callLater(0.5f, [this] { Play(); });
}

void GridLinesEffect::Play()
{
    canvasGroup->setAlpha(1);
    // A second call would otherwise leave two sequences moving the same rows.
    showSequence.stop();
    showSequence = Sequence(*this);
    for (size_t i = 0; i < imageRows.size(); i++) {
        SceneObject& row = *imageRows[i].root;
        // With 600, the first row goes from 600 to -600 and the others from -600 to 600.
        const float way = i == 0 ? -moveDistance : moveDistance, x = row.transform().anchoredPosition().x;
        row.transform().setAnchoredPosition({x, -way});
        showSequence.insert(1, moveAnchoredTo(row, {x, way}, duration).ease(Ease::InOutQuad));
    }
    showSequence.loops(-1);
}

void MenuGrid::NotifyMachineDownloaded(const std::string&)
{
    logError("MenuGrid.NotifyMachineDownloaded is deprecated.", this);
}
