#pragma once

#include "engine/base/values/decimal.h"
#include "engine/draw/text/text.h"
#include "engine/ui/selectable.h"

// A hint button: it shows what a hint costs and buys it. This one is for the plain hint.
class CRHHint : public Component {
public:
    Ref<Button> hintButton; // none: the one beside it
    Ref<Text> hintPriceText;

    virtual Decimal cost() const;
    void onCreate() override;
    void onFirstFrame() override;

protected:
    virtual void OpenHint();
};

// The button of the picker hint, for which the player chooses the slot.
class CRHHintPicker : public CRHHint {
public:
    Decimal cost() const override;

protected:
    void OpenHint() override;
};

// The button of the mega hint.
class CRHMegaHint : public CRHHint {
public:
    Decimal cost() const override;

protected:
    void OpenHint() override;
};
