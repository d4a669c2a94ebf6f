/*
 * Builds the two hint buttons and keeps the price on each one current. A button's click goes
 * straight to the board controller, while a small component on its plate writes the price at the
 * first frame and again after each server sync.
 */
#include "games/pet_rescue/screens/hint_corner.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "crossword/hints/hint_pieces.h"
#include "engine/base/values/format.h"
#include "games/pet_rescue/board/game_ui_controller.h"
#include "player/economy/game_econ.h"
#include "social/advertising/ads.h"

namespace Oakumbry {

// What a hint costs, as the server has it now.
class HintPrice : public Component {
public:
    const Decimal& (GameEcon::*price)() const = nullptr;
    Ref<Text> label;

    void onCreate() override { NotificationCenter::DefaultCenter().AddObserver(*this, "OnServerSync"); }
    void onFirstFrame() override { show(); }
    void receivers(Receivers& on) override { on("OnServerSync", &HintPrice::show); }

private:
    void show()
    {
        // The price is read anew through the member pointer at each call and never stored, so a
        // changed economy shows at the next sync.
        label->setText(formatted((App::getGameEcon().*price)(), App::getGameEcon().numberFormatInt));
    }
};

static SceneObject& addCorner(SceneObject& canvas, const std::string& name, const std::string& icon,
                              Vec2 corner, const Decimal& (GameEcon::*price)() const,
                              OKBGameUIController& board, void (OKBGameUIController::*action)())
{
    // The offset points inwards: -20 at the right corner, 20 at the left.
    const auto [group, button, label] =
        addHintCorner(canvas, name, icon, {corner, {corner.x > 0 ? -20.f : 20.f, 40}, {}});
    button.clicked.add(board, action);
    board.hintButtons.emplace_back(button);
    auto& shown = group.add<HintPrice>();
    shown.price = price;
    shown.label = label;
    return group;
}

void addHintCorners(SceneObject& canvas, OKBGameUIController& board)
{
    // The ads controller must exist by now, as it is used at once; it is given both groups.
    auto& ads = *AdsUIController::Instance();
    ads.HintButtonGroup = addCorner(canvas, "Hint", "hint", bottomRight, &GameEcon::HintCost, board,
                                    &OKBGameUIController::OnHintClicked);
    ads.PickerHintButtonGroup =
        addCorner(canvas, "Picker Hint", "hint_picker", bottomLeft, &GameEcon::HintPickerCost, board,
                  &OKBGameUIController::OnPickHintClicked);
}

} // namespace Oakumbry
