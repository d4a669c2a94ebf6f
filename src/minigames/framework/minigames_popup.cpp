/*
 * Shows the launcher with a tile for each minigame the player may open, and takes a tap through to
 * the start of the game. `MinigamesPopup::Setup` picks the games and makes the tiles; each tile
 * then plays at once if its bundle is on the device, or downloads it first. While one tile is
 * loading, the popup's `someMinigameLoading` locks them all. The lobby tab that leads here and the
 * layout of window and tiles stand at the end.
 */
#include "minigames/framework/minigames_popup.h"

#include "app/app.h"
#include "app/configs.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "engine/storage/preferences.h"
#include "engine/ui/fields.h"
#include "engine/ui/layout.h"
#include "levels/lobby/bootstrapper.h"
#include "levels/lobby/lobby.h"
#include "levels/lobby/lobby_tab.h"
#include "levels/windows/popup_buttons.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/framework/windows/rank_display.h"
#include "player/player.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"
#include "server/content/dlc_config.h"
#include "server/content/dlc_manager.h"
#include "server/content/loaders.h"

#include <algorithm>

static constexpr Vec2 tileCell{336, 390}, tileSpacing{32, 14};

// Where the list stood: after a game or a message it opens there again.
static float lastPlace = 1;

static const MinigamesConfig& catalogue() { return *App::Configuration()->minigamesConfig; }

// --------------------------------------------------------------------------------------------------- popup

void MinigamesPopup::Queue()
{
    if (const auto windows = LVWindowManager::Instance()) windows->ShowUGUIMonolith<MinigamesPopup>();
}

void MinigamesPopup::Setup()
{
    for (const MiniGame& game : catalogue().minigames) {
        if (!game.enabled || contains(toLower(game.id), "framework")) continue;
        const int unlock = game.UnlockLevel();
        // A game stays listed below its unlock level if a link led to it or progress is saved
        // under its id. With an unlock level of 20, a player at level 12 sees it only then.
        const bool known =
            game.deeplinkIndex == Bootstrapper::DeeplinkedWhichMinigame() || preferences().has(game.id);
        if (App::Player()->level() < unlock && !known) continue;
        Picture* icon = ResourceLoader::Instance()->GetSpriteFromBundle("minigames_framework", game.sprite);
        // `MinigameButtonPrefab` is a function that `build` sets, so the window must be built
        // before `Setup` runs.
        MinigameButton& button = MinigameButtonPrefab(*buttonsParent);
        // A game named "Two Words" is looked up as "minigame_two_words".
        const std::string key = "minigame_" + replaceAll(toLower(game.name), " ", "_");
        button.Setup(game.id, game.deeplinkIndex, unlock, icon, Localization::Localize(key, game.name), this);
        myButtons.push_back(button);
    }
    // The card is no higher than its tiles need; of more than three rows the fourth peeps out.
    const float rows = std::clamp(std::ceil(float(myButtons.size()) / 2), 1.f, 3.3f);
    // Five tiles make 3 rows and a height of 3 * (390 + 14) + 10 = 1222. Seven make 4 rows, cut to
    // 3.3, which gives 1343.2. An empty list keeps the height of one row.
    list->transform().setSize({list->transform().size().x, rows * (tileCell.y + tileSpacing.y) + 10});
    list->get<ScrollView>()->setPosition({0, lastPlace});
}

void MinigamesPopup::onDisable() { lastPlace = list->get<ScrollView>()->position().y; }

void MinigamesPopup::ToggleLoading(bool isLoading)
{
    // Both are needed: `IsLoading` of each tile reads the flag, and the buttons themselves stop
    // reacting.
    someMinigameLoading = isLoading;
    for (const auto& button : myButtons) button->ToggleInteractable(!isLoading);
}

// -------------------------------------------------------------------------------------------------- button

void MinigameButton::Setup(const std::string& gameName, int minigameIndex, int, Picture* gameIcon,
                           const std::string& displayGameName, MinigamesPopup* parentPopup)
{
    myParentPopup = parentPopup;
    minigameName->setText(displayGameName);
    minigameIcon->setPicture(gameIcon);
    // A tap can arrive in two ways. `OnMyButtonClick` starts a game that is on the device without
    // asking for a connection; `OnNetworkedButtonResult` knows whether there is one and can
    // download what is missing.
    minigameButton->OnConnectionClick = [this](bool connected) { OnNetworkedButtonResult(connected); };
    minigameButton->clicked.add(*this, &MinigameButton::OnMyButtonClick);
    index = minigameIndex;
    myGameName = gameName;
    const MiniGame* game = catalogue().GetMiniGameById(gameName);
    // Found out once, when the tile is set up. The download does not update it but goes straight
    // to `PlayGame`. Without a download manager the game counts as not loaded.
    isLoaded = game && App::DLC() &&
               App::DLC()->IsAssetAvailable(game->dlcPack, App::Configuration()->dlcConfig->version);
    DLCButtonImage->object().setActive(!isLoaded);
    spinningAnimation->object().setActive(false);
    UpdateSliderToRank(MinigameManager::LoadMiniGameData(gameName));
}

void MinigameButton::UpdateSliderToRank(const MinigamePlayerData& mgPlayerData)
{
    // An index outside the built-in six gives "None", so `at` below finds a colour for whatever
    // was saved.
    const std::string name = MinigameLevelRank::RankIndexToName(mgPlayerData.rankIndex);
    // With the built-in checkpoints, rank 1 at level 15 reads "GOLD II" in English, and the bar
    // stands at 2/7.
    rankText->setText(
        formatText("{0} {1}", toUpper(shownRank(name)),
                   MinigamesUtils::RomanNumeralize(mgPlayerData.GetCheckpointsCompletedInRank())));
    rankSlider->setValue(mgPlayerData.LevelsForNextRank());
    rankSliderFill->setColor(MinigameLevelRank::RankColors.at(name));
}

bool MinigameButton::IsLoading() const
{
    return isLoading || (myParentPopup && myParentPopup->someMinigameLoading);
}

void MinigameButton::setIsLoading(bool loading)
{
    isLoading = loading;
    if (myParentPopup) myParentPopup->ToggleLoading(loading);
}

void MinigameButton::ToggleInteractable(bool interactable) { minigameButton->setInteractable(interactable); }

void MinigameButton::play() { Bootstrapper::Instance()->HandlePlayMinigame(index); }

void MinigameButton::OnMyButtonClick()
{
    // A game that is not on the device is left to `OnNetworkedButtonResult`.
    if (IsLoading() || !isLoaded) return;
    // Removed before the start, so that the connection result of the same tap cannot start the
    // game a second time.
    minigameButton->OnConnectionClick = {};
    play();
    setIsLoading(true);
}

// The launcher comes back after the message, with all its tiles to choose from.
static void askForInternet()
{
    LVWindowManager::Instance()->CloseCurrentWindow();
    LVWindowManager::Instance()->ShowUGUIMonolith<LVMessagePopup>()->SetupInternetRequired([] {
        MinigamesPopup::Queue();
        return true;
    });
}

void MinigameButton::OnNetworkedButtonResult(bool connected)
{
    // Only a missing bundle needs the internet; a loaded game goes on without it.
    if (!connected && !isLoaded) return askForInternet();
    // A scene that is loading holds back only a game that could start now. A download may begin
    // meanwhile, and `PlayGame` checks again when it is done.
    if (IsLoading() || (isLoaded && Bootstrapper::Instance()->IsLoadingScene)) return;
    setIsLoading(true);
    if (isLoaded) return play();
    spinningAnimation->object().setActive(true);
    rotateBy(spinningAnimation->object(), -360, 1).ease(Ease::Linear).loops(-1);
    DLCButtonImage->object().setActive(false);
    startRoutine(download(catalogue().GetMiniGameById(myGameName)->dlcPack));
}

// The downloads tell nobody of a failure, so their end is waited for.
Routine MinigameButton::download(std::string pack)
{
    // The callback may come after the window has closed, hence the `Ref` that is tested before
    // use. `pack` is taken by value because the routine still reads it after it has been
    // suspended.
    App::DLC()->DownloadResource("lorvanes", pack, App::Configuration()->dlcConfig->version,
                                 [self = Ref<MinigameButton>(this)](const AssetBundle&) {
                                     if (self) self->PlayGame(true);
                                 });
    while (App::DLC()->isDownloading()) co_await nextFrame();
    // One download can reach `PlayGame` both from the callback and from here, which is why that
    // method first looks at `IsLoadingScene`.
    if (App::DLC()->IsAssetAvailable(pack))
        PlayGame(true); // it may have come by an earlier request
    else
        askForInternet();
}

void MinigameButton::PlayGame(bool)
{
    if (Bootstrapper::Instance()->IsLoadingScene) return;
    spinningAnimation->object().setActive(false);
    play();
}

// --------------------------------------------------------------------------------------------------- lobby

bool MinigameMainMenuButton::shown()
{
    // A link to a minigame shows the tab in whatever game and at whatever level; the conditions
    // below are for players who came without one.
    if (Bootstrapper::DeeplinkedWhichMinigame() >= 0) return true;
    if (App::Game() != Lorvanes::GameNames::Marrowlight) return false;
    // -1 means that no enabled game has been found yet, and if it stays so the tab is hidden. With
    // unlock levels of 30, 12 and 20 the tab appears from level 12 on.
    int lowest = -1;
    for (const MiniGame& game : catalogue().minigames)
        if (game.enabled && (lowest < 0 || game.UnlockLevel() < lowest)) lowest = game.UnlockLevel();
    return lowest >= 0 && App::Player()->level() >= lowest;
}

static const LobbyEntry entry{
    60, [](SceneObject& row) {
        KitButton& button = addLobbyTab(row, "picture/gamepad", {"minigames_upper", "MINIGAMES"});
        button.object().add<LVConnectionlessPopupButton>().ConnectionlessType =
            LVConnectionlessType::MINIGAMES;
        button.object().add<MinigameMainMenuButton>();
    }};

// ------------------------------------------------------------------------------------------------ template

static MinigameButton& addMinigameButton(SceneObject& parent)
{
    const Vec2 size{336, 372};
    auto& tile = addButton<UGUINetworkedButton>(parent, "", ButtonKind::Secondary, {middle, {}, size});
    SceneObject& face = tile.face->object();
    auto& button = tile.object().add<MinigameButton>();
    button.minigameButton = tile;
    button.minigameIcon = addArea(face, "Icon", {top, {0, -22}, {190, 190}}).add<Image>();
    button.minigameName = addWords(face, "", 42, {top, {0, -216}, {size.x - 40, 56}});
    button.minigameName->setWrapping(false);
    button.rankSlider = addPlainBar(face, {bottom, {0, 56}, {size.x - 80, 24}});
    button.rankSliderFill = button.rankSlider->fill;
    button.rankText =
        addWords(face, "", 30, palette().ink.withAlpha(0.8f), {bottom, {0, 12}, {size.x - 40, 40}});
    // The two icons share one place because they take turns: `Setup` hides the spinner, and the
    // start of a download swaps them.
    button.DLCButtonImage = addIcon(face, "download", 64, palette().accentShade, {110, 130});
    button.spinningAnimation = addIcon(face, "refresh", 72, palette().accentShade, {110, 130});
    // Pictures and words up to two levels below the face stop taking input, so that a tap on them
    // goes to the button of the tile.
    for (auto* graphic : face.allBelow<Graphic>(true))
        if (graphic->object().parent() == &face || graphic->object().parent()->parent() == &face)
            graphic->takesInput = false;
    return button;
}

static void build(SceneObject& window, MinigamesPopup& popup)
{
    Card card = addWindowCard(window, {"minigames_upper", "MINIGAMES"}, 900);
    SceneObject& list = addList(card, {middle, {}, {0, 1240}});
    SceneObject& tiles = addArea(list, "Minigames", {middle, {}, {740, 100}});
    auto& grid = tiles.add<GridLayout>();
    // `Setup` computes the height of the list from the same cell and spacing and from two tiles a
    // row, so a change of the columns here must be made there too. Two cells and the gap take 2 *
    // 336 + 32 = 704 of the 740 in width.
    grid.cell = tileCell;
    grid.spacing = tileSpacing;
    grid.fixedColumns = 2;
    grid.align = top;
    tiles.add<FitContent>();
    // The parent is kept, not the list itself: it is the object that `Setup` resizes and on which
    // it looks for the `ScrollView`.
    popup.list = list.parent();
    popup.buttonsParent = tiles;
    popup.MinigameButtonPrefab = addMinigameButton;
}
static void sample(MinigamesPopup& popup)
{
    // Set before `Setup`, which leaves out games above the player's level.
    App::Player()->setLevel(100);
    // `Setup` adds to the tiles that are there, so a second run would show each game twice.
    if (popup.myButtons.empty()) popup.Setup();
}
static const WindowTemplate<MinigamesPopup> window{build, sample};
