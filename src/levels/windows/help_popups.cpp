/*
 * Runs the help window and the pages that explain the rules, and builds both. Windows here replace
 * one another: before one closes, its own close action is cleared and the next window gets one
 * that leads back, so the player returns step by step to the help and then to the menu. The rules
 * are drawn by a build function that adds pages through HowToPlay::Pages, so other sets of rules
 * can use the same frame, arrows and dots.
 */
#include "levels/windows/help_popups.h"

#include "app/app.h"
#include "app/config/game_config.h"
#include "app/configs.h"
#include "engine/base/values/text.h"
#include "engine/device/device.h"
#include "engine/ui/layout.h"
#include "levels/windows/how_to_play.h"
#include "levels/windows/menu_popup.h"
#include "player/player.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/networked_button.h"
#include "presentation/widgets/page_display.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"
#include "server/device/device_id_plugin.h"

std::string LVHelpMenuPopup::url_privacy() { return App::Configuration()->gameConfig->privacyPolicyUrl; }

void LVHelpMenuPopup::onCreate()
{
    howToPlayButton->clicked.add(*this, &LVHelpMenuPopup::OnClickHowToPlay);
    // The button reports whether there is a connection, and the handler chooses between the page
    // and a message by that.
    privacyButton->OnConnectionClick = [this](bool connected) { OnClick_Privacy(connected); };
}

void LVHelpMenuPopup::onEnable()
{
    versionText->setText(DeviceIdPlugin::GetClientVersion());
    supportIDText->setText(App::Player()->support);
}

// Serves as the close action of windows opened from the help: it shows a new help window, whose
// own closing opens the menu again.
void LVHelpMenuPopup::reopenThenMenu()
{
    closeAction(*showWindow<LVHelpMenuPopup>()) = reopen<LVMenuPopup>();
}

void LVHelpMenuPopup::OnClickHowToPlay()
{
    // Otherwise closing the help below would run its old action and open a window over the rules.
    closeAction(*this) = nullptr;
    closeAction(*showWindow<LVHowToPlayPopup>()) = reopenThenMenu;
    FBGWindow::CloseWindow(object());
}

void LVHelpMenuPopup::OnClick_Privacy(bool connected)
{
    // Blocks further taps. Where the address opens, the button is freed again; in the other case
    // this window closes, and the player comes back to a new one.
    privacyButton->setInteractable(false);
    if (connected) {
        openAddress(url_privacy());
        privacyButton->setInteractable(true);
        return;
    }
    closeAction(*this) = nullptr;
    const auto message = showWindow<LVMessagePopup>();
    message->SetupInternetRequired();
    closeAction(*message) = reopenThenMenu;
    FBGWindow::CloseWindow(object());
}

void LVHowToPlayPopup::OpenToPageIndex(int index)
{
    // Does nothing until fill() has set the display.
    if (pageDisplay) pageDisplay->SetToPage(index);
}

void LVHowToPlayPopup::CloseWindow() { FBGWindow::CloseWindow(object()); }

// ----------------------------------------------------------------------------------------------- templates

static void buildHelp(SceneObject& window, LVHelpMenuPopup& help)
{
    Card card = addWindowCard(window, {"help_upper", "HELP"});
    const Place wide{middle, {}, {708, 120}};
    help.howToPlayButton = addButton(card, {"how_to_play_upper", "HOW TO PLAY"}, ButtonKind::Secondary, wide);
    help.privacyButton =
        addNetworkedButton(card, {"privacy_policy_upper", "PRIVACY POLICY"}, ButtonKind::Secondary, wide);
    help.versionText = &addValueRow(card, {"version", "Version"});
    help.supportIDText = &addValueRow(card, {"support_id", "Support ID"});
}
static const WindowTemplate<LVHelpMenuPopup> helpWindow{
    buildHelp, [](LVHelpMenuPopup&) { App::Player()->support = "4F7K-22"; }};

namespace {
// Draws a row of tiles from left to right, with `start` as the place of the first. At a size of
// 118 the step is 130, so three letters from -130 stand at -130, 0 and 130, centred.
void addTiles(SceneObject& picture, const std::string& word, Vec2 start, float size, const char* look)
{
    for (const char32_t letter : letters(word)) {
        // A space is trimmed to an empty text and so gives a blank tile.
        addLetterTile(picture, trim(toUtf8(letter)), size, start, look);
        start.x += size + 12;
    }
}

// Shows a swipe over the letter wheel. There are three places, so a longer translated word is cut
// after its third letter and a shorter one leaves places free.
void addSwiping(SceneObject& picture, const std::u32string& word)
{
    addPicture(picture, "wheel/disc", {middle, {}, {440, 440}});
    const Vec2 places[] = {{0, 130}, {-125, -60}, {125, -60}};
    // Joins the first two places, (0, 130) and (-125, -60): the middle is about (-62, 35) and the
    // length is the root of 125² + 190², about 227. The slant from upright is atan(125 / 190),
    // about 33.3 degrees, hence the angle below.
    Image& first = addPicture(picture, "shape/square", {middle, {-62, 35}, {30, 230}});
    Image& second = addPicture(picture, "shape/square", {middle, {0, -60}, {250, 30}});
    first.transform().setAngle(-33.3f);
    for (Image* line : {&first, &second}) line->setColor(palette().accent);
    // The tiles come after the lines so that they cover their ends.
    for (size_t i = 0; i < std::size(places) && i < word.size(); i++)
        addLetterTile(picture, toUtf8(word[i]), 116, places[i], "selected");
    addPicture(picture, "picture/hand", {middle, {185, -150}, {150, 150}});
}
} // namespace

static void addRules(HowToPlay::Pages& pages)
{
    // Used for both the swipe and the board, so the word swiped on the first page is the one found
    // on the second.
    const std::string word = Localization::Localize("how_to_play_word_upper", "SUN");
    addSwiping(pages.add({"how_to_play_swipe", "Swipe from letter to letter to spell a word."}),
               letters(word));
    SceneObject& board = pages.add({"how_to_play_find", "Find every word on the board to finish the level."});
    addTiles(board, word, {-130, 130}, 118, "found");
    addTiles(board, Localization::Localize("how_to_play_other_word_upper", "NUT"), {-130, 0}, 118, "found");
    // Four spaces make four empty tiles, a word still to be found. Starting at -195 they stand at
    // -195, -65, 65 and 195, centred like the rows above.
    addTiles(board, "    ", {-195, -130}, 118, "empty");
    SceneObject& extra = pages.add(
        {"how_to_play_extra", "Other words count too: they are kept as extra words and earn a reward."});
    addPicture(extra, "picture/jar", {middle, {0, 20}, {340, 340}});
    SceneObject& help =
        pages.add({"how_to_play_hint", "Stuck? Shuffle the letters, or let a hint show you one."});
    addRoundButton(help, "shuffle", {middle, {-150, 0}, {210, 210}}).setInteractable(true);
    addRoundButton(help, "hint", {middle, {150, 0}, {210, 210}}, true);
}
static const WindowTemplate<LVHowToPlayPopup> rulesWindow{
    [](SceneObject& window, LVHowToPlayPopup&) { HowToPlay::fill(window, addRules); },
    [](LVHowToPlayPopup&) {}};

// ----------------------------------------------------------------------------------------- rules of others

SceneObject& HowToPlay::Pages::add(const Words& rule)
{
    SceneObject& page = addFilling(room, rule.text);
    display.pages.push_back(&page);
    Text& words = addWords(page, rule, 46, {bottom, {0, 0}, {740, 180}});
    words.setWrapping(true);
    return addArea(page, "Picture", {top, {0, 0}, {740, 460}});
}

// Needs a window that already has its LVHowToPlayPopup, since that is given the page display here.
void HowToPlay::fill(SceneObject& window, const Build& build)
{
    Card card = addWindowCard(window, {"how_to_play_upper", "HOW TO PLAY"}, 920);
    SceneObject& room = addArea(card, "Pages", {middle, {}, {768, 680}});
    UGUIPageDisplay& display = card.object.add<UGUIPageDisplay>();
    window.get<LVHowToPlayPopup>()->pageDisplay = display;
    // Lives only during this call, so a build function must add its pages at once and not keep the
    // object.
    Pages pages(display, room);
    build(pages);

    SceneObject& foot = addRow(card, 120, 40);
    display.button_left = addRoundButton(foot, "arrow_left");
    SceneObject& dots = addArea(foot, "Dots", {middle, {}, {300, 60}});
    auto& row = dots.add<RowLayout>();
    row.spacing = 24;
    row.align = middle;
    // One object serves as both: the dots are placed in it, and it is the group the display
    // controls.
    display.dotGridTransform = display.dotControlGroup = dots;
    display.pageDotTemplate = "game/shared/ui/parts/PageDot";
    display.button_right = addRoundButton(foot, "arrow_right");
}

// Registers a rules window under the path of an edition, with that edition's own pages. The build
// function is moved into the template, which keeps it for as long as windows may be made from it.
HowToPlay::HowToPlay(const std::string& edition, Build build)
    : made(
          "game/" + edition + "/ui/windows/LVHowToPlayPopup",
          [build = std::move(build)](SceneObject& window) {
              window.add<LVWindow>();
              frameWindow(window);
              // Must come before fill(), which looks the popup up on the window.
              window.add<LVHowToPlayPopup>();
              fill(window, build);
          },
          [](SceneObject&) {})
{}
