#pragma once

#include "engine/base/json/fields.h"

#include <string>
#include <vector>

// A device on one of the lists of developer devices.
struct AllowedDevice {
    std::string id;
    std::string description; // for people

    static void fields(FieldList<AllowedDevice>& field);
};

// Caches whether this is a developer device, since that is asked all the time.
struct CompanyDevicesHelper {
    static inline bool cached = false;
    static inline bool cachedValue = false;
};

// The makers' own test devices, on which the debug tools are open, as listed in content/data/Company_Devices.
// Without a list no device is one.
//     if (CompanyDevices::Instance().CompanyDevice()) …
class CompanyDevices {
public:
    static inline bool TrackingAllowed = false; // shown and switched by the debug panel

    std::vector<AllowedDevice> allowedAddresses; // network addresses in upper case
    std::vector<AllowedDevice> allowedIDFAs;
    std::vector<AllowedDevice> deviceIds; // as DeviceIdPlugin gives them
    std::vector<std::string> allowedEmails;
    std::vector<std::string> lowEndDevices; // names of models

    static CompanyDevices& Instance();
    bool CompanyDevice() const; // found out once in a run of the program
    bool isLowEndDevice() const;
    static void SwitchDevice() { TrackingAllowed = !TrackingAllowed; }

    static void fields(FieldList<CompanyDevices>& field);

    // Nothing in the game uses these.
    bool isRunningOutOfMemory() const { return false; }
    static std::string AllowedId();
};
