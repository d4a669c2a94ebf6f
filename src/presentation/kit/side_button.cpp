/*
 * Gives kit buttons a painted picture, a round shape or a caption on a plate. A caption marked as
 * a price also gets a coin, and a component on its plate shows or hides that coin as the text
 * changes.
 */
#include "presentation/kit/side_button.h"

#include <cctype>

namespace {
class PriceTag : public Component {
public:
    Ref<Text> price;
    Ref<SceneObject> coin;

    void onLateFrame() override
    {
        // Lays the plate out anew just when the words differ from those last seen.
        if (shown == price->text()) return;
        shown = price->text();
        // The cast matters: isdigit is undefined for the negative values that UTF-8 bytes have
        // where char is signed.
        const bool number = !shown.empty() && std::isdigit(static_cast<unsigned char>(shown[0]));
        coin->setActive(number);
        // The coin ends at 6 + 38 = 44, so a number starts at 46.
        price->transform().fillParent(number ? 46 : 8, 0, number ? 14 : 8, 0);
    }

private:
    std::string shown;
};
}

Image& addFacePicture(KitButton& button, const std::string& picture)
{
    if (button.icon) button.icon->object().setActive(false);
    Image& image = addPicture(button.face->object(), picture, {middle, {}, button.transform().size() * 0.7f});
    image.keepAspect = true;
    image.takesInput = false;
    return image;
}

void makeRound(KitButton& button)
{
    button.kind = "round";
    button.face->setPicture(skin("button/round_face"));
    button.lip->setPicture(skin("button/round_lip"));
}

Text& addCaption(SceneObject& button, const Words& words)
{
    Text& text = addPlate(button, words, 30, {bottom, {}, captionSize});
    text.setBestFit(true, 22);
    text.setWrapping(false);
    text.transform().fillParent(9, 0, 9, 0);
    Transform& plate = text.object().parent()->transform();
    plate.setPivot(top); // a second line makes it grow downwards
    plate.setAnchoredPosition({0, -13});
    return text;
}

void markAsPrice(Text& caption)
{
    SceneObject& plate = *caption.object().parent();
    Image& coin = addPicture(plate, "coin", {leftEdge, {6, 0}, {38, 38}});
    coin.takesInput = false;
    // An empty caption equals the tag's empty `shown` and is skipped, so the coin has to start
    // hidden.
    coin.object().setActive(false);
    auto& tag = plate.add<PriceTag>();
    tag.price = caption;
    tag.coin = coin.object();
}
