/*
 * Fills the window with the game that GameOfTheDay has chosen and opens that game on a click. When
 * the window is enabled, Refresh copies the name, package and icon name from the manager, and
 * LoadAsset gets the picture from the local cache or the server. Both ways end in OnImageLoaded,
 * which lays the picture over the game's first letter. The labels are used unchecked, so build has
 * to set them before the window is enabled.
 */
#include "levels/promotion/game_of_the_day_window.h"

#include "app/app.h"
#include "engine/base/values/format.h"
#include "levels/promotion/game_of_the_day.h"
#include "presentation/windows/window_template.h"
#include "server/api/network_addresses.h"
#include "server/content/image_request.h"
#include "social/advertising/installed_apps_plugin.h"
#include "social/analytics/tracker_manager.h"

void GameOfTheDayWindowUGUI::say(const char* event)
{
    if (auto game = GameOfTheDay::Instance())
        TrackerManager::Instance().track(event, Json::object({{"Game Shown", game->promoName}}));
}

void GameOfTheDayWindowUGUI::Refresh()
{
    auto game = GameOfTheDay::Instance();
    if (!game) return;
    // Enabling the window is what counts as showing the game: the 24 hours start here, whether or
    // not the icon arrives.
    game->JustShown();
    assetName = game->promoIconImageUrl;
    gamePackage = game->promoPackageName;
    gameNameLabel->setText(game->promoName);
    // Cutting before the change back to UTF-8 keeps a letter of several bytes whole. "maple" gives
    // "M", and an empty name gives an empty tile.
    initial->setText(toUpper(toUtf8(letters(game->promoName).substr(0, 1))));
    say("GOTD Shown");
    LoadAsset();
}

void GameOfTheDayWindowUGUI::LoadAsset()
{
    // The name comes from the server.
    if (assetName.empty() || assetName.find_first_of("/\\") != std::string::npos) return;
    // "fox.png" is kept as "networkgameiconfox.png" and fetched from "network_games/fox.png". The
    // check above matters for this name, because it is used without escaping.
    const std::string cacheName = "networkgameicon" + assetName;
    const std::string address = networkAddresses().content + "network_games/" + escapeUriValue(assetName);
    if (ImageRequest::ImageInLocal(cacheName)) {
        if (imageLoaded) return;
        logLine("Loading local " + cacheName);
        OnImageLoaded(cacheName, ImageRequest::LoadLocally(address, cacheName));
        return;
    }
    // The window can close during the download, so the callback holds a Ref and looks at it first.
    // A failed download is logged and the letter stays.
    ImageRequest::Start(
        address, cacheName,
        [self = Ref(this)](const std::string& file, Ref<Picture> icon) {
            if (self) self->OnImageLoaded(file, icon);
        },
        [] { logWarning("Game of the day window image load error"); });
}

void GameOfTheDayWindowUGUI::OnImageLoaded(const std::string&, Ref<Picture> texture)
{
    imageLoaded = true;
    if (!texture) return;
    // The window's component can still be there when its image has gone, so the image is checked
    // separately.
    if (!assetIconTexture) {
        logError("The icon of the game of the day came after its window had gone: " + toText(++ghostNumber));
        return;
    }
    assetIconTexture->setPicture(texture.get());
    // Enabled after the picture is set, so that an empty image doesn't cover the letter.
    assetIconTexture->setEnabled(true);
}

void GameOfTheDayWindowUGUI::OnInstallButtonClick()
{
    logLine("GameOfTheDayWindow : installGameOfTheDay");
    // Without a package there is nothing to open, and the window stays as it is.
    if (gamePackage.empty()) return;
    const std::string referrer = "utm_source=gameoftheweek" + toText(App::Game());
    logLine(referrer);
    InstalledAppsPlugin::OpenApp(gamePackage, referrer);
    say("GOTD Clicked");
    // Closing comes last, so that nothing here uses the window afterwards.
    FBGWindow::CloseWindow(object());
}

static void build(SceneObject& window, GameOfTheDayWindowUGUI& popup)
{
    Card card = addWindowCard(window, {"gotd_upper", "GAME OF THE DAY"});
    // While the icon is on its way, the game's first letter stands in its place.
    SceneObject& frame = addArea(card, "Icon", {middle, {}, {300, 300}});
    popup.initial = addLetterTile(frame, "", 270).letter;
    // Added after the letter tile, so that the picture lies above it; it stays disabled until
    // OnImageLoaded has something to show.
    popup.assetIconTexture = addFilling(frame, "Game").add<RawImage>();
    popup.assetIconTexture->keepAspect = true;
    popup.assetIconTexture->setEnabled(false);
    popup.gameNameLabel = addWords(card, "", 72, {middle, {}, {700, 90}});
    popup.rewardDescriptionLabel =
        addParagraph(card, {"gotd_explanation", "Another of our games that you might like. It's free!"}, 46);
    KitButton& install = addButton(card, {"play_upper", "PLAY"});
    install.clicked.add(popup, &GameOfTheDayWindowUGUI::OnInstallButtonClick);
}
// The second function sets the name in the manager and not in the window, so the label gets it
// when Refresh reads it.
static const WindowTemplate<GameOfTheDayWindowUGUI> window{build, [](GameOfTheDayWindowUGUI&) {
                                                               if (auto game = GameOfTheDay::Instance())
                                                                   game->promoName = "Tindlebrook";
                                                           }};
