/*
 * Adds two looks to the basic cell, a plainer tile and a highlight, and defines the templates for
 * the letter cells and blank squares of the grid. The cell template stores both pictures in the
 * component, and RecolorCell and GetHighlightChild take them from there when they are needed.
 */
#include "crossword/board/cells/quendle_cell.h"

#include "crossword/board/cells/tiles.h"
#include "engine/scene/template.h"
#include "presentation/kit/pieces.h"

void QuendleCell::RecolorCell() { letterGroup->get<Image>()->setPicture(alternativeSprite.get()); }

void QuendleCell::SetPickerHintSpriteSwap(bool state)
{
    Cell::SetPickerHintSpriteSwap(state);
    // The sense is reversed: false marks the picked cell, so that is when the light goes on.
    GetHighlightChild().setActive(!state);
}

SceneObject& QuendleCell::GetHighlightChild()
{
    if (!highlightChild) {
        // Measured once, at the first use: a cell of 80 gets a light of 92, which reaches 6 units
        // beyond each edge.
        SceneObject& made = addArea(object(), "highlight", {middle, {}, transform().size() * 1.15f});
        Image& light = made.add<Image>();
        light.setPicture(highlightSprite.get());
        light.takesInput = false;
        highlightChild = made;
    }
    return *highlightChild;
}

static const Template quendleCell{"game/Quendle/tiles/Cell", [](SceneObject& object) {
                                      auto& made = object.add<QuendleCell>();
                                      // A tile of 72 in a cell of 80 leaves 4 units free on each
                                      // side.
                                      dressCell(object, made, "tile/grid_empty", 72);
                                      made.alternativeSprite = skin("tile/small");
                                      made.highlightSprite = skin("tile/picked");
                                  }};

static const Template blank{"game/Quendle/tiles/EmptyCell", [](SceneObject& object) {
                                object.transform().setSize({Cell::designSize, Cell::designSize});
                                Image& ground = object.add<Image>();
                                ground.setPicture(skin("tile/grid_blank"));
                                ground.takesInput = false;
                            }};
