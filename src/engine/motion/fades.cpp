/*
 * Makes tweens for what is seen by giving change() an owner, a goal, a duration and a pair of
 * functions that read and write one property. The functions hold plain references, so the
 * component must outlive their use. typeText() differs: it tweens a count of letters and cuts the
 * text to fit.
 */
#include "engine/motion/fades.h"

#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "engine/motion/tween_state.h"
#include "engine/ui/layout.h"
#include "engine/ui/selectable.h"

#include <cmath>

Tween fadeTo(Graphic& graphic, float alpha, float seconds)
{
    return change<float>(
        graphic, alpha, seconds, [&graphic] { return graphic.color().a; },
        [&graphic](float now) { graphic.setAlpha(now); });
}

Tween fadeTo(CanvasGroup& group, float alpha, float seconds)
{
    return change<float>(
        group, alpha, seconds, [&group] { return group.alpha(); },
        [&group](float now) { group.setAlpha(now); });
}

Tween opacityTo(Graphic& graphic, float opacity, float seconds)
{
    return change<float>(
        graphic, opacity, seconds, [&graphic] { return graphic.opacity(); },
        [&graphic](float now) { graphic.setOpacity(now); });
}

Tween colorTo(Graphic& graphic, Color color, float seconds)
{
    return change<Color>(
        graphic, color, seconds, [&graphic] { return graphic.color(); },
        [&graphic](Color now) { graphic.setColor(now); });
}

Tween fillTo(Image& image, float amount, float seconds)
{
    return change<float>(
        image, amount, seconds, [&image] { return image.fillAmount(); },
        [&image](float now) { image.setFillAmount(now); });
}

Tween slideTo(Slider& slider, float value, float seconds)
{
    return change<float>(
        slider, value, seconds, [&slider] { return slider.value(); },
        [&slider](float now) { slider.setValue(now); });
}

Tween spacingTo(GridLayout& grid, Vec2 spacing, float seconds)
{
    return change<Vec2>(
        grid, spacing, seconds, [&grid] { return grid.spacing; },
        [&grid](Vec2 now) {
            // The spacing is a plain field, so the layout has to be told of each new value.
            grid.spacing = now;
            grid.changed();
        });
}

Tween typeText(Text& label, const std::string& text, float seconds)
{
    // Where each visible letter ends: tags and the later bytes of a letter belong to the one before.
    std::vector<size_t> ends{0};
    bool inTag = false;
    for (size_t i = 0; i < text.size(); i++) {
        bool starts = (text[i] & 0xC0) != 0x80;
        // A '<' with no '>' behind it is an ordinary letter and is counted as one.
        if (!inTag && text[i] == '<' && text.find('>', i) != std::string::npos) inTag = true;
        if (starts && !inTag)
            ends.push_back(i + 1);
        else
            ends.back() = i + 1;
        // Cleared only after the byte was stored, so that the '>' itself still belongs to the tag.
        if (text[i] == '>') inTag = false;
    }
    // For "<b>Hi</b>" the ends are 3, 4 and 9, so the count is 2: the opening tag is there from
    // the start, and the closing one comes with the last letter.
    auto count = static_cast<float>(ends.size() - 1);
    return change<float>(
               label, count, seconds, [] { return 0.f; },
               [&label, text, ends](float letters) {
                   // The count is cut down to whole letters, and the limit keeps the index inside
                   // `ends` should the tween run past its goal.
                   label.setText(
                       text.substr(0, ends[std::min(ends.size() - 1, static_cast<size_t>(letters))]));
               })
        .ease(Ease::Linear);
}
