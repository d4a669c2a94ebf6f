#pragma once

#include <string>
#include <vector>

// System information about the device. Read from the computer at the first question; start-up and tests may
// set any of it. The app is made for Android, so the system names itself as one.
struct Device {
    std::string model;
    std::string system;
    std::string locale; // "es-MX"
    std::string id;     // empty: the one that belongs to the data folder
    std::string appVersion = "1.0.0";
    std::string processor;
    int processors = 0;
    int memory = 0; // megabytes
};

Device& device();

// Every data folder is a device of its own: its id is made the first time it is asked for.
std::string deviceId();

// "es_MX.UTF-8" is "es-MX"; a name without a language is "en-US".
std::string localeFromSystemName(const std::string& name);

// Whether the screen may dim and lock by itself while nobody touches it.
void keepScreenOn(bool on);

// The text that was copied last, in this program or another one. Without a screen there is only this one.
std::string clipboard();
void setClipboard(const std::string& text);

// Opens an address of the kinds http, https, mailto and sms in the program that the person uses for it.
// Refuses any other. Without a screen it is only noted down.
bool openAddress(const std::string& address);
extern std::vector<std::string> openedAddresses;
