// What the gallery shows of the level list and of definitions.
#include "debug/gallery/samples.h"
#include "engine/draw/canvas.h"
#include "engine/scene/template.h"
#include "levels/definitions/definition_window.h"
#include "levels/select/decorations.h"
#include "presentation/kit/pieces.h"

static void buildRows(SceneObject& stage)
{
    stage.transform().fillParent();
    auto& lines = stage.add<GridLinesEffect>();
    lines.canvasGroup = stage.add<CanvasGroup>();
    for (int i = 0; i < 4; i++) {
        // Shifted by 360, the four columns 240 apart stand evenly around the middle, at x -360,
        // -120, 120 and 360.
        SceneObject& row =
            addArea(stage, "Row", {middle, {static_cast<float>(i) * 240 - 360, 0}, {200, 1100}});
        GridLinesEffect::ImageRow images{row, {}};
        for (int k = 0; k < 5; k++) {
            // Tiles of 180 set 220 apart leave gaps of 40, so five of them take 4 * 220 + 180 =
            // 1060 of the row's 1100.
            Image& tile =
                addPicture(row, "shape/round", {top, {0, static_cast<float>(k) * -220}, {180, 180}});
            tile.setColor(palette().plate);
            images.images.push_back(tile);
        }
        lines.imageRows.push_back(std::move(images));
    }
}

static const Template lines{"kit/Gliding Rows", buildRows};

static void fillDefinition(SceneObject& window)
{
    auto& flyout = *window.get<FlyoutDefinition>();
    // The keys are read from the flyout's own members, so a change of their values needs no change
    // here.
    flyout.Init(Json::object(
        {{flyout.lookup, "LANTERN"},
         {flyout.category, "Noun"},
         {flyout.definition,
          "A lamp in a case of glass or paper that shields its flame and can be carried about."}}));
    // Sets both groups, so that the sample shows the text whichever of them the template has
    // switched on.
    flyout.definitionGroup->setActive(true);
    flyout.InternetConnectionGroup->setActive(false);
}
static const GallerySample definition{"DisplayWordDefinition", fillDefinition};
