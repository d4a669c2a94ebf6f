/*
 * Puts invented data into two windows of the daily challenge so that they can be shown as samples.
 */
#include "app/app.h"
#include "daily/windows/challenge_popup.h"
#include "daily/windows/level_complete.h"
#include "debug/gallery/samples.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/kit/pieces.h"

// The animals come from the server.
static const WindowSample<LVDailyChallengeV2Popup> challengeSample{[](LVDailyChallengeV2Popup&) {
    // With 14 stars the sloth (5) and the owl (12) are reached, while the wolf (20) and the
    // giraffe (30) are not.
    App::Player()->dcStars = 14;
    auto& zoo = App::getGameEcon().zooTileTier;
    for (const auto& [animal, stars] : {std::pair{"Sloth", 5}, {"Owl", 12}, {"Wolf", 20}, {"Giraffe", 30}}) {
        // The size serves as the next key: in an empty map the animals get 0 to 3.
        auto& tile = zoo[int(zoo.size())];
        tile.animalName = animal;
        tile.requiredStars = stars;
    }
}};

static const WindowSample<LVDailyChallengeLevelComplete> stageSample{
    [](LVDailyChallengeLevelComplete& window) {
        window.setEnabled(false); // it would close outside the challenge's hours
        window.moon->setActive(false);
        window.lessStarsGroup->setActive(false);
        window.reward->setText("25");
    }};
