#pragma once

#include "games/scratch_cards/sweepstakes/bank.h"
#include "games/scratch_cards/sweepstakes/sweepstakes_sdk.h"
#include "presentation/kit/buttons.h"

#include <array>

class Animator;
class Dropdown;

// What the player must tell to be paid. Each setter takes a field as it was typed and keeps what can be used
// of it.
class PayeeForm {
public:
    enum Field : int {
        FirstName,
        LastName,
        Email,
        AddressOne,
        AddressTwo,
        City,
        Zip,
        Phone,
        Birthdate,
        State,
        PayMethod
    };
    static constexpr int typedFields = State; // the others are chosen

    SweepstakesSDK::Payee payee;

    void setEmail(const std::string& text); // empty when it is none
    void
    setPhone(const std::string& text); // another text than up to ten digits keeps the number, but is wrong
    void setBirthdate(const std::string& text);
    void setPayMethod(int index);
    std::optional<Field> firstWrong() const;
    bool CheckInput() const { return !firstWrong(); }

private:
    bool phoneIsAsTyped = true;
};

// The cash-out popup: it turns the bank into scratch cash, or asks for real money. The latter needs a name
// and an address; what is typed is sent to the sweepstakes server and kept nowhere.
class GLXCashOutPopup : public Component {
public:
    Ref<KitButton> cashOutButton, collectButton, getStartedButton, submitButton, verificationCloseButton,
        confirmButton;
    Ref<Button> realCashTab, scratchCashTab, disabledCashOutTooltipButton;
    Ref<SceneObject> cashOutSection, scratchCashSection, realCashSection, scratchCashResult,
        unverifiedTooltip, verifyBalanceSection, verificationSection, confirmationSection;
    Ref<Text> bankBalanceAmount, scratchCashAmount, cashOutAmount, minimumBalanceText, formMessage;
    Ref<Image> minimumBalanceIcon;
    Ref<Animator> minimumBalanceTooltip;
    Ref<ScratcherGame::ScratcherBankController> myBank;
    std::array<Ref<TextField>, PayeeForm::typedFields> fields;
    Ref<Dropdown> stateDropdown, payMethodDropdown;

    void onCreate() override;
    void onEnable() override;

private:
    PayeeForm form;
    bool hasVerifiedIdentity = false, hasOverMinimumBalance = false;
    Decimal playerBankBalance;
    int minimumBankBalanceNeeded = 20; // dollars

    void showTab(bool real);
    void setUpRealCashOut();
    void enableCashOut(bool enabled);
    void OnClick_CashOut();
    void OnClick_Collect();
    void OnClick_Submit();
    void OnClick_Confirm();
    void readForm();
    void OnVerify(bool granted);
    void Close();
};
