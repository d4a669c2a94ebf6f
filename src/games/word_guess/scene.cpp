// The scene of the word-guessing game: lobby, game and choice of levels side by side.
#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "crossword/hints/hint_pieces.h"
#include "crossword/messages/gameplay_message.h"
#include "engine/draw/canvas.h"
#include "engine/draw/particles.h"
#include "engine/ui/layout.h"
#include "events/live/event_button.h"
#include "games/shared/letters/word_text.h"
#include "games/shared/screens/menu_screen.h"
#include "games/shared/screens/popup.h"
#include "games/shared/themes/background_effects_controller.h"
#include "games/word_guess/board/input_word.h"
#include "games/word_guess/board/letter_buttons.h"
#include "games/word_guess/board/submitted_words.h"
#include "games/word_guess/play/picker_hint.h"
#include "games/word_guess/play/show_word_hint_vorrowick.h"
#include "games/word_guess/play/star_controller.h"
#include "games/word_guess/play/vorrowick_controller.h"
#include "games/word_guess/rules/vorrowick_word_list.h"
#include "games/word_guess/screens/ftux_tutorial.h"
#include "games/word_guess/screens/game_screen.h"
#include "games/word_guess/screens/other_screens.h"
#include "levels/lobby/lobby.h"
#include "levels/lobby/one_scene.h"
#include "levels/tutorial/ftux_manager.h"
#include "levels/windows/help_popups.h"
#include "levels/windows/stars_button.h"
#include "presentation/coins/coin_counter.h"
#include "presentation/kit/buttons.h"
#include "presentation/kit/effects.h"
#include "presentation/kit/stage.h"
#include "presentation/screens/ui_screen_controller.h"
#include "presentation/windows/dressing/window_helpers.h"
#include "presentation/windows/window_manager.h"
#include "social/advertising/ads.h"
#include "social/advertising/resize_for_banner_ads.h"

namespace {

// ------------------------------------------------------------------------------------------------ the bars

// A star beside a number that counts.
TweenCoinsText& addStarCounter(SceneObject& parent, Place place, Ref<Image>& star)
{
    // The size is set here for all counters, so callers pass just the anchor and the offset.
    place.size = {200, 76};
    Text& number = addPlate(parent, "", 42, place);
    // The star ends at 8 + 72 = 80, and the margin of 84 keeps the number clear of it.
    number.transform().fillParent(84, 4, 20, 4);
    Image& picture = addPicture(*number.object().parent(), "picture/star", {leftEdge, {8, 2}, {72, 72}});
    // Clicks go through the star to the plate, which explains the stars.
    picture.takesInput = false;
    star = picture;
    explainStarsByClick(*number.object().parent());
    auto& counter = number.object().add<TweenCoinsText>();
    counter.coinText = number;
    counter.disableAfterTween = false;
    return counter;
}

// Has to run before the other parts are built: the hint button and the coin messages take the
// store button that is set here.
void addTopBar(UIScreenGame_Vorrowick& game)
{
    SceneObject& bar = addFilling(addColumn(game.object()), "Top Bar");
    game.homeButton = addRoundButton(bar, "home", {topLeft, {42, -50}, {}});
    game.homeButton->clicked.add(game, [] { App::getBehavior().metaGameBehavior().OnClickHome(); });
    game.storeButton = addCoinCounter(bar).object().get<Button>();
    game.levelTitleText = addPlate(bar, "", 46, {top, {36, -64}, {300, 84}});
    game.starsText = addStarCounter(bar, {topLeft, {182, -68}, {}}, game.starImage);
}

// Needs the store button from the top bar, and sets the hint button that addFlyingHint uses. The
// returned area also takes the gameplay message and the picker hint.
SceneObject& addBottomBar(SceneObject& screen, UIScreenGame_Vorrowick& game, VorrowickController& controller)
{
    SceneObject& side = addFilling(screen, "Side Bar");
    game.sideBars = {side.add<CanvasGroup>()};
    SceneObject& hints = addArea(side, "Hints", {bottom, {0, 36}, {1080, 220}});
    const HintCorner corner = addHintCorner(hints, "Hint", "hint", {bottomRight, {-20, 0}, {}});
    auto& hint = corner.button.object().add<ShowWordHint_Vorrowick>();
    hint.hintPriceText = corner.price;
    hint.storeButton = game.storeButton;
    game.hintButton = hint;
    AdsUIController::Instance()->HintButtonGroup = corner.button.object(); // to which new players are pointed

    SceneObject& between = addArea(hints, "Buttons", {bottom, {0, 71}, {600, 130}});
    // The row places its children in the order they are added: help, shuffle, settings, and the
    // event button at the end.
    auto& row = between.add<RowLayout>(); // the help goes after the packaged levels
    row.align = middle;
    row.spacing = 50;
    const auto round = [&](const char* icon) -> KitButton& { return addRoundButton(between, icon); };
    KitButton& help = round("help");
    help.clicked.add(help, [] { showWindow<LVHowToPlayPopup>(); });
    controller.helpButton = help.object();
    KitButton& shuffle = round("shuffle");
    shuffle.object().setName("Shuffle");
    game.shuffleButton = shuffle;
    game.pauseButton = round("settings");
    // The button stands in the row, which closes up while no event runs. One level follows the other on this
    // screen, so each has to ask for the new count.
    LVEventButton& event = addGameEventButton(side);
    // Only the button moves into the row. The component that updates it keeps its own object in
    // the side bar.
    event.event_button->object().setParent(&between, Keep::Local);
    controller.onLevelStart.add(event, &LVEventButton::UpdateDisplay);
    return hints;
}

// The bulb that flies from the hint button to the letter it reveals.
void addFlyingHint(SceneObject& screen, UIScreenGame_Vorrowick& game)
{
    // The outer area marks the start of the flight. The root inside it is what moves, so its way
    // back is simply to the zero position of its parent.
    SceneObject& home = addArea(screen, "Flying Hint", {bottom, {434, 172}, {}});
    SceneObject& root = addArea(home, "Root");
    // Set in addBottomBar, which therefore has to run before this.
    ShowWordHint_Vorrowick& hint = *game.hintButton;
    hint.hintFlyingRoot = root;
    auto& sparks = addArea(root, "Sparks").add<Particles>();
    // The sparks don't start by themselves; the hint has to set them off for each flight.
    sparks.takesInput = sparks.playsAtCreation = false;
    sparks.picture = skin("fx/spark");
    // At 50 a second for half a second, one run gives about 25 sparks.
    sparks.rate = 50;
    sparks.duration = 0.5f;
    sparks.loops = false;
    // Sparks stay where they came out while the root flies on, which draws a trail behind the
    // bulb.
    sparks.inWorld = true;
    sparks.speed = {0, 0.4f};
    sparks.size = {0.08f, 0.24f};
    sparks.life = {0.3f, 0.7f};
    sparks.colors = {palette().accent, palette().glow, Color::white()};
    // A spark starts at its full size and shrinks evenly to nothing at the end of its life.
    sparks.sizeOverLife = [](float t) { return 1 - t; };
    hint.animationParticles = sparks;
    hint.hintFlyingImage = addIcon(root, "hint", 200, palette().accent);
}

// ----------------------------------------------------------------------------------------------- the board

// Measured from the top of an area that stays in the middle of tall screens.
constexpr float historyTop = 214, historyHeight = 712, rowMiddle = 1046;

// The board is drawn for the whole height of the canvas. Where the banner leaves less, all of it shrinks
// alike; where there is more, most of that stays free above it, and the keys stay near the fingers.
class FitHeight : public Component {
public:
    void onLateFrame() override
    {
        // The room is read from the parent, since the size of this object is changed below and
        // would feed back into the next frame.
        const Vec2 room = object().parent()->transform().size();
        // The work is done only in a frame where the room has changed, such as when the banner
        // comes or goes.
        if (std::exchange(lastRoom, room) == room) return;
        // A room 1600 high gives a scale of about 0.83; one of 1920 or more stays at 1.
        const float scale = std::min(room.y / 1920, 1.f);
        transform().setScale(scale);
        // A room 2220 high has 300 to spare, of which 210 stay free above the board. The limit of
        // 380 is reached at a height of about 2463.
        const float spare = std::clamp((room.y - 1920) * 0.7f, 0.f, 380.f);
        // The object fills its parent, so this is the difference to the parent's size. At a height
        // of 1600 it becomes 1920 high, and the scale brings that back to 1600. The width grows by
        // the same factor and so still reaches both sides.
        transform().setSizeDelta(room / scale - room - Vec2{0, spare});
        // Taking 210 off the height would lift the lower edge by 105. Moving down by the same 105
        // keeps that edge in place, so the free strip is all at the top.
        transform().setAnchoredPosition({0, -spare / 2});
    }

private:
    Vec2 lastRoom;
};

// Callers get an area each, but all of the same size and in the middle of their parent. Distances
// from the top therefore mean the same place in the history, the guess row and the banner.
SceneObject& addBoardArea(SceneObject& parent)
{
    return addArea(parent, "Board", {middle, {}, {1080, 1920}});
}

FlyoutMessage& addFlyout(SceneObject& parent, const Words& words)
{
    // The point lies at 214 + 712 + 28 = 954 from the top, between the history and the guess row.
    SceneObject& place = addArea(parent, "Flyout", {top, {0, -historyTop - historyHeight - 28}, {}});
    Image& paper = addPicture(place, "panel/strip", {middle, {}, {540, 84}});
    paper.takesInput = false;
    addWords(paper.object(), words, 42).transform().fillParent(30, 4, 30, 4);
    paper.object().setActive(false);
    // The strip reaches from 912 to 996 and so overlaps the end of the history and the top of the
    // guess row. It must not catch the clicks meant for them.
    paper.object().add<CanvasGroup>().blocksInput = false;
    return paper.object().add<FlyoutMessage>();
}

// Sets the submitted words of the controller, to which addMessages later ties its two flyouts.
void addHistory(SceneObject& screen, UIScreenGame_Vorrowick& game, VorrowickController& controller)
{
    SceneObject& area = addBoardArea(screen);
    game.wordHistoryArea = area.add<CanvasGroup>();
    SceneObject& stack = addArea(area, "Submitted Words", {top, {0, -historyTop}, {940, historyHeight}});
    auto& words = stack.add<SubmittedWords>();
    words.canvasGroup = stack.add<CanvasGroup>();
    // The settings are copied into the template, which is called long after this function has
    // returned.
    const auto settings = VRKLetterTileSettings::forGuesses();
    words.displayWordTemplate = [settings](SceneObject& parent) -> DisplayWord& {
        return addDisplayWord(parent, settings);
    };
    controller.submittedWords = words;
    // Short words get a lower stack, not giant tiles. It stays right above the row that is typed in.
    controller.onLevelStart.add(words, [&stack] {
        // Three letters give 3 * 186 = 558, so the stack is lower than usual. From four letters
        // on, 744 and more is cut to 712.
        const float height = std::min(historyHeight, 186.f * float(SubmittedWords::wordLength()));
        // The lower edge stays at 926 from the top. With a height of 558 the stack begins at 926 -
        // 558 = 368.
        stack.transform().place(top, {0, -historyTop - historyHeight + height}, {940, height});
    });
}

void addInputRow(SceneObject& screen, UIScreenGame_Vorrowick& game, VorrowickController& controller)
{
    // The place has no height, so the row in its middle is centred exactly on the line at 1046.
    SceneObject& place = addArea(addBoardArea(screen), "Guess Row", {top, {0, -rowMiddle}, {1000, 0}});
    auto& row = addArea(place, "Input Word", {middle, {}, {600, 120}}).add<InputWord>();
    SceneObject& object = row.object();
    row.gameUIScreen = game;
    row.parentLayoutElement = place.add<LayoutEntry>();
    row.canvasGroup = object.add<CanvasGroup>();
    auto& grid = object.add<GridLayout>();
    grid.fixedRows = 1;
    grid.align = middle;
    row.gridLayoutGroup = grid;

    // Makes a layer that sticks out by the margin on all sides. The grid would otherwise give it a
    // cell like a tile, so it is left out of the layout. The layers are added before any tile and
    // thus lie behind them.
    const auto behind = [&](const char* name, float margin) -> SceneObject& {
        SceneObject& layer = addFilling(object, name);
        layer.transform().fillParent(-margin, -margin, -margin, -margin);
        layer.add<LayoutEntry>().ignored = true;
        return layer;
    };
    // With 22 against 20, the shadow shows 2 units beyond the frame on each side.
    auto& shadow = behind("Shadow", 22).add<Image>();
    shadow.setPicture(skin("shape/shadow"));
    shadow.setColor(Color::black().withAlpha(0.35f));
    shadow.takesInput = false;
    row.dropShadow = shadow;
    SceneObject& frame = behind("Frame", 20);
    row.frame = frame.add<CanvasGroup>();
    row.frame->blocksInput = false;
    auto& plate = frame.add<Image>();
    plate.setPicture(skin("shape/round"));
    plate.setColor(palette().plate.withAlpha(0.5f));
    plate.takesInput = false;

    // The marker is a child of the place and not of the row, whose grid would move it into a cell
    // of its own.
    Image& marker = addPicture(place, "shape/frame");
    marker.setColor(palette().accent);
    marker.takesInput = false;
    marker.object().setActive(false);
    row.currentInputIndicator = marker.object();

    const auto settings = VRKLetterTileSettings::forInput();
    row.letterTileTemplate = [settings](SceneObject& parent) -> VRKLetterTile& {
        return addLetterTile(parent, settings);
    };
    row.tileEffectsTemplate = addTileEffects;
    // The screen and the row share this one button, so a change to its state from either side is
    // seen by both.
    row.submitButton = game.submitButton =
        addButton(screen, {"submit_upper", "SUBMIT"}, ButtonKind::Primary, {bottom, {0, 270}, {460, 120}});
    controller.inputWord = row;
}

// The input group must exist before this is called, as the keys are put inside it.
void addKeys(UIScreenGame_Vorrowick& game, VorrowickController& controller)
{
    SceneObject& area = addBoardArea(*game.InputGroup);
    game.wordButtonsArea = area.add<CanvasGroup>();
    SceneObject& keys = addArea(area, "Letter Buttons", {bottom, {0, 272}, {1000, 480}});
    auto& buttons = keys.add<InputLetterButtons>();
    // The keys have a layer and a canvas group of their own. Fading or blocking them leaves the
    // button for invalid words alone, which is a child of the outer area.
    SceneObject& rows = addFilling(keys, "Rows");
    auto& grid = rows.add<GridLayout>();
    grid.align = middle;
    buttons.gridLayoutGroup = grid;
    buttons.buttonsCanvasGroup = rows.add<CanvasGroup>();
    const auto settings = VRKLetterTileSettings::forInput();
    buttons.letterButtonTemplate = [settings](SceneObject& holder) -> VRKLetterButton& {
        return addLetterButton(holder, settings);
    };
    // The label starts empty; its text is reached through invalidWordText.
    KitButton& invalid = addButton(area, "", ButtonKind::Danger, {bottom, {0, 450}, {560, 140}});
    invalid.object().setName("Invalid Word");
    buttons.invalidWordButton = invalid;
    buttons.invalidWordText = invalid.label;
    keys.add<VRKKeyboardInput>();
    controller.inputLetterButtons = buttons;
}

// What stands in the place of the keys when the daily challenge's guesses are used up.
void addTryAgain(SceneObject& screen, UIScreenGame_Vorrowick& game)
{
    // This covers 300 to 740 from the bottom, within the 272 to 752 that the keys take up.
    SceneObject& group = addArea(addBoardArea(screen), "Try Again", {bottom, {0, 300}, {900, 440}});
    game.TryAgainGroup = group;
    addWords(group, {"vrk_no_guesses", "No guesses left!"}, 60, palette().onHills, {top, {0, 0}, {860, 90}});
    KitButton& buy = addButton(group, {"vrk_one_more", "ONE MORE GUESS"}, ButtonKind::Primary,
                               {top, {0, -110}, {760, 150}});
    // The right margin of 240 leaves room for the price and the coin, which together reach 150 +
    // 76 = 226 in from the right edge.
    buy.label->transform().fillParent(40, 10, 240, 10);
    Image& coin = addPicture(buy.face->object(), "coin", {rightEdge, {-150, 0}, {76, 76}});
    coin.takesInput = false;
    game.BuyAttemptCost = addWords(buy.face->object(), "", 52, buy.ink, {rightEdge, {-30, 0}, {116, 80}});
    game.BuyAttemptButton = buy;
    game.RestartButton =
        addButton(group, {"restart_upper", "RESTART"}, ButtonKind::Secondary, {top, {0, -290}, {760, 130}});
}

// --------------------------------------------------------------------------------------------- the rewards

void addStreakBanner(SceneObject& screen)
{
    // The banner begins at 214 + 356 = 570 from the top, half way down the history.
    SceneObject& banner =
        addArea(addBoardArea(screen), "Streak", {top, {0, -historyTop - historyHeight / 2}, {760, 180}});
    // The controller sits on the screen, so it doesn't depend on the banner being active.
    auto& controller = screen.add<VRKStarAnimationController>();
    controller.bannerParent = banner;
    banner.add<CanvasGroup>().blocksInput = false;
    Image& plate = addPicture(banner, "panel/title");
    plate.transform().fillParent();
    // Counted from the middle, the star ends at -200. The text is moved 70 to the right, so that
    // its 520 units begin at -190, just beside it.
    addWords(banner, {"star_streak", "Star streak"}, 46, palette().on, {middle, {70, 40}, {520, 64}});
    controller.curStreak = addWords(banner, "", 64, palette().on, {middle, {70, -28}, {520, 84}});
    controller.starStartingPoint =
        addPicture(banner, "picture/star", {leftEdge, {30, 4}, {150, 150}}).object();
}

// Comes after the history, the top bar and the bottom bar, since it uses the submitted words, the
// store button and the hint area that they have made.
void addMessages(SceneObject& screen, SceneObject& hints, UIScreenGame_Vorrowick& game,
                 VorrowickController& controller)
{
    SceneObject& board = addBoardArea(screen);
    // Both flyouts lie at the same place, so they would cover each other if shown together.
    controller.submittedWords->flyoutMessage = addFlyout(board, {"vrk_not_a_word", "Not in the word list"});
    controller.submittedWords->lastAttemptMessage = addFlyout(board, {"vrk_last_guess", "Last guess!"});
    // Between the hints, for it speaks of the board.
    SceneObject& line = addArea(hints, "Message", {bottom, {0, -6}, {690, 226}});
    auto& message = screen.add<LVGameplayMessage>();
    Image& paper = addPicture(line, "panel/strip");
    paper.transform().fillParent();
    message.message_text = addWords(line, "", 44);
    message.message_text->transform().fillParent(48, 18, 48, 24);
    // The margins leave 594 units of width, too few for a longer sentence on one line at this
    // size.
    message.message_text->setWrapping(true);
    message.message_group = line;
    message.message_canvas_group = line.add<CanvasGroup>();
    game.gameplayMessage = message;
    game.wordTextMessage =
        WordSearch::addWordTextMessage(screen, {0, 120}, *game.storeButton->object().child("coinFlyToPoint"));
}

// The order matters twice. Later parts use what earlier ones have stored in the game screen and
// the controller, and what is added later is drawn over what came before, with the tutorial on
// top.
void buildGame(UIScreenGame_Vorrowick& game, VorrowickController& controller)
{
    // The top bar hangs on the game object itself and not on the fitted screen, so it keeps its
    // size when the board shrinks.
    addTopBar(game);
    SceneObject& screen = addFilling(addAreaAboveBanner(game.object()), "Fitted");
    screen.add<FitHeight>();
    // The group comes before the rest of the board, so the keys lie under the flying hint and the
    // banner.
    game.InputGroup = addFilling(screen, "Input");
    addKeys(game, controller);
    addHistory(screen, game, controller);
    addInputRow(screen, game, controller);
    addTryAgain(screen, game);
    SceneObject& hints = addBottomBar(screen, game, controller);
    game.boardCreateParticles = WordSearch::addSpray(screen, {0, 300});
    // Measured from the middle of the board, which is at 960, the guess row lies at 960 - 1046 =
    // -86. The spray comes from there.
    game.boardCompleteParticles = WordSearch::addSpray(screen, {0, 960 - rowMiddle});
    addStreakBanner(screen);
    addMessages(screen, hints, game, controller);
    game.loadingObject = WordSearch::addLoadingDots(screen, {});
    game.loadingObject->setActive(false);
    addPickerHint(hints, screen);
    addFlyingHint(screen, game);
    game.ftuxTutorial = addTutorial(screen);
}

// The paths are set right after the component is made, before its first frame loads the lists.
// Index 0 stands for 3 letters and index 4 for 7, just as the word list counts them.
void addWordList()
{
    auto& words = SceneObject::create("VorrowickWordList").add<VorrowickWordList>();
    for (size_t i = 0; i < VorrowickWordList::lengths; i++) {
        words.generativeWordsText[i] = "game/Vorrowick/Words/Common_" + toText(i + 3);
        words.generativeWordsTextUncommon[i] = "game/Vorrowick/Words/Uncommon_" + toText(i + 3);
    }
}

// The same that the app plays by their names.
VRKSounds sounds()
{
    const auto clip = [](const char* name) { return Ref(AudioClip::find(std::string("sounds/") + name)); };
    VRKSounds all;
    all.showingChapters = clip("show_chapters");
    all.selectLevel = clip("select_level");
    all.legalWordAccepted = clip("correct");
    all.winningWordAccepted = clip("starred_word");
    all.wordNotAccepted = clip("word_incorrect");
    // The clip for the first letter is at index 0. The text made for the name lives until the call
    // is over, which is long enough for the pointer into it.
    for (int i = 1; i <= 8; i++) all.addedletter.push_back(clip(("letter_" + toText(i)).c_str()));
    all.removedLetter = clip("put_back");
    all.hintSound = clip("use_hint");
    all.shuffleSound = clip("shuffle");
    // The start of a board has the same clip as the choice of chapters.
    all.startBoard = clip("show_chapters");
    all.clearBoard = clip("whoosh");
    all.levelComplete = clip("level_complete");
    all.coinCollect = clip("coin_collect");
    all.coinDeposit = clip("coin_deposit");
    return all;
}

void addStars()
{
    auto& stars = SceneObject::create("VRKStarController").add<VRKStarController>();
    stars.starTemplate = [](SceneObject& parent) -> SceneObject& {
        Image& star = addPicture(parent, "picture/star", {middle, {}, {96, 96}});
        star.takesInput = false;
        return star.object();
    };
    // The picture for one star is at index 0, for five at index 4. Five is also the most that the
    // star layout puts on a tile, so the two limits belong together.
    for (int count = 1; count <= 5; count++)
        stars.starSprites.push_back(Picture::find("game/Vorrowick/stars/" + toText(count)));
}

// Right before the scenery, behind all screens.
void addAir(SceneObject& screens)
{
    SceneObject& layer = addFilling(*screens.parent(), "Air");
    // A new child stands last and would be drawn over the screens. Taking over their index puts
    // the layer just before them.
    layer.setSiblingIndex(screens.siblingIndex());
    layer.add<WordSearch::BackgroundEffectsController>().backgroundParticles = WordSearch::addSpecks(layer);
}

// The controller is made first because the game screen ties its parts to it. The lobby follows
// before the air layer, which finds its place through the lobby's parent.
void build(OneScene& scene)
{
    auto& controller = SceneObject::create("VorrowickController").add<VorrowickController>();
    controller.sounds = sounds();
    SceneObject::create("LVFTUXManager").add<LVFTUXManager>();
    addWordList();
    addStars();
    auto& lobby = scene.addScreen<UIScreenMain_Vorrowick>(UIScreenController::MainScreenId);
    addAir(*lobby.object().parent());
    addLobby(lobby.object());
    lobby.menuContent = lobby.object();
    // addStarCounter has to hand its picture to someone. The lobby makes no further use of it.
    Ref<Image> star;
    TweenCoinsText& stars = addStarCounter(lobby.object(), {top, {0, -68}, {}}, star);
    lobby.starsText = stars.coinText;
    // The balance sits on the counter's own object and sends its number through the same counting
    // text.
    auto& balance = stars.object().add<LVStarsBalance>();
    balance.balanceText = stars;
    balance.listenForUpdate = true;
    buildGame(scene.addScreen<UIScreenGame_Vorrowick>(UIScreenController::GameScreenId), controller);
    fillChooseLevelScreen(
        scene.addScreen<UIScreenChooseLevel_Vorrowick>(UIScreenController::ChooseLevelScreenId));
}
// Nothing calls this by name: creating it at program start is what makes the scene known.
const OneSceneEntry vorrowick{"Vorrowick", build};

void addLevelsEntry(SceneObject& row)
{
    // The lobby's entries are compiled in for other games too, so this one adds its button just
    // for its own. The screen is looked up at the click, when it is sure to have been built.
    if (App::Game() == Lorvanes::GameNames::Vorrowick)
        addLevelsButton(row, [] { findObject<UIScreenMain_Vorrowick>()->OnChooseLevelButtonClicked(); });
}
const LobbyEntry levels{50, addLevelsEntry};

} // namespace
