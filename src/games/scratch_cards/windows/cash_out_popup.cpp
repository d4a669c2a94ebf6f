/*
 * Checks what a player types to be paid and runs the cash-out window, which shows the bank balance
 * on two tabs. On the scratch tab, CASH OUT swaps the tabs for a result section, and COLLECT moves
 * the cash and closes the window. On the real tab, GET STARTED opens the form; SUBMIT reads it
 * into a `PayeeForm` and sends it if nothing is wrong. A granted answer leads to the confirmation,
 * whose button sets the real tab up again. `onCreate` and the handlers use the Refs without
 * testing them, so `build` has to fill them first.
 */
#include "games/scratch_cards/windows/cash_out_popup.h"

#include "app/app.h"
#include "engine/base/log.h"
#include "engine/base/values/enum_names.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "engine/motion/animator.h"
#include "engine/motion/fades.h"
#include "engine/ui/layout.h"
#include "games/scratch_cards/sweepstakes/sweepstakes_controller.h"
#include "player/economy/game_econ.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/behaviours/activation.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_template.h"
#include "social/reminders/email_collection.h"

// ---------------------------------------------------------------------------------------------------- form

void PayeeForm::setEmail(const std::string& text)
{
    // An unusable address is stored as empty text, which is how `firstWrong` learns of it. The
    // former address isn't kept, so a bad correction can't be sent as the old one.
    payee.email = LVEmailCollectPopup::isValidEmail(trim(text)) ? trim(text) : "";
}

void PayeeForm::setPhone(const std::string& text)
{
    // The upper bound turns away more than ten digits. A text that fails leaves the earlier number
    // in `payee.phone`, so `phoneIsAsTyped` has to be remembered beside it; otherwise `firstWrong`
    // would pass a number that is no longer in the box.
    const auto number = parseLong(text);
    phoneIsAsTyped = number && *number >= 0 && *number <= 9'999'999'999;
    if (phoneIsAsTyped) payee.phone = *number;
}

void PayeeForm::setBirthdate(const std::string& text) { payee.birthdate = trim(text); }

void PayeeForm::setPayMethod(int index)
{
    // The order is that of the pay method dropdown in `addForm`: 0 is its heading and gives the
    // empty text that `firstWrong` refuses, 2 gives "check". An index outside 0 to 3 keeps the
    // former choice.
    constexpr const char* methods[] = {"", "entries", "check", "paypal"};
    if (index >= 0 && index < 4) payee.payMethod = methods[index];
}

std::optional<PayeeForm::Field> PayeeForm::firstWrong() const
{
    // Up to 254 letters pass. `readForm` trims the texts first, so a box with nothing but blanks
    // counts as empty here.
    const auto fits = [](const std::string& text) { return !text.empty() && letterCount(text) < 255; };
    // The phone is measured as a number written out again, so it needs ten digits and the first
    // can't be 0: 0123456789 becomes 123456789, which has nine and is wrong. A form never filled
    // in holds 0, one digit, and is wrong too.
    const std::pair<Field, bool> checks[] = {{FirstName, fits(payee.firstName)},
                                             {LastName, fits(payee.lastName)},
                                             {AddressOne, fits(payee.addressOne)},
                                             {AddressTwo, fits(payee.addressTwo)},
                                             {City, fits(payee.city)},
                                             {State, !payee.state.empty()},
                                             {Zip, payee.zip.size() >= 5},
                                             {Phone, phoneIsAsTyped && toText(payee.phone).size() > 9},
                                             {Birthdate, !payee.birthdate.empty()},
                                             {PayMethod, !payee.payMethod.empty()},
                                             {Email, !payee.email.empty()}};
    // The order of the table decides which field is named, not the order on screen. With both city
    // and e-mail missing the player is told of the city, and of the e-mail only once all the
    // others are right.
    for (const auto& [field, right] : checks)
        if (!right) return field;
    return std::nullopt;
}

using enum PayeeForm::Field;

static std::string nameOf(PayeeForm::Field field)
{
    // Indexed by the value of `Field`, so the entries must stay in the order of that enum; a field
    // added there needs its words at the same place here.
    static const Words names[] = {{"first_name", "First name"},
                                  {"last_name", "Last name"},
                                  {"email", "E-mail"},
                                  {"address_1", "Street"},
                                  {"address_2", "House, apartment"},
                                  {"city", "City"},
                                  {"zip_code", "Zip code"},
                                  {"phone_number", "Phone (10 digits)"},
                                  {"birth_date", "Born MM/DD/YY"},
                                  {"state", "State"},
                                  {"paid_by", "Paid by"}};
    return Localization::Localize(names[field].key, names[field].text);
}

// -------------------------------------------------------------------------------------------------- window

void GLXCashOutPopup::onCreate()
{
    realCashTab->clicked.add(*this, [this] { showTab(true); });
    scratchCashTab->clicked.add(*this, [this] { showTab(false); });
    disabledCashOutTooltipButton->clicked.add(*this,
                                              [this] { minimumBalanceTooltip->fire("ShowBalanceTooltip"); });
    cashOutButton->clicked.add(*this, &GLXCashOutPopup::OnClick_CashOut);
    collectButton->clicked.add(*this, &GLXCashOutPopup::OnClick_Collect);
    getStartedButton->clicked.add(*this, [this] { verificationSection->setActive(true); });
    verificationCloseButton->clicked.add(*this, [this] { verificationSection->setActive(false); });
    submitButton->clicked.add(*this, &GLXCashOutPopup::OnClick_Submit);
    confirmButton->clicked.add(*this, &GLXCashOutPopup::OnClick_Confirm);
    // The tabs show this copy of the balance and compare it with the minimum; neither `onEnable`
    // nor `showTab` reads it anew.
    playerBankBalance = ScratchcardUIController::RealCash();
    // The setting is in hundredths of a dollar: 2000 becomes 20. The result is kept in an int, so
    // 2050 gives 20 as well. The text below and the test in `setUpRealCashOut` both use this
    // rounded figure.
    minimumBankBalanceNeeded = App::getGameEcon().glxMinimumCashOutBankBalance / 100;
    minimumBalanceText->setText(
        formatText(Localization::Localize("minimum_bank_balance_#",
                                          "The minimum bank balance required for cash out is ${0}"),
                   toText(minimumBankBalanceNeeded)));
}

void GLXCashOutPopup::onEnable()
{
    // Puts back what an earlier showing may have changed: the result, the form and the
    // confirmation are hidden, and the window opens on the scratch tab.
    cashOutSection->setActive(true);
    for (const auto& section : {scratchCashResult, verificationSection, confirmationSection})
        section->setActive(false);
    bankBalanceAmount->setText(moneyText(playerBankBalance));
    showTab(false);
}

void GLXCashOutPopup::showTab(bool real)
{
    realCashSection->setActive(real);
    scratchCashSection->setActive(!real);
    // Only the closed tab has an active button, so the open one can't be tapped again; its heading
    // appears through the `ActivePartners` set up in `addTab`.
    realCashTab->object().setActive(!real);
    scratchCashTab->object().setActive(real);
    scratchCashAmount->setText(moneyText(playerBankBalance));
    // Real cash has conditions to meet before the button works. Scratch cash has none, so its tab
    // enables the button whatever the balance, which also undoes what the real tab left behind.
    if (real)
        setUpRealCashOut();
    else
        enableCashOut(true);
}

void GLXCashOutPopup::setUpRealCashOut()
{
    // Exactly one of the two sections shows: the request to verify with GET STARTED, or the
    // balance with its minimum.
    unverifiedTooltip->setActive(!hasVerifiedIdentity);
    verifyBalanceSection->setActive(hasVerifiedIdentity);
    // The balance must be above the minimum, not equal to it: with a minimum of 20, a balance of
    // 20.00 gets the cross and 20.01 the check.
    hasOverMinimumBalance = playerBankBalance > minimumBankBalanceNeeded;
    bankBalanceAmount->setText(moneyText(playerBankBalance));
    minimumBalanceIcon->setPicture(skin(hasOverMinimumBalance ? "icon/check" : "icon/close"));
    minimumBalanceIcon->setColor(hasOverMinimumBalance ? palette().accentShade : palette().danger);
    enableCashOut(hasVerifiedIdentity && hasOverMinimumBalance);
}

void GLXCashOutPopup::enableCashOut(bool enabled)
{
    // The two are kept opposite: while CASH OUT is disabled, the see-through button over it takes
    // the tap and makes the minimum balance text move.
    cashOutButton->setInteractable(enabled);
    disabledCashOutTooltipButton->object().setActive(!enabled);
}

void GLXCashOutPopup::OnClick_CashOut()
{
    if (!scratchCashSection->active()) {
        logError("set up real cash out!");
        return;
    }
    // Copies the text that `showTab` wrote, so the result shows the very figure the player saw on
    // the tab.
    cashOutAmount->setText(scratchCashAmount->text());
    scratchCashResult->setActive(true);
    cashOutSection->setActive(false);
    myBank->DisplayBankValue();
}

void GLXCashOutPopup::OnClick_Collect()
{
    myBank->CollectCash(ScratchcardUIController::ScratchCash());
    playSound("ChaChing");
    // The window stays open for another 1.5 seconds, and a second tap in that time would collect
    // again.
    collectButton->setInteractable(false);
    callLater(1.5f, [this] { Close(); });
}

void GLXCashOutPopup::Close() { FBGWindow::CloseWindow(object()); }

void GLXCashOutPopup::readForm()
{
    // A `Field` is also the index of its box in `fields`. That holds only for the typed ones,
    // those before `State`; the state and the pay method come from dropdowns.
    const auto typed = [&](PayeeForm::Field field) { return trim(fields[field]->text()); };
    SweepstakesSDK::Payee& payee = form.payee;
    payee.firstName = typed(FirstName);
    payee.lastName = typed(LastName);
    payee.addressOne = typed(AddressOne);
    payee.addressTwo = typed(AddressTwo);
    payee.city = typed(City);
    payee.zip = typed(Zip);
    // Entry 0 is the dropdown's heading and no state, so it leaves the state empty and
    // `firstWrong` reports it. Choice 5 gives "CA".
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
    // `firstWrong` has a value exactly when `valid` is false, and it is read only in that branch.
    // A valid form clears the message of an earlier try.
    formMessage->setText(valid ? ""
                               : formatText(Localization::Localize("please_check_#", "Please check: {0}"),
                                            nameOf(*form.firstWrong())));
    if (!valid) {
        logError("bad info!");
        return;
    }
    submitButton->setInteractable(false); // each tap would ask for the money once more
    // The answer may come after the popup is gone, so the callback holds a `Ref` and tests it
    // before calling `OnVerify`, which enables the button again.
    SweepstakesController::Instance()->Payout(form.payee, [self = Ref(this)](bool granted) {
        if (self) self->OnVerify(granted);
    });
}

void GLXCashOutPopup::OnVerify(bool granted)
{
    submitButton->setInteractable(true);
    // A refusal leaves the form open with everything still typed in, so the player can correct it
    // and submit again.
    if (!granted) {
        formMessage->setText(
            Localization::Localize("identity_refused", "That didn't work. Please try again."));
        return;
    }
    logError("put stuff here to confirm info!");
    verificationSection->setActive(false);
    confirmationSection->setActive(true);
}

void GLXCashOutPopup::OnClick_Confirm()
{
    confirmationSection->setActive(false);
    // Must be set before `setUpRealCashOut`, which reads it to swap the sections and to decide on
    // the button.
    hasVerifiedIdentity = true;
    setUpRealCashOut();
}

// ------------------------------------------------------------------------------------------------ template

static SceneObject& addForm(SceneObject& window, GLXCashOutPopup& popup)
{
    SceneObject& section = addFilling(window, "Verification");
    Image& dark = section.add<Image>();
    dark.setColor(Color::black().withAlpha(0.5f));
    Card card = addCard(section, {"who_are_you_upper", "WHO ARE YOU?"}, 960);
    popup.verificationCloseButton = card.close;
    card.object.get<ColumnLayout>()->spacing = 22;
    // Each inner list is one row on screen. A lone box is 820 wide, as much as two of 400 with the
    // row's 20 between them. Every typed field must appear here, since `readForm` reads the box of
    // each.
    const std::vector<std::vector<PayeeForm::Field>> lines = {
        {FirstName, LastName}, {Email}, {AddressOne}, {AddressTwo}, {City, Zip}, {Phone, Birthdate}};
    for (const auto& line : lines) {
        SceneObject& row = addRow(card, 96, 20);
        for (const PayeeForm::Field field : line) {
            popup.fields[field] =
                addTextField(row, nameOf(field), {middle, {}, {line.size() == 1 ? 820.f : 400.f, 96}});
            popup.fields[field]->object().setName(toText(field));
        }
    }
    SceneObject& row = addRow(card, 96, 20);
    // The codes are both shown and sent, as `readForm` takes the chosen option's text. Only the
    // heading at 0 is translated, and it must stay first.
    popup.stateDropdown = addDropdown(
        row, {nameOf(State), "AL", "AK", "AZ", "AR", "CA", "CO", "CT", "DE", "FL", "GA", "HI", "ID",
              "IL",          "IN", "IA", "KS", "KY", "LA", "ME", "MD", "MA", "MI", "MN", "MS", "MO",
              "MT",          "NE", "NV", "NH", "NJ", "NM", "NY", "NC", "ND", "OH", "OK", "OR", "PA",
              "RI",          "SC", "SD", "TN", "TX", "UT", "VT", "VA", "WA", "WV", "WI", "WY"},
        {middle, {}, {400, 96}});
    // These labels may be translated because only the index is used; their order has to match
    // `methods` in `setPayMethod`.
    popup.payMethodDropdown = addDropdown(row,
                                          {nameOf(PayMethod), Localization::Localize("entries", "Entries"),
                                           Localization::Localize("check", "Check"), "PayPal"},
                                          {middle, {}, {400, 96}});
    popup.formMessage = addWords(card, "", 38, palette().danger);
    popup.submitButton = addButton(card, {"submit_upper", "SUBMIT"});
    section.setActive(false);
    return section;
}

static SceneObject& addConfirmation(SceneObject& window, GLXCashOutPopup& popup)
{
    SceneObject& section = addFilling(window, "Confirmation");
    section.add<Image>().setColor(Color::black().withAlpha(0.5f));
    Card card = addCard(section, {"thank_you_upper", "THANK YOU"});
    // Without the cross, the card is left through CONFIRM, so `OnClick_Confirm` isn't skipped.
    card.close->object().setActive(false);
    addParagraph(card, {"identity_sent", "Your details are on their way. We will check them soon."});
    popup.confirmButton = addButton(card, {"confirm_upper", "CONFIRM"});
    section.setActive(false);
    return section;
}

// The button of the open tab is hidden, which bares its heading in the accent's colour.
static Button& addTab(SceneObject& row, const Words& name)
{
    const Place whole{middle, {}, {340, 92}}, words{middle, {}, {300, 64}};
    SceneObject& tab = addArea(row, "Tab", whole);
    SceneObject& heading = addPicture(tab, "progress/fill", whole).object();
    addWords(heading, name, 40, palette().on, words);
    SceneObject& closed = addPicture(tab, "panel/row", whole).object();
    closed.setName(name.text);
    addWords(closed, name, 40, words);
    // `showTab` switches only `closed`; the heading lies in the same place and takes the opposite
    // state by itself.
    auto& inPlaceOf = closed.add<ActivePartners>();
    inPlaceOf.partners = {&heading};
    inPlaceOf.useOppositeStates = true;
    return closed.add<Button>();
}

static void build(SceneObject& window, GLXCashOutPopup& popup)
{
    Card card = addWindowCard(window, {"cash_out_upper", "CASH OUT"});
    SceneObject& section = addGroup(card);
    popup.cashOutSection = section;
    SceneObject& tabs = addRow(section, 92);
    popup.scratchCashTab = addTab(tabs, {"scratch_cash", "Scratch Cash"});
    popup.realCashTab = addTab(tabs, {"real_cash", "Real Cash"});

    popup.scratchCashSection = addGroup(section);
    addParagraph(*popup.scratchCashSection, {"your_bank_holds", "Your Bank holds"});
    popup.scratchCashAmount = addWords(*popup.scratchCashSection, "", 84);

    popup.realCashSection = addGroup(section);
    SceneObject& real = *popup.realCashSection;
    popup.unverifiedTooltip = addGroup(real);
    addParagraph(*popup.unverifiedTooltip,
                 {"verify_first", "We need to verify your identity before we can pay you."});
    popup.getStartedButton =
        addButton(*popup.unverifiedTooltip, {"get_started_upper", "GET STARTED"}, ButtonKind::Secondary);
    popup.verifyBalanceSection = addGroup(real);
    popup.bankBalanceAmount = addWords(*popup.verifyBalanceSection, "", 84);
    SceneObject& minimum = addRow(*popup.verifyBalanceSection, 110, 20);
    popup.minimumBalanceIcon = addIcon(minimum, "check", 64, palette().accentShade);
    popup.minimumBalanceText = addWords(minimum, "", 34, {middle, {}, {600, 100}});

    SceneObject& bottomRow = addRow(section, 140);
    popup.cashOutButton = addButton(bottomRow, {"cash_out_upper", "CASH OUT"});
    // Lies over the whole CASH OUT button without being seen. `enableCashOut` makes it active only
    // while the real button is disabled, so it doesn't take the taps meant for that one.
    SceneObject& why = addFilling(popup.cashOutButton->object(), "Why Not");
    why.add<Image>().setColor(Color::clear());
    popup.disabledCashOutTooltipButton = why.add<Button>();
    auto& tooltip = popup.minimumBalanceText->object().add<Animator>();
    tooltip.state("MinBankBalanceTooltipIdle");
    // The trigger starts from the idle state, and "Shown" names that state as the one to follow,
    // so each later tap can play the punch again.
    tooltip.state("Shown", {[](SceneObject& text) {
                                return punchScale(text, {0.12f, 0.12f, 0}, 0.6f, 2, 0.5f);
                            },
                            "MinBankBalanceTooltipIdle"});
    tooltip.trigger("ShowBalanceTooltip", "MinBankBalanceTooltipIdle", "Shown");
    popup.minimumBalanceTooltip = tooltip;

    popup.scratchCashResult = addGroup(card);
    popup.cashOutAmount = addWords(*popup.scratchCashResult, "", 90);
    popup.myBank = addBank(*popup.scratchCashResult, ScratcherGame::ScratchCurrencyTypes::scratchCash);
    popup.collectButton = addButton(*popup.scratchCashResult, {"collect_upper", "COLLECT"});
    // The form and the confirmation are added to the window and not to the card, so they fill it
    // all and don't depend on which of the card's sections is active.
    popup.verificationSection = addForm(window, popup);
    popup.confirmationSection = addConfirmation(window, popup);
}
static const WindowTemplate<GLXCashOutPopup> cashOut{build, [](GLXCashOutPopup&) {}};
