/*
 * Shows the meaning of a word and builds the window for it that floats over a game. OpenButLoad
 * puts up the word with moving dots, and Init or OnFailure later stops the dots and fills in the
 * rest. An empty word type marks the time in between, and onDisable relies on it. The flyout goes
 * through prepare() whenever it opens a word, counts physics steps until its time is up, and then
 * fades out and destroys its object.
 */
#include "levels/definitions/definition_window.h"

#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/motion/fades.h"
#include "engine/scene/template.h"
#include "engine/scene/time.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"
#include "levels/definitions/definition_manager.h"
#include "presentation/kit/card.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_template.h"
#include "server/connection/network_connectivity_pinger.h"

void DisplayWordDefinition::OpenButLoad(const std::string& word)
{
    wordText->setText(word);
    wordTypeText->setText("");
    definitionText->setText("");
    // Dots left over from an earlier word would write into the same text as the new ones.
    stopAllRoutines();
    startRoutine(loadingDots());
}

void DisplayWordDefinition::Init(const Json& found)
{
    // The dots end in the same call, or their next round would write over the definition.
    DisplayText(found);
    stopAllRoutines();
}

void DisplayWordDefinition::DisplayText(const Json& found)
{
    wordText->setText(found[lookup].toText());
    wordTypeText->setText(toLower(found[category].toText()));
    definitionText->setText(found[definition].toText());
}

void DisplayWordDefinition::OnFailure()
{
    stopAllRoutines();
    definitionText->setText(Localization::Localize("definition_not_found", failureMessage));
    // The type must not stay empty here: onDisable would take the failed request for one that is
    // still running.
    wordTypeText->setText("ERROR");
}

Routine DisplayWordDefinition::loadingDots()
{
    // The count runs 0, 1, 2, 3 and back to 0, as (3 + 1) % 4 is 0, so a round takes four waits or
    // 1.2 seconds.
    for (int dots = 0; object().activeInScene(); dots = (dots + 1) % 4) {
        definitionText->setText(repeated(" . ", dots));
        co_await seconds(0.3f);
    }
}

static bool touched() { return Input::touches() > 0 || Input::mousePressed(); }

bool DisplayWordDefinition::checkTouchedMe() const
{
    // With nothing selected a touch counts as elsewhere. The null check on closeButton matters
    // then: without it, a missing button would equal the empty selection and the touch would be
    // ignored.
    const SceneObject* selected = Pointer::selected();
    return touched() && selected != &object() && !(closeButton && closeButton == selected);
}

void DisplayWordDefinition::DisableMe() { object().setActive(false); }

void DisplayWordDefinition::onFrame()
{
    if (!checkTouchedMe()) return;
    setEnabled(false);
    DisableMe();
}

void DisplayWordDefinition::onDisable()
{
    // Closing while the type is still empty gives up the pending request.
    if (wordTypeText->text().empty() && LVDefinitionManager::InstanceExists())
        LVDefinitionManager::Instance()->StopWaitingForRequest();
}

// -------------------------------------------------------------------------------------------------- flyout

void FlyoutDefinition::onEnable()
{
    auto& group = object().getOrAdd<CanvasGroup>();
    // setUp turns true only when the first fade has ended. Enabling after that shows full alpha at
    // once; enabling before it starts the fade again from 0.
    if (setUp) {
        group.setAlpha(1);
        return;
    }
    group.setAlpha(0);
    fadeTo(group, 1, 0.3f).onComplete([this] { setUp = true; });
}

void FlyoutDefinition::prepare()
{
    // A way out that is still running would end by destroying the object that the new word needs.
    curSeq.stop();
    setEnabled(true);
    const bool online = NetworkConnectivityPinger::Connected();
    definitionGroup->setActive(online);
    InternetConnectionGroup->setActive(!online);
    timeToDisplay = online ? timeToDisplayDefinition : timeToDisplayInternetConnection;
    currentDisplayTime = 0;
}

void FlyoutDefinition::OpenButLoad(const std::string& word)
{
    prepare();
    DisplayWordDefinition::OpenButLoad(word);
    if (tutorialGroup) tutorialGroup->setActive(false);
}

void FlyoutDefinition::Init(const Json& found)
{
    // The count starts anew when the definition arrives, so loading time doesn't shorten the
    // reading time.
    prepare();
    DisplayWordDefinition::Init(found);
}

void FlyoutDefinition::ShowFTUXMessage()
{
    definitionGroup->setActive(false);
    InternetConnectionGroup->setActive(false);
    if (tutorialGroup) tutorialGroup->setActive(true);
    timeToDisplay = timeToDisplayTutorialMessage;
}

void FlyoutDefinition::onPhysicsStep()
{
    // With a step of 0.02, for example, a limit of 2.5 seconds takes about 125 steps.
    if (currentDisplayTime < timeToDisplay) {
        currentDisplayTime += Time::physicsStep();
        return;
    }
    setEnabled(false);
    DisableMe();
}

bool FlyoutDefinition::checkTouchedMe() const { return touched(); }

void FlyoutDefinition::DisableMe()
{
    // A second call during the fade would start it over and put off the end.
    if (curSeq.playing()) return;
    auto& group = object().getOrAdd<CanvasGroup>();
    // The short first fade brings a half-visible flyout to full alpha, so the way out looks the
    // same from wherever it starts; it takes 0.4 seconds in all.
    curSeq = Sequence(*this).append(fadeTo(group, 1, 0.1f)).append(fadeTo(group, 0, 0.3f)).then([this] {
        object().destroy();
    });
}

static void build(SceneObject& window)
{
    window.transform().fillParent();
    // A touch that sends it away may already begin the next word.
    window.add<CanvasGroup>().blocksInput = false;
    auto& flyout = window.add<FlyoutDefinition>();
    Card card = addCard(window, "", 900);
    card.close->object().setActive(false);
    card.object.transform().setAnchoredPosition({0, -400}); // the words above stay in sight

    SceneObject& meaning = addGroup(card, 12);
    flyout.definitionGroup = meaning;
    flyout.wordText = addWords(meaning, "", 76, {middle, {}, {780, 90}});
    flyout.wordTypeText = addWords(meaning, "", 40, palette().ink.withAlpha(0.7f), {middle, {}, {780, 52}});
    flyout.definitionText = addParagraph(meaning, "", 46);

    SceneObject& offline = addGroup(card);
    flyout.InternetConnectionGroup = offline;
    addIcon(addArea(offline, "Picture", {middle, {}, {130, 120}}), "offline", 110, palette().accent);
    addParagraph(offline, {"definitions_offline", "Connect to the internet to see what words mean."}, 46);
    offline.setActive(false);

    SceneObject& hint = addGroup(card);
    flyout.tutorialGroup = hint;
    addIcon(addArea(hint, "Picture", {middle, {}, {130, 120}}), "book", 110, palette().accent);
    addParagraph(hint, {"definitions_tutorial", "Tap a word that you have found to see what it means."}, 46);
    hint.setActive(false);
}
static const Template definitions{"game/shared/" + windowFolder(typeid(LVWindow)) + "/DisplayWordDefinition",
                                  build};
