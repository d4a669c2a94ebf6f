// The first screen of the pet rescue game: on to the next level, or to the shelter.
#include "app/app.h"
#include "app/config/application_config.h"
#include "app/configs.h"
#include "app/editions/game_behavior.h"
#include "app/start/manager_loader.h"
#include "app/word_app.h"
#include "core/notification_center.h"
#include "engine/base/values/format.h"
#include "engine/scene/scene.h"
#include "games/pet_rescue/pets/oakumbry_pet.h"
#include "games/pet_rescue/play/oakumbry_controller.h"
#include "games/pet_rescue/screens/scene_services.h"
#include "games/pet_rescue/shelter/shelter_controller.h"
#include "levels/lobby/lobby.h"
#include "levels/lobby/lobby_tab.h"
#include "levels/windows/popup_buttons.h"
#include "player/player.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/coins/coin_counter.h"
#include "presentation/kit/buttons.h"
#include "presentation/kit/scenery.h"
#include "presentation/kit/stage.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_root.h"

namespace Oakumbry {

// Connects the lobby's buttons to the game and shelter controllers. Both have to exist before its
// first frame, which is why buildLobby adds the scene services ahead of this screen.
class OKBMainScreen : public Component {
public:
    void OnPlayButtonClicked() { OakumbryController::Instance()->LoadGame(OakumbryGameMode::ChapterMode); }
    void OnShelterButtonClicked();
    void OnDeferredReady();

    void onCreate() override
    {
        NotificationCenter::DefaultCenter().AddObserver(*this, WordApp::ON_DEFERRED_READY);
    }
    void onFirstFrame() override;
    void receivers(Receivers& on) override
    {
        // The same constant is used to register in onCreate and to name the method here; if they
        // differed, the notification would find no method.
        on(WordApp::ON_DEFERRED_READY, &OKBMainScreen::OnDeferredReady);
    }

private:
    // Set by the first ready notification, so that later ones do nothing.
    bool doneThisBefore = false;
};

void OKBMainScreen::onFirstFrame()
{
    // Without an audio controller, or one without music, the lobby simply stays silent.
    if (auto audio = LVAudioController::Instance(); audio && audio->music)
        audio->music->Play(LVMusicController::Type::Menu, 0);
    OKBShelterController::Instance()->settleUp();
}

void OKBMainScreen::OnDeferredReady()
{
    // The exchange returns the old value and stores true in one step: the first call gets false
    // and goes on to the reset, a second gets true and leaves. The flag belongs to this screen, so
    // a newly built lobby resets once again.
    if (std::exchange(doneThisBefore, true)) return;
    OakumbryController::Instance()->Reset();
}

void OKBMainScreen::OnShelterButtonClicked() { OakumbryController::OpenShelter(); }

// The managers and services are created before anything visible, and the screen component before
// the buttons, since their clicks are bound to it. The window root comes last, in front of the
// rest.
static void buildLobby()
{
    SceneObject& canvas = addStage();
    // Of the shared managers only these: the edition has no events, clubs, daily rewards or invitations.
    SceneObject::create("Managers").add<LVManagerLoader>().managers = {
        "managers/LVGenericNotificationsManager", "managers/LVReviewManager", "managers/LVTimelineTracker"};
    addSceneServices();
    addScenery(canvas);
    SceneObject& root = addFilling(addColumn(canvas), "Main");
    auto& screen = root.add<OKBMainScreen>();
    NameTiles::addTo(root, App::Configuration()->appConfig->gameName);

    // Three friends wait on the play button.
    SceneObject& pets = addArea(root, "Pets", {middle, {0, -28}, {600, 240}});
    // The pets stand at -185, 0 and 185. The outer ones are 200 wide and so reach 285 to each
    // side, just within the 600 of their area; the larger fox is in the middle.
    float x = -185;
    for (OakumbryType kind : {OakumbryType::Corgie, OakumbryType::RedFox, OakumbryType::Ragdoll}) {
        const float size = kind == OakumbryType::RedFox ? 240.f : 200.f;
        // The kind's number is the index, so the list of pets must keep the order of OakumbryType.
        allPets()[static_cast<size_t>(kind)].copy(pets, size).transform().setAnchoredPosition({x, 0});
        x += 185;
    }
    KitButton& play =
        addButton(root, {"play_upper", "PLAY"}, ButtonKind::Primary, {middle, {0, -235}, {580, 172}});
    play.label->setFontSize(80);
    play.clicked.add(screen, &OKBMainScreen::OnPlayButtonClicked);
    addLevelPlate(root);
    KitButton& shelter = addLobbyTab(root, "picture/kennel", {"okb_shelter_upper", "SHELTER"});
    shelter.transform().place(bottom, {0, 72}, lobbyTabSize);
    shelter.transform().setScale(1.14f); // as large as in other lobbies with few tabs
    shelter.clicked.add(screen, &OKBMainScreen::OnShelterButtonClicked);

    addRoundButton(root, "settings", {topLeft, {42, -50}, {}})
        .object()
        .add<LVConnectionlessPopupButton>()
        .ConnectionlessType = LVConnectionlessType::SETTINGS;
    addCoinCounter(root);
    addWindowRoot(canvas);
}

// Both looks of the lobby come from the same builder.
static const SceneEntry lobbyByDay{"OKB_Main_Skeuomorphic", 1, buildLobby};
static const SceneEntry lobbyByNight{"OKB_Main_Neon", 1, buildLobby};

} // namespace Oakumbry
