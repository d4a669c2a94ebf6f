/*
 * Lifts the lower edge of a screen's content by the height of the banner, once at creation and
 * again whenever the banner is toggled or its canvas resized.
 */
#include "social/advertising/resize_for_banner_ads.h"

#include "core/notification_center.h"
#include "engine/draw/canvas.h"
#include "presentation/kit/pieces.h"
#include "social/advertising/ads.h"

void ResizeForBannerAds::onCreate()
{
    NotificationCenter::DefaultCenter().AddObserver(*this, AdsUIController::Event_OnCanvasResized);
    AdsUIController::Instance()->onAdToggled.add(*this, &ResizeForBannerAds::resize);
    resize();
}

void ResizeForBannerAds::receivers(Receivers& on)
{
    on(AdsUIController::Event_OnCanvasResized, &ResizeForBannerAds::resize);
}

// The banner lies on a canvas of its own, which may have another scale.
void ResizeForBannerAds::resize()
{
    const auto& ads = *AdsUIController::Instance();
    // Stays 0 without an active banner, which gives the content its full height back. A banner 90
    // high on a canvas of 1200 covers 180 on one of 2400.
    float covered = 0;
    if (ads.adsRegion && ads.adsRegion->active())
        covered = ads.GetHeight() * transform().size().y / Canvas::of(*ads.adsRegion)->size().y;
    contentRT->transform().setOffsets({0, covered}, contentRT->transform().offsetMax());
}

SceneObject& addAreaAboveBanner(SceneObject& canvas)
{
    SceneObject& content = addFilling(canvas, "Above Banner");
    // contentRT must be set before onCreate() runs, because that calls resize(), which uses it
    // unchecked.
    canvas.add<ResizeForBannerAds>().contentRT = content;
    return content;
}
