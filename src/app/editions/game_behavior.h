#pragma once

#include "app/editions/gameplay_behavior.h"
#include "app/editions/hack_behavior.h"
#include "app/editions/meta_game_behavior.h"
#include "app/game_names.h"

#include <functional>
#include <memory>

// How an edition plugs into the shared app: three objects that answer for it. Reached as
//     App::getBehavior().metaGameBehavior().PlayerLevel()
class GameBehavior {
public:
    explicit GameBehavior(Lorvanes::GameNames game);

    GameplayBehavior& gameplayBehavior() const { return *gameplay; }
    MetaGameBehavior& metaGameBehavior() const { return *metaGame; }
    HackBehavior& hackBehavior() const { return *hack; }
    virtual ~GameBehavior() = default;

    // Nothing in the game uses this.
    virtual bool RandomizedChallengeParsing() { return true; }

private:
    std::unique_ptr<GameplayBehavior> gameplay;
    std::unique_ptr<MetaGameBehavior> metaGame;
    std::unique_ptr<HackBehavior> hack;
};

// The three objects of an edition, registered beside their classes. Editions without any take Marrowlight's.
struct EditionBehaviors {
    EditionBehaviors(Lorvanes::GameNames game, std::function<std::unique_ptr<GameplayBehavior>()> gameplay,
                     std::function<std::unique_ptr<MetaGameBehavior>()> metaGame,
                     std::function<std::unique_ptr<HackBehavior>()> hack);

    Lorvanes::GameNames game;
    std::function<std::unique_ptr<GameplayBehavior>()> gameplay;
    std::function<std::unique_ptr<MetaGameBehavior>()> metaGame;
    std::function<std::unique_ptr<HackBehavior>()> hack;
};
