/*
 * Shows a message with up to two answers, as a window of four different classes. SetupMessage
 * stores the callbacks and the coin amount; a click goes to OnDialogClick, which calls
 * DoCloseCallbacks at once or when the coin animation ends. There the answer's callback decides
 * whether the popup closes. The index of a button in response_buttons ties its label, its
 * visibility and its callback together.
 */
#include "presentation/windows/popups/message_popup.h"

#include "player/currency_controller.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_template.h"

void LVMessagePopup::onCreate()
{
    // Only buttons that are in the list by now get a handler. Each handler holds its own copy of
    // i, which later picks the callback.
    for (size_t i = 0; i < response_buttons.size(); i++)
        response_buttons[i]->clicked.add(*this, [this, i] { OnDialogClick(static_cast<int>(i)); });
}

void LVMessagePopup::onDisable()
{
    // With the index at -1, a coin animation that ends after this finds nothing left to answer.
    current_button_callbacks.clear();
    dialogClickedIndex = -1;
}

void LVMessagePopup::SetupMessage(const std::string& titleTxt, const std::string& messageTxt,
                                  const std::vector<bool>& shownButtons,
                                  const std::vector<std::string>& buttonTexts, bool showClose,
                                  Callbacks buttonCallbacks, const Decimal& showCoinCollectWithAmount)
{
    title->setText(titleTxt);
    title->object().parent()->setActive(!titleTxt.empty());
    message->setText(messageTxt);
    current_button_callbacks = std::move(buttonCallbacks);
    showCoinCollectAmount = showCoinCollectWithAmount;
    for (size_t i = 0; i < response_buttons.size(); i++) {
        // Buttons beyond the end of shownButtons are hidden, and those without a text keep their
        // old label. With {true, false} and {"OK"}, the first shows OK and the second is hidden
        // with its label untouched.
        response_buttons[i]->object().setActive(i < shownButtons.size() && shownButtons[i]);
        if (i < buttonTexts.size()) response_buttons_text[i]->setText(buttonTexts[i]);
    }
    close_button->object().setActive(showClose);
    if (!coinCollectAnimation) addCoins();
    if (auto* counter = coinCollectAnimation->StatViewObject()) counter->setActive(false);
}

void LVMessagePopup::addCoins()
{
    SceneObject& place = object().add("GridCoinCollectAnimationInstantiator");
    place.transform().setAnchors({0, 1});
    place.transform().setAnchoredPosition({20, -65});
    coinCollectAnimation = place.add<GridCoinCollectAnimationInstantiator>();
    coinCollectAnimation->statViewEnabledByDefault = false;
}

void LVMessagePopup::setupAnswer(const std::string& titleTxt, const std::string& messageTxt,
                                 const std::string& answer, std::function<bool()> answered)
{
    SetupMessage(titleTxt, messageTxt, {true, false}, {answer}, false, {std::move(answered)});
}

void LVMessagePopup::SetupInternetRequired(std::function<bool()> answered)
{
    setupAnswer(internetRequiredTitle(), internetRequiredText(), Localization::Localize("ok_upper", "OK"),
                std::move(answered));
}

void LVMessagePopup::SetupPurchaseFailed(std::function<bool()> answered)
{
    setupAnswer(Localization::Localize("purchase_failed_upper", "PURCHASE FAILED"),
                Localization::Localize("purchase_failed_explanation",
                                       "Something went wrong with your purchase.\n\nPlease try again!"),
                Localization::Localize("ok_upper", "OK"), std::move(answered));
}

void LVMessagePopup::SetupNoVideos(std::function<bool()> answered)
{
    setupAnswer(Localization::Localize("unavailable_upper", "UNAVAILABLE"),
                Localization::Localize("no_videos_explanation", "Sorry, no videos available at this time."),
                Localization::Localize("try_again_later_upper", "TRY AGAIN LATER"), std::move(answered));
}

void LVMessagePopup::OnDialogClick(int index)
{
    dialogClickedIndex = index;
    // -1 stands for no coins; an amount of 0 would still play the animation.
    if (showCoinCollectAmount <= -1) {
        DoCloseCallbacks();
        return;
    }
    coinCollectAnimation->OnCompleteCallback = [this] { DoCloseCallbacks(); };
    const Vec3 button = response_buttons[static_cast<size_t>(index)]->transform().position();
    coinCollectAnimation->SetCoinStartPosition({button.x, button.y + 1.2f, button.z});
    // With a balance of 500 and an amount of 50, the animation runs from 500 to 550; the balance
    // itself isn't changed here.
    const Decimal balance = CurrencyController::GetBalance();
    coinCollectAnimation->Play(balance, balance + showCoinCollectAmount, 0.5f, 0.25f);
    // From now on a click is answered at once. If the first button started the coins and the
    // second is clicked meanwhile, the index becomes 1, callback 1 runs and the index returns to
    // -1, so the end of the animation does nothing.
    showCoinCollectAmount = -1;
}

void LVMessagePopup::DoCloseCallbacks()
{
    // A second click may have been answered while the coins of the first were on their way.
    if (dialogClickedIndex < 0) return;
    const auto index = static_cast<size_t>(dialogClickedIndex);
    // A copy, because the callback may set up this popup anew or close it, which replaces or
    // clears the list while the function still runs. A missing or empty callback simply closes the
    // popup.
    const auto answer = index < current_button_callbacks.size() ? current_button_callbacks[index] : nullptr;
    const bool closes = !answer || answer();
    dialogClickedIndex = -1;
    if (closes) Close();
}

void LVMessagePopup::Close() { FBGWindow::CloseWindow(object()); }

static void build(SceneObject& window, LVMessagePopup& popup)
{
    Card card = addWindowCard(window, "MESSAGE");
    popup.title = card.title;
    popup.message = addParagraph(card, "", 48);
    addGap(card, 8);
    popup.close_button = card.close;
    // The order matters: the primary button becomes answer 0 and the secondary answer 1. Both
    // lists must grow together, since they share the index.
    for (const ButtonKind kind : {ButtonKind::Primary, ButtonKind::Secondary}) {
        KitButton& answer = addButton(card, "", kind);
        popup.response_buttons.push_back(answer);
        popup.response_buttons_text.push_back(answer.label);
    }
}

static const WindowTemplate<LVMessagePopup> words{
    build, [](LVMessagePopup& popup) { popup.SetupInternetRequired(); }};
static const WindowTemplate<LVMessagePopup, LVStoreWindow> store{build};
// In the leagues, queueFor looks for a template of this name in the folder of LeaguesWindow;
// without one, the message would go to the queue of the word games, if there is one.
static const WindowTemplate<LVMessagePopup, LeaguesWindow> leagues{build};
static const WindowTemplate<LVMessagePopup, MinigamesWindow> minigames{build};

// SetupInternetRequired uses this too, so a change shows in the popup and in other windows alike.
std::string internetRequiredTitle()
{
    return Localization::Localize("internet_required_upper", "INTERNET REQUIRED");
}

std::string internetRequiredText()
{
    return Localization::Localize("connection_required_explanation",
                                  "Sorry, internet connection required.\n\n"
                                  "Please make sure you are connected to the internet and try again!");
}
