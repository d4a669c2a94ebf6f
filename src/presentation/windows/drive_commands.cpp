// Lets the test driver open any window by itself, and give the app's own another size.
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "engine/draw/output/display.h"
#include "engine/drive/driver.h"
#include "presentation/windows/window_manager.h"

// The commands answer with a message when they can't do their work, and with an empty string when
// they did it.
static std::string open(const std::vector<std::string>& words, std::ostream&)
{
    if (words.empty()) return "window needs the name of one";
    return showWindow(words[0]) ? "" : "there is no window " + words[0];
}
static const DriveCommand openWindow{"window", "NAME: queues a window, such as LVMenuPopup", open};

static std::string resize(const std::vector<std::string>& words, std::ostream&)
{
    // A wrong number of words or an unreadable number becomes 0, which the range check below
    // refuses, so one message covers these cases.
    const int width = words.size() == 2 ? parseInt(words[0]).value_or(0) : 0;
    const int height = words.size() == 2 ? parseInt(words[1]).value_or(0) : 0;
    // Both sides must lie between 100 and 8000, ends included: 100 by 8000 passes, 99 by 600
    // doesn't.
    if (std::min(width, height) < 100 || std::max(width, height) > 8000)
        return "resize needs a width and a height";
    Display::current()->setSize(width, height);
    return "";
}
static const DriveCommand resizeWindow{"resize", "WIDTH HEIGHT: as if the window's corner were dragged",
                                       resize};

static std::string useProcessor(const std::vector<std::string>&, std::ostream&)
{
    // The answer depends on whether the display reports that the move succeeded.
    return Display::current()->moveToProcessor() ? "" : "there is no screen with a graphics processor";
}
static const DriveCommand processor{"processor", "draws with the graphics processor from now on, in a window",
                                    useProcessor};
