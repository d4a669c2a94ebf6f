#pragma once

#include "engine/base/json/json_values.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

class Camera;
class Canvas;

namespace WordSearch {

// Small helpers of the grid games.
class Utilities {
public:
    template <class T, class U> using MapFunc = std::function<U(const T&)>;
    template <class T> using FilterFunc = std::function<bool(const T&)>;

    // Compact JSON; nothing at all gives an empty text. With `escape` the quotes around keys and texts come
    // with a backslash, so that the result can stand inside a quoted text.
    static std::string ConvertToJsonString(const Json& data, bool escape = false);
    // Split at line feeds and then at the delimiter, with no rules for quotes or blanks.
    static std::vector<std::vector<std::string>> ParseCSVFile(const std::string& contents, char delimiter);
    static double SystemTimeInMilliseconds(); // since 1970

    static constexpr float EaseIn(float t) { return t * t * t; }
    static constexpr float EaseOut(float t) { return 1 - (1 - t) * (1 - t) * (1 - t); }

    static constexpr const char* hostActivity = "com.brassfinch.HostActivity"; // the class that hosts the app

    template <class T, class U>
    static std::vector<U> Map(const std::vector<T>& list, const MapFunc<T, U>& func)
    {
        std::vector<U> result;
        for (const T& item : list) result.push_back(func(item));
        return result;
    }

    // Nothing in the game uses these.
    static Camera* mainCamera();
    static float WorldWidth();
    static float WorldHeight();
    static float XScale(); // of the screen against 1080 × 1920
    static float YScale();
    static Vec2 MousePosition(); // of the first finger, else the origin
    static bool MouseDown();
    static bool MouseUp();
    static bool MouseNone();
    static constexpr char CharToLower(char c) { return c >= 'A' && c <= 'Z' ? char(c + 'a' - 'A') : c; }
    static int GCD(int a, int b);
    static Canvas* GetCanvas(const SceneObject& object); // the nearest one above it
    static void SetLayer(SceneObject& object, const std::string& layer, bool applyToChildren = false);
    static void DestroyAllChildren(SceneObject& parent);
    // Calls a method of the activity that hosts the app. On a computer a stand-in listens and answers
    // nothing.
    static std::string CallExternalAndroid(const std::string& method, std::vector<std::string> args = {});
    // The first file of that name without its extension, in the folder or below it.
    static std::optional<std::filesystem::path> FindFile(const std::string& fileName,
                                                         const std::filesystem::path& directory);
    static std::string CalculateMD5Hash(const std::string& input);
    // The answer as a value; the default one where it is none of that type.
    template <class T>
    static T CallExternalAndroid(const std::string& method, std::vector<std::string> args = {})
    {
        const std::string answer = CallExternalAndroid(method, std::move(args));
        T result{};
        if (!fromJson(Json::parse(answer).value_or(Json()), result)) fromJson(Json(answer), result);
        return result;
    }
    // Takes out every item for which the answer is true.
    template <class T>
    static void Filter(std::vector<T>& list, const std::type_identity_t<FilterFunc<T>>& func)
    {
        for (size_t i = list.size(); i-- > 0;)
            if (func(list[i])) list.erase(list.begin() + long(i));
    }
    template <class T> static void SwapValue(T& a, T& b) { std::swap(a, b); }
    // Copies or destroys until the list holds `count` objects.
    static std::vector<Ref<SceneObject>>& SyncList(int count, const Template& made, SceneObject& parent,
                                                   std::vector<Ref<SceneObject>>& list);
    // Whether both hold the same items in any order. Matched pairs leave both lists.
    template <class T> static bool CompareLists(std::vector<T>& a, std::vector<T>& b)
    {
        if (a.size() != b.size()) return false;
        while (!a.empty()) {
            const auto match = std::find(b.begin(), b.end(), a.back());
            if (match == b.end()) return false;
            b.erase(match);
            a.pop_back();
        }
        return true;
    }
    static void PrintList(const std::vector<std::string>& list);
};

} // namespace WordSearch

// Where something in a window has to stand in the world to lie exactly over a thing of the game.
Vec2 GetPositionInCurrentCanvas(const SceneObject& window, const Transform& thing);
