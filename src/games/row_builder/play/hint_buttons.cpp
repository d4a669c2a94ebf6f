#include "games/row_builder/play/hint_buttons.h"

#include "app/app.h"
#include "engine/base/values/text.h"
#include "games/row_builder/play/cobblerush_controller.h"
#include "player/economy/game_econ.h"

static CRHGameMode& mode() { return CobblerushController::Instance()->CurrentGameMode(); }

void CRHHint::onCreate()
{
    if (!hintButton) hintButton = object().get<Button>();
    hintButton->clicked.add(*this, [this] { OpenHint(); });
}

void CRHHint::onFirstFrame() { hintPriceText->setText(toText(cost())); }

Decimal CRHHint::cost() const { return App::getGameEcon().HintCost(); }
Decimal CRHHintPicker::cost() const { return App::getGameEcon().HintPickerCost(); }
Decimal CRHMegaHint::cost() const { return App::getGameEcon().HintMEGACost(); }

void CRHHint::OpenHint() { mode().OnHintClicked(); }
void CRHHintPicker::OpenHint() { mode().OnPickerHintClicked(false); }
void CRHMegaHint::OpenHint() { mode().OnMegaHintClicked(); }
