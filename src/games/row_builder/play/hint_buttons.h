#pragma once

#include "engine/base/values/decimal.h"
#include "engine/draw/text/text.h"
#include "engine/ui/selectable.h"

// Buttons that show what a hint costs and buy it.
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

class CRHHintPicker : public CRHHint {
public:
    Decimal cost() const override;

protected:
    void OpenHint() override;
};

class CRHMegaHint : public CRHHint {
public:
    Decimal cost() const override;

protected:
    void OpenHint() override;
};
