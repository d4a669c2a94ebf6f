// The word search as a whole: lobby, game and choice of levels side by side in one scene.
#include "app/app.h"
#include "debug/tools/crossword_tool.h"
#include "engine/base/resources.h"
#include "engine/draw/canvas.h"
#include "engine/draw/particles.h"
#include "engine/drive/driver.h"
#include "games/shared/letters/word_text.h"
#include "games/shared/themes/apply_ws_color_theme.h"
#include "games/shared/themes/background_effects_controller.h"
#include "games/word_search/grid/character_grid.h"
#include "games/word_search/levels/tdb_data_parser.h"
#include "games/word_search/screens/tdb_choose_level_screen.h"
#include "games/word_search/screens/ui_screen_game.h"
#include "games/word_search/screens/ui_screen_main.h"
#include "games/word_search/screens/word_search_hint_button.h"
#include "games/word_search/screens/word_search_hint_picker.h"
#include "games/word_search/windows/level_complete_popup.h"
#include "games/word_search/word_search_controller.h"
#include "games/word_search/words/word_list.h"
#include "levels/editions/game_behavior.h"
#include "levels/lobby/lobby.h"
#include "levels/lobby/one_scene.h"
#include "presentation/coins/coin_texts.h"
#include "presentation/kit/buttons.h"
#include "presentation/kit/effects.h"
#include "presentation/screens/ui_screen_controller.h"

namespace WordSearch {

// Tells the test driver how to drag over the words that are still to be found.
class WinningDrags : public Component, public MoveTeller {
public:
    std::vector<std::string> winningMoves() override
    {
        std::vector<std::string> moves;
        const auto game = WordSearchController::Instance();
        if (!game || !game->IsBoardActive() || !game->ActiveBoard)
            return moves;
        const auto cell = [&](Position at) { return pointOn(game->characterGrid->GetCharacterGridItem(at.col, at.row)->object()); };
        for (const auto& word : game->ActiveBoard->usedWords)
            if (const auto* placement = game->ActiveBoard->GetWordPlacement(word);
                placement && !game->FoundWords.contains(word))
                moves.push_back("swipe " + cell(placement->startingPosition) + " " + cell(placement->lastLetter()));
        return moves;
    }
};

// The chapter's colours lie over the edition's scenery like a light.
static void addChapterLight(SceneObject& screens)
{
    SceneObject& layer = addFilling(*screens.parent(), "Chapter");
    layer.setSiblingIndex(screens.siblingIndex());
    Image& light = addPicture(layer, "shape/square");
    light.transform().fillParent();
    light.takesInput = false;
    light.setOpacity(palette().light ? 0.42f : 0.26f);
    light.object().add<ApplyWSColorThemeGradient>();
    addBackgroundEffects(layer);
}

static Particles& addSpray(SceneObject& screen, int count, float speed)
{
    auto& spray = addArea(screen, "Spray", {middle, {0, -40}, {}}).add<Particles>();
    spray.takesInput = false;
    spray.picture = Picture::find("ui/fx/spark");
    spray.shape = Particles::Shape::Circle;
    spray.radius = 320;
    spray.bursts = {{0, count}};
    spray.rate = 0;
    spray.duration = 0.3f;
    spray.loops = spray.playsAtCreation = false;
    spray.life = {0.6f, 1.3f};
    spray.speed = {speed * 0.4f, speed};
    spray.size = {20, 52};
    spray.drag = 1.4f;
    spray.colors = {palette().glow, Color::white(), palette().accent};
    spray.sizeOverLife = [](float t) { return 1 - t; };
    return spray;
}

static CharacterGrid& addGrid(SceneObject& screen)
{
    SceneObject& area = addArea(screen, "Grid", {middle, {0, -110}, {960, 940}});
    area.add<Image>().setColor(Color::clear()); // takes the touches
    auto& grid = area.add<CharacterGrid>();
    grid.gridBackground = addPicture(area, "panel/board");
    grid.gridBackground->takesInput = false;
    grid.letterColor = palette().ink;
    grid.highlightedLetterColor = palette().on;
    return grid;
}

static void buildGame(UIScreenGame& game, WordSearchController& controller)
{
    SceneObject& screen = game.object();
    SceneObject& bar = addHomeBar(screen);
    game.levelNameText = addPlate(bar, "", 46, {top, {0, -56}, {380, 84}});
    game.levelCategoryText = addWords(screen, "", 62, palette().onSky, {top, {0, -158}, {900, 80}});

    controller.wordList = addWordList(screen, {0, -262}, {940, 250});
    game.wordList = controller.wordList->wordListCanvasGroup;
    controller.characterGrid = addGrid(screen);

    game.loadingObject = addLoadingDots(screen, {0, -110});

    SceneObject& side = addFilling(screen, "Side Bar");
    game.sideBar = side.add<CanvasGroup>();
    KitButton& pause = addRoundButton(side, "settings", {bottomLeft, {50, 102}, {130, 130}});
    pause.object().setName("Pause");
    game.pauseButton = pause;
    SceneObject& counter = bar.getBelow<CurrencyBalance>(true)->object();
    game.storeButton = counter.get<Button>();
    addHintButton(side, *game.storeButton);

    game.boardCreateParticles = addSpray(screen, 40, 700);
    game.wordTextMessage = addWordTextMessage(screen, {0, -110}, *counter.child("coinFlyToPoint"));
    controller.characterGrid->wordTextPreview = addWordTextPreview(screen, {0, 416});
    controller.characterGrid->wordTextMessage = game.wordTextMessage;
    game.wordTextMessage->wordTextPreview = controller.characterGrid->wordTextPreview;
    game.completePopup = addLevelCompletePopup(screen, *game.wordTextMessage);
    game.wordTextMessage->object().moveToFront();
    game.completeObjectText = addPlate(*game.completePopup->uiContainer, "", 60, {middle, {0, 330}, {620, 110}});
    game.boardCompleteParticles = addConfetti(screen);
    game.boardCompleteParticles->playsAtCreation = false;
    addHintPicker(screen);
}

static void build(OneScene& scene)
{
    auto& themes = SceneObject::create("WSColorThemeManager").add<WSColorThemeManager>();
    themes.loadThemes();
    WSColorTheme::SetTheme(themes.defaultTheme); // what is in the scene already wakes up before its manager
    auto& controller = SceneObject::create("WordSearchController").add<WordSearchController>();
    controller.modeInfos = {{"Classic"}, {"Timed", SortType::Random, true}, {"Sequential", SortType::Length, false, true}};
    const Json never = loadJson("game/Tindlebrook/FilterWords").value_or(Json());
    for (const Json& word : never.items())
        controller.filterWords.push_back(word.toText());
    controller.object().add<WinningDrags>();

    CrosswordGeneratorDisplay::requiredWords = [](int level) {
        return TDBDataParser::Instance()->GetLevelDefinition(level).RequiredWords;
    };

    auto& lobby = scene.addScreen<UIScreenMain>(UIScreenController::MainScreenId);
    addChapterLight(*lobby.object().parent());
    addLobby(lobby.object());
    lobby.introTweens = {[&lobby] {
        float delay = 0;
        if (auto* name = lobby.object().getBelow<NameTiles>())
            for (SceneObject* tile : name->object().children())
                popIn(*tile, delay += 0.04f);
    }};
    buildGame(scene.addScreen<UIScreenGame>(UIScreenController::GameScreenId), controller);
    fillChooseLevelScreen(scene.addScreen<TDBChooseLevelScreen>(UIScreenController::ChooseLevelScreenId));
}
static const OneSceneEntry tindlebrook{"Tindlebrook", build};

static const LobbyEntry levels{50, [](SceneObject& row) {
                                   if (App::Game() != Lorvanes::GameNames::Tindlebrook)
                                       return;
                                   KitButton& map = addTabButton(row, "map", {"levels", "Levels"});
                                   map.clicked.add(map, [] { UIScreenMain::Instance->OnChooseLevelButtonClicked(); });
                               }};

static std::string startLevel(const std::vector<std::string>& words, std::ostream&)
{
    const auto level = words.empty() ? std::nullopt : parseInt(words[0]);
    if (!level || *level < 1 || !WordSearchController::Exists())
        return "search needs the number of a level, in the word search";
    App::getBehavior().metaGameBehavior().setPlayerLevel(*level);
    WordSearchController::Instance()->StartLevel(*level);
    UIScreenController::Instance()->Show(UIScreenController::GameScreenId);
    return {};
}
static const DriveCommand search{"search", "N: goes to level N of the word search", startLevel};

} // namespace WordSearch
