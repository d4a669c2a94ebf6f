/*
 * Lists the languages as toggles and keeps the picked one aside until it is confirmed, when the
 * Localization takes it over and tells all listeners. The rows are copies of a template found by
 * its path, and each carries its language as its object's name. When the texts change, the open
 * window rewrites its rows. The builders at the end put together the row and the window, and fill
 * in the references that the components work with.
 */
#include "presentation/localization/language_select_popup.h"

#include "core/notification_center.h"
#include "engine/ui/layout.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_template.h"

#include <map>

void LanguageSelectToggle::Setup(const std::string& displayName, bool solo, Picture* flag)
{
    if (english_only_group) english_only_group->setActive(solo);
    if (selectable_group) selectable_group->setActive(!solo);
    for (const auto& text : language_texts) text->setText(displayName);
    // Without a flag the pictures stay as they are. OnLocalize relies on this, as it passes none.
    if (!flag) return;
    for (const auto& image : image_flags) image->setPicture(flag);
}

void LVLanguageSelectPopup::onCreate()
{
    // Comes before the early return, so that the window can be closed even without a template.
    button_close->clicked.add(*this, &LVLanguageSelectPopup::OnClick_Close);
    if (toggleButtonTemplate.empty()) return;
    NotificationCenter::DefaultCenter().AddObserver(*this, Localization::ON_LOCALIZE);
    button_confirm->clicked.add(*this, &LVLanguageSelectPopup::OnClick_Confirm);
    // Off while its rows are made, then switched on and laid out at once.
    main_vertical_group->setActive(false);
    languageNames = Localization::GetLanguageNames();
    // A language beyond the end of `flags` gets none and keeps the picture of the template.
    for (size_t i = 0; i < languageNames.size(); i++)
        addLanguage(languageNames[i], i < flags.size() ? flags[i].get() : nullptr);
    bottom_confirm_group->setActive(languageNames.size() > 1);
    main_vertical_group->setActive(true);
    layOutNow(*main_vertical_group);
    // Until now OnValueChanged ignores what setOn reports from addLanguage, which sets useLanguage
    // itself.
    hasInitialized = true;
}

std::string LVLanguageSelectPopup::displayName(const std::string& language)
{
    static const std::map<std::string, std::string> defaultLanguageNames{{"en_upper", "ENGLISH"},
                                                                         {"es_upper", "SPANISH"}};
    const std::string key = language + "_upper";
    const auto known = defaultLanguageNames.find(key);
    // A language that is neither in the table nor among the defaults shows its key, such as
    // "fr_upper", because Localize returns the key for an empty default.
    return Localization::Localize(key, known == defaultLanguageNames.end() ? "" : known->second);
}

void LVLanguageSelectPopup::addLanguage(const std::string& language, Picture* flag)
{
    // Needs the whole list of names, so onCreate fills it before it adds the first row.
    const bool solo = languageNames.size() == 1;
    SceneObject& made = Template::find(toggleButtonTemplate)->copy(&togglesParent->object());
    auto* selection = made.get<LanguageSelectToggle>();
    selection->Setup(displayName(language), solo, flag);
    Toggle& toggle = *selection->toggle;
    // OnValueChanged reads the language back from this name, so it must stay the plain code and
    // not the displayed text.
    toggle.object().setName(language);
    toggle.group = togglesParent;
    toggle.changed.add(*this, &LVLanguageSelectPopup::OnValueChanged);
    toggleButtons.push_back(&toggle);
    languageSelections.push_back(selection);
    const auto* texts = Localization::instance();
    // A single language counts as chosen even if there is no Localization to ask.
    const bool chosen = solo || (texts && texts->currentLanguage() == language);
    toggle.setOn(chosen);
    if (chosen) useLanguage = language;
}

void LVLanguageSelectPopup::OnValueChanged(bool on)
{
    // Toggles that go off are ignored; the one that goes on decides.
    if (!hasInitialized || !on) return;
    // The handler isn't told which toggle has changed, so it looks for the one that is on.
    for (const auto& toggle : toggleButtons)
        if (toggle->isOn()) {
            useLanguage = toggle->object().name();
            return;
        }
}

void LVLanguageSelectPopup::OnClick_Confirm()
{
    // The new texts are announced within this call, so this window gets OnLocalize before it
    // closes.
    if (auto* texts = Localization::instance()) texts->choose(useLanguage);
    OnClick_Close();
}

void LVLanguageSelectPopup::OnClick_Close() { FBGWindow::CloseWindow(object()); }

void LVLanguageSelectPopup::OnLocalize()
{
    // Rows and names share their index, as addLanguage makes one row for each name in order.
    for (size_t i = 0; i < languageSelections.size(); i++)
        languageSelections[i]->Setup(displayName(languageNames[i]), languageNames.size() == 1);
}

// ----------------------------------------------------------------------------------------------- templates

static void buildToggle(SceneObject& row)
{
    row.transform().setSize({708, 140});
    auto& selection = row.add<LanguageSelectToggle>();
    Image& plate = row.add<Image>();
    plate.setPicture(skin("panel/row"));
    auto& toggle = row.add<Toggle>();
    toggle.transition = Selectable::Transition::None;
    selection.toggle = toggle;
    selection.image_flags = {&addPicture(row, "picture/flag_en", {leftEdge, {32, 0}, {108, 76}})};
    Text& name = addWords(row, "", 48);
    // The flag ends at 32 + 108 = 140 and the ring takes 32 + 72 = 104 on the right, so the name
    // keeps 36 and 24 units of distance.
    name.transform().fillParent(176, 0, 128, 0);
    name.setAlign(TextAlign::Left);
    selection.language_texts = {&name};
    // english_only_group stays unset in this row, which Setup allows: with a single language the
    // ring goes, and flag and name remain.
    selection.selectable_group = addArea(row, "Choice", {rightEdge, {-32, 0}, {72, 72}});
    addPicture(*selection.selectable_group, "shape/ring", {middle, {}, {72, 72}})
        .setColor(palette().accentShade);
    Image& mark = addPicture(*selection.selectable_group, "shape/circle", {middle, {}, {44, 44}});
    mark.setColor(palette().accent);
    toggle.mark = mark;
}
static const Template toggleTemplate{"game/shared/ui/parts/LanguageSelectToggle", buildToggle};

static void build(SceneObject& window, LVLanguageSelectPopup& popup)
{
    Card card = addCard(window, {"language_upper", "LANGUAGE"});
    popup.button_close = card.close;
    // onCreate stops early while this path is empty, so it must be set before that runs.
    popup.toggleButtonTemplate = toggleTemplate.path();
    SceneObject& list = addGroup(card, 20);
    popup.togglesParent = list.add<ToggleGroup>();
    popup.main_vertical_group = list;
    // Paired with the languages by index: a language added in the middle of the list needs its
    // flag at the same place.
    popup.flags = {skin("picture/flag_en"), skin("picture/flag_es")};
    SceneObject& confirm = addGroup(card);
    popup.bottom_confirm_group = confirm;
    popup.button_confirm = addButton(confirm, {"confirm_upper", "CONFIRM"});
}
static const WindowTemplate<LVLanguageSelectPopup> selection{build, [](LVLanguageSelectPopup&) {}};
