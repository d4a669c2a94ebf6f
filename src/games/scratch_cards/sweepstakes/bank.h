#pragma once

#include "core/mono_singleton.h"
#include "engine/base/json/json.h"
#include "engine/base/values/decimal.h"

#include <functional>
#include <optional>
#include <vector>

class Image;
class Particles;
class Picture;
class Text;
class TweenCoinsText;

// "$" and the amount as the economy writes money.
std::string moneyText(const Decimal& dollars);

// The two currencies as screens and windows know them. Scratch cash buys cards; real cash is what the player
// has won.
class ScratchcardUIController : public MonoSingletonSelfGenerating<ScratchcardUIController> {
public:
    static Decimal ScratchCash(); // dollars
    static Decimal RealCash();
    static int RateReward(); // cents of scratch cash
    // `ended` hears whether the server has paid.
    static void VideoSuccessfullyWatched(std::function<void(bool granted)> ended = {});
    static void GrantRateReward(std::function<void(bool granted)> ended = {});

    // Nothing in the game uses this.
    static std::optional<std::vector<Json>> ScratchCardEntryCostMap();
};

namespace ScratcherGame {

enum class ScratchCurrencyTypes { scratchCash = 0, realCash = 1 };

// A display of one currency, which counts up when something is won; the more, the more sparks.
class ScratcherBankController : public Component {
public:
    Ref<TweenCoinsText> myText;
    ScratchCurrencyTypes currencyToShow = ScratchCurrencyTypes::scratchCash;
    Ref<Picture> bankSprite, cashSprite;
    Ref<Image> cashTypeImage;
    Ref<Particles> mySystem;

    void DisplayBankValue();
    void display(const Decimal& dollars); // another amount than the balance, to count up from
    void CollectCash(const Decimal& newCashValue);
    static float rateFor(const Decimal& gain); // particles a second

    void onEnable() override;

private:
    Decimal currentCashValue;
};

} // namespace ScratcherGame

// A label with the balance of one currency, scratch cash unless set otherwise. It is refreshed when enabled.
class GLXCurrencyDisplay : public Component {
public:
    enum class CurrencyTypes { ScratchCash = 0, RealCash = 1 };
    CurrencyTypes myType = CurrencyTypes::ScratchCash;
    Ref<Text> cashAmountLabel;
    Ref<SceneObject> bankIcon, cashIcon;
    void RefreshCurrency() { onEnable(); }
    void onEnable() override;
};

// The price on the play button.
class GLXEntryCostDisplay : public Component {
public:
    Ref<Text> scratchCardPlayAmount;
    void SetCurrentCost(const Decimal& cost);
    void onEnable() override { SetCurrentCost(0); }
};

// A plate with an icon and an amount.
ScratcherGame::ScratcherBankController&
addBank(SceneObject& parent, ScratcherGame::ScratchCurrencyTypes currency, Vec2 position = {});
