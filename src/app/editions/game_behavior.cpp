/*
 * Each static EditionBehaviors puts its address in one list, and the constructor of GameBehavior
 * looks its edition up there and calls the three factories it finds. Every GameBehavior thus owns
 * fresh objects.
 */
#include "app/editions/game_behavior.h"

#include <algorithm>
#include <vector>

static std::vector<const EditionBehaviors*>& editions()
{
    static std::vector<const EditionBehaviors*> registered;
    return registered;
}

static const EditionBehaviors& behaviorsOf(Lorvanes::GameNames game)
{
    auto find = [](Lorvanes::GameNames wanted) {
        return std::find_if(editions().begin(), editions().end(), [&](auto* e) { return e->game == wanted; });
    };
    auto own = find(game);
    // The fallback needs Marrowlight's entry to be in the list by now.
    return own != editions().end() ? **own : **find(Lorvanes::GameNames::Marrowlight);
}

EditionBehaviors::EditionBehaviors(Lorvanes::GameNames game,
                                   std::function<std::unique_ptr<GameplayBehavior>()> gameplay,
                                   std::function<std::unique_ptr<MetaGameBehavior>()> metaGame,
                                   std::function<std::unique_ptr<HackBehavior>()> hack)
    : game(game), gameplay(std::move(gameplay)), metaGame(std::move(metaGame)), hack(std::move(hack))
{
    // The list keeps the address and no copy, so an entry must outlive every lookup.
    editions().push_back(this);
}

GameBehavior::GameBehavior(Lorvanes::GameNames game)
    : gameplay(behaviorsOf(game).gameplay()), metaGame(behaviorsOf(game).metaGame()),
      hack(behaviorsOf(game).hack())
{}
