// The scene of the row builder: the lobby, and the game with its board, hints and pot of extra words.
#include "app/app.h"
#include "crossword/extra_words/extra_words_popups.h"
#include "crossword/hints/hint_pieces.h"
#include "engine/draw/particles.h"
#include "games/row_builder/board/board_pieces.h"
#include "games/row_builder/board/game_ui_controller.h"
#include "games/row_builder/play/cobblerush_controller.h"
#include "games/row_builder/play/extra_word.h"
#include "games/row_builder/play/hint_buttons.h"
#include "games/row_builder/screens/screens.h"
#include "games/row_builder/windows/clear_popups.h"
#include "levels/lobby/lobby.h"
#include "levels/lobby/lobby_tab.h"
#include "levels/lobby/one_scene.h"
#include "levels/toggle_by_player_level.h"
#include "levels/tutorial/ftux_manager.h"
#include "player/economy/game_econ.h"
#include "presentation/screens/ui_screen_controller.h"
#include "presentation/windows/window_manager.h"
#include "social/advertising/ads.h"
#include "social/advertising/resize_for_banner_ads.h"

namespace {

// Builds the bar at the top and hands its parts on: the canvas group goes to the board's
// controller, the level plate to the screen. The plate starts empty because writeLevelName fills
// it at the next change of state.
void addTop(SceneObject& screen, CRHScreenGameplay& game, CRHGameUIController& board)
{
    SceneObject& bar = addHomeBar(screen);
    board.upperUIGroup = bar.getOrAdd<CanvasGroup>();
    game.curLevelText = addPlate(bar, "", 46, {top, {0, -62}, {380, 84}});
}

// From the level on in which the game shows what it does.
void lockUntil(SceneObject& object, int level)
{
    // This merely marks the object. CRHScreenGameplay::Initialize collects the marks below the
    // screen, and CheckThingsToToggle compares them with the player's level.
    auto& lock = object.add<ToggleEnabledByPlayerLevel>();
    lock.start = false; // the screen does it
    lock.unlockLevel = level;
}

// One builder serves the three kinds of hint. Hint is the component that goes on the button, and
// it must have the members hintButton and hintPriceText. The lock sits on the group of the corner,
// not on the button, so the corner comes and goes as a whole.
template <class Hint>
HintCorner addHint(SceneObject& bar, const char* name, const char* icon, float x, int fromLevel)
{
    const HintCorner corner = addHintCorner(bar, name, icon, {bottom, {x, 0}, {}});
    auto& hint = corner.button.object().add<Hint>();
    hint.hintButton = corner.button;
    hint.hintPriceText = corner.price;
    lockUntil(corner.group, fromLevel);
    return corner;
}

// The light lies on the button as its child, so it must not take input, or it would catch the taps
// meant for the button. It starts inactive.
Image& addLight(SceneObject& button, const char* picture, float size, Color color)
{
    Image& light = addPicture(button, picture, {middle, {}, {size, size}});
    light.takesInput = false;
    light.setColor(color);
    light.object().setActive(false);
    return light;
}

// The pot receives this as a function, not as a finished text, so a word can be made under the
// parent that is passed in.
Text& addFlyingWord(SceneObject& parent)
{
    Text& word = addWords(parent, "", 84, Color::white(), {middle, {}, {700, 120}});
    word.setFont("letter");
    return word;
}

// The pot uses the same kind of corner as the hints but gets no lock, so the player's level does
// not hide it. The place of the price carries the label EXTRA instead.
void addPot(SceneObject& bar)
{
    const HintCorner corner = addHintCorner(bar, "Extra Words", "jar", {bottom, {-390, 0}, {}}, false);
    corner.button.clicked.add(corner.button, [] { showWindow<LVExtraWordsPopup>(); });
    SceneObject& button = corner.button.object();
    auto& pot = corner.group.add<CRHExtraWord>();
    pot.endPoint = button;
    pot.flyTextTemplate = addFlyingWord;
    pot.lightOpenEffect = addLight(button, "shape/glow", 330, Color::fromHex("#ffe27a")).object();
    // The glow goes behind the other children of the button, while the ring added next stays in
    // front of them.
    pot.lightOpenEffect->moveToBack();
    pot.lightEffect = addLight(button, "fx/ring", 230, palette().accent).object();
    pot.potLabelText = corner.price;
    Words("extra_upper", "EXTRA").putOn(corner.price);
    // The count shares its parent with the label and fills it, so both take the same place. With
    // its opacity at 0, the label alone is seen at first.
    pot.potQtyText = addWords(*corner.price.object().parent(), "", 34, Color::fromHex("#ffe27a"));
    pot.potQtyText->transform().fillParent();
    pot.potQtyText->setOpacity(0);
    auto& sparks = addArea(button, "Sparks").add<Particles>();
    sparks.takesInput = sparks.playsAtCreation = sparks.loops = false;
    sparks.picture = skin("fx/spark");
    // With no steady rate, the 14 sparks of the one burst at time 0 are all that a run gives off.
    sparks.rate = 0;
    sparks.duration = 0.2f;
    sparks.bursts = {{0, 14}};
    sparks.speed = {120, 380};
    sparks.size = {16, 40};
    sparks.life = {0.4f, 0.8f};
    sparks.colors = {palette().accent, palette().glow, Color::fromHex("#ffc93c")};
    sparks.alphaOverLife = [](float t) { return 1 - t; };
    pot.extraWordParticles = sparks;
}

// Lays out the four corners 260 apart and evenly about the middle of the bar: the pot at -390,
// then the hints at -130, 130 and 390. The plain hint unlocks at level 1, the other two at the
// levels the economy sets. The ads controller has to exist by now, since it receives the buttons.
void addBottom(SceneObject& content, CRHGameUIController& board)
{
    SceneObject& bar = addArea(content, "Help", {bottom, {0, 40}, {1020, 220}});
    board.lowerUIGroup = bar.add<CanvasGroup>();
    addPot(bar);
    const GameEcon& economy = App::getGameEcon();
    AdsUIController& ads = *AdsUIController::Instance();
    const HintCorner picker = addHint<CRHHintPicker>(bar, "Picker Hint", "hint_picker", -130,
                                                     economy.hintPickerTutorialLevel),
                     mega = addHint<CRHMegaHint>(bar, "Mega Hint", "hint_mega", 130,
                                                 economy.hintMEGATutorialLevel),
                     hint = addHint<CRHHint>(bar, "Hint", "hint", 390, 1);
    // The windows that show a new kind of hint lie over these.
    ads.PickerHintButtonGroup = picker.group;
    ads.MegaHintButtonGroup = mega.button.object();
    ads.HintButtonGroup = hint.button.object();
}

// Puts the backdrop beside the screens, not inside one, so that it outlasts a change of screen.
// Taking over the sibling index of the screens places it just beneath them.
void addLight(SceneObject& screens)
{
    SceneObject& layer = addFilling(*screens.parent(), "Light");
    layer.setSiblingIndex(screens.siblingIndex());
    auto& swapper = layer.add<CRHBackgroundSwapper>();
    swapper.MainMenuBackground = skin("row/lobby");
    swapper.GameplayBackground = skin("row/game");
    swapper.backgroundImage = layer.add<Image>();
    // Starting with the lobby's picture means that a first change to the lobby finds it in place
    // and fades nothing.
    swapper.backgroundImage->setPicture(swapper.MainMenuBackground.get());
    swapper.backgroundImage->takesInput = false;
}

// Adds the daily tab to a lobby row, but only where the row's parent is the lobby of this game. It
// sets dailyButton and dailySolvedMark, which OnShowing uses without a check, so it has to run
// before the lobby is shown.
const LobbyEntry daily{
    10, [](SceneObject& row) {
        auto* lobby = row.parent()->get<CRHScreenMain>();
        if (!lobby) return;
        KitButton& button = addLobbyTab(row, "picture/calendar", {"row_daily_upper", "DAILY"});
        button.clicked.add(*lobby, &CRHScreenMain::OnDailyChallengeButtonClicked);
        lobby->dailyButton = button.object();
        lobby->dailySolvedMark =
            addPicture(button.face->object(), "badge", {topRight, {14, 14}, {}}).object();
        addIcon(*lobby->dailySolvedMark, "check", 36, Color::white());
    }};

void build(OneScene& scene)
{
    // Both managers come before the screens, which reach them through Instance().
    SceneObject::create("LVFTUXManager").add<LVFTUXManager>();
    SceneObject::create("CobblerushController").add<CobblerushController>();
    SceneObject& lobby = scene.addScreen<CRHScreenMain>(UIScreenController::MainScreenId).object();
    addLight(*lobby.parent());
    addLobby(lobby);

    auto& game = scene.addScreen<CRHScreenGameplay>(UIScreenController::GameScreenId);
    SceneObject& screen = addAreaAboveBanner(game.object());
    CRHGameUIController& board = addRowBoard(screen);
    addTop(screen, game, board);
    // The board is not part of this group. Switching the group off while letters are dealt hides
    // the category and the hints, and leaves the board to its own controller.
    SceneObject& content = addFilling(screen, "Content");
    game.contentGroup = content;
    game.categoryText = addPlate(content, "", 56, {top, {0, -220}, {640, 104}});
    addBottom(content, board);
    // The cover is added last so that it lies over the board and the content. It stays off until
    // ShowLoadingSequence turns it on.
    SceneObject& cover = addFilling(screen, "Loading");
    game.loadingGroup = cover.add<CanvasGroup>();
    addWords(cover, {"mixing_letters", "Mixing the letters…"}, 54, palette().onSky,
             {middle, {0, 20}, {900, 90}});
    cover.setActive(false);
}
const OneSceneEntry scene{"Cobblerush", build};

} // namespace
