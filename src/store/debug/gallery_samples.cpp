/*
 * Adds the store to the gallery: opens it, lets it settle, takes its picture and closes it again.
 */
#include "debug/gallery/samples.h"
#include "store/windows/store_controller.h"

static void visitStore(GalleryTour::Visitor& gallery)
{
    GameStoreManager::Instance()->ShowStore({});
    gallery.pass(2);
    gallery.take("scene Store");
    GameStoreManager::Instance()->HandleStoreClose(false, false);
    gallery.pass(1);
}
static const GalleryTour storeTour{"scene Store", visitStore};
