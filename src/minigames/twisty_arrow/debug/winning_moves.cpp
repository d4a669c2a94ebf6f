// Tells the test driver which moves win the level.
#include "engine/audio/audio.h"
#include "engine/base/resources.h"
#include "engine/draw/canvas.h"
#include "engine/drive/driver.h"
#include "engine/motion/tween.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/framework/windows/minigames_ui_controller.h"
#include "minigames/twisty_arrow/arrows.h"
#include "minigames/twisty_arrow/manager.h"
#include "minigames/twisty_arrow/measures.h"
#include "minigames/twisty_arrow/screen.h"
#include "minigames/twisty_arrow/shorthands.h"
#include "minigames/twisty_arrow/wheel.h"

#include <numbers>

namespace {

// Shoots when a word that is still missing will be there, and no other arrow.
struct Moves : Component, MoveTeller {
    // Gives one move at a time, from the state at the moment: wait a little, or tap.
    std::vector<std::string> winningMoves() override
    {
        const auto logic = TwistyArrowLogic::Instance();
        if (!game()->IsPlaying()) return {};
        // Which words are still missing is known only once the arrow in flight has struck.
        if (!logic->FlyingArrowsContainer->children().empty()) return {"step 0.05"};
        const Transform& wheel = logic->Wheel->transform();
        const float tip = -logic->FlyingArrowsContainer->transform().size().y / 2 + bowHeight + 120;
        // From the start of the tip to the rim, turned into units of the world and divided by the
        // speed: 300 at a scale of 0.02 are 6, which take 0.4 seconds at 15.
        const float flight =
            (wheel.localPosition().y - radius - tip) * wheel.worldScale().y / logic->FlyingArrowSpeed;
        // An eighth of a turn a second is 45 degrees; over 0.4 + 0.05 seconds that makes about 20.
        const float turned = logic->Wheel->WheelSpin->rotationsPerSecond.z * 360 * (flight + 0.05f);
        const float then = wheel.angle() + turned;
        const int region = logic->regionAt(then);
        // Stays 12 degrees clear of both borders, which also keeps off arrows in the next word. At
        // 30 the word is 0, but at 42 it is 1, so this waits.
        const bool wanted = region != logic->badRegionIndex && region == logic->regionAt(then + 12) &&
                            region == logic->regionAt(then - 12) &&
                            !std::count(logic->RegionsHit.begin(), logic->RegionsHit.end(), region);
        if (!wanted) return {"step 0.03"};
        return {"tap " + pointOn(TwistyUIController::Instance()->TapArea->object())};
    }
};
const TellerOn<TwistyGameManager, Moves> teller;

} // namespace
