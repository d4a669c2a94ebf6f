#pragma once

#include "engine/base/json/json.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"

#include <functional>
#include <string>
#include <vector>

class Object;

// Names of the filters that log lines belong to.
namespace DFilters {
inline constexpr const char* ALL = "all"; // in the filter list it switches every filter on
inline constexpr const char* DEFAULT = "default";

namespace g { // groups
inline constexpr const char* UI = "UI & User Control";
inline constexpr const char* APP = "General APP";
inline constexpr const char* DATA = "Data / Save & Load";
inline constexpr const char* LOCALIZATION = "Localization & Language";
inline constexpr const char* SCENE = "Scene Management";
inline constexpr const char* COMMUNICATION = "External Communication";
} // namespace g

namespace s { // systems
inline constexpr const char* BET_POPUP = g::UI;
inline constexpr const char* CAM_MANAGER = g::SCENE;
inline constexpr const char* MACHINE_STATE_MANAGER = g::DATA;
inline constexpr const char* APP_COMPONENT = g::APP;
inline constexpr const char* MONOLITH = g::SCENE;
inline constexpr const char* MONO_SINGLETON_SELFG = g::SCENE;
inline constexpr const char* SLOT_ENGINE = g::DATA;
inline constexpr const char* LEVEL_DEFINITION = g::DATA;
inline constexpr const char* DEEPLINK = g::DATA;
inline constexpr const char* GOALS = g::UI;
inline constexpr const char* LEVEL_MANAGER = g::SCENE;
inline constexpr const char* VIRAL_POPUPS = g::UI;
inline constexpr const char* TOURNAMENT = g::UI;
inline constexpr const char* NOTIFICATION_CENTER = g::SCENE;
inline constexpr const char* GAME_CONTROL_UI = g::UI;
inline constexpr const char* AD_WRAPPER = "AD_WRAPPER";
inline constexpr const char* PURCHASE_COMPONENT = g::UI;
inline constexpr const char* LAYOUT = g::SCENE;
inline constexpr const char* FEATURE_LOCKER = "FEATURE_LOCKER";
inline constexpr const char* BONUS_SPINS = "BONUS_SPINS";
inline constexpr const char* PURCHASE = "PURCHASE";
inline constexpr const char* CANVAS_UI = "CANVAS_UI";
} // namespace s

namespace dev { // who a line is for
inline constexpr const char* NA = "NA";
}

inline const std::vector<std::string> projectFilters = {
    g::UI, g::APP, g::DATA, g::LOCALIZATION, g::SCENE, g::COMMUNICATION, s::CANVAS_UI};
} // namespace DFilters

// The log with labels: each line tells its filter and the developer it is meant for. Only errors are always
// written; other lines wait for their filter to be switched on in `typeList`.
class D {
public:
    static constexpr const char* vWarn = "warn";
    static constexpr const char* vError = "error";

    // `strings` are values of any kind that has a text.
    template <class... T>
    static void LogClientError(const std::string& developer, const std::string& filter, const Object* context,
                               const T&... strings)
    {
        LogOut(prefix(filter, developer) + joined(strings...), vError, context);
    }

    // Nothing in the game uses these.
    static constexpr const char* vLog = "log";
    static std::vector<std::string> typeList;
    template <class... T> static void LogS(const T&... strings)
    {
        Log(DFilters::dev::NA, DFilters::DEFAULT, vLog, nullptr, strings...);
    }
    template <class... T>
    static void Log(const std::string& developer, const std::string& filter, const std::string& visualType,
                    const Object* context, const T&... strings)
    {
        if (allow(filter)) LogOut(prefix(filter, developer) + joined(strings...), visualType, context);
    }
    template <class... T>
    static void LogB(const std::string& developer, const std::string& filter, const std::string& visualType,
                     bool show, const Object* context, const T&... strings)
    {
        if (show) Log(developer, filter, visualType, context, strings...);
    }
    // The format holds {0}, {1} … for the strings.
    template <class... T>
    static void LogF(const std::string& developer, const std::string& filter, const std::string& visualType,
                     const std::string& format, const Object* context, const T&... strings)
    {
        if (allow(filter))
            LogOut(formatText(prefix(filter, developer) + format, strings...), visualType, context);
    }
    // The callback is only asked when the line is written.
    static void LogC(const std::function<std::string()>& text, const std::string& developer,
                     const std::string& filter, const std::string& visualType, const Object* context);
    static void LogC(const std::string& format, const std::function<std::string()>& text,
                     const std::string& developer, const std::string& filter, const std::string& visualType,
                     const Object* context);

private:
    static bool allow(const std::string& filter);
    static void LogOut(const std::string& text, const std::string& visualType, const Object* context);
    static std::string prefix(const std::string& filter, const std::string& developer)
    {
        return filter + " : " + developer + " : ";
    }
    template <class... T> static std::string joined(const T&... strings)
    {
        return (std::string() + ... + toText(strings));
    }
};

namespace PrettyPrint {
// Indented text for people. Texts stand in it as they are, without escapes; `types` names the kinds of the
// other values.
std::string printJSON(const Json& obj, bool types = false, bool singleLine = false);
}
