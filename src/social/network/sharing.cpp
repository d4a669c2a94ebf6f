#include "social/network/sharing.h"

#include "app/app.h"
#include "app/config/application_config.h"
#include "app/config/game_config.h"
#include "app/configs.h"
#include "app/editions/game_behavior.h"
#include "app/lv_resources.h"
#include "crossword/board/word_region.h"
#include "engine/base/clock.h"
#include "engine/base/values/format.h"
#include "engine/device/device.h"
#include "engine/device/plugin.h"
#include "engine/draw/output/display.h"
#include "engine/draw/output/texture.h"
#include "engine/storage/files.h"
#include "levels/content/mrl_data_parser.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/networked_button.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_manager.h"
#include "social/analytics/tracking_component.h"

#include <algorithm>

// -------------------------------------------------------------------------------------------- the platform

template <class... A> static void call(const std::string& method, const A&... arguments)
{
    if (Plugin* platform = Plugin::instance(SharePlugin::className)) platform->call(method, arguments...);
}

void SharePlugin::Share(const std::string& text, const std::string& url, const std::string& subject,
                        const std::string& emailBody, const std::string& imgPath)
{
    call("shareContent", text, url, subject, emailBody, imgPath);
}

void SharePlugin::SendEmail(const std::string& subject, const std::string& emailBody, const std::string& url,
                            const std::string& imgPath)
{
    call("sendEmail", subject, emailBody, url, imgPath);
}

void SharePlugin::SendSMS(const std::string& text, const std::string& url) { call("sendSMS", text, url); }

void SharePlugin::CopyToClipBoard(const std::string& text, const std::string& label)
{
    call("copyToClipboard", label, text);
}

// A computer has no sheet of apps to share with, but a mail program.
static std::string mail(const std::string& subject, const std::string& body)
{
    openAddress("mailto:?subject=" + escapeUriValue(subject) + "&body=" + escapeUriValue(body));
    return "";
}
static const PluginStandIn sheet{
    SharePlugin::className, [](Plugin& plugin) {
        plugin.answer("shareContent",
                      [](const Plugin::Arguments& a) { return mail(a[2], a[0] + "\n" + a[1]); });
        plugin.answer("sendEmail", [](const Plugin::Arguments& a) { return mail(a[0], a[1] + "\n" + a[2]); });
        plugin.answer("sendSMS", [](const Plugin::Arguments& a) {
            openAddress("sms:?body=" + escapeUriValue(a[0] + " " + a[1]));
            return std::string();
        });
    }};

// ------------------------------------------------------------------------------------------------ the link

std::string hostForBuild(const std::string& host)
{
    if (App::Configuration()->appConfig->IsProduction()) return host;
    auto parts = split(host, ".");
    parts.front() += "-stage";
    return join(parts, ".");
}

// The shortest eight.
static std::string wordsToShare(const std::string& answers)
{
    std::vector<std::string> found, words = split(replaceAll(answers, "*", ""), "|");
    if (const WordRegion* board = WordRegion::instance()) found = board->GetCompletedWords();
    std::ranges::stable_sort(words, {}, letterCount);
    words.resize(std::min<size_t>(words.size(), 8));
    for (std::string& word : words)
        if (!std::ranges::count(found, word)) word = repeated("0", int(letterCount(word)));
    return join(words, "_");
}

std::string LVScreenshotter::urlShare()
{
    return formatText(App::getBehavior().metaGameBehavior().GetUrlSharePrefix(),
                      hostForBuild(App::Configuration()->gameConfig->recommenderUrl));
}

std::string LVScreenshotter::CurrentLevelLink()
{
    const std::string address = urlShare();
    if (App::Game() != Lorvanes::GameNames::Marrowlight) return escapeUri(address);
    const GameLevel& level = MRLDataParser::Instance()->GetGameLevelForPlayerLevel();
    return escapeUri(address + "chars=" + replaceAll(level.word, "|", "") + "&level=" + level.levelName +
                     "&words=" + wordsToShare(level.answers));
}

static void share(const std::string& fileName)
{
    const std::string subject = Localization::Localize("found_new_game", "I found a new word game!") + " #" +
                                replaceAll(App::Configuration()->appConfig->gameName, " ", "");
    TrackingComponent::setCurrentIntent(AppPauseIntent::Share);
    SharePlugin::Share(subject, LVScreenshotter::CurrentLevelLink(), subject, "",
                       persistentFiles().pathOf(fileName).value_or("").string());
}

// -------------------------------------------------------------------------------------------- the pictures

Routine LVScreenshotter::capture(bool shared)
{
    co_await endOfFrame();
    if (Display* display = Display::current()) tex = display->png();
    if (shared) {
        const std::string name = formatted(systemLocalNow(), "yyyy-MM-dd-HHmmss") + ".png";
        persistentFiles().write(name, tex);
        share(name);
    }
    if (const auto taken = OnScreenshotTaken) taken();
}

static Pixels pixelsOf(const Picture& picture)
{
    Pixels pixels(int(picture.size().x), int(picture.size().y));
    const std::vector<uint8_t> rgba = picture.pixels(0, 0, pixels.width, pixels.height);
    const uint8_t* next = rgba.data();
    for (int y = pixels.height - 1; y >= 0; y--)
        for (int x = 0; x < pixels.width; x++, next += 4)
            pixels.at(x, y) = uint32_t(next[3]) << 24 | uint32_t(next[0] << 16 | next[1] << 8 | next[2]);
    return pixels;
}

// Other apps can't read what is packaged with this one, and don't know its drawings: they get a PNG file.
void LVScreenshotter::ShareDefault()
{
    const std::string name = "share-default.png";
    if (!persistentFiles().has(name))
        if (const auto picture = LVResources::Load<Picture>("Default/share-default"))
            persistentFiles().write(name, encodePng(pixelsOf(*picture)));
    share(name);
}

void LVScreenshotButton::onCreate()
{
    object().get<UGUINetworkedButton>()->OnConnectionClick = [this](bool connected) {
        HandleConnectionClick(connected);
    };
}

void LVScreenshotButton::HandleConnectionClick(bool connected)
{
    if (!connected) {
        if (const auto message = showWindow<LVMessagePopup>()) message->SetupInternetRequired();
        return;
    }
    const auto camera = LVScreenshotter::Instance();
    camera->OnScreenshotTaken = [camera] {
        camera->OnScreenshotTaken = {};
        camera->ClearScreenshot();
    };
    camera->TakeScreenshot();
}
