#include "social/ads.h"

AdsUIController* AdsUIController::Instance()
{
    static AdsUIController controller;
    return &controller;
}
