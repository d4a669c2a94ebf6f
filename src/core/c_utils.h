#pragma once

#include "engine/base/json/json_values.h"
#include "engine/base/random.h"
#include "engine/base/values/vec.h"
#include "engine/scene/scene.h"
#include "engine/scene/search.h"

#include <functional>
#include <string>
#include <vector>

class Animator;
class Camera;
class Picture;
struct AnimationState;

// General utility functions for all subsystems. Times are the device's own local time, not DateTimeCheat's.
class CUtils {
public:
    // --- scenes: `FadeAndLoadScene` is the way that every change of scenes takes
    static bool IsLoadingScene();
    static void FadeAndLoadScene(const std::string& sceneName); // refused while a change is under way
    static SceneLoad LoadSceneImmediate(const std::string& sceneName);
    static void ReloadScene(bool useScreenFader); // in the current theme

    // --- time since 1970 by the local clock
    static double GetCurrentTime(); // seconds
    static double GetCurrentTimeInMills();

    // --- actions that are allowed again after a while, also after a restart
    static void SetActionTime(const std::string& action);
    static void SetActionTime(const std::string& action, double time);
    static double GetActionTime(const std::string& action);
    // Without `availableFirstTime` the first question starts the wait of `time` seconds.
    static bool IsActionAvailable(const std::string& action, int time, bool availableFirstTime = true);

    // --- pictures from the network, kept in the app's files. Start these as routines.
    using PictureReceiver = std::function<void(Ref<Picture>)>;
    // The kept picture comes when it is asked for, or when the network gives none; else nothing does.
    static Routine LoadPicture(std::string url, PictureReceiver callback, int width = 0, int height = 0,
                               bool useCached = true);

    // --- chance
    static int ChooseRandomWithProbs(const std::vector<float>& probs); // an index; the heavier, the likelier

    // --- places
    static Vec3 GetMiddlePoint(Vec3 begin, Vec3 end, float delta); // off the straight way, for curved flights

    // Nothing in the game uses these. `Player::RemovedAds` tells whether ads were removed,
    // `JsonApiRequester::Reachable` whether there is a network.
    static double GetCurrentTimeInDays();
    static double GetActionDeltaTime(const std::string& action);
    static Routine CachePicture(std::string url, std::function<void(bool)> result);
    static bool IsCacheExists(const std::string& url);
    static Ref<Picture> CreateSprite(Picture& texture, int width, int height); // its lower left part
    static std::string GetFacePictureURL(const std::string& facebookID, int width = 0, int height = 0,
                                         const std::string& type = {});
    template <class T> static void Shuffle(std::vector<T>& array)
    {
        for (T& item : array) std::swap(item, array[size_t(sharedRandom().range(0, int(array.size())))]);
    }
    template <class T> static T GetRandom(const std::vector<T>& arr)
    {
        return arr.empty() ? T() : sharedRandom().pick(arr);
    }
    static Vec3 CopyVector3(Vec3 ori) { return ori; }
    static bool EqualVector3(Vec3 a, Vec3 b);
    static float GetSign(Vec2 A, Vec2 B, Vec2 M); // on which side of the line AB the point lies
    static Vec3 RotatePointAroundPivot(Vec3 point, Vec3 pivot, Vec3 angles);
    static bool IsOutOfScreen(Vec3 position, float margin);
    static bool IsObjectSeenByCamera(const Camera& camera, const SceneObject& gameObj, float delta = 0);
    // Flags and counters that are remembered.
    static void SetLoggedInFb();
    static bool IsLoggedInFb();
    static void SetBuyItem();
    static bool IsBuyItem();
    static void SetRemoveAds(bool value);
    static bool IsAdsRemoved();
    static void SetRateGame();
    static bool IsGameRated();
    static void SetLikeFbPage(const std::string& id);
    static bool IsLikedFbPage(const std::string& id);
    static void SetInitGame();
    static bool IsGameInitialzied();
    static void SetAndroidVersion(const std::string& version);
    static std::string GetAndroidVersion();
    static void SetIOSVersion(const std::string& version);
    static std::string GetIOSVersion();
    static void SetWindowsPhoneVersion(const std::string& version);
    static std::string GetWindowsPhoneVersion();
    static void SetVersionCode(int versionCode);
    static int GetVersionCode();
    static void SetNumofEnterScene(const std::string& sceneName, int value);
    static int GetNumofEnterScene(const std::string& sceneName);
    static int IncreaseNumofEnterScene(const std::string& sceneName);
    static void SetAutoSigninGPS(int value);
    static int GetAutoSigninGPS();
    // Is there a network? The listener gets 0 for yes, 1 for no, 2 for an empty answer.
    static void CheckConnection(Component& behaviour, std::function<void(int)> connectionListener);
    static void CheckDisconnection(Component& behaviour, std::function<void()> onDisconnected);
    // Lists and texts.
    template <class T>
    static std::string BuildStringFromCollection(const std::vector<T>& values, char split = '|')
    {
        std::vector<std::string> texts;
        for (const T& value : values) texts.push_back(toText(value));
        return join(texts, std::string(1, split));
    }
    // Empty pieces are passed over, and so are those that are no T.
    template <class T> static std::vector<T> BuildListFromString(const std::string& values, char split = '|')
    {
        std::vector<T> list;
        for (auto& piece : ::split(values, std::string(1, split), EmptyParts::Drop))
            if (T value{}; fromJson(Json(piece), value)) list.push_back(std::move(value));
        return list;
    }
    static std::vector<std::string> SeparateLines(const std::string& text); // with the empty ones
    static std::string ReadFileContent(const std::string& path);            // of a packaged text
    // The runs of items between those for which `split` holds.
    template <class T>
    static std::vector<std::vector<T>> Split(const std::vector<T>& source, std::function<bool(T)> split)
    {
        return GetArrList<T>(source, [&](T item) { return !split(item); });
    }
    // The runs of items for which `take` holds.
    template <class T>
    static std::vector<std::vector<T>> GetArrList(const std::vector<T>& source, std::function<bool(T)> take)
    {
        std::vector<std::vector<T>> runs;
        bool within = false;
        for (const T& item : source) {
            const bool taken = take(item);
            if (taken && !within) runs.emplace_back();
            if (taken) runs.back().push_back(item);
            within = taken;
        }
        return runs;
    }
    template <class T> static std::vector<T> ToList(const T& obj) { return {obj}; }
    template <class T> static void Swap(T& lhs, T& rhs) { std::swap(lhs, rhs); }
    // Objects.
    static void ChangeSortingLayerRecursively(SceneObject& root, const std::string& sortingLayer, int offset);
    static void ChangeRendererColorRecursively(SceneObject& root, Color color);
    static void ChangeImageColorRecursively(SceneObject& root, Color color);
    static std::vector<SceneObject*> GetActiveChildren(const SceneObject& parent);
    static std::vector<SceneObject*> GetChildren(const SceneObject& parent) { return parent.children(); }
    // Those of whose rectangles a part lies in the circle. An empty layer stands for all.
    template <class T>
    static std::vector<T*> GetObjectInRange(Vec2 position, float radius, const std::string& layer = {})
    {
        std::vector<T*> found;
        for (T* each : findObjects<T>())
            if ((layer.empty() || each->object().layer() == layer) &&
                isInRange(each->object(), position, radius))
                found.push_back(each);
        return found;
    }
    static const AnimationState* GetAnimationClip(const Animator& anim, const std::string& name);
    static Picture* GetSprite(const std::string& textureName, const std::string& spriteName);
    static void Pause() {}

private:
    static bool isInRange(const SceneObject& object, Vec2 position, float radius);
};
