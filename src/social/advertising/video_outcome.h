#pragma once

#include "engine/draw/image.h"
#include "presentation/kit/card.h"
#include "presentation/widgets/networked_button.h"
#include "social/coin_prize.h"

// What stands on the cards after a video for coins. The owner has a field for each piece that it controls.

template <class Owner> UGUINetworkedButton& addVideoRegrets(SceneObject& card, Owner& owner)
{
    addParagraph(
        card, {"video_not_watched", "The video ended too early. Watch it to the end to get your coins!"}, 48);
    auto& again = addNetworkedButton(card, {"try_again_upper", "TRY AGAIN"});
    owner.Button_WatchAnother = again;
    owner.Button_Close_Sorry = addButton(card, {"no_thanks_upper", "NO THANKS"}, ButtonKind::Secondary);
    return again;
}

// Returns the coins, from where they fly.
template <class Owner> Image& addVideoThanks(SceneObject& card, Owner& owner)
{
    owner.message_thankYou = addParagraph(card, {"thank_you_e_upper", "THANK YOU!"}, 56);
    const CoinPrize prize = addCoinPrize(card);
    owner.coin_amount = prize.amount;
    owner.Button_CollectHint = addButton(card, {"collect_upper", "COLLECT"});
    return prize.coins;
}
