/*
 * Tells whether the running device is on the company's lists, which are read from packaged JSON.
 * `Instance` loads them on first use, `CompanyDevice` compares them with the device's id and
 * address, and `AllowedId` puts the result into words. The `fields` functions tie the JSON keys to
 * the members.
 */
#include "core/company_devices.h"

#include "engine/base/resources.h"
#include "server/device/device_id_plugin.h"

#include <algorithm>

CompanyDevices& CompanyDevices::Instance()
{
    // The static is filled once, on the first call. If the file can't be loaded, the object stays
    // as it was constructed.
    static CompanyDevices lists = [] {
        CompanyDevices loaded;
        if (auto json = loadJson("data/Company_Devices")) fromJson(*json, loaded);
        return loaded;
    }();
    return lists;
}

// An empty id, which a device without an address has, is nobody's.
static bool lists(const std::vector<AllowedDevice>& devices, const std::string& id)
{
    return !id.empty() &&
           std::any_of(devices.begin(), devices.end(), [&](auto& device) { return device.id == id; });
}

bool CompanyDevices::CompanyDevice() const
{
    // The answer is worked out once and shared by all instances, so a later change to the lists
    // has no effect while `cached` is set.
    if (!CompanyDevicesHelper::cached) {
        CompanyDevicesHelper::cachedValue = lists(deviceIds, DeviceIdPlugin::GetDeviceId()) ||
                                            lists(allowedAddresses, toUpper(DeviceIdPlugin::GetMacAddress()));
        CompanyDevicesHelper::cached = true;
    }
    return CompanyDevicesHelper::cachedValue;
}

bool CompanyDevices::isLowEndDevice() const
{
    return std::count(lowEndDevices.begin(), lowEndDevices.end(), DeviceProperties::DeviceModel()) > 0;
}

std::string CompanyDevices::AllowedId()
{
    // The address is shown even if the device was recognised by its id.
    return Instance().CompanyDevice() ? "AllowedId: mac " + toUpper(DeviceIdPlugin::GetMacAddress())
                                      : "AllowedId: None";
}

void CompanyDevices::fields(FieldList<CompanyDevices>& field)
{
    field("allowedAddresses", &CompanyDevices::allowedAddresses);
    field("allowedIDFAs", &CompanyDevices::allowedIDFAs);
    field("deviceIds", &CompanyDevices::deviceIds);
    field("allowedEmails", &CompanyDevices::allowedEmails);
    field("lowEndDevices", &CompanyDevices::lowEndDevices);
}

// Only `id` takes part in the comparison.
void AllowedDevice::fields(FieldList<AllowedDevice>& field)
{
    field("id", &AllowedDevice::id);
    field("description", &AllowedDevice::description);
}
