/*
 * Gets the player's consent to the terms and the privacy policy, in two places. In the first scene
 * UserConsentManager holds back scene loading until the popup reports consent, or releases it at
 * once if there is nothing to ask. Later on GdprPopupComponent opens the same popup as an ordinary
 * window when a server update makes consent due. In both cases Continue stores the consent, sends
 * it to the server and posts the notification.
 */
#include "social/user_consent_manager.h"

#include "app/app.h"
#include "app/config/game_config.h"
#include "app/configs.h"
#include "core/notification_center.h"
#include "engine/device/device.h"
#include "player/player.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"
#include "server/sync/server_handler.h"

UserConsentComponent::UserConsentComponent(std::string gameName, std::string sceneObjectName)
    : AppComponent(std::move(gameName), std::move(sceneObjectName))
{
    componentName = "UserConsentComponent";
}

GdprPopupComponent::GdprPopupComponent(std::string gameName, std::string sceneObjectName)
    : AppComponent(std::move(gameName), std::move(sceneObjectName))
{
    componentName = "GdprPopupComponent";
}

void GdprPopupComponent::onServerUpdate()
{
    if (App::Player()->Properties().ShouldShowGdprConsent()) showWindow<LVUserConsentPopup>();
}

// --------------------------------------------------------------------------------------------- first scene

void UserConsentManager::onFirstFrame()
{
    // Looks up the template itself because here the popup is copied straight onto the scene's
    // canvas and not opened with showWindow.
    const Template* popup =
        Template::find("game/shared/" + windowFolder(typeid(LVWindow)) + "/LVUserConsentPopup");
    // Without a player, a canvas or a template the question can't be put, so loading goes on;
    // otherwise the game would wait for an answer that can't come.
    if (!App::Player() || !App::Player()->Properties().ShouldShowGdprConsent() || !canvas || !popup) {
        GDPRConsented();
        return;
    }
    // Listens before the popup exists, so its answer can't be missed.
    NotificationCenter::DefaultCenter().AddObserver(*this, LVUserConsentPopup::GDPRConsented);
    popup->copy(canvas.get());
}

void UserConsentManager::GDPRConsented()
{
    // Reached both when no consent is needed and after it was given, so whatever waits for scene
    // loading has one signal to watch.
    NotificationCenter::DefaultCenter().PostNotification(this, UnlockSceneLoading);
}

// --------------------------------------------------------------------------------------------------- popup

std::string LVUserConsentPopup::url_tos() { return App::Configuration()->gameConfig->termsOfServiceURL; }

std::string LVUserConsentPopup::url_privacy() { return App::Configuration()->gameConfig->privacyPolicyUrl; }

void LVUserConsentPopup::onCreate()
{
    Button_Continue->clicked.add(*this, &LVUserConsentPopup::OnClick_Continue);
    Button_TermsOfService->clicked.add(*this, &LVUserConsentPopup::OnClick_TermsOfService);
    Button_PrivacyPolicy->clicked.add(*this, &LVUserConsentPopup::OnClick_PrivacyPolicy);
}

void LVUserConsentPopup::OnClick_TermsOfService() { openAddress(url_tos()); }

void LVUserConsentPopup::OnClick_PrivacyPolicy() { openAddress(url_privacy()); }

void LVUserConsentPopup::OnClick_Continue()
{
    PlayerProperties& player = App::Player()->Properties();
    // Without this the data would be saved and flushed twice, and observers would hear of the
    // consent twice.
    if (player.gdprConsent) return; // a second click while it closes
    player.gdprConsent = true;
    // Stored and sent before the notification, so observers that load the next scene find the
    // consent in place.
    player.Save(true);
    ServerHandler::Instance()->RequestDataFlush(true, false);
    FBGWindow::CloseWindow(object());
    NotificationCenter::DefaultCenter().PostNotification(this, GDPRConsented);
}

static void build(SceneObject& window, LVUserConsentPopup& popup)
{
    Card card = addLastingCard(window, {"welcome_upper", "WELCOME!"});
    addIcon(addArea(card, "Picture", {middle, {}, {200, 180}}), "shield", 160, palette().accent);
    addParagraph(card,
                 {"consent_explanation", "Before you play, please read our terms of service and privacy "
                                         "policy. By continuing, you accept both."},
                 46);
    popup.Button_TermsOfService =
        addButton(card, {"terms_of_service_upper", "TERMS OF SERVICE"}, ButtonKind::Secondary);
    popup.Button_PrivacyPolicy =
        addButton(card, {"privacy_policy_upper", "PRIVACY POLICY"}, ButtonKind::Secondary);
    // Of the three buttons only this one closes the window; the other two open a page and leave it
    // up.
    popup.Button_Continue = addButton(card, {"continue_upper", "CONTINUE"});
}
// The sample state is empty, as the popup's texts are fixed and its addresses are read on each
// click.
static const WindowTemplate<LVUserConsentPopup> consent{build, [](LVUserConsentPopup&) {}};
