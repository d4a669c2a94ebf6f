/*
 * Fills two pages: one for the waterfall sale of the store, and one with a button that resets
 * invitations through a server request. The sale manager is looked up at each use and may be
 * absent.
 */
#include "debug/pages/player/store.h"

#include "app/app.h"
#include "debug/debug_panel.h"
#include "debug/pages/common_rows.h"
#include "player/player.h"
#include "server/api/json_api_requester.h"
#include "store/offers/waterfall_sale.h"

DebugOptions_Store::DebugOptions_Store()
{
    addBack("Store");
    // Without a sale manager the switch reads as off, and turning it on changes nothing.
    auto inMinutes = [] {
        auto sale = LVWaterfallSaleManager::Instance();
        return sale && sale->QAHACK_UseMinutes();
    };
    auto setInMinutes = [](bool on) {
        if (auto sale = LVWaterfallSaleManager::Instance()) sale->setQAHACK_UseMinutes(on);
        // Makes the row read the manager again, so it shows what was really stored.
        NotifyPropertyChanged("WaterFallUseMinutes");
    };
    add("Waterfall Sale", {{"WaterFallUseMinutes", "WaterFallUseMinutes", 10, Turns{inMinutes, setInMinutes}},
                           {"WaterfallSaleHUD", "Waterfall HUD", 202,
                            readOut("Waterfall HUD", DebugPanelInstantiator::GetWaterfallSaleInfo)}});
}

DebugOptions_Resets::DebugOptions_Resets()
{
    addBackToMain("Resets");
    auto resetInvites = [] {
        // The player's id is filled in at the press: for id 42 the path is
        // /api/word/resets/42/recruits.
        App::ApiRequester()->DoPost(formatText("/api/word/resets/{0}/recruits", App::Player()->id), {}, {},
                                    10);
    };
    add("Friend Inviter", {{"ResetInvites", "Reset Invites", 0, resetInvites}});
}
