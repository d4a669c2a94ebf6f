#include "app/game_names.h"

#include <utility>

using Lorvanes::GameNames;

GameNames Lorvanes::currentGame = GameNames::None;

static const std::pair<GameNames, const char*> names[] = {
    {GameNames::None, "None"},
    {GameNames::Marrowlight, "Marrowlight"},
    {GameNames::Tindlebrook, "Tindlebrook"},
    {GameNames::Vorrowick, "Vorrowick"},
    {GameNames::Quendle, "Quendle"},
    {GameNames::Halvorine, "Halvorine"},
    {GameNames::Cobblerush, "Cobblerush"},
    {GameNames::Sallowmere, "Sallowmere"},
    {GameNames::Pippinvale, "Pippinvale"},
    {GameNames::Harrowdeen, "Harrowdeen"},
    {GameNames::Mirthwell, "Mirthwell"},
    {GameNames::Kettlebrine, "Kettlebrine"},
    {GameNames::Oakumbry, "Oakumbry"},
    {GameNames::Numbrelle, "Numbrelle"},
    {GameNames::Glintcard, "Glintcard"},
    {GameNames::Duskembly, "Duskembly"},
};

const std::vector<GameNames>& allGameNames()
{
    static const std::vector<GameNames> all = [] {
        std::vector<GameNames> found;
        for (auto& [game, name] : names)
            found.push_back(game);
        return found;
    }();
    return all;
}

std::string nameOf(GameNames game)
{
    for (auto& [one, name] : names)
        if (one == game)
            return name;
    return std::to_string(int(game));
}
