// Lets the test driver open any window by itself.
#include "engine/drive/driver.h"
#include "presentation/windows/window_manager.h"

static std::string open(const std::vector<std::string>& words, std::ostream&)
{
    if (words.empty())
        return "window needs the name of one";
    return showWindow(words[0]) ? "" : "there is no window " + words[0];
}
static const DriveCommand openWindow{"window", "NAME: queues a window, such as LVMenuPopup", open};
