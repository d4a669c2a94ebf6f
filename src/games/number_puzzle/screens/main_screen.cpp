/*
 * Runs the menu in which the player picks a difficulty. fillMainScreen builds the widgets and
 * stores them in the screen, which has to happen before Initialize connects their clicks. A click
 * stores the difficulty in the controller and shows the game screen. The entrance is shared out:
 * introduce queues timed calls, these pop things in and start Fade records, and onFrame raises the
 * opacity of whatever those records hold.
 */
#include "games/number_puzzle/screens/main_screen.h"

#include "engine/base/values/text.h"
#include "engine/scene/time.h"
#include "games/number_puzzle/play/numbrelle_controller.h"
#include "games/number_puzzle/rules/numbrelle_player.h"
#include "games/shared/screens/option_button.h"
#include "levels/lobby/lobby.h"
#include "presentation/screens/ui_screen_controller.h"

#include <algorithm>

void UIScreenMain_Numbrelle::Initialize()
{
    easy.button->clicked.add(*this, &UIScreenMain_Numbrelle::OnPlayButtonClicked_Easy);
    medium.button->clicked.add(*this, &UIScreenMain_Numbrelle::OnPlayButtonClicked_Medium);
    hard.button->clicked.add(*this, &UIScreenMain_Numbrelle::OnPlayButtonClicked_Hard);
    // A puzzle may finish while this screen comes in already. Its stars come right after the change of state.
    if (const auto controller = NumbrelleController::Instance())
        controller->onGameStateChanged.add(*this, [this](Numbrelle::GameState, Numbrelle::GameState to) {
            // Read within the event, the levels would still lack the new stars. The delay of 0
            // moves the reading behind the code that raised the event.
            if (to == Numbrelle::GameState::Completed) callLater(0, [this] { UpdatePlayerLevels(); });
        });
}

void UIScreenMain_Numbrelle::play(Difficulty difficulty)
{
    if (UIScreenController::Instance()->isAnimating()) return; // the last puzzle still saves under its own
    // Set before the game screen is shown, so that it already finds the new choice when it comes
    // in.
    NumbrelleController::Instance()->currentDifficulty = difficulty;
    OnPlayOrContinueButtonClicked();
}

void UIScreenMain_Numbrelle::OnPlayOrContinueButtonClicked()
{
    UIScreenController::Instance()->Show(UIScreenController::GameScreenId);
}

void UIScreenMain_Numbrelle::OnChooseLevelButtonClicked()
{
    UIScreenController::Instance()->Show(UIScreenController::ChooseLevelScreenId);
}

void UIScreenMain_Numbrelle::SetButtonsSelected(const std::vector<Ref<WordSearch::OptionButton>>& buttons,
                                                int selectedIndex)
{
    // At most one button ends up selected. An index outside the list, such as -1, deselects them
    // all.
    for (size_t i = 0; i < buttons.size(); i++) buttons[i]->setIsSelected(int(i) == selectedIndex);
}

void UIScreenMain_Numbrelle::UpdatePlayerLevels()
{
    NumbrellePlayer* player = NumbrellePlayer::running();
    for (Way* way : {&easy, &medium, &hard}) {
        const int level = player->GetLevel(way->difficulty);
        way->level->setText(toText(level));
        // At level 0 the number is still shown, but without a medal.
        way->medal->setActive(level > 0);
    }
}

void UIScreenMain_Numbrelle::OnShowing(const std::string&)
{
    // hasIntroed is set by the last timed call of the entrance. If the screen is shown again
    // before that, the entrance plays from its beginning.
    logo->play(hasIntroed ? "NumbrelleLogo_idle" : "NumbrelleLogo_in_2");
    if (!hasIntroed) introduce();
    // Has to follow introduce, whose cancelCalls may also drop an update that a finished puzzle
    // has queued. This direct call makes up for it.
    UpdatePlayerLevels();
}

// ------------------------------------------------------------------------------------------------ entrance

void UIScreenMain_Numbrelle::introduce()
{
    for (const auto& icon : {settingsIcon, storeIcon}) icon->setEnabled(false);
    message->setActive(false);
    // Calls left over from an entrance that was cut short would otherwise run in between the new
    // ones.
    cancelCalls();
    for (const auto& corner : corners) popIn(*corner, 0.75f);
    callLater(1, [this] {
        for (const auto& icon : {settingsIcon, storeIcon}) {
            // Made transparent before being enabled, or the icons would show at full strength
            // until the fade first sets their opacity.
            icon->setOpacity(0);
            icon->setEnabled(true);
        }
        // Assigning a record with progress 0 is what starts a fade; onFrame picks it up from
        // there.
        icons = {{settingsIcon, storeIcon}, 0};
    });
    callLater(1.15f, [this] {
        message->setActive(true);
        popIn(*message);
    });
    callLater(1.6f, [this] { appear(easy, captions[0]); });
    callLater(1.85f, [this] { appear(medium, captions[1]); });
    callLater(2.1f, [this] {
        appear(hard, captions[2]);
        // Set here and not at the start, so that an entrance counts as seen once its last button
        // has come.
        hasIntroed = true;
    });
}

void UIScreenMain_Numbrelle::appear(Way& way, Fade& fade)
{
    way.button->object().setActive(true);
    popIn(way.button->object());
    // The caption fades by itself while its button pops in, so it needs a Fade record of its own.
    // Each of the three ways is given a different one, as a shared record would be overwritten
    // after 0.25 seconds, long before its fade is over.
    way.caption->setOpacity(0);
    fade = {{way.caption}, 0};
}

void UIScreenMain_Numbrelle::onFrame()
{
    constexpr float fadeDuration = 1;
    for (Fade* fade : {&icons, &captions[0], &captions[1], &captions[2]}) {
        // Records start out with progress 1, so a fade that was never begun touches no opacity.
        if (fade->progress >= 1) continue;
        fade->progress += Time::delta() / fadeDuration;
        // The last step usually overshoots: from 0.9 a frame of 0.2 seconds leads to 1.1, which is
        // drawn as 1, and from the next frame on the record is skipped.
        for (const auto& graphic : fade->what) graphic->setOpacity(std::min(fade->progress, 1.f));
    }
}

// ------------------------------------------------------------------------------------------------- content

static UIScreenMain_Numbrelle::Way addWay(SceneObject& screen, Difficulty difficulty, const Words& name,
                                          float y)
{
    KitButton& button = addButton(
        screen, "", difficulty == Difficulty::Apprentice ? ButtonKind::Primary : ButtonKind::Secondary,
        {middle, {0, y}, {660, 150}});
    button.object().setName(toText(difficulty));
    Text& caption = addWords(button.face->object(), name, 58, button.ink, {leftEdge, {60, 0}, {400, 90}});
    caption.setAlign(TextAlign::Left);
    // The number of the picture falls as the value of the difficulty rises: a value of 1 takes
    // medal_3, a value of 3 takes medal_1. Reordering the enum would therefore swap the medals.
    Image& medal = addPicture(button.face->object(), "picture/medal_" + toText(4 - int(difficulty)),
                              {rightEdge, {-130, 0}, {84, 96}});
    medal.takesInput = false;
    Text& level = addWords(button.face->object(), "", 54, button.ink, {rightEdge, {-40, 0}, {90, 80}});
    button.object().setActive(false); // until it appears
    return {difficulty, button, caption, level, medal.object()};
}

static Animator& animate(SceneObject& logo)
{
    auto& animator = logo.add<Animator>();
    animator.state("NumbrelleLogo_idle");
    animator.state("NumbrelleLogo_in_2", {[](SceneObject& name) {
                       float delay = 0;
                       // The delay is raised before it is passed on, so the first tile waits 0.06
                       // seconds and the fourth 0.24.
                       for (SceneObject* tile : name.children()) popIn(*tile, delay += 0.06f);
                       // The tiles move by tweens of their own, so the state has none to hand
                       // back.
                       return Tween();
                   }});
    return animator;
}

void fillMainScreen(UIScreenMain_Numbrelle& screen)
{
    SceneObject& object = screen.object();
    const LobbyFrame frame = addLobbyFrame(object);
    // The tiles of the name are looked up below the screen and dereferenced at once, so they must
    // exist before this line.
    screen.logo = animate(object.getBelow<NameTiles>(true)->object());
    screen.corners = {frame.settings->object(), *frame.coins};
    screen.settingsIcon = frame.settings->icon;
    // Found by the name of the child. Renaming it in the lobby frame would leave nothing to
    // dereference here.
    screen.storeIcon = frame.coins->child("coinFlyToPoint")->get<Image>();
    Text& message = addWords(object, {"choose_a_puzzle", "Choose a puzzle"}, 54, palette().onHills,
                             {middle, {0, 140}, {800, 80}});
    screen.message = message.object();
    screen.easy = addWay(object, Difficulty::Apprentice, {"apprentice_upper", "APPRENTICE"}, 0);
    screen.medium = addWay(object, Difficulty::Scholar, {"scholar_upper", "SCHOLAR"}, -185);
    screen.hard = addWay(object, Difficulty::Master, {"master_upper", "MASTER"}, -370);
}
