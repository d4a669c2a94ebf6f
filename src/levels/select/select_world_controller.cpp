/*
 * Opens the level map at the player's place and builds its window from code. Once the level data
 * is ready, open() copies the player's world and chapter into the selection, has the chapter and
 * level pages load, and turns to the levels. The templates below give those pages what they need
 * beforehand: the row template, the scroll view, the canvas group and the titles. After that,
 * clicks in the rows change the selection through the controller's setters.
 */
#include "levels/select/select_world_controller.h"

#include "crossword/board/cells/cell.h"
#include "engine/draw/canvas.h"
#include "engine/ui/fields.h"
#include "engine/ui/layout.h"
#include "levels/content/mrl_data_parser.h"
#include "levels/prefs.h"
#include "levels/select/select_grids.h"
#include "presentation/widgets/snap_scroll.h"
#include "presentation/windows/window_template.h"

// Loading is a routine because the level data may not be ready by the first frame.
void LVSelectWorldController::onFirstFrame() { startRoutine(open()); }

Routine LVSelectWorldController::open()
{
    const auto levels = MRLDataParser::Instance();
    // Without a parser the wait ends at once and the next line gives up, which leaves the chapter
    // and level lists at the alpha of 0 they are built with.
    co_await until([&] { return !levels || levels->HasInitialized(); });
    if (!levels) co_return;
    // Both must be set before the grids load: these compare them with what they show and take
    // their titles from them. While they are still -1 they equal a grid's initial values, and the
    // grid would take itself for loaded.
    selectedWorld = Prefs::currentWorld();
    selectedChapter = Prefs::currentChapter();
    if (chapterGrid) chapterGrid->LoadAndSetupLevels(Prefs::currentWorld());
    levelGrid->LoadAndSetupLevels(Prefs::currentWorld(), Prefs::currentChapter());
    // Pages count from 0 in the order build() adds them: worlds, chapters, levels.
    if (pageController) pageController->SetPage(2);
}

// ----------------------------------------------------------------------------------------------- templates

namespace {
constexpr float width = 828, letterSize = 66;

// Lays out what both kinds of row share. The picture is 8 lower than the row, which leaves a gap
// between neighbours: a row of 128 shows a shape of 120.
LVLevelSelectGridItem& dressItem(SceneObject& row, float height)
{
    row.transform().setSize({width, height});
    auto& item = row.add<LVLevelSelectGridItem>();
    item.canvasGroup = row.add<CanvasGroup>();
    item.lockedAlpha = 0.7f;
    item.bg = addPicture(row, "shape/round", {middle, {}, {width, height - 8}});
    item.titleLabel = addWords(row, "", 46, {leftEdge, {40, 0}, {width - 200, 64}});
    item.titleLabel->setAlign(TextAlign::Left);
    return item;
}

// The whole row turns the page.
void buildChoice(SceneObject& row)
{
    LVLevelSelectGridItem& item = dressItem(row, 128);
    item.button = row.add<Button>();
    item.button->target = item.bg;
    // SetBGColor owns the picture's colour, so the button must not tint it when pressed.
    item.button->transition = Selectable::Transition::None;
    addIcon(row, "arrow_right", 56, palette().ink, {width / 2 - 60, 0});
}
const Template choice{"game/shared/ui/parts/SelectItem", buildChoice};

// Only the round button starts a level, not the row. It and the check mark share the right side,
// and SetBGColor shows one of them at most.
void buildLevel(SceneObject& row)
{
    LVLevelSelectGridItem& item = dressItem(row, 184);
    item.titleLabel->transform().place({0, 1}, {40, -20}, {width - 240, 60});
    SceneObject& letters = addArea(row, "Letters", {bottomLeft, {40, 26}, {560, letterSize}});
    // Touches pass through the letters, so they don't get in the way of what lies beneath.
    letters.add<CanvasGroup>().blocksInput = false;
    const Template* cell = Template::find("game/shared/tiles/Cell");
    // Nine cells are the most a row shows. If the cell template isn't found the row has none, and
    // showLetters then has nothing to fill.
    for (int i = 0; cell && i < 9; i++) {
        SceneObject& letter = cell->copy(&letters);
        // Cell centres lie at 66 * (i + 0.5), so at 33, 99, 165 and on. The position is set again
        // after the pivot moves to the middle, so that it means the centre, about which
        // showLetters tilts the cell.
        letter.transform().place(leftEdge, {letterSize * (static_cast<float>(i) + 0.5f), 0},
                                 letter.transform().size());
        letter.transform().setPivot(middle);
        letter.transform().setAnchoredPosition({letterSize * (static_cast<float>(i) + 0.5f), 0});
        // Brings a cell from its design size to 94% of its slot, about 62 of 66, so that tilted
        // neighbours have some room.
        letter.transform().setScale(letterSize * 0.94f / Cell::designSize);
        item.cells.push_back(letter.get<Cell>());
    }
    item.check = addIcon(row, "check", 76, palette().accent, {width / 2 - 90, 0}).object();
    item.button = addRoundButton(row, "play", {rightEdge, {-36, 0}, {120, 120}});
}
const Template levelItem{"game/shared/ui/parts/SelectLevelItem", buildLevel};

SceneObject& addPageArea(SceneObject& pages, const std::string& name, Ref<Text>& title)
{
    SceneObject& page = addFilling(pages, name);
    title = addWords(page, "", 52, {top, {0, -8}, {width - 260, 76}});
    return page;
}

// The list below the title; `foot` is kept free beneath it.
void addItems(SceneObject& page, SelectPage& grid, const Template& item, float height)
{
    grid.canvasGroup = page.add<CanvasGroup>();
    // Hidden until the list is filled and SetCanvasAlpha(true) shows it at the right place.
    grid.canvasGroup->setAlpha(0);
    SceneObject& list = addList(page, {top, {0, -110}, {width, height}}, 18);
    grid.gridRootTransform = list;
    grid.scroll = list.parent()->get<ScrollView>();
    grid.memberItemTemplate = item.path();
}

void build(SceneObject& window, LVSelectWorldController& map)
{
    // Done and locked rows share one colour; the locked ones differ by the alpha of 0.7 from
    // dressItem.
    map.unlockedColor = map.lockedColor = lerp(palette().button, palette().lip, 0.25f);
    map.currentColor = palette().accent;
    Card card = addWindowCard(window, {"levels_upper", "LEVELS"}, 960);
    constexpr float height = 1220;
    SceneObject& view = addArea(card, "Pages", {middle, {}, {width, height}});
    view.add<ClipRect>().margins = {-14, -24, -14, 0};
    auto& pages = view.add<SnapScrollRect>();
    map.pageController = pages;
    pages.content = addFilling(view, "Content");

    Ref<Text> worldTitle;
    SceneObject& worlds = addPageArea(*pages.content, "Worlds", worldTitle);
    Words("worlds_upper", "WORLDS").putOn(*worldTitle);
    SceneObject& first = choice.copy(&worlds);
    first.transform().place(top, {0, -110}, {width, 128});
    // A single row, which the grid sets up as world 0 when it is enabled.
    worlds.add<LVWorldSelectGrid>().items = {first.get<LVLevelSelectGridItem>()};

    Ref<Text> chapterTitle;
    SceneObject& chapters = addPageArea(*pages.content, "Chapters", chapterTitle);
    map.chapterGrid = chapters.add<LVChapterSelectGrid>();
    map.chapterGrid->title = chapterTitle;
    addItems(chapters, *map.chapterGrid, choice, height - 120);

    Ref<Text> levelTitle;
    SceneObject& levels = addPageArea(*pages.content, "Levels", levelTitle);
    map.levelGrid = levels.add<LVLevelSelectGrid>();
    map.levelGrid->title = levelTitle;
    // The list starts 110 below the top and is 1220 - 268 = 952 high, so it ends at 1062. The
    // panel beneath starts at 1220 - 10 - 120 = 1090, which leaves 28 between them.
    addItems(levels, *map.levelGrid, levelItem, height - 268);
    SceneObject& next = addPicture(levels, "panel/row", {bottom, {0, 10}, {width, 120}}).object();
    map.levelGrid->titleNext = addWords(next, "", 40, {leftEdge, {36, 0}, {330, 60}});
    map.levelGrid->titleNext->setAlign(TextAlign::Left);
    map.levelGrid->nextUnlock = addWords(next, "", 34, {rightEdge, {-36, 0}, {420, 60}});
    map.levelGrid->nextUnlock->setAlign(TextAlign::Right);

    // The worlds are the first page and get no way back.
    for (SceneObject* page : {&chapters, &levels})
        addRoundButton(*page, "arrow_left", {topLeft, {8, 4}, {92, 92}})
            .clicked.add(pages, &SnapScrollRect::PreviousPage);
}
const WindowTemplate<LVSelectWorldController> mapWindow{build, [](LVSelectWorldController&) {}};
} // namespace
