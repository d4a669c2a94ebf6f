/*
 * Collects static helpers for scene changes, stored times and flags, texts, random choice,
 * geometry and object trees. FadeAndLoadScene() hands over to the ScreenFader where there is one,
 * and its routine comes back to LoadSceneImmediate(), so the load timer starts on either way. The
 * action helpers share one stored value per action, in seconds, under its name with "_time" added.
 * What has to last lies in CPlayerPrefs; the class functions here keep nothing between calls.
 */
#include "core/c_utils.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/scenes/screen_fader.h"
#include "core/storage/c_player_prefs.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/resources.h"
#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/motion/animator.h"
#include "presentation/cameras/word_ui_camera.h"
#include "presentation/themes/themes_handler.h"

#include <numbers>

// -------------------------------------------------------------------------------------------------- scenes

static const std::vector<std::string> invalidSceneIndeces = {"Bootstrap"}; // the first scene never comes back

bool CUtils::IsLoadingScene()
{
    const auto& fader = ScreenFader::instance;
    // Covers both stages, the fade and the load itself. Without a fader it is false, even during a
    // load.
    return fader && (fader->isFading || fader->isLoadingScene);
}

void CUtils::FadeAndLoadScene(const std::string& sceneName)
{
    for (auto& invalid : invalidSceneIndeces) {
        // Looks for the name anywhere in the text, so "Bootstrap_Neon" is refused as well.
        if (contains(sceneName, invalid)) {
            logError("CUtils.FadeAndLoadScene(int) attempting to load invalid scene index " + sceneName +
                     ". Please use a valid scene index.");
            return;
        }
    }
    const auto& fader = ScreenFader::instance;
    if (!fader) {
        LoadSceneImmediate(sceneName);
    } else if (!IsLoadingScene()) {
        fader->GotoScene(sceneName);
    } else {
        std::vector<std::string> reasons;
        if (fader->isFading) reasons.push_back("is fading");
        if (fader->isLoadingScene) reasons.push_back("is loading scene");
        logError("Attempting to load scene " + sceneName + " while ScreenFader " + join(reasons, " and ") +
                 ". Failing gracefully and doing nothing with this FadeAndLoadScene call.");
    }
}

SceneLoad CUtils::LoadSceneImmediate(const std::string& sceneName)
{
    App::StartSceneLoadingTimer();
    return Scenes::load(sceneName);
}

void CUtils::ReloadScene(bool useScreenFader)
{
    // "OKB_Game_Neon" is the scene "OKB_Game" in the theme "Neon".
    const std::string active = Scenes::active()->name();
    auto& metaGame = App::getBehavior().metaGameBehavior();
    std::string name = metaGame.GetSceneNameFromSceneType(metaGame.getActiveSceneType());
    // The fallback cuts at the first underscore: "Lobby_Neon" becomes "Lobby", and a name without
    // an underscore stays whole. It would shorten "OKB_Game_Neon" to "OKB", which is why the name
    // that belongs to the scene type is tried first.
    if (name.empty() || !active.starts_with(name)) name = active.substr(0, active.find('_'));
    // Adds the theme of now, not the one in the old name, so a reload after a change of theme
    // opens the matching scene.
    if (auto themes = App::ThemesHandler(); themes && !themes->CurrentThemeName().empty())
        name += "_" + themes->CurrentThemeName();
    if (useScreenFader)
        FadeAndLoadScene(name);
    else
        LoadSceneImmediate(name);
}

// ---------------------------------------------------------------------------------------- time and actions

double CUtils::GetCurrentTime() { return GetCurrentTimeInMills() / 1000; }
double CUtils::GetCurrentTimeInDays() { return GetCurrentTime() / 86400; }
// Returned as a double, so the division by 1000 in GetCurrentTime() keeps the fraction of a
// second.
double CUtils::GetCurrentTimeInMills() { return systemLocalNow().unixMilliseconds(); }

void CUtils::SetActionTime(const std::string& action) { SetActionTime(action, GetCurrentTime()); }
void CUtils::SetActionTime(const std::string& action, double time)
{
    CPlayerPrefs::SetDouble(action + "_time", time);
}
double CUtils::GetActionTime(const std::string& action) { return CPlayerPrefs::GetDouble(action + "_time"); }

double CUtils::GetActionDeltaTime(const std::string& action)
{
    const double since = GetActionTime(action);
    // A time of 0 counts as never set; otherwise the result would be the whole span since the
    // clock's zero.
    return since == 0 ? 0 : GetCurrentTime() - since;
}

// Tells whether at least `time` whole seconds have passed since the action's stored time. With 60,
// a gap of 59.9 s is cut to 59 and is too short, while 60.0 is enough. For an action without a
// stored time, availableFirstTime decides: true answers yes and stores nothing, so the caller has
// to call SetActionTime() to begin the wait; false stores the present time, and the wait begins
// with this very question.
bool CUtils::IsActionAvailable(const std::string& action, int time, bool availableFirstTime)
{
    if (CPlayerPrefs::HasKey(action + "_time"))
        return static_cast<long long>(GetCurrentTime() - GetActionTime(action)) >= time;
    if (!availableFirstTime) SetActionTime(action);
    return availableFirstTime;
}

// -------------------------------------------------------------------------------------- flags and counters

void CUtils::SetLoggedInFb() { CPlayerPrefs::SetBool("logged_in_fb", true); }
bool CUtils::IsLoggedInFb() { return CPlayerPrefs::GetBool("logged_in_fb"); }
void CUtils::SetBuyItem() { CPlayerPrefs::SetBool("buy_item", true); }
bool CUtils::IsBuyItem() { return CPlayerPrefs::GetBool("buy_item"); }
void CUtils::SetRemoveAds(bool value) { CPlayerPrefs::SetBool("remove_ads", value); }
bool CUtils::IsAdsRemoved() { return CPlayerPrefs::GetBool("remove_ads"); }
void CUtils::SetRateGame() { CPlayerPrefs::SetBool("rate_game", true); }
bool CUtils::IsGameRated() { return CPlayerPrefs::GetBool("rate_game"); }
void CUtils::SetLikeFbPage(const std::string& id) { CPlayerPrefs::SetBool("like_page_" + id, true); }
bool CUtils::IsLikedFbPage(const std::string& id) { return CPlayerPrefs::GetBool("like_page_" + id); }
void CUtils::SetInitGame() { CPlayerPrefs::SetBool("init_game", true); }
bool CUtils::IsGameInitialzied() { return CPlayerPrefs::GetBool("init_game"); }
void CUtils::SetAndroidVersion(const std::string& version)
{
    CPlayerPrefs::SetString("android_version", version);
}
std::string CUtils::GetAndroidVersion() { return CPlayerPrefs::GetString("android_version", "1.0"); }
void CUtils::SetIOSVersion(const std::string& version) { CPlayerPrefs::SetString("ios_version", version); }
std::string CUtils::GetIOSVersion() { return CPlayerPrefs::GetString("ios_version", "1.0"); }
void CUtils::SetWindowsPhoneVersion(const std::string& version)
{
    CPlayerPrefs::SetString("wp_version", version);
}
std::string CUtils::GetWindowsPhoneVersion() { return CPlayerPrefs::GetString("wp_version", "1.0"); }
void CUtils::SetVersionCode(int versionCode) { CPlayerPrefs::SetInt("game_version_code", versionCode); }
int CUtils::GetVersionCode() { return CPlayerPrefs::GetInt("game_version_code"); }

// The scene's name is part of the key, so every scene has its own counter.
void CUtils::SetNumofEnterScene(const std::string& sceneName, int value)
{
    CPlayerPrefs::SetInt("numof_enter_scene_" + sceneName, value);
}

int CUtils::GetNumofEnterScene(const std::string& sceneName)
{
    return CPlayerPrefs::GetInt("numof_enter_scene_" + sceneName);
}

int CUtils::IncreaseNumofEnterScene(const std::string& sceneName)
{
    const int count = GetNumofEnterScene(sceneName) + 1;
    SetNumofEnterScene(sceneName, count);
    return count;
}

void CUtils::SetAutoSigninGPS(int value) { CPlayerPrefs::SetInt("auto_sign_in_gps", value); }
int CUtils::GetAutoSigninGPS() { return CPlayerPrefs::GetInt("auto_sign_in_gps"); }

// ----------------------------------------------------------------------------------------- lists and texts

std::vector<std::string> CUtils::SeparateLines(const std::string& text)
{
    // "\r\n" has to go first. With the single "\r" replaced before it, "a\r\nb" would become
    // "a\n\nb" and gain an empty line.
    return ::split(replaceAll(replaceAll(text, "\r\n", "\n"), "\r", "\n"), "\n");
}

// A text that can't be loaded and an empty one both give "", so callers can't tell them apart.
std::string CUtils::ReadFileContent(const std::string& path) { return loadText(path).value_or(""); }

// Picks an index with a chance in proportion to its weight; the weights needn't add up to 1. With
// {1, 3} the total is 4, and a roll of 0.5 gives the place 2. That is not below 1, so 1 is taken
// off, and the remaining 1 is below 3: index 1.
int CUtils::ChooseRandomWithProbs(const std::vector<float>& probs)
{
    float total = 0;
    for (float weight : probs) total += weight;
    float place = sharedRandom().range(0.f, 1.f) * total;
    for (size_t i = 0; i < probs.size(); i++) {
        if (place < probs[i]) return int(i);
        place -= probs[i];
    }
    // Reached when rounding carries the place past the last weight, or when the weights are all 0.
    // An empty list gives -1, which callers must not use as an index.
    return int(probs.size()) - 1;
}

// -------------------------------------------------------------------------------------------------- places

bool CUtils::EqualVector3(Vec3 a, Vec3 b)
{
    const Vec3 way = a - b;
    // The limit applies to the squared distance, so points up to about 0.0003 apart count as
    // equal.
    return way.x * way.x + way.y * way.y + way.z * way.z <= 1e-7f;
}

float CUtils::GetSign(Vec2 A, Vec2 B, Vec2 M)
{
    // The sign of the cross product tells the side of the line from A to B on which M lies. With A
    // (0, 0) and B (1, 0), M (0, 1) gives 1 and M (0, -1) gives -1. A point on the line gives 1,
    // never 0.
    return (B.x - A.x) * (M.y - A.y) - (B.y - A.y) * (M.x - A.x) < 0 ? -1.f : 1.f;
}

Vec3 CUtils::RotatePointAroundPivot(Vec3 point, Vec3 pivot, Vec3 angles)
{
    // About z, then x, then y.
    auto turn = [](float& a, float& b, float degrees) {
        const float angle = degrees * std::numbers::pi_v<float> / 180, sin = std::sin(angle),
                    cos = std::cos(angle);
        // Held apart, because the next line still needs the old a.
        const float turned = a * cos - b * sin;
        b = a * sin + b * cos;
        a = turned;
    };
    Vec3 way = point - pivot;
    // Turns about different axes can't be swapped without changing the result, so this order is
    // part of the contract. For (1, 0, 0) about the origin, angles of (0, 0, 90) give (0, 1, 0),
    // up to rounding.
    turn(way.x, way.y, angles.z);
    turn(way.y, way.z, angles.x);
    turn(way.z, way.x, angles.y);
    return pivot + way;
}

Vec3 CUtils::GetMiddlePoint(Vec3 begin, Vec3 end, float delta)
{
    const Vec3 way = end - begin;
    // Shifts the midpoint sideways by delta, at a right angle to the way in the x-y plane. From
    // (0, 0, 0) to (4, 0, 0) with delta 1 the result is (2, 1, 0); a negative delta goes to the
    // other side.
    return (begin + end) / 2 + Vec3(-way.y, way.x, 0).unit() * delta;
}

bool CUtils::IsOutOfScreen(Vec3 position, float margin)
{
    const auto& camera = WordUICamera::instance;
    // Measures from the origin along each axis. Without a camera nothing counts as outside.
    return camera &&
           (std::abs(position.x) > camera->width + margin || std::abs(position.y) > camera->height + margin);
}

bool CUtils::IsObjectSeenByCamera(const Camera& camera, const SceneObject& gameObj, float delta)
{
    const Vec2 at = camera.worldToView(gameObj.transform().position().xy());
    // The view runs from 0 to 1, and delta widens it on both sides: 0.1 admits values between -0.1
    // and 1.1. Only the object's position is tested, not its extent.
    auto within = [&](float part) { return part > -delta && part < 1 + delta; };
    return within(at.x) && within(at.y);
}

// ------------------------------------------------------------------------------------------------- objects

void CUtils::ChangeSortingLayerRecursively(SceneObject& root, const std::string& sortingLayer, int offset)
{
    for (Canvas* canvas : root.allBelow<Canvas>(true)) {
        canvas->ownSorting = true;
        canvas->sortingLayer = sortingLayer;
        // Added rather than set, so the canvases keep their order among themselves. A second call
        // adds the offset again.
        canvas->order += offset;
    }
}

void CUtils::ChangeRendererColorRecursively(SceneObject& root, Color color)
{
    ChangeImageColorRecursively(root, color);
}

void CUtils::ChangeImageColorRecursively(SceneObject& root, Color color)
{
    for (Image* image : root.allBelow<Image>(true)) image->setColor(color);
}

std::vector<SceneObject*> CUtils::GetActiveChildren(const SceneObject& parent)
{
    std::vector<SceneObject*> active;
    // Goes one level deep; grandchildren are not looked at.
    for (SceneObject* child : parent.children())
        if (child->active()) active.push_back(child);
    return active;
}

bool CUtils::isInRange(const SceneObject& object, Vec2 position, float radius)
{
    const Rect area = object.transform().rect();
    const Vec2 local = object.transform().toLocal(position);
    // Clamping gives the point of the rectangle nearest to the position. With sides from 0 to 10
    // and no scaling, (13, 14) yields (10, 10), a distance of 5. A position inside yields itself,
    // hence 0. The distance is taken in world space, so the radius isn't affected by the object's
    // scale.
    const Vec2 nearest{std::clamp(local.x, area.x, area.right()), std::clamp(local.y, area.y, area.top())};
    return (object.transform().toWorld(nearest) - position).length() <= radius;
}

const AnimationState* CUtils::GetAnimationClip(const Animator& anim, const std::string& name)
{
    return anim.find(name);
}

Picture* CUtils::GetSprite(const std::string& textureName, const std::string& spriteName)
{
    const std::string path = textureName + "/" + spriteName;
    // Gives null for a path that doesn't exist, so the caller has to check the result.
    return Picture::exists(path) ? Picture::find(path) : nullptr;
}
