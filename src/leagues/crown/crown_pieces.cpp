/*
 * Makes what the club contest adds to a game: a crown on a tile, a bar that compares the clubs,
 * and a guide window. The bar stores the totals given to UpdateClubValues and UpdateBar moves the
 * fill towards them in small steps, while collectAnimation flies a crown to the bar and flashes it
 * on arrival. The guide needs Init to hand it crown and bar before begin looks at them; it raises
 * both with lift(), and Close undoes that. addShares also draws the bar of the contest's own
 * window.
 */
#include "leagues/crown/crown_pieces.h"

#include "core/company_devices.h"
#include "core/notification_center.h"
#include "core/storage/c_player_prefs.h"
#include "crossword/hints/hint_picker_controller.h"
#include "engine/base/log.h"
#include "engine/draw/canvas.h"
#include "engine/scene/template.h"
#include "engine/scene/time.h"
#include "engine/storage/preferences.h"
#include "leagues/crown_clash_event.h"
#include "leagues/leagues_manager.h"
#include "leagues/profile/avatars.h"
#include "presentation/kit/buttons.h"
#include "presentation/kit/card.h"
#include "presentation/widgets/placement/placement_points.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"

using Crown = CrownClashCrown;
using Bar = CrownClashGameplayBar;
using Guide = CrownClashFtuxPopup;

// A canvas of its own gives the object its own sorting, apart from its parent's. getOrAdd means a
// second call doesn't add a second canvas. Guide::Close ends the effect by destroying that canvas.
static void lift(SceneObject& object)
{
    auto& canvas = object.getOrAdd<Canvas>();
    canvas.ownSorting = true;
    canvas.sortingLayer = "Foreground";
    canvas.order = 2;
}

// --------------------------------------------------------------------------------------------------- crown

Routine Crown::appear()
{
    // Grows to 1.1 times the size in a tenth of a second, then settles at 1. With frames of 0.05 s
    // the scales are 0.55 and 1.1; min() keeps a long frame from overshooting.
    constexpr float duration = 0.1f;
    co_await nextFrame();
    for (float elapsed = 0; elapsed < duration;) {
        elapsed += Time::delta();
        transform().setScale(1.1f * std::min(elapsed / duration, 1.f));
        co_await nextFrame();
    }
    co_await physicsStep();
    transform().setScale(1);
}

Routine Crown::Destroy()
{
    // Darkens for 0.15 s, then fades for 0.1 s, and only then removes the object, so it stays in
    // the scene for about a quarter of a second more. The clamps make the phases end exactly on
    // black and on zero alpha.
    for (float elapsed = 0; elapsed < 0.15f; co_await nextFrame()) {
        elapsed += Time::delta();
        crownImage->setColor(lerp(Color::white(), Color::black(), std::min(elapsed / 0.15f, 1.f)));
    }
    for (float elapsed = 0; elapsed < 0.1f; co_await nextFrame()) {
        elapsed += Time::delta();
        crownImage->setColor(Color::black().withAlpha(std::max(1 - elapsed / 0.1f, 0.f)));
    }
    object().destroy();
}

static const Template crown{
    "game/shared/ui/placed/CrownClashCrown", [](SceneObject& root) {
        // Askew on the tile's corner, clear of its letter.
        Image& picture = addPicture(root, "picture/crown", {middle, {58, 92}, {92, 84}});
        picture.transform().setAngle(-24);
        // The crown overlaps the tile and mustn't take presses meant for it.
        picture.takesInput = false;
        picture.keepAspect = true;
        root.add<Crown>().crownImage = picture;
    }};

// ----------------------------------------------------------------------------------------------------- bar

void Bar::onEnable()
{
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnMyProfileUpdate");
    // No notification may come for a while, and one sent while the bar was disabled was missed, so
    // the badges are drawn at once.
    OnMyProfileUpdate();
    // The easing is set up only for members of a club, and membership is tested anew each time the
    // bar is enabled.
    if (!LeaguesManager::IsAvailableAndInGuild()) return;
    auto& skipper = object().getOrAdd<FrameSkipper>();
    skipper.setFramesToSkip(5);
    skipper.updateLogic = [this] { UpdateBar(); };
}

void Bar::onDisable() { NotificationCenter::DefaultCenter().RemoveObserver(*this, "OnMyProfileUpdate"); }

// Club members see their own badge beside the opponent's, or beside fallBackSprite until there is
// an opponent. Others get the two clubs from drawFallbackClubs. Without an event the pictures stay
// as they are.
void Bar::OnMyProfileUpdate()
{
    auto* event = CrownClashEvent::Instance();
    if (!event) return;
    const AvatarConfig& badges = AvatarConfig::clubs();
    if (LeaguesManager::IsAvailableAndInGuild()) {
        playerClubSprite->setPicture(badges.GetAvatarSpriteByID(LeaguesManager::DAO()->MyGuild()->AvatarId));
        const Json& opponent = event->opponentData();
        opposingClubSprite->setPicture(opponent.isNull()
                                           ? fallBackSprite.get()
                                           : badges.GetAvatarSpriteByID(opponent["avatar"].toInt()));
        return;
    }
    event->drawFallbackClubs();
    playerClubSprite->setPicture(badges.GetAvatarSpriteByID(event->fallbackMyClubImageIndex));
    opposingClubSprite->setPicture(badges.GetAvatarSpriteByID(event->fallbackOtherClub));
}

// Bar and overlay have to share one fill, or the flash would light more or less than the player's
// part.
void Bar::fillTo(float share)
{
    playerBar->setFillAmount(share);
    playerOverlay->setFillAmount(share);
}

void Bar::UpdateClubValues(int userTeamCollected, int opposingteamCollected, bool immediate)
{
    // No crowns on either side would make the share 0 / 0, so the bar is split evenly and no
    // totals are stored.
    if (userTeamCollected == 0 && opposingteamCollected == 0) return fillTo(0.5f);
    lastUserTeamCollected = static_cast<float>(userTeamCollected);
    lastOpposingTeamCollected = static_cast<float>(opposingteamCollected);
    // Totals of 30 and 10 jump to 0.75 here. Without immediate they are only stored, and UpdateBar
    // moves the fill.
    if (immediate) fillTo(lastUserTeamCollected / (lastUserTeamCollected + lastOpposingTeamCollected));
    OnMyProfileUpdate();
}

void Bar::UpdateBar()
{
    const float all = lastUserTeamCollected + lastOpposingTeamCollected;
    if (all == 0) return;
    const float target = lastUserTeamCollected / all, now = playerBar->fillAmount();
    // The fill moves only while it and the target lie in different tenths, by at most 0.005 a
    // call. From 0.5 towards 0.75 that takes about 40 calls and ends near 0.7, because 0.7 and
    // 0.75 share a tenth.
    if (std::floor(now * 10) == std::floor(target * 10)) return;
    fillTo(std::clamp(now + std::clamp(target - now, -0.005f, 0.005f), 0.f, 1.f));
}

void Bar::OnClick()
{
    const auto windows = LVWindowManager::Instance();
    auto* event = CrownClashEvent::Instance();
    // The guide has its own button to the event, so presses on the bar are ignored while it is up.
    if (event && windows && !windows->ShowingWindow<Guide>()) event->OnGameButtonPressed();
}

Routine Bar::collectAnimation(Ref<SceneObject> crown)
{
    // Taken before the crown changes its parent, so the flight starts from where it stood.
    const Vec3 start = crown->transform().position();
    const Vec3 first = animPoint->transform().position();
    crown->setParent(&object());
    lift(*crown);
    const float distance = std::hypot(first.x - start.x, first.y - start.y);
    // The time grows with the distance. The added 0.1 s gives even a crown that is already at the
    // goal a flight above zero, which the division by it needs.
    const float flight = animationTravelTime * distance + 0.1f, apex = animationSizeApex * flight;
    float peak = 0;
    co_await nextFrame();
    // The crown is tested again after each wait, since it can be gone by then.
    for (float elapsed = 0; crown && elapsed < flight; co_await nextFrame()) {
        elapsed += Time::delta();
        const float part = std::min(elapsed / flight, 1.f);
        // Read anew each frame, so the crown still arrives if the bar moves. Its depth is that of
        // the goal from the first step on.
        const Vec3 end = animPoint->transform().position();
        crown->transform().setPosition(
            {start.x + (end.x - start.x) * part, start.y + (end.y - start.y) * part, end.z});
        // Growth stops ahead of the apex by animationApexDuration's share of the flight. From
        // there to the apex the crown keeps the scale it reached, which peak remembers.
        if (elapsed < apex - flight * animationApexDuration) {
            peak = 1 + (animationMaxScale - 1) * elapsed / apex;
            crown->transform().setScale(peak);
        } else if (elapsed > apex) {
            const float back = std::clamp(std::abs(elapsed - 1) / (1 - flight), 0.f, 1.f);
            crown->transform().setScale(peak + (1 - peak) * back);
        }
    }
    if (crown) crown->destroy();
    // A second flash on top of a running one would take a half-lit colour for the resting one and
    // leave the overlay there, so a crown that lands meanwhile doesn't start one.
    if (!animatingColor) co_await flash();
}

Routine Bar::flash()
{
    animatingColor = true;
    const Color rest = playerOverlay->color(), lit = rest.withAlpha(1);
    // Lights up within 0.1 s and dims over 0.45 s. Capped at 1, the last step lands exactly on the
    // resting colour.
    for (float elapsed = 0; elapsed < 0.1f; co_await nextFrame()) {
        elapsed += Time::delta();
        playerOverlay->setColor(lerp(rest, lit, std::min(elapsed / 0.1f, 1.f)));
    }
    for (float elapsed = 0; elapsed < 0.45f; co_await nextFrame()) {
        elapsed += Time::delta();
        playerOverlay->setColor(lerp(lit, rest, std::min(elapsed / 0.45f, 1.f)));
    }
    animatingColor = false;
}

// Lays two squares between two round caps. A track 72 high with a margin of 8 gets caps of 56, and
// squares that begin 8 + 28 = 36 from each end, at the middle of the caps. The caps keep their
// colours; only the player's square changes its fill. The track's height has to be set beforehand,
// since all of this is measured from it.
Image& addShares(SceneObject& track, float margin, const char* color)
{
    const float height = track.transform().size().y - 2 * margin, round = margin + height / 2;
    const auto part = [&](const char* picture, const char* tint) -> Image& {
        Image& made = addPicture(track, picture);
        made.setColor(Color::fromHex(tint, {}));
        made.takesInput = false;
        return made;
    };
    const char* const theirs = "C9463C";
    part("shape/circle", color).transform().place(leftEdge, {margin, 0}, {height, height});
    part("shape/circle", theirs).transform().place(rightEdge, {-margin, 0}, {height, height});
    part("shape/square", theirs).transform().fillParent(round, margin, round, margin);
    // Added after the other club's square, which it covers as far as it is filled.
    Image& mine = part("shape/square", color);
    mine.transform().fillParent(round, margin, round, margin);
    mine.setKind(Image::Kind::Filled);
    mine.setFillAmount(0.5f);
    return mine;
}

static const Template tally{
    "game/shared/ui/placed/CrownClashGameplayBar", [](SceneObject& root) {
        root.transform().setSizeDelta({420, 84});
        auto& bar = root.add<Bar>();
        Image& track = addPicture(root, "shape/pill", {middle, {}, {360, 44}});
        track.setColor(Color::fromHex("3D2F52", {}));
        bar.playerBar = addShares(track.object(), 6, "3F8FE0");
        Image& overlay = addPicture(track.object(), "shape/square");
        // 22 and 6 repeat what addShares works out for this track, 6 + (44 - 12) / 2 = 22, so the
        // overlay matches the player's square; change them together. Zero alpha keeps it unseen
        // until flash().
        overlay.transform().fillParent(22, 6, 22, 6);
        overlay.setColor(Color::white().withAlpha(0));
        overlay.setKind(Image::Kind::Filled);
        overlay.setFillAmount(0.5f);
        overlay.takesInput = false;
        bar.playerOverlay = overlay;
        bar.animPoint = addArea(track.object(), "Crowns Land", {leftEdge, {60, 0}, {}});
        const auto badge = [&](Vec2 edge) -> Image& {
            Image& picture = addArea(root, "Club", {edge, {}, {84, 84}}).add<Image>();
            picture.takesInput = false;
            return picture;
        };
        bar.playerClubSprite = badge(leftEdge);
        bar.opposingClubSprite = badge(rightEdge);
        bar.fallBackSprite = skin("icon/shield");
        auto& press = root.add<Button>();
        press.transition = Selectable::Transition::None;
        press.clicked.add(bar, &Bar::OnClick);
    }};

void addCrownPlaces(SceneObject& canvas)
{
    SceneObject& places = canvas.add("Placed By Events");
    places.transform().fillParent();
    auto& made = places.add<TemplatesFromFolder>();
    // The crown and tally templates above carry the same ui/placed in their paths.
    made.folder = "ui/placed";
    places.add<UGUIDynamicPlacementManager>().templatesFromFolder = made;
    addArea(places, "Bottom Center", {bottom, {0, 52}, {}}).add<DynamicPlacementPoint>().myLocation =
        DynamicPlacementLocation::bottomCenter;
}

// --------------------------------------------------------------------------------------------------- guide

void Guide::Init(SceneObject& crownObj, SceneObject& barObj)
{
    crown = crownObj;
    bar = barObj;
}

Routine Guide::begin()
{
    const auto picker = HintPickerController::Instance();
    SceneObject* backdrop = picker ? picker->getHintPickerGroup() : nullptr;
    if (backdrop && backdrop->activeInScene()) { // it comes again in the next level
        FBGWindow::CloseWindow(object());
        co_return;
    }
    co_await physicsStep();
    // Either object can be missing or gone after the wait, and then there is nothing to lift or
    // point at.
    if (!crown || !bar) {
        if (CompanyDevices::Instance().CompanyDevice())
            logLine(!crown ? "no crown available for FTUX, failing gracefully"
                           : "no bar available for FTUX, failing gracefully");
        Close();
        co_return;
    }
    lift(*crown);
    lift(*bar);
    startRoutine(SetCompleteFlyoutPlacement(crown));
    eventButton->clicked.add(*this, &Guide::ClickEventButton);
    continueButton->clicked.add(*this, &Guide::Close);
    // Stored only past both early exits, so a guide that gave up isn't recorded here as shown for
    // this contest.
    CPlayerPrefs::SetInt("lastCrownClashFtux", CrownClashEvent::Instance()->myEvent->id);
    preferences().flush();
}

Routine Guide::SetCompleteFlyoutPlacement(Ref<SceneObject> crownObj)
{
    if (!crownObj) {
        Close();
        co_return;
    }
    // Follows the crown until it or the window goes. The crown can vanish during the wait, hence
    // the second test. The pointer stands 0.4 to the right and 0.8 above, so a crown at (1, 2)
    // puts it at (1.4, 2.8), and it keeps its own depth.
    while (crownObj && object().active()) {
        co_await physicsStep();
        if (!crownObj) break;
        const Vec3 place = crownObj->transform().position();
        const float depth = pointer->transform().position().z;
        pointer->transform().setPosition({place.x + 0.4f, place.y + 0.8f, depth});
    }
}

void Guide::ClickEventButton()
{
    if (auto* event = CrownClashEvent::Instance()) event->OnGameButtonPressed();
    Close();
}

// Takes off the canvases that lift() gave, so crown and bar lose their raised sorting. begin()
// also comes here when one of them is missing, so either reference may be empty.
void Guide::Close()
{
    for (const auto& shown : {crown, bar})
        if (auto* lifted = shown ? shown->get<Canvas>() : nullptr) lifted->destroy();
    FBGWindow::CloseWindow(object());
}

static void build(SceneObject& window, Guide& content)
{
    window.get<LVWindowSetting>()->backgroundType = LVWindowBackgroundType::DARKEN;
    SceneObject& panel = addPicture(window, "panel/card", {middle, {0, 370}, {880, 620}}).object();
    content.popup = panel;
    addWords(panel, {"crown_guide", "Find a word with the crowned letter to win a crown for your club!"}, 50,
             palette().ink, {top, {0, -50}, {760, 260}});
    content.continueButton =
        addButton(panel, {"continue_upper", "CONTINUE"}, ButtonKind::Primary, {bottom, {0, 190}, {560, 120}});
    content.eventButton = addButton(panel, {"club_vs_club_upper", "CLUB VS CLUB"}, ButtonKind::Secondary,
                                    {bottom, {0, 50}, {560, 112}});
    Image& hand = addPicture(window, "picture/hand", {middle, {}, {130, 130}});
    // The hand moves about near the crown and mustn't catch presses on its way.
    hand.takesInput = false;
    hand.transform().setAngle(130); // down to the crown on its left
    content.pointer = hand;
}
static const WindowTemplate<Guide> guide{build};
