#pragma once

#include "games/number_puzzle/board/cell.h"
#include "games/number_puzzle/board/number_pad.h"

#include "presentation/kit/pieces.h"

class GridLayout;

// The pictures of a cell's states and of the light over it. Corner cells are rounded at the upper left and
// mirrored for the other corners of their box.
inline constexpr std::array<const char*, 6> squareSprites{"ui/shape/square", "ui/shape/square",
                                                          "ui/shape/square", "ui/shape/square",
                                                          "ui/shape/square", "ui/shape/square"};
inline constexpr std::array<const char*, 6> cornerSprites{"ui/shape/corner", "ui/shape/corner",
                                                          "ui/shape/corner", "ui/shape/corner",
                                                          "ui/shape/corner", "ui/shape/corner"};

// Shows whether a number is selected.
class NumberButtonLook : public MyToggleButtonChange {
public:
    TileLook tile;
    void DoChange(bool isOn) override;
};

GridLayout& addBox(SceneObject& board, const std::string& name);
NumbrelleCell& addCell(SceneObject& box, const std::string& name);
NumbrelleNumberButton& addNumberButton(SceneObject& pad, const std::string& name);
NumbrelleAutofillParticles& addAutofillEffect(SceneObject& parent);
