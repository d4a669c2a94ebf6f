// The screen on which a level of the letter-wheel games is played. Each feature adds its part of it; what is
// added later lies on top.
#include "app/editions/game_behavior.h"
#include "app/start/manager_loader.h"
#include "crossword/animated_transition_ui_element.h"
#include "crossword/board/board_scene.h"
#include "crossword/board/word_region.h"
#include "crossword/extra_words/extra_word.h"
#include "crossword/extra_words/jar.h"
#include "crossword/hints/hint_pieces.h"
#include "crossword/main_controller.h"
#include "crossword/messages/compliment.h"
#include "crossword/messages/gameplay_message.h"
#include "crossword/scene/level_bar.h"
#include "crossword/scene/side_buttons.h"
#include "crossword/wheel/pan.h"
#include "crossword/wheel/text_preview.h"
#include "crossword/wheel/wheel_pieces.h"
#include "daily/daily_challenge_manager.h"
#include "engine/scene/scene.h"
#include "events/goals/goals_window.h"
#include "events/golden_apples/golden_apples_manager.h"
#include "events/live/event_button.h"
#include "events/mystery_gift_popup.h"
#include "events/puzzle_collection/puzzle_piece.h"
#include "events/speed_challenge/speed_challenge_handler.h"
#include "leagues/crown/crown_pieces.h"
#include "leagues/leagues_entry.h"
#include "levels/tutorial/ftux_manager.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/cameras/screen_overlay.h"
#include "presentation/cameras/word_ui_camera.h"
#include "presentation/kit/scenery.h"
#include "presentation/kit/stage.h"
#include "presentation/windows/window_root.h"
#include "social/advertising/resize_for_banner_ads.h"
#include "store/windows/starter_pack_popup.h"

// Builds the whole screen in one pass. The order matters twice: it decides what lies on top, and
// later steps use objects that earlier ones made, such as the board, the wheel and the controller.
static void build()
{
    // A link may lead here past the lobby.
    addAudio();
    addManagers();
    SceneObject& canvas = addStage("Canvas (Main UI)");
    for (SceneObject* root : canvas.scene()->roots())
        if (root->get<Camera>()) root->add<WordUICamera>();
    SceneObject::create("LVFTUXManager").add<LVFTUXManager>();
    addQuietScenery(canvas);
    // True for a level of the normal progression. The two challenges go without streak lights,
    // how-to-play, share button and golden apples.
    const bool ordinary =
        !LVDailyChallengeManager::PlayingChallenge() && !SpeedChallengeHandler::PlayingSpeedChallenge();
    if (ordinary) addStreakLights(canvas);
    // Parts added to game stay in the column above the banner; those added to canvas, such as the
    // windows, are not bound to it.
    SceneObject& game = addColumn(addAreaAboveBanner(canvas));
    addLevelBar(game);
    WordRegion& board = addBoard(game);
    Pan& wheel = addWheel(game);
    board.textPreview = wheel.textPreview;
    // The controller stands on the level bar, so this finds it only after addLevelBar(). In a
    // challenge it is that mode's own controller.
    MainController& level = *game.getBelow<MainController>(true);
    using enum SideSlots::Side;
    SideSlots& sides = addSideSlots(game);
    // Braces evaluate from left to right, so the slots are made in this order: on the right plain
    // lies below mega, and on the left picker is lowest. The jar's slot comes next above picker.
    const HintSlots hints{
        .plain = sides.addSlot(Right), .picker = sides.addSlot(Left), .mega = sides.addSlot(Right)};
    SceneObject& jarSlot = sides.addSlot(Left);
    // addSlot() has already set this up without a delay; the second call lets the jar stay for
    // afterRewards, as rewards still fly to it.
    comeAndGoWithLevel(jarSlot, afterRewards);
    ExtraWord& extraWords = addExtraWordsJar(jarSlot);
    extraWords.beginPoint = board.textPreview->object();
    extraWords.flyToGoldenAppleEndPoint = level.goldenApplesGroup;
    // One message object serves both the jar and the wheel, so while either shows a text, the
    // other's is dropped.
    extraWords.gameplayMessage = wheel.swipeLettersMessage = addGameplayMessage(game);
    addHints(game, hints);
    addGoalsButton(sides.addSlot(Left));
    if (ordinary) addHowToPlayButton(sides.addSlot(Left), level);
    if (!SpeedChallengeHandler::PlayingSpeedChallenge()) addLeaguesGameButton(sides.addSlot(Left), game);
    addFreeCoinsButton(sides.addSlot(Right));
    LVEventButton& event = addGameEventButton(sides.addSlot(Right));
    // These three take whichever side has fewer buttons, in the order they are added, so the
    // starter pack gets the first free place.
    addStarterPackButton(sides.addSlot(Emptier), {});
    addRemoveAdsButton(sides.addSlot(Emptier));
    if (ordinary) addShareButton(sides.addSlot(Emptier));
    addCrownPlaces(game);
    addFlyLayer(game);
    // Needs the event button made above, so it can't move before the side slots.
    addPuzzlePieces(game, event);
    if (ordinary)
        addGoldenApples(game); // they bring their own praise
    else
        board.compliment = addCompliment(game);
    addScreenOverlay(canvas);
    addMysteryGiftMessage(canvas);
    addWindowRoot(canvas);
}

// Both scenes share build(), so a change to it reaches both.
static const SceneEntry day{"Game_Skeuomorphic", 3, build};
static const SceneEntry night{"Game_Neon", 4, build};
