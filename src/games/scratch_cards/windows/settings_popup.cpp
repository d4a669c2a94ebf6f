/*
 * Runs two windows: the settings, with a rules card that takes their place when asked for, and a
 * general message window. For the settings, `build` makes the parts with empty texts, `onCreate`
 * connects the buttons and prepares the minimum balance, and `onEnable` fills in the version and
 * support ID at each showing. The message window is built with one answer button, and
 * `SetupRefused` words it for a request that was turned down, with or without another try.
 */
#include "games/scratch_cards/windows/settings_popup.h"

#include "app/app.h"
#include "engine/base/values/format.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/audio/audio_switches.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_template.h"
#include "server/device/device_id_plugin.h"
#include "social/support.h"

void GLXSettingsPopup::onCreate()
{
    rulesButton->clicked.add(*this, &GLXSettingsPopup::OnClick_Rules);
    supportButton->clicked.add(*this, [] { HelpshiftPlugin::ShowFAQs(); });
    sweepstakesButton->clicked.add(*this, [] { HelpshiftPlugin::ShowFAQs(); });
    quitButton->clicked.add(*this, [] { App::Quit(); });
    rulesCloseButton->clicked.add(*this, [this] { showRules(false); });
    // The setting is in hundredths of a dollar, so 2000 is shown as 20. The text is made once
    // here, and `OnClick_Rules` puts it into the third rule.
    const GameEcon& econ = App::getGameEcon();
    minimumBankBalance =
        formatted(Decimal(econ.glxMinimumCashOutBankBalance / 100), econ.numberFormatDecimal());
}

void GLXSettingsPopup::onEnable()
{
    // A window left with the rules open would otherwise come back showing them in place of the
    // settings.
    showRules(false);
    version_info->setText(DeviceIdPlugin::GetClientVersion());
    supportId_text->setText(App::Player()->support);
}

void GLXSettingsPopup::showRules(bool shown)
{
    // One of the two cards is active at a time; change them only through here, or both may show or
    // neither.
    rulesPopup->setActive(shown);
    settingsCard->setActive(!shown);
}

void GLXSettingsPopup::OnClick_Rules()
{
    showRules(true);
    // The paragraphs are built empty and get their words at each opening, so they are in the
    // language in use at that moment.
    rulesText1->setText(
        Localization::Localize("scratch_rule_bank", "All scratch card winnings go into your Bank"));
    rulesText2->setText(Localization::Localize(
        "scratch_rule_convert",
        "You may always convert Bank balance to Fable Cash and play additional scratch cards"));
    rulesText3->setText(
        formatText(Localization::Localize(
                       "scratch_rule_cash_out",
                       "To cash out your Bank for real cash, you must have an ID verified account and a Bank "
                       "balance above ${0}"),
                   minimumBankBalance));
}

static void build(SceneObject& window, GLXSettingsPopup& popup)
{
    Card card = addWindowCard(window, {"settings_upper", "SETTINGS"});
    SceneObject& switches = addGroup(card, 16);
    auto& music = addSwitchRow<ButtonMusicToggle>(switches, {"music", "Music"});
    addGap(switches, 4, true);
    // The sound switch is given the music switch, so the music row has to be made first.
    addSwitchRow<ButtonSoundToggle>(switches, {"sounds", "Sounds"}).musicToggle = music;
    addGap(switches, 4, true);
    const auto button = [&](const Words& words) -> KitButton& {
        return addButton(card, words, ButtonKind::Secondary, {middle, {}, {708, 116}});
    };
    popup.rulesButton = button({"rules_upper", "RULES"});
    popup.supportButton = button({"support_upper", "SUPPORT"});
    popup.sweepstakesButton = button({"sweepstakes_upper", "SWEEPSTAKES"});
    popup.quitButton = button({"quit_upper", "QUIT"});
    SceneObject& facts = addGroup(card, 0);
    addGap(facts, 10);
    popup.version_info = addValueRow(facts, {"version", "Version"});
    popup.supportId_text = addValueRow(facts, {"support_id", "Support ID"});

    // Added to the window beside the settings card, not inside it: `showRules` deactivates that
    // card, and the rules would vanish with it.
    SceneObject& rules = addFilling(window, "Rules");
    popup.settingsCard = card.object;
    popup.rulesPopup = rules;
    Card paper = addCard(rules, {"rules_upper", "RULES"}, 900);
    popup.rulesCloseButton = paper.close;
    popup.rulesText1 = addParagraph(paper, "");
    popup.rulesText2 = addParagraph(paper, "");
    popup.rulesText3 = addParagraph(paper, "");
    rules.setActive(false);
}
static const WindowTemplate<GLXSettingsPopup> settings{build, [](GLXSettingsPopup&) {}};

void GLXMessagePopup::SetupRefused(std::function<void()> again)
{
    // Holds its own copy of `again`, as the button is tapped long after this method has returned.
    // An empty `again` is allowed and makes the button do nothing but answer.
    const auto answered = [again] {
        if (again) again();
        return true;
    };
    // Label and handler are lists of one, to suit the single button from `buildMessage`. With
    // something to repeat, the button reads TRY AGAIN, otherwise OK.
    SetupMessage(Localization::Localize("unavailable_upper", "UNAVAILABLE"),
                 Localization::Localize("identity_refused", "That didn't work. Please try again."), {true},
                 {again ? Localization::Localize("try_again_upper", "TRY AGAIN")
                        : Localization::Localize("ok_upper", "OK")},
                 bool(again), {answered});
}

static void buildMessage(SceneObject& window, GLXMessagePopup& popup)
{
    // Plain texts: labels that know their keys would write over another message.
    MessageCard made = addMessageCard(window, internetRequiredTitle(), internetRequiredText(),
                                      {Localization::Localize("ok_upper", "OK")});
    popup.title = made.card.title;
    popup.message = made.message;
    popup.close_button = made.card.close;
    made.card.close->clicked.add(popup, [&popup] { popup.Close(); });
    // Hidden to begin with, though its click is already connected, so showing the cross is enough
    // to make it work.
    made.card.close->object().setActive(false);
    // Buttons and their texts are lists in step: the text at an index belongs to the button at the
    // same index.
    popup.response_buttons = {made.answers[0]};
    popup.response_buttons_text = {made.answers[0]->label};
}
static const WindowTemplate<GLXMessagePopup> message{buildMessage, [](GLXMessagePopup&) {}};
