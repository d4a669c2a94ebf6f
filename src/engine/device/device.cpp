/*
 * Describes the computer as a device and reaches its screen saver, clipboard and browser through
 * SDL. The description is filled once, at the first call of `device()`, and handed out by
 * reference, so whatever a caller sets is seen by all later ones. Functions that need SDL's video
 * check for it first and do without it when it isn't running.
 */
#include "engine/device/device.h"

#include "engine/base/log.h"
#include "engine/base/values/text.h"
#include "engine/storage/files.h"

#include <SDL.h>

#include <cstdlib>
#include <fstream>
#include <random>

std::vector<std::string> openedAddresses;

static std::string systemLocale()
{
    // `LC_ALL` overrules the others, and a variable that is set but empty counts as not set.
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(name); value && *value) return localeFromSystemName(value);
    return localeFromSystemName("");
}

static std::string processorName()
{
    std::ifstream info("/proc/cpuinfo");
    // The first processor's line stands for all. Where the file can't be opened the loop doesn't
    // run and the name is "unknown".
    for (std::string line; std::getline(info, line);)
        if (line.rfind("model name", 0) == 0 && line.find(": ") != std::string::npos)
            return line.substr(line.find(": ") + 2);
    return "unknown";
}

Device& device()
{
    static Device device{
        .model = "Lorvane Desktop",
        .system = "Android OS 13 / API-33",
        .locale = systemLocale(),
        .processor = processorName(),
        .processors = SDL_GetCPUCount(),
        .memory = SDL_GetSystemRAM(),
    };
    return device;
}

std::string deviceId()
{
    // An id that was set by hand wins and is not written to the folder.
    if (!device().id.empty()) return device().id;
    static constexpr const char* file = "device_id";
    // Read from the file at each call, so a change of data folder changes the id too. Trimming
    // takes off the line break written below.
    std::string id = trim(Folder(dataFolder()).read(file).value_or(""));
    if (id.empty()) {
        // Not from the game's random source: with the same seed two folders would be one player.
        std::random_device random;
        for (int i = 0; i < 16; i++) id += "0123456789abcdef"[random() % 16];
        Folder(dataFolder()).write(file, id + "\n");
    }
    return id;
}

std::string localeFromSystemName(const std::string& name)
{
    // Cuts off encoding and variant: "de_DE@euro" becomes "de_DE", then "de-DE". "C.UTF-8" leaves
    // "C", which is too short for a language and gives "en-US".
    std::string locale = name.substr(0, name.find_first_of(".@"));
    if (locale.size() < 2 || locale == "POSIX") return "en-US";
    if (size_t underscore = locale.find('_'); underscore != std::string::npos) locale[underscore] = '-';
    return locale;
}

void keepScreenOn(bool on)
{
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
    if (on)
        SDL_DisableScreenSaver();
    else
        SDL_EnableScreenSaver();
}

static std::string copied;

std::string clipboard()
{
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return copied;
    // SDL hands over a buffer that the caller must free, so the text is copied before it is
    // released.
    char* const text = SDL_GetClipboardText();
    const std::string found = text ? text : "";
    SDL_free(text);
    return found;
}

void setClipboard(const std::string& text)
{
    if (SDL_WasInit(SDL_INIT_VIDEO))
        SDL_SetClipboardText(text.c_str());
    else
        copied = text;
}

bool openAddress(const std::string& address)
{
    bool allowed = false;
    for (const char* kind : {"http://", "https://", "mailto:", "sms:"})
        allowed |= address.rfind(kind, 0) == 0;
    if (!allowed) {
        logWarning("Not opened, as it is no web, mail or message address: " +
                   address.substr(0, address.find(':')));
        return false;
    }
    // Noted before the attempt, so the list also holds addresses that SDL then fails to open.
    openedAddresses.push_back(address);
    const char* screen = SDL_GetCurrentVideoDriver();
    if (!screen || screen == std::string("offscreen") || screen == std::string("dummy")) return true;
    return SDL_OpenURL(address.c_str()) == 0;
}
