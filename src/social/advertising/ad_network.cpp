/*
 * Imitates an ad network: requests are answered through events from timer tasks, and a full-screen
 * ad is either a visible clip or a plain delay. Both ways end in the hidden event, which carries
 * whether the reward was earned.
 */
#include "social/advertising/ad_network.h"

#include "core/util/timers.h"
#include "engine/scene/template.h"
#include "presentation/kit/buttons.h"
#include "presentation/kit/pieces.h"
#include "presentation/kit/scenery.h"
#include "presentation/kit/stage.h"

AdNetwork& AdNetwork::instance()
{
    static AdNetwork network;
    return network;
}

static void later(std::function<void()> task, float seconds = 0)
{
    // Without a clock the task is dropped, and its answer doesn't come.
    if (const auto clock = AsyncExecution::Instance()) clock->Async(std::move(task), seconds);
}

void AdNetwork::start(const std::string&)
{
    later([this] { initialized(); });
}

bool AdNetwork::isReady(Kind kind) const
{
    return kind == Kind::Banner ? banners : kind == Kind::Video ? videos : interstitials;
}

void AdNetwork::load(Kind kind)
{
    // Readiness is checked when the task runs, not when load is called.
    later([this, kind] { (isReady(kind) ? loaded : loadFailed)(kind); });
}

// A pause with a bar that fills up. Who leaves early gets nothing.
class AdClip : public Component {
public:
    Ref<ProgressBar> bar;
    float length = 1;
    std::function<void(bool watched)> ended;

    void end(bool watched)
    {
        // Emptying the callback first means that one clip reports once, even if the close button
        // and the timer both get here.
        if (const auto told = std::exchange(ended, {})) told(watched);
        object().destroy();
    }
    void onFirstFrame() override
    {
        bar->slideTo(1, length);
        callLater(length, [this] { end(true); });
    }
};

static AdClip& buildClip()
{
    AdClip* clip = nullptr;
    buildTogether([&] {
        SceneObject& screen = addTopCanvas("Ad");
        clip = &screen.add<AdClip>();
        screen.add<Image>().setColor(Color::clear()); // no touch goes through to the game
        addScenery(screen);
        addPicture(screen, "picture/coins", {middle, {0, 190}, {360, 360}});
        addPlate(screen, {"ad_clip_upper", "A SHORT BREAK"}, 64, {middle, {0, -80}, {760, 120}});
        clip->bar = addProgressBar(screen, {middle, {0, -220}, {700, 56}});
        addRoundButton(screen, "close", {topRight, {-48, -60}, {120, 120}}).clicked.add(*clip, [clip] {
            clip->end(false);
        });
    });
    return *clip;
}

void AdNetwork::playClip(Kind kind)
{
    auto done = [this, kind](bool watched) {
        // videosSucceed can deny the reward of a video; an interstitial reports just whether it
        // was watched to the end.
        hidden(kind, watched && (kind != Kind::Video || videosSucceed));
    };
    if (!clipsAreSeen) {
        later([done] { done(true); }, clipSeconds);
        return;
    }
    AdClip& clip = buildClip();
    // onFirstFrame reads the length for both the bar and the timer, so it has to be set before
    // then.
    clip.length = clipSeconds;
    clip.ended = done;
}

void AdNetwork::show(Kind kind)
{
    // Showing a banner that already shows loads nothing; after hideBanner the next show loads
    // again.
    if (kind != Kind::Banner)
        playClip(kind);
    else if (!std::exchange(bannerShows, true))
        load(kind); // a new one each time it comes into sight
}
