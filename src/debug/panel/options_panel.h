#pragma once

#include "core/mono_singleton.h"
#include "debug/panel/option_page.h"

#include <string>
#include <vector>

class Text;

// The debug panel, in which developers steer the running app. A double tap on the small tab at the left edge
// of the screen opens it. It lies over everything and outlives all scenes.
//
// Without a panel, as on the devices of players, its functions do nothing.
class OptionsPanel : public MonoSingleton<OptionsPanel> {
public:
    static constexpr const char* triggerTag = "DebugPanelTrigger";

    static void init(); // there is one from now on
    static void show();
    static void hide();

    // The pages whose rows it shows; the options lead from one to the next.
    static void add(OptionPage& page);
    static void remove(OptionPage& page);
    static bool shows(const OptionPage& page);
    static const OptionPage* page(); // the first of them

    static void clearPins(); // the rows that stay on the screen while the panel is hidden

    // What the system tab tells about the app.
    struct Information {
        std::string label, value, category;
    };
    static void addInformation(const std::string& label, const std::string& value,
                               const std::string& category);

    void onCreate() override;

    // Nothing in the game uses these.
    static bool visible();
    static const std::vector<Information>& information();
    // Rows that stay on the screen while the panel is hidden.
    static void pinGroup(const std::string& heading);

private:
    std::vector<OptionPage*> pages;
    std::vector<Information> infos;
    std::vector<OptionRow> pinned;
    Ref<SceneObject> window, list, pins;
    bool systemTab = false;
    bool stale = false; // its rows are built anew before the next frame

    void open(bool system);
    void rebuild();
    void rebuildPins();
    void onLateFrame() override;
};
