/*
 * Runs one form in two modes: founding a club, which is bought with the press of a button, and
 * editing the player's club, where each finished change is sent at once. The form keeps its values
 * in members beside the fields; SubmitClubEdit compares them with the club and does nothing when
 * they match or while a club is being created. Both modes meet in CreateClubButtonPressed.
 * addClubForm builds the fields, and ClubEdit_Window puts the form in a window and shows its
 * messages in a strip that fades.
 */
#include "leagues/screens/create_guild_view.h"

#include "app/app.h"
#include "engine/base/values/format.h"
#include "engine/scene/template.h"
#include "engine/ui/fields.h"
#include "engine/ui/layout.h"
#include "leagues/leagues_manager.h"
#include "leagues/model/leagues_economy.h"
#include "leagues/profile/avatars.h"
#include "leagues/shorthands.h"
#include "leagues/windows/message_windows.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/kit/buttons.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"
#include "store/purchase_proxy.h"
#include "store/windows/store_proxy.h"

using Form = LeaguesUICreateGuildView;

// The options keep the order of GetRequirementOptions, because chosenRequirement uses the chosen
// index to look the amount up there again. Zero is written as a word.
void Form::PopulateVipReqOptions()
{
    vipReqDropdown->options.clear();
    for (const Decimal& option : LeaguesEconomy::GetRequirementOptions())
        vipReqDropdown->options.push_back(option == 0 ? Localization::Localize("none_upper", "NONE")
                                                      : option.text());
    vipReqDropdown->setValueSilently(0);
    vipReqDropdown->refresh();
}

// The index is the answer itself: 0 lets anyone join, and any other value reads as invite only.
void Form::PopulateInviteOnlyOptions()
{
    inviteOnlyDropDown->options = {Localization::Localize("anyone_can_join", "ANYONE CAN JOIN"),
                                   Localization::Localize("invite_only", "INVITE ONLY")};
    inviteOnlyDropDown->refresh();
}

// What code sets isn't the leader's change, so nothing is sent for it.
void Form::PopulateCurrentClubData()
{
    const auto club = data().MyGuild();
    if (!club) return;
    // The members take the club's values along with the fields, since SubmitClubEdit compares the
    // members; one left behind would look like a change.
    clubImageId = club->AvatarId;
    clubImage->setPicture(AvatarConfig::clubs().GetAvatarSpriteByID(clubImageId));
    clubName = club->Name;
    nameInputField->setTextSilently(clubName);
    if (mottoInputField) {
        clubMotto = club->Motto;
        mottoInputField->setTextSilently(clubMotto);
    }
    clubReqAmount = club->requiredVIPLevel;
    vipReqDropdown->setValueSilently(LeaguesEconomy::GetIndexOfRequirementOption(clubReqAmount));
    vipReqDropdown->refresh();
    clubInviteReq = club->InviteRequired;
    inviteOnlyDropDown->setValueSilently(clubInviteReq ? 1 : 0);
    inviteOnlyDropDown->refresh();
}

// The options come first, so that the club's requirement can be chosen among them, and the
// listeners last, so that filling the form here doesn't reach them.
void Form::onFirstFrame()
{
    PopulateVipReqOptions();
    PopulateInviteOnlyOptions();
    clubImage->setPicture(AvatarConfig::clubs().GetAvatarSpriteByID(-1));
    if (editClubMode) PopulateCurrentClubData();
    nameInputField->finished.add(*this, &Form::OnClubNameChanged);
    if (mottoInputField) mottoInputField->finished.add(*this, &Form::OnClubMottoChanged);
    vipReqDropdown->changed.add(*this, &Form::OnClubReqChanged);
    inviteOnlyDropDown->changed.add(*this, &Form::OnClubInviteChange);
    if (createClubButton) createClubButton->clicked.add(*this, &Form::CreateClubButtonPressed);
}

void Form::onEnable()
{
    NotificationCenter::DefaultCenter().AddObserver(*this, Localization::ON_LOCALIZE);
    if (editClubMode) {
        PopulateCurrentClubData();
    } else {
        // addClubForm makes the price and the button for a new club alone. The button is enabled
        // again here because create leaves it off once an order is placed.
        createClubCostText->setText(
            formatted(LeaguesEconomy::CostToCreate, App::getGameEcon().numberFormatInt));
        createClubButton->setInteractable(true);
    }
    OnLocalize();
}

void Form::OnLocalize()
{
    clubImageLabel->setText(Localization::Localize("club_image", "CLUB IMAGE") + ":");
    nameInputLabel->setText(Localization::Localize("club_name", "CLUB NAME") + ":");
    vipReqLabel->setText(Localization::Localize("requirement_upper", "REQUIREMENT") + ":");
    inviteOnlyLabel->setText(Localization::Localize("invite_only", "INVITE ONLY") + ":");
}

// ------------------------------------------------------------------------------------------------- changes

void Form::OnClubNameChanged(const std::string& text)
{
    clubName = text;
    SubmitClubEdit();
}

void Form::OnClubMottoChanged(const std::string& text)
{
    clubMotto = text;
    SubmitClubEdit();
}

void Form::OnClubImageChanged()
{
    // The id is looked up from the picture on the form, so that has to be changed before the call.
    clubImageId = AvatarConfig::clubs().GetIDByAvatarSprite(clubImage->picture(), false);
    SubmitClubEdit();
}

void Form::OnClubReqChanged(int)
{
    clubReqAmount = chosenRequirement();
    SubmitClubEdit();
}

void Form::OnClubInviteChange(int)
{
    clubInviteReq = inviteOnlyDropDown->value() != 0;
    SubmitClubEdit();
}

Decimal Form::chosenRequirement() const
{
    const auto& options = LeaguesEconomy::GetRequirementOptions();
    // A negative index turns into a huge number here, so one comparison catches both ends; either
    // gives 0, no requirement.
    const auto chosen = static_cast<size_t>(vipReqDropdown->value());
    return chosen < options.size() ? options[chosen].toInt() : 0;
}

// One difference is enough to send all five values. Leaving a field as it was sends nothing, and
// neither does the form for a new club, for which club is null here.
void Form::SubmitClubEdit()
{
    const auto club = editClubMode ? data().MyGuild() : nullptr;
    if (club && (clubName != club->Name || clubMotto != club->Motto || clubImageId != club->AvatarId ||
                 clubInviteReq != club->InviteRequired || clubReqAmount.toInt() != club->requiredVIPLevel))
        CreateClubButtonPressed();
}

void Form::CreateClubButtonPressed()
{
    if (editClubMode)
        edit();
    else
        create();
}

// Nothing is ordered until the credits suffice; a balance equal to the price is enough. Otherwise
// the store is opened and the fields stay as they were filled in.
void Form::create()
{
    if (App::Player()->credits() < LeaguesEconomy::CostToCreate) {
        PurchaseProxy::setCurrentPurchasePoint(TrackerPurchasePoints::Club_Create_OOC);
        if (const auto store = LeaguesWindowManager::Instance()->ShowUGUIMonolith<LVStoreProxy>())
            store->Init(true, {});
        return;
    }
    showWait(Localization::Localize("creating_club_wait", "Creating Club.\nPlease Wait..."),
             LeaguesNotifyType::OnMyGuildUpdate);
    // A name may still be in the making while the button is pressed.
    clubName = nameInputField->text();
    if (mottoInputField) clubMotto = mottoInputField->text();
    const int badge = AvatarConfig::clubs().GetIDByAvatarSprite(clubImage->picture(), true);
    // The answer can come after the form is gone, hence the Ref that is tested in the callback.
    const auto club = data().PurchaseGuild(badge, clubName, clubMotto, inviteOnlyDropDown->value() != 0,
                                           chosenRequirement().toInt(), [me = Ref(this)] {
                                               if (me) me->allowAnotherTry();
                                           });
    if (!club) return; // another one is on its way
    createClubButton->setInteractable(false);
    // clubName keeps the text, from which allowAnotherTry puts it back into the field.
    nameInputField->setText("");
    CurrencyController::HandleBalanceChanged();
}

void Form::allowAnotherTry()
{
    createClubButton->setInteractable(true);
    nameInputField->setText(clubName);
}

void Form::edit()
{
    const auto say = [this](const std::string& message) {
        if (showMessageFlyout) showMessageFlyout(message);
    };
    const auto club = data().MyGuild();
    if (!club) return;
    // Nothing has been written to the club yet. As clubName stays empty, later changes to other
    // fields end here too until there is a name.
    if (clubName.empty()) return say(Localization::Localize("club_name_required", "Club requires a name."));
    // UpdateMyGuildInfo is handed no values, so they go into the club first. SubmitClubEdit
    // compares with them from then on, and the same change isn't sent twice.
    club->AvatarId = clubImageId;
    club->Name = clubName;
    club->Motto = clubMotto;
    club->InviteRequired = clubInviteReq;
    club->requiredVIPLevel = clubReqAmount.toInt();
    // The lambda say holds a bare pointer to the form, so me has to be tested before say is
    // called.
    data().UpdateMyGuildInfo([me = Ref(this), say](bool success) {
        if (me && success) say(Localization::Localize("changes_saved", "CHANGES SAVED"));
    });
}

// -------------------------------------------------------------------------------------------------- pieces

static Text& addLabel(SceneObject& column, float gap)
{
    // The text sits at the bottom of its area, so the gap opens above it: 34 makes the area 78
    // high and parts the label from the field before.
    Text& label = addWords(column, "", 34, palette().ink.withAlpha(0.8f), {middle, {}, {760, 44 + gap}});
    label.setAlign(TextAlign::Left, TextPlace::Bottom);
    return label;
}

// `unit`: a picture of what the numbers among the options count.
static Dropdown& addChoice(SceneObject& column, Vec2 size, const char* unit = nullptr)
{
    const float indent = unit ? 104 : 36;
    const auto addUnit = [unit](SceneObject& line) {
        if (unit) addPicture(line, unit, {leftEdge, {30, 0}, {58, 58}}).takesInput = false;
    };
    auto& choice = addDropdown(column, {}, {middle, {}, size});
    addUnit(choice.object());
    choice.caption->transform().fillParent(indent, 8, 96, 8);
    // Rows can be built after addChoice has returned, so everything is captured by value. unit is
    // still a plain pointer and has to outlive the dropdown, as a literal does.
    choice.buildRow = [=](SceneObject& row, const std::string& option) {
        row.add<Image>().setColor(Color::clear());
        Text& text = addWords(row, option, 42, palette().ink);
        text.transform().fillParent(indent, 4, 36, 4);
        addUnit(row);
        text.setAlign(TextAlign::Left);
    };
    return choice;
}

static const Template badge{"game/shared/ui/leagues rows/Badge", [](SceneObject& root) {
                                root.transform().setSizeDelta({150, 150});
                                root.add<Image>();
                                root.add<Button>();
                            }};

// The grid of badges lies over the whole screen.
static LeaguesUIGuildAvatarSelect& addBadgeChoice(SceneObject& column, Form& form)
{
    SceneObject& cover = addFilling(column, "Badges");
    // The cover is a child of the column but must take no room among the fields.
    cover.add<LayoutEntry>().ignored = true;
    addArea(cover, "Shade", {middle, {}, {8000, 8000}}).add<Image>().setColor({0.06f, 0.03f, 0.13f, 0.7f});
    Card card = addCard(cover, {"club_image", "CLUB IMAGE"});
    card.close->clicked.add(*card.close, [&cover] { cover.setActive(false); });
    auto& select = cover.add<LeaguesUIGuildAvatarSelect>();
    SceneObject& grid = addArea(card, "Grid", {middle, {}, {708, 980}});
    auto& cells = grid.add<GridLayout>();
    // Four cells of 150 with 32 between them take 696 of the 708, and six rows with 16 between
    // them fill the 980 exactly.
    cells.cell = {150, 150};
    cells.spacing = {32, 16};
    cells.fixedColumns = 4;
    cells.align = middle;
    select.gridTransform = grid;
    select.avatarButtonTemplate = &badge;
    select.setImageSpriteToSet(form.clubImage.get());
    select.editGuildView = form;
    cover.setActive(false);
    return select;
}

Form& addClubForm(SceneObject& column, bool edit)
{
    auto& form = column.add<Form>();
    // Has to be set before the first frame, in which the form decides by it what to load.
    form.editClubMode = edit;
    // A new club's form has a whole page to fill.
    const float badgeSize = edit ? 190 : 280, gap = edit ? 0 : 34;
    const Place field{middle, {}, {760, edit ? 96.f : 112.f}};
    SceneObject& row = addArea(column, "Badge", {middle, {}, {760, badgeSize + 10}});
    form.clubImage = addArea(row, "Club Image", {leftEdge, {0, 0}, {badgeSize, badgeSize}}).add<Image>();
    Text& imageLabel =
        addWords(row, "", 34, palette().ink.withAlpha(0.8f), {leftEdge, {badgeSize + 40, 56}, {440, 44}});
    imageLabel.setAlign(TextAlign::Left);
    form.clubImageLabel = imageLabel;
    KitButton& choose = addButton(row, {"change_upper", "CHANGE"}, ButtonKind::Secondary,
                                  {leftEdge, {badgeSize + 40, -34}, {330, 92}});
    auto& badges = addBadgeChoice(column, form);
    // The fields are added after the cover and would be drawn over it, so it goes to the front
    // each time it opens.
    choose.clicked.add(choose, [&badges] {
        badges.object().moveToFront();
        badges.object().setActive(true);
    });

    form.nameInputLabel = addLabel(column, gap);
    form.nameInputField = addTextField(column, {"club_name", "CLUB NAME"}, field);
    form.nameInputField->limit = 24;
    form.mottoInputField = addTextField(column, {"club_motto", "Motto"}, field);
    form.mottoInputField->limit = 60;
    form.vipReqLabel = addLabel(column, gap);
    form.vipReqDropdown = addChoice(column, field.size, "picture/golden_fruit");
    form.inviteOnlyLabel = addLabel(column, gap);
    form.inviteOnlyDropDown = addChoice(column, field.size);
    // An edited club needs no button, as its changes are sent one by one. Both members stay empty
    // then, so code that uses them has to check for the button or the mode.
    if (!edit) {
        addGap(column, 110);
        KitButton& create = addButton(column, {"create_club_upper", "CREATE CLUB"}, ButtonKind::Primary,
                                      {middle, {}, {760, 136}});
        // The words make way for the price: they end 490 from the left, and the price with its
        // margin takes the last 238 of the 760.
        create.label->transform().place(leftEdge, {40, 0}, {450, 90});
        form.createClubButton = create;
        SceneObject& price =
            addPicture(create.face->object(), "panel/plate", {rightEdge, {-28, 0}, {210, 84}}).object();
        price.get<Image>()->takesInput = false;
        addPicture(price, "coin", {leftEdge, {12, 0}, {64, 64}}).takesInput = false;
        form.createClubCostText = addWords(price, "", 46, Color::white(), {rightEdge, {-16, 0}, {110, 62}});
    }
    return form;
}

// -------------------------------------------------------------------------------------------------- window

void showFlyout(CanvasGroup& group, Text& text, const std::string& message)
{
    text.setText(message);
    // A message may come while the last one is up, whose waiting fade-out would take the new one
    // away too soon.
    stopTweens(group);
    group.setAlpha(0);
    const auto fade = [&group](float to) {
        return tweenFloat(
            group, [&group] { return group.alpha(); }, [&group](float now) { group.setAlpha(now); }, to,
            0.5f);
    };
    // Half a second in, 3.5 at rest and half a second out. fade is captured by copy, as it is
    // called after showFlyout has returned.
    fade(1).onComplete([fade] { fade(0).delay(3.5f); });
}

CanvasGroup& addFlyout(SceneObject& window, Ref<Text>& text)
{
    // Solid, as it lies over the buttons of the screen behind the window.
    Image& plate = addPicture(window, "panel/strip", {top, {0, -40}, {920, 150}});
    plate.takesInput = false;
    text = addWords(plate.object(), "", 44, palette().ink, {middle, {}, {840, 120}});
    text->setRich(false);
    // The group sits on the plate, so the text and its ground fade together. At 0 the strip is
    // there but can't be seen until showFlyout raises it.
    auto& group = text->object().parent()->add<CanvasGroup>();
    group.blocksInput = false;
    group.setAlpha(0);
    return group;
}

void ClubEdit_Window::onFirstFrame()
{
    NotificationCenter::DefaultCenter().AddObserver(*this, "DisplayLeaguesErrorPopup");
    editGuildView->showMessageFlyout = [this](const std::string& message) {
        ShowTopFlyoutWithMessage(message);
    };
}

void ClubEdit_Window::Close() { FBGWindow::CloseWindow(object()); }

void ClubEdit_Window::ShowTopFlyoutWithMessage(const std::string& message)
{
    showFlyout(*flyoutCanvasGroup, *flyoutText, message);
}

static void build(SceneObject& window, ClubEdit_Window& content)
{
    Card card = addWindowCard(window, {"edit_club_upper", "EDIT CLUB"}, 920);
    card.object.get<ColumnLayout>()->spacing = 18;
    content.editGuildView = addClubForm(card, true);
    // Added after the card, to lie above it, and to the window itself, so that the card's column
    // doesn't lay it out among the fields.
    content.flyoutCanvasGroup = addFlyout(window, content.flyoutText);
}
static const WindowTemplate<ClubEdit_Window, LeaguesWindow> window{build};
