#include "games/scratch_cards/windows/cash_out_popup.h"

#include "app/app.h"
#include "engine/base/log.h"
#include "engine/base/values/date_time.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "engine/motion/animator.h"
#include "engine/motion/fades.h"
#include "engine/ui/layout.h"
#include "games/scratch_cards/sweepstakes/sweepstakes_controller.h"
#include "player/economy/game_econ.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_template.h"

#include <regex>

// ---------------------------------------------------------------------------------------------------------------- form

void PayeeForm::setEmail(const std::string& text)
{
    static const std::regex address("(?:[a-z0-9!#$%&'*+/=?^_`{|}~-]+(?:\\.[a-z0-9!#$%&'*+/=?^_`{|}~-]+)*"
                                    "@(?:[a-z0-9](?:[a-z0-9-]*[a-z0-9])?\\.)+[a-z0-9](?:[a-z0-9-]*[a-z0-9])?)",
                                    std::regex::icase);
    constexpr std::size_t longest = 254; // that an address may be; the pattern would take for ever over a longer text
    payee.email = trim(text);
    if (payee.email.size() > longest || !std::regex_match(payee.email, address)) payee.email.clear();
}

void PayeeForm::setPhone(const std::string& text)
{
    const auto number = parseLong(text);
    if (number && *number >= 0 && *number <= 0xFFFFFFFFll) payee.phone = unsigned(*number);
}

void PayeeForm::setBirthdate(const std::string& text)
{
    payee.birthdate = trim(text);
}

void PayeeForm::setPayMethod(int index)
{
    constexpr const char* methods[] = {"", "entries", "check", "paypal"};
    if (index >= 0 && index < 4) payee.payMethod = methods[index];
}

bool PayeeForm::CheckInput() const
{
    for (const std::string* text :
         {&payee.firstName, &payee.lastName, &payee.addressOne, &payee.addressTwo, &payee.city})
        if (text->empty() || letterCount(*text) >= 255) return false;
    return !payee.state.empty() && payee.zip.size() >= 5 && toText(payee.phone).size() > 9 && !payee.birthdate.empty() &&
           !payee.payMethod.empty() && !payee.email.empty();
}

// -------------------------------------------------------------------------------------------------------------- window

void GLXCashOutPopup::onCreate()
{
    realCashTab->clicked.add(*this, [this] { showTab(true); });
    scratchCashTab->clicked.add(*this, [this] { showTab(false); });
    disabledCashOutTooltipButton->clicked.add(*this, [this] { minimumBalanceTooltip->fire("ShowBalanceTooltip"); });
    cashOutButton->clicked.add(*this, &GLXCashOutPopup::OnClick_CashOut);
    collectButton->clicked.add(*this, &GLXCashOutPopup::OnClick_Collect);
    getStartedButton->clicked.add(*this, [this] { verificationSection->setActive(true); });
    verificationCloseButton->clicked.add(*this, [this] { verificationSection->setActive(false); });
    submitButton->clicked.add(*this, &GLXCashOutPopup::OnClick_Submit);
    confirmButton->clicked.add(*this, &GLXCashOutPopup::OnClick_Confirm);
    playerBankBalance = ScratchcardUIController::RealCash();
    minimumBankBalanceNeeded = App::getGameEcon().glxMinimumCashOutBankBalance / 100;
    minimumBalanceText->setText(formatText(
        Localization::Localize("minimum_bank_balance_#", "The minimum bank balance required for cash out is ${0}"),
        toText(minimumBankBalanceNeeded)));
}

void GLXCashOutPopup::onEnable()
{
    cashOutSection->setActive(true);
    for (const auto& section : {scratchCashResult, verificationSection, confirmationSection}) section->setActive(false);
    bankBalanceAmount->setText(moneyText(playerBankBalance));
    showTab(false);
}

void GLXCashOutPopup::showTab(bool real)
{
    realCashSection->setActive(real);
    scratchCashSection->setActive(!real);
    realCashTab->object().setActive(!real);
    scratchCashTab->object().setActive(real);
    scratchCashAmount->setText(moneyText(playerBankBalance));
    if (real)
        setUpRealCashOut();
    else
        enableCashOut(true);
}

void GLXCashOutPopup::setUpRealCashOut()
{
    unverifiedTooltip->setActive(!hasVerifiedIdentity);
    verifyBalanceSection->setActive(hasVerifiedIdentity);
    const bool enough = playerBankBalance > minimumBankBalanceNeeded;
    bankBalanceAmount->setText(moneyText(playerBankBalance));
    minimumBalanceIcon->setPicture(skin(enough ? "icon/check" : "icon/close"));
    minimumBalanceIcon->setColor(enough ? palette().accentShade : palette().danger);
    enableCashOut(hasVerifiedIdentity && enough);
}

void GLXCashOutPopup::enableCashOut(bool enabled)
{
    cashOutButton->setInteractable(enabled);
    disabledCashOutTooltipButton->object().setActive(!enabled);
}

void GLXCashOutPopup::OnClick_CashOut()
{
    if (!scratchCashSection->active()) {
        logLine("set up real cash out!");
        return;
    }
    cashOutAmount->setText(scratchCashAmount->text());
    scratchCashResult->setActive(true);
    cashOutSection->setActive(false);
    myBank->DisplayBankValue();
}

void GLXCashOutPopup::OnClick_Collect()
{
    myBank->CollectCash(ScratchcardUIController::ScratchCash());
    playSound("ChaChing");
    collectButton->setInteractable(false);
    callLater(1.5f, [this] { Close(); });
}

void GLXCashOutPopup::Close()
{
    FBGWindow::CloseWindow(object());
}

void GLXCashOutPopup::readForm()
{
    const auto typed = [&](Field field) { return trim(fields[field]->text()); };
    SweepstakesSDK::Payee& payee = form.payee;
    payee.firstName = typed(FirstName);
    payee.lastName = typed(LastName);
    payee.addressOne = typed(AddressOne);
    payee.addressTwo = typed(AddressTwo);
    payee.city = typed(City);
    payee.zip = typed(Zip);
    payee.state = stateDropdown->value() > 0 ? stateDropdown->options[size_t(stateDropdown->value())] : "";
    form.setEmail(typed(Email));
    form.setPhone(typed(Phone));
    form.setBirthdate(typed(Birthdate));
    form.setPayMethod(payMethodDropdown->value());
}

void GLXCashOutPopup::OnClick_Submit()
{
    readForm();
    const bool valid = form.CheckInput();
    submitButton->face->setColor(valid ? Color::white() : palette().danger);
    if (!valid) {
        logLine("bad info!");
        return;
    }
    if (const auto sweepstakes = SweepstakesController::Instance(); sweepstakes->sweepstakes)
        sweepstakes->sweepstakes->Payout(form.payee, [self = Ref<GLXCashOutPopup>(this)](const std::string&, const Json&) {
            if (self) self->OnVerify();
        });
}

void GLXCashOutPopup::OnVerify()
{
    verificationSection->setActive(false);
    confirmationSection->setActive(true);
}

void GLXCashOutPopup::OnClick_Confirm()
{
    confirmationSection->setActive(false);
    hasVerifiedIdentity = true;
    setUpRealCashOut();
}

// -------------------------------------------------------------------------------------------------------------- template

static SceneObject& addForm(SceneObject& window, GLXCashOutPopup& popup)
{
    SceneObject& section = addFilling(window, "Verification");
    Image& dark = section.add<Image>();
    dark.setColor(Color::black().withAlpha(0.5f));
    Card card = addCard(section, {"who_are_you_upper", "WHO ARE YOU?"}, 960);
    popup.verificationCloseButton = card.close;
    const auto field = [&](SceneObject& row, GLXCashOutPopup::Field which, const Words& hint, float width) {
        popup.fields[which] = addTextField(row, hint, {middle, {}, {width, 96}});
    };
    const auto pair = [&](GLXCashOutPopup::Field a, const Words& first, GLXCashOutPopup::Field b, const Words& second) {
        SceneObject& row = addRow(card, 96, 20);
        field(row, a, first, 400);
        field(row, b, second, 400);
    };
    card.object.get<ColumnLayout>()->spacing = 22;
    pair(GLXCashOutPopup::FirstName, {"first_name", "First name"}, GLXCashOutPopup::LastName, {"last_name", "Last name"});
    field(card, GLXCashOutPopup::Email, {"email", "E-mail"}, 820);
    field(card, GLXCashOutPopup::AddressOne, {"address_1", "Street"}, 820);
    field(card, GLXCashOutPopup::AddressTwo, {"address_2", "House, apartment"}, 820);
    pair(GLXCashOutPopup::City, {"city", "City"}, GLXCashOutPopup::Zip, {"zip_code", "Zip code"});
    pair(GLXCashOutPopup::Phone, {"phone_number", "Phone number"}, GLXCashOutPopup::Birthdate, {"birth_date", "Born MM/DD/YY"});
    SceneObject& row = addRow(card, 96, 20);
    popup.stateDropdown = addDropdown(
        row,
        {Localization::Localize("state", "State"), "AL", "AK", "AZ", "AR", "CA", "CO", "CT", "DE", "FL", "GA", "HI", "ID",
         "IL", "IN", "IA", "KS", "KY", "LA", "ME", "MD", "MA", "MI", "MN", "MS", "MO", "MT", "NE", "NV", "NH", "NJ", "NM",
         "NY", "NC", "ND", "OH", "OK", "OR", "PA", "RI", "SC", "SD", "TN", "TX", "UT", "VT", "VA", "WA", "WV", "WI", "WY"},
        {middle, {}, {400, 96}});
    popup.payMethodDropdown = addDropdown(
        row,
        {Localization::Localize("paid_by", "Paid by"), Localization::Localize("entries", "Entries"),
         Localization::Localize("check", "Check"), "PayPal"},
        {middle, {}, {400, 96}});
    popup.submitButton = addButton(card, {"submit_upper", "SUBMIT"});
    section.setActive(false);
    return section;
}

static SceneObject& addConfirmation(SceneObject& window, GLXCashOutPopup& popup)
{
    SceneObject& section = addFilling(window, "Confirmation");
    section.add<Image>().setColor(Color::black().withAlpha(0.5f));
    Card card = addCard(section, {"thank_you_upper", "THANK YOU"});
    card.close->object().setActive(false);
    addParagraph(card, {"identity_sent", "Your details are on their way. We will check them soon."});
    popup.confirmButton = addButton(card, {"confirm_upper", "CONFIRM"});
    section.setActive(false);
    return section;
}

static void build(SceneObject& window, GLXCashOutPopup& popup)
{
    Card card = addWindowCard(window, {"cash_out_upper", "CASH OUT"});
    SceneObject& section = addGroup(card);
    popup.cashOutSection = section;
    SceneObject& tabs = addRow(section, 110);
    popup.scratchCashTab = addButton(tabs, {"scratch_cash", "Scratch Cash"}, ButtonKind::Secondary, {middle, {}, {500, 104}});
    popup.realCashTab = addButton(tabs, {"real_cash", "Real Cash"}, ButtonKind::Secondary, {middle, {}, {500, 104}});

    popup.scratchCashSection = addGroup(section);
    addParagraph(*popup.scratchCashSection, {"bank_to_scratch_cash", "Play on with what is in your bank."});
    popup.scratchCashAmount = addWords(*popup.scratchCashSection, "", 84);

    popup.realCashSection = addGroup(section);
    SceneObject& real = *popup.realCashSection;
    popup.unverifiedTooltip = addGroup(real);
    addParagraph(*popup.unverifiedTooltip, {"verify_first", "Before we can pay you, we have to know who you are."});
    popup.getStartedButton = addButton(*popup.unverifiedTooltip, {"get_started_upper", "GET STARTED"}, ButtonKind::Secondary);
    popup.verifyBalanceSection = addGroup(real);
    popup.bankBalanceAmount = addWords(*popup.verifyBalanceSection, "", 84);
    SceneObject& minimum = addRow(*popup.verifyBalanceSection, 110, 20);
    popup.minimumBalanceIcon = addIcon(minimum, "check", 64, palette().accentShade);
    popup.minimumBalanceText = addWords(minimum, "", 34, {middle, {}, {600, 100}});

    SceneObject& bottomRow = addRow(section, 140);
    popup.cashOutButton = addButton(bottomRow, {"cash_out_upper", "CASH OUT"});
    SceneObject& why = addFilling(popup.cashOutButton->object(), "Why Not");
    why.add<Image>().setColor(Color::clear());
    popup.disabledCashOutTooltipButton = why.add<Button>();
    auto& tooltip = popup.minimumBalanceText->object().add<Animator>();
    tooltip.state("MinBankBalanceTooltipIdle");
    tooltip.state("Shown", {[](SceneObject& text) { return punchScale(text, {0.12f, 0.12f, 0}, 0.6f, 2, 0.5f); },
                            "MinBankBalanceTooltipIdle"});
    tooltip.trigger("ShowBalanceTooltip", "MinBankBalanceTooltipIdle", "Shown");
    popup.minimumBalanceTooltip = tooltip;

    popup.scratchCashResult = addGroup(card);
    popup.cashOutAmount = addWords(*popup.scratchCashResult, "", 90);
    popup.myBank = addBank(*popup.scratchCashResult, ScratcherGame::ScratchCurrencyTypes::scratchCash);
    popup.collectButton = addButton(*popup.scratchCashResult, {"collect_upper", "COLLECT"});
    popup.verificationSection = addForm(window, popup);
    popup.confirmationSection = addConfirmation(window, popup);
}
static const WindowTemplate<GLXCashOutPopup> cashOut{build, [](GLXCashOutPopup&) {}};
