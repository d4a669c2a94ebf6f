// The fill-in game's part in the crossword tool.
#include "app/lv_resources.h"
#include "debug/tools/crossword_tool.h"
#include "games/crossword_fill/scene.h"
#include "presentation/coins/coin_counter.h"

using namespace Halvorine;

// For those who make levels: lets them play a layout where they look at it.
static void playLayout(const CrosswordGeneratorDisplay::Game& game)
{
    SceneObject& canvas = findObject<CrosswordGeneratorDisplay>()->object();
    if (auto* before = canvas.child("Game")) before->destroy();
    SceneObject& screen = addFilling(canvas, "Game");
    screen.transform().fillParent(0, 300, 0, 0); // below the tool's buttons
    screen.add<Image>().setColor(palette().plate);
    Grid& grid = addBoard(screen);
    grid.answerControl->answersParent->get<Image>()->setPicture(LVResources::Load<Picture>("answers/tiles"));
    layOutNow(screen);
    std::vector<std::shared_ptr<Halvorine::Field>> slots;
    for (size_t i = 0; i < game.words.size(); i++)
        slots.push_back(std::make_shared<Halvorine::Field>(game.places[i].x, game.places[i].y,
                                                           Direction(game.places[i].dir),
                                                           int(game.words[i].size()), game.words[i]));
    grid.Generate(game.words, slots, game.width, game.height, game.extraWords);
}
static const CrosswordToolEntry tool{Lorvanes::GameNames::Halvorine,
                                     [] { CrosswordGeneratorDisplay::makeGame = playLayout; }};
