// The word search as a whole: lobby, game and choice of levels side by side in one scene.
#include "engine/scene/scene.h"
#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "engine/base/resources.h"
#include "engine/draw/canvas.h"
#include "engine/draw/particles.h"
#include "games/shared/letters/word_text.h"
#include "games/shared/themes/apply_ws_color_theme.h"
#include "games/shared/themes/background_effects_controller.h"
#include "games/word_search/board/character_grid.h"
#include "games/word_search/board/word_list.h"
#include "games/word_search/play/word_search_controller.h"
#include "games/word_search/rules/tdb_data_parser.h"
#include "games/word_search/screens/tdb_choose_level_screen.h"
#include "games/word_search/screens/ui_screen_game.h"
#include "games/word_search/screens/ui_screen_main.h"
#include "games/word_search/screens/word_search_hint_button.h"
#include "games/word_search/screens/word_search_hint_picker.h"
#include "games/word_search/windows/level_complete_popup.h"
#include "levels/lobby/lobby.h"
#include "levels/lobby/one_scene.h"
#include "presentation/coins/coin_texts.h"
#include "presentation/kit/buttons.h"
#include "presentation/kit/effects.h"
#include "presentation/kit/stage.h"
#include "presentation/screens/ui_screen_controller.h"
#include "social/advertising/resize_for_banner_ads.h"

namespace WordSearch {

// A chapter's colour tints the sky. Over the complementary colour of a light one that would make grey: there
// the chapter's own shows.
class ChapterSky : public ApplyWSColorTheme {
public:
    // The light's opacity wherever the chapter's colour doesn't clash with the sky.
    float tint = 0;

    // Moves the light's opacity to tint, or to 1 when the palette is light and the theme's
    // background lies opposite the sky's first colour. Without a current theme the light stays as
    // it is.
    void ApplyTheme(bool forceInstant) override
    {
        const auto* theme = WSColorTheme::currentColorTheme();
        if (!theme) return;
        Image& light = *object().get<Image>();
        const bool own = palette().light && complementary(theme->GetBackgroundColor(), palette().sky.front());
        // Read now, so that a change that begins in the middle of another goes on from the opacity
        // reached, without a jump. Going from 0.2 to 1, a part of 0.5 gives 0.6.
        const float from = light.opacity(), to = own ? 1 : tint;
        show(forceInstant, [&light, from, to](float part) { light.setOpacity(from + (to - from) * part); });
    }

private:
    // Hues run from 0 to 1 around the colour circle, so opposite ones are 0.5 apart, and less than
    // 0.1 either way still counts. Hues of 0.08 and 0.6 are 0.52 apart and match; 0.1 and 0.3 are
    // 0.2 apart and don't. Differences of 0.45 and 0.55 weigh the same, so the step from 1 back to
    // 0 needs no care. Saturation and value play no part.
    static bool complementary(Color a, Color b)
    {
        float hueA, hueB, saturation, value;
        a.toHsv(hueA, saturation, value);
        b.toHsv(hueB, saturation, value);
        return std::abs(std::abs(hueA - hueB) - 0.5f) < 0.1f;
    }
};

// The chapter's colours tint the sky. The land keeps its depth.
static void addChapterLight(SceneObject& screens, WordSearchController& controller)
{
    SceneObject& layer = addFilling(*screens.parent(), "Chapter");
    // Takes the place that the screens have among their siblings, so that they come after it and
    // the light lies behind them.
    layer.setSiblingIndex(screens.siblingIndex());
    // The lower edge is given as a share of the height, counted from the bottom: 0.5 covers the
    // upper half, 0.75 only the top quarter.
    const auto addSkyLight = [&](float down, float opacity) -> SceneObject& {
        Image& light = addPicture(layer, "scene/sky_light");
        light.transform().setAnchors({0, down}, {1, 1});
        light.transform().setOffsets({}, {});
        light.takesInput = false;
        light.setOpacity(opacity);
        return light.object();
    };
    SceneObject& sky = addSkyLight(0.5f, 0.2f);
    sky.add<ApplyWSColorThemeGradient>();
    // The same value as the opacity above, so the light returns to how it began once a clashing
    // chapter is over.
    sky.add<ChapterSky>().tint = 0.2f;
    addSkyLight(0.75f, 0.3f).add<ApplyWSColorThemeBackground>();
    // Cameras are looked for among the roots only; one deeper in the tree would keep its colour.
    for (SceneObject* root : Scenes::active()->roots())
        if (root->get<Camera>()) root->add<ApplyWSColorThemeCamera>();
    BackgroundEffectsController& effects = addBackgroundEffects(layer);
    controller.OnWordFound.add(effects, &BackgroundEffectsController::Shine);
    // Shines when a board becomes active and again when it is completed. Other states, such as
    // Generating, pass without it.
    controller.OnBoardStateChanged.add(effects, [&effects, &controller] {
        if (controller.IsBoardActive() || controller.ActiveBoardState == BoardState::Completed)
            effects.Shine();
    });
}

// The kit's panels and buttons keep their pictures, and take on the chapter's tint.
static void wearChapterColors(UIScreenGame& game, WordSearchController& controller)
{
    // Both the grid and the word list must have been handed to the controller by now, which is why
    // buildGame calls this at its very end.
    for (Image* paper : {controller.characterGrid->gridBackground.get(),
                         controller.wordList->object().getBelow<Image>(true)}) {
        auto& applier = paper->object().add<ApplyWSColorThemeImage>();
        applier.setting = WSColorTheme::ColorThemeSettings::Panel1;
        applier.panelCategory = WSColorTheme::PanelCategory::Panel;
        applier.preserveAlpha = true;
    }
    for (KitButton* button : game.object().allBelow<KitButton>(true)) {
        if (button->kind != "round") continue; // the accent stays the edition's
        button->transition = Selectable::Transition::Tint;
        auto& applier = button->object().add<ApplyWSColorThemeButton>();
        applier.buttonType = WSColorTheme::ButtonType::Secondary;
        applier.applySprites = applier.applyOutline = false;
    }
}

static CharacterGrid& addGrid(SceneObject& screen)
{
    // Between the words and the buttons, however much room the window and the banner leave there.
    SceneObject& area = addArea(screen, "Grid");
    area.transform().setAnchors(bottom, top);
    // The area is 960 wide and reaches from 340 above the bottom to 590 below the top, so only its
    // height follows the screen: 1920 leaves 1920 - 340 - 590 = 990.
    area.transform().setOffsets({-480, 340}, {480, -590});
    area.add<Image>().setColor(Color::clear()); // takes the touches
    auto& grid = area.add<CharacterGrid>();
    grid.gridBackground = addPicture(area, "panel/board");
    // Touches are left to the clear picture of the area itself.
    grid.gridBackground->takesInput = false;
    grid.letterColor = palette().ink;
    grid.highlightedLetterColor = palette().on;
    return grid;
}

// Creates the parts of the game screen and ties them to the screen and the controller. The order
// matters: the popup needs the word message and the grid, and the grid and the message need the
// preview.
static void buildGame(UIScreenGame& game, WordSearchController& controller)
{
    SceneObject& screen = addAreaAboveBanner(game.object());
    SceneObject& bar = addHomeBar(screen);
    game.levelNameText = addPlate(bar, "", 46, {top, {0, -62}, {380, 84}});
    game.levelCategoryText = addPlate(screen, "", 40, {top, {0, -168}, {480, 64}});

    controller.wordList = addWordList(screen, {0, -262}, {1000, 250});
    // UIScreenGame fades the word list through this group.
    game.wordList = controller.wordList->wordListCanvasGroup;
    controller.characterGrid = addGrid(screen);

    game.loadingObject = addLoadingDots(screen, {0, -110});
    // UpdateUI turns the dots on while a board is being generated.
    game.loadingObject->setActive(false);

    SceneObject& side = addFilling(addColumn(screen), "Side Bar");
    game.sideBar = side.add<CanvasGroup>();
    KitButton& pause = addRoundButton(side, "settings", {bottomLeft, {52, 122}, {}});
    pause.object().setName("Pause");
    game.pauseButton = pause;
    // The balance in the bar serves three parts: it is the store button, the hint button is given
    // it, and the word message gets its coinFlyToPoint. The bar must therefore be built first.
    SceneObject& counter = bar.getBelow<CurrencyBalance>(true)->object();
    game.storeButton = counter.get<Button>();
    addHintButton(side, *game.storeButton);

    game.boardCreateParticles = addSpray(screen, {0, -110});
    game.wordTextMessage = addWordTextMessage(screen, {0, -110}, *counter.child("coinFlyToPoint"));
    controller.characterGrid->wordTextPreview =
        addWordTextPreview(addArea(screen, "Above the Grid", {top, {0, -540}, {1, 1}}), {});
    controller.characterGrid->wordTextMessage = game.wordTextMessage;
    game.wordTextMessage->wordTextPreview = controller.characterGrid->wordTextPreview;
    game.completePopup = addLevelCompletePopup(screen, *game.wordTextMessage);
    game.completePopup->board = controller.characterGrid->object();
    // Has to follow the popup's creation. The chapter's bonus is announced while the popup is up,
    // and would otherwise be covered by it.
    game.wordTextMessage->object().moveToFront();
    // writeTitles shows this plate only when the time is up, by switching the parent of the text.
    game.completeObjectText =
        addPlate(*game.completePopup->uiContainer, "", 60, {top, {0, -575}, {620, 110}});
    game.boardCompleteParticles = addConfetti(screen);
    // CompleteGameSequence sets the confetti off; without this it would already play while the
    // scene is being built.
    game.boardCompleteParticles->playsAtCreation = false;
    addHintPicker(screen);
    wearChapterColors(game, controller);
}

// Themes come first, then the controller, then the screens, which are tied to the controller's
// events and fields as they are built.
static void build(OneScene& scene)
{
    auto& themes = SceneObject::create("WSColorThemeManager").add<WSColorThemeManager>();
    themes.loadThemes();
    WSColorTheme::SetTheme(themes.defaultTheme); // what is in the scene already wakes up before its manager
    auto& controller = SceneObject::create("WordSearchController").add<WordSearchController>();
    controller.modeInfos = {
        {"Classic"}, {"Timed", SortType::Random, true}, {"Sequential", SortType::Length, false, true}};
    // A list that can't be loaded counts as an empty one, and the scene is built without words to
    // filter.
    const Json never = loadJson("game/Tindlebrook/FilterWords").value_or(Json());
    for (const Json& word : never.items()) controller.filterWords.push_back(word.toText());
    controller.sounds = WSSounds::load();

    auto& lobby = scene.addScreen<UIScreenMain>(UIScreenController::MainScreenId);
    // The lobby has to be added before this, since its parent, which holds the screens, tells
    // where the light belongs.
    addChapterLight(*lobby.object().parent(), controller);
    addLobby(lobby.object());
    lobby.introTweens = {nameArrives(lobby)};
    buildGame(scene.addScreen<UIScreenGame>(UIScreenController::GameScreenId), controller);
    fillChooseLevelScreen(scene.addScreen<TDBChooseLevelScreen>(UIScreenController::ChooseLevelScreenId));
    scene.addScreen<UIScreenExclusive>("exclusive");
    scene.addScreen<UIScreenSplash>("splash");
}
// Being constructed is enough to register the scene under its name; nothing here calls build.
static const OneSceneEntry scene{"Tindlebrook", build};

// The entry is registered whatever game is running, so the game is checked when the row is filled.
// In other games the row gets no button from here.
static void addLevelsEntry(SceneObject& row)
{
    if (App::Game() == Lorvanes::GameNames::Tindlebrook)
        addLevelsButton(row, [] { UIScreenMain::Instance->OnChooseLevelButtonClicked(); });
}
static const LobbyEntry levels{50, addLevelsEntry};

} // namespace WordSearch
