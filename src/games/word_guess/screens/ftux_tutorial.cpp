/*
 * Walks a new player through the first two levels of the word game step by step, where a step
 * either points at a key to tap or shows a panel to read. Enabling the component resets it and, a
 * frame later, calls Progress, which shows the next step or finishes the run. From then on the
 * player drives it: a change of the input word or a press on Continue leads back to Progress. The
 * steps are data, built by addTutorial together with the scene objects they refer to, so that
 * function and the step logic have to agree.
 */
#include "games/word_guess/screens/ftux_tutorial.h"

#include "engine/base/log.h"
#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/motion/fades.h"
#include "games/word_guess/board/input_word.h"
#include "games/word_guess/board/letter_buttons.h"
#include "games/word_guess/board/submitted_words.h"
#include "games/word_guess/play/vorrowick_controller.h"
#include "games/word_guess/shorthands.h"
#include "levels/tutorial/ftux_manager.h"
#include "presentation/kit/buttons.h"
#include "presentation/kit/tutorial.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window.h"

int VorrowickFTUXTutorial::level()
{
    return controller().CurrentLevel ? controller().CurrentLevel->levelIndex : 0;
}

const std::vector<TutorialStep>& VorrowickFTUXTutorial::steps() const
{
    static const std::vector<TutorialStep> none;
    // Levels other than 1 and 2, and 0 for no level, get the empty list, so the first Progress
    // goes straight to complete().
    return level() == 1 ? firstLevelTutorial : level() == 2 ? secondLevelTutorial : none;
}

void VorrowickFTUXTutorial::onCreate()
{
    continueButton->clicked.add(*this, &VorrowickFTUXTutorial::OnContinueClicked);
    skipButton->clicked.assign(*this, [this] { OnSkipButtonClicked(); });
}

void VorrowickFTUXTutorial::onEnable()
{
    if (auto manager = LVFTUXManager::Instance()) displaySkipTutoriakKnob = manager->DisplaySkipTutorial();
    // Progress counts up before it shows anything, so -1 makes the first step number 0.
    currentStep = -1;
    skipButton->object().setActive(displaySkipTutoriakKnob);
    pointer->setActive(false);
    for (const auto& root : {tapTheLetterMessageRoot, continueButtonRoot}) root->object().setActive(false);
    // Both lists are swept, not just this level's, because a run that was left halfway may still
    // have a panel of the other level open.
    for (const auto* list : {&firstLevelTutorial, &secondLevelTutorial})
        for (const TutorialStep& step : *list)
            if (step.group) step.group->object().setActive(false);
    startRoutine(begin());
}

Routine VorrowickFTUXTutorial::begin()
{
    co_await nextFrame();
    Progress();
}

// A level that was left in between must not be steered from here any more.
void VorrowickFTUXTutorial::onDisable()
{
    talk.stop();
    // Drops the Progress that OnContinueClicked may still have waiting; it would otherwise show a
    // step after the tutorial was switched off.
    cancelCalls();
    if (const auto game = VorrowickController::Instance()) game->inputWord->onInputChanged.remove(*this);
}

// --------------------------------------------------------------------------------------------------- steps

void VorrowickFTUXTutorial::Progress()
{
    // The first level has eight steps, Welcome, R, A, T, Green, C, A, T, numbered 0 to 7, so the
    // ninth call finds 8 here and completes.
    currentStep++;
    pointer->setActive(false);
    if (currentStep < int(steps().size()))
        ShowStep(steps(), currentStep);
    else
        complete();
    // Skipping is offered during steps 0 and 1 and withdrawn from step 2 on: at the A of RAT in
    // the first level, at the O of DUO in the second.
    if (currentStep > 1) skipButton->object().setActive(false);
}

void VorrowickFTUXTutorial::complete()
{
    logLine("[FTUX Tutorial]: Complete.");
    // The object is switched off, not destroyed, so that the game screen can switch it on again
    // for another run.
    object().setActive(false);
    controller().inputWord->SetOnlyAllowedLetter("");
}

void VorrowickFTUXTutorial::ShowStep(const std::vector<TutorialStep>& all, int number)
{
    const TutorialStep& step = all[size_t(number)];
    // A letter step has no group, so this closes whatever panel was open. Steps that share one
    // panel would keep it active between them.
    for (const TutorialStep& other : all)
        if (other.group && other.group != step.group) other.group->object().setActive(false);
    logLine("[FTUX Tutorial]: Starting tutorial step '" + step.name + "' (" + toText(number) + ")");
    InputWord& word = *controller().inputWord;
    if (step.group) {
        step.group->object().setActive(true);
        step.group->setAlpha(0);
        // An earlier fade of the same panel has to end first, or two tweens would write its alpha
        // at once. The new one runs for 1.1 seconds after the delay, so a panel with a delay of 1
        // is fully there after 2.1 seconds.
        stopTweens(*step.group);
        fadeTo(*step.group, 1, 1.1f).delay(step.delay);
        // Holds back typing while a panel is read. This must stay ahead of the letter check below,
        // so that a step with both a panel and a letter ends up allowing the letter.
        word.SetOnlyAllowedLetter("-");
    }
    if (step.pointToLetter.empty()) {
        tapTheLetterMessageRoot->object().setActive(false);
        pointer->setActive(false);
    } else {
        PointToLetter(step.pointToLetter);
        word.SetOnlyAllowedLetter(step.pointToLetter);
    }
    // ShowMessage and PointToLetter both play through talk, and the later one stops the earlier. A
    // step should therefore have either a letter or something to read, as the steps from
    // addTutorial do.
    if (step.useContinueButton || step.messageGroup)
        ShowMessage(step);
    else
        continueButtonRoot->object().setActive(false);
}

void VorrowickFTUXTutorial::PointToLetter(const std::string& letter)
{
    VRKLetterButton* button = controller().inputLetterButtons->GetButton(letter);
    if (!button) return;
    pointer->setActive(true);
    // Remembers the key itself and not its position, so that onLateFrame can follow it.
    pointedAt = button->object();
    ShowPointToLetterMessage(letter, true);
    // Holds for one change: OnInputChanged takes the listener off again, and the next letter step
    // adds its own.
    controller().inputWord->onInputChanged.add(*this, &VorrowickFTUXTutorial::OnInputChanged);
}

void VorrowickFTUXTutorial::onLateFrame()
{
    // This overwrites the pointer's position every frame, so a motion of its own has to sit on a
    // child, as the swaying hand does.
    if (pointedAt) pointer->transform().setPosition(pointedAt->transform().position());
}

void VorrowickFTUXTutorial::ShowPointToLetterMessage(const std::string& letter, bool state)
{
    if (!state) return;
    talk.stop();
    tapTheLetterMessageRoot->object().setActive(true);
    tapTheLetterText->setText(letter);
    // The letter before left these parts at full size and opacity, so they are set back before the
    // sequence brings them in again.
    for (CanvasGroup* part : {tapTheLetterMessageRoot.get(), tapTheLetterBlock.get()}) {
        part->setAlpha(0);
        part->transform().setScale(0.5f);
    }
    tapTheLetterMessageText->setText("");
    handCursor->setOpacity(0);
    pointerHighlightCanvasGroup->setAlpha(0);
    // An appended tween waits for what stands before it, and a joined one runs beside it: the note
    // fades and grows together in 0.3 seconds, then the text is typed, then the letter tile, the
    // hand and the glow follow.
    talk = Sequence(*this)
               .append(fadeTo(*tapTheLetterMessageRoot, 1, 0.3f))
               .join(scaleTo(tapTheLetterMessageRoot->object(), 1, 0.3f))
               .append(typeText(*tapTheLetterMessageText,
                                Localization::Localize("vrk_tap_letter", "Tap the letter"), 0.5f))
               .append(fadeTo(*tapTheLetterBlock, 1, 0.2f))
               .join(scaleTo(tapTheLetterBlock->object(), 1, 0.2f))
               .append(opacityTo(*handCursor, 1, 0.2f))
               .append(fadeTo(*pointerHighlightCanvasGroup, 1, 0.2f));
}

void VorrowickFTUXTutorial::OnInputChanged()
{
    // Must come before Progress, which may add the listener again for the next letter. After the R
    // of RAT, Progress points to A and subscribes; removing afterwards would take away that new
    // listener and leave the A unheard.
    controller().inputWord->onInputChanged.remove(*this);
    Progress();
}

void VorrowickFTUXTutorial::ShowMessage(const TutorialStep& step)
{
    talk.stop();
    Sequence sequence(*this);
    // The message goes into the sequence first, so the Continue button appears after it. Without a
    // message the sequence holds the button alone.
    if (step.messageGroup) {
        CanvasGroup& message = *step.messageGroup;
        message.setAlpha(0);
        message.transform().setScale(0.5f);
        sequence.append(scaleTo(message.object(), 1, 0.3f)).join(fadeTo(message, 1, 0.3f)).waitFirst(2);
    }
    continueButtonRoot->object().setActive(step.useContinueButton);
    if (step.useContinueButton) {
        CanvasGroup& root = *continueButtonRoot;
        root.setAlpha(0);
        // The button stays dead until its fade has ended, so a tap meant for something else can't
        // carry the player past a text not yet read. The callback keeps a reference to the group,
        // which belongs to the scene and not to this call.
        root.interactable = false;
        sequence.append(fadeTo(root, 1, 0.5f)).waitFirst(1).then([&root] { root.interactable = true; });
    }
    talk = sequence;
}

void VorrowickFTUXTutorial::OnContinueClicked()
{
    // A second tap during the 0.2 seconds would queue another Progress and jump over a step.
    continueButtonRoot->interactable = false;
    callLater(0.2f, [this] { Progress(); });
}

void VorrowickFTUXTutorial::OnSkipButtonClicked() { LVFTUXManager::Instance()->SkipTutorial(); }

void VorrowickFTUXTutorial::CloseWindow() { FBGWindow::CloseWindow(object()); }

// ---------------------------------------------------------------------------------------------------- mask

void VorrowickMaskTarget::MatchTarget()
{
    const auto game = VorrowickController::Instance();
    SceneObject* row = game && target == Target::LastSubmittedWord
                           ? game->submittedWords->GetLatestWordRowRectTransform()
                           : nullptr;
    // Without a game or a submitted row the frame keeps the size and place it had, and the next
    // frame tries again.
    if (!row) return;
    transform().setSize(row->transform().size());
    // Takes x and y from the row but keeps its own z, so following the guess doesn't change its
    // depth.
    transform().setPosition({row->transform().position().xy(), transform().position().z});
}

// ------------------------------------------------------------------------------------------------- content

// A paper over the empty rows, so that the latest guess and the keys stay in sight.
static TutorialStep addPanel(SceneObject& tutorial, const std::string& name, const Words& words, float delay,
                             bool frame)
{
    SceneObject& panel = addFilling(tutorial, name);
    TutorialStep step;
    step.name = name;
    step.delay = delay;
    // Panels name no letter, so Continue is their way on to the next step.
    step.useContinueButton = true;
    step.group = panel.add<CanvasGroup>();
    // The panel lets taps through to what lies below; typing is held back by ShowStep instead.
    step.group->blocksInput = false;
    if (frame) {
        SceneObject& latest = addArea(panel, "Latest Guess");
        latest.add<VorrowickMaskTarget>().target = VorrowickMaskTarget::Target::LastSubmittedWord;
        Image& line = addPicture(latest, "shape/frame");
        line.transform().fillParent(178, -20, 178, -20);
        line.setColor(palette().accent);
        line.takesInput = false;
    }
    Text& text = addInstruction(panel, words, {top, {0, -200}, {900, 440}});
    text.transform().fillParent(50, 30, 50, 190);
    // The group sits on the parent of the text, so whatever shares that parent fades and grows
    // along with the words.
    step.messageGroup = text.object().parent()->add<CanvasGroup>();
    return step;
}

VorrowickFTUXTutorial& addTutorial(SceneObject& screen)
{
    SceneObject& root = addArea(screen, "Tutorial", {middle, {}, {1080, 1920}});
    auto& tutorial = root.add<VorrowickFTUXTutorial>();
    const auto spell = [](std::vector<TutorialStep>& steps, const std::string& letters) {
        // Makes one step per char, so "RAT" gives "Tap R", "Tap A" and "Tap T". A letter that
        // takes several bytes would be torn apart here.
        for (const char letter : letters) {
            TutorialStep step;
            step.name = std::string("Tap ") + letter;
            step.pointToLetter = std::string(1, letter);
            steps.push_back(step);
        }
    };
    auto& first = tutorial.firstLevelTutorial;
    first.push_back(addPanel(root, "Welcome",
                             {"vrk_tutorial_welcome",
                              "There's a hidden word. Guess any word, and the colors will lead you to it!"},
                             0.4f, false));
    spell(first, "RAT");
    // The text speaks of the R just guessed, so this panel has to follow RAT. Whoever changes the
    // spelled word, or the level behind it, must change the text too.
    first.push_back(
        addPanel(root, "Green",
                 {"vrk_tutorial_green", "Green letters are in the right place. R isn't in the word at all."},
                 1, true));
    spell(first, "CAT");
    auto& second = tutorial.secondLevelTutorial;
    spell(second, "DUO");
    second.push_back(addPanel(
        root, "Orange", {"vrk_tutorial_orange", "Orange letters are in the word too, but in another place."},
        1, true));
    // The last step of the second level: Continue moves currentStep from 4 to 5, the size of the
    // list, and the tutorial completes.
    second.push_back(addPanel(
        root, "Alone", {"vrk_tutorial_alone", "That's all there is to it. Now find the word!"}, 0, false));

    SceneObject& message = addArea(root, "Tap the Letter", {top, {0, -200}, {760, 150}});
    tutorial.tapTheLetterMessageRoot = message.add<CanvasGroup>();
    tutorial.tapTheLetterMessageRoot->blocksInput = false;
    addPicture(message, "panel/note").transform().fillParent();
    tutorial.tapTheLetterMessageText = addWords(message, "", 54, {leftEdge, {60, 0}, {470, 90}});
    tutorial.tapTheLetterMessageText->setAlign(TextAlign::Left);
    SceneObject& block = addArea(message, "Letter", {rightEdge, {-60, 0}, {110, 110}});
    tutorial.tapTheLetterBlock = block.add<CanvasGroup>();
    // Keeps the text inside the tile, so each letter step can rewrite it instead of building a new
    // tile.
    tutorial.tapTheLetterText = addLetterTile(block, "", 110, {}, "selected").letter;

    SceneObject& pointer = addArea(root, "Pointer");
    tutorial.pointer = pointer;
    SceneObject& glow = addArea(pointer, "Glow", {middle, {}, {190, 190}});
    tutorial.pointerHighlightCanvasGroup = glow.add<CanvasGroup>();
    tutorial.pointerHighlightCanvasGroup->blocksInput = false;
    Image& ring = addPicture(glow, "fx/ring", {middle, {}, {230, 230}});
    ring.setColor(palette().accent);
    ring.takesInput = false;
    // The endless pulse scales the ring, while the fade works on the glow around it, so the two
    // don't disturb each other.
    scaleTo(ring.object(), 1.15f, 0.5f).ease(Ease::InOutSine).loops(-1, Repeat::ToAndFro);
    Image& hand = addPointingHand(pointer, 150);
    moveTo(hand.object(), {14, -18, 0}, 0.5f).ease(Ease::InOutSine).loops(-1, Repeat::ToAndFro);
    tutorial.handCursor = hand;

    SceneObject& onwards = addArea(root, "Continue", {top, {0, -470}, {460, 120}});
    tutorial.continueButtonRoot = onwards.add<CanvasGroup>();
    tutorial.continueButton =
        addButton(onwards, {"continue_upper", "CONTINUE"}, ButtonKind::Primary, {middle, {}, {460, 120}});
    tutorial.skipButton = addSkipButton(root);
    return tutorial;
}
