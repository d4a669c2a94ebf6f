/*
 * Finds the drawer on its own object, unless one is set, and on the first frame gives the line a
 * canvas that sorts separately.
 */
#include "crossword/wheel/line_keyboard_input.h"

#include "crossword/wheel/line_drawer.h"
#include "engine/draw/canvas.h"
#include "engine/draw/line.h"

void LineKeyboardInput::onCreate()
{
    if (!lineDrawer) lineDrawer = object().get<LineDrawer>();
}

void LineKeyboardInput::onFirstFrame()
{
    auto& layer = lineDrawer->lineRenderer->object().getOrAdd<Canvas>();
    layer.ownSorting = true;
    layer.sortingLayer = "MyLineRenderer";
}
