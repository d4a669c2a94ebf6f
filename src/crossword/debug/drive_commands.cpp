// Commands of the test driver.
#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "engine/base/values/text.h"
#include "engine/drive/driver.h"
#include "levels/content/mrl_data_parser.h"

namespace {

// Drives straight to a level, whatever the player has reached.
std::string play(const std::vector<std::string>& words, std::ostream&)
{
    const auto level = words.empty() ? std::nullopt : parseInt(words[0]);
    if (!level || *level < 1) return "play needs the number of a level";
    MetaGameBehavior& game = App::getBehavior().metaGameBehavior();
    game.setPlayerLevel(*level);
    MRLDataParser::Instance()->UpdateCurrentLevel();
    game.LoadScene(SceneType::Game);
    return {};
}

const DriveCommand playLevel{"play", "N: goes to level N", play};

} // namespace
