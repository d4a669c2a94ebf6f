/*
 * Makes an empty one-line text that keeps its font size and takes its width from its content.
 */
#include "presentation/kit/amount.h"

#include "engine/ui/layout.h"

Text& addAmount(SceneObject& row, float height)
{
    Text& amount = addWords(row, "", height);
    amount.setBestFit(false);
    amount.setWrapping(false);
    auto& fit = amount.object().add<FitContent>();
    fit.width = true;
    return amount;
}
