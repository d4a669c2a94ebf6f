/*
 * Makes the developers' windows and one of them, a list of word categories that starts a level
 * from the one pressed. The manager's loader takes templates from ui/debug, and build is
 * registered here as the template of CategorySelectDebug. Its buttons are made when the window is
 * enabled with level data at hand, and they stay from then on.
 */
#include "games/word_search/debug/category_select.h"

#include "engine/draw/canvas.h"
#include "games/word_search/play/word_search_controller.h"
#include "games/word_search/rules/tdb_data_parser.h"
#include "presentation/kit/card.h"

using namespace WordSearch;

namespace {
void build(SceneObject& root)
{
    root.transform().fillParent();
    root.add<Image>().setColor({0.06f, 0.05f, 0.12f, 0.94f});
    auto& window = root.add<CategorySelectDebug>();
    addRoundButton(root, "close", {topRight, {-30, -40}, {100, 100}}).clicked.add(window, [&root] {
        root.setActive(false);
    });
    SceneObject& list = addList(root, {middle, {}, {900, 1600}});
    list.parent()->transform().fillParent(90, 170, 90, 30);
    window.CategoriessGrid = list;
}
const Template window{"game/shared/ui/debug/CategorySelectDebug", build};
}

TemplatesFromFolder& DebugWindowManager::loader()
{
    if (!TemplatesLoader) {
        auto& canvas = object().getOrAdd<Canvas>();
        canvas.sortingLayer = "Foreground";
        canvas.order = 1800;
        TemplatesLoader = object().getOrAdd<TemplatesFromFolder>();
        TemplatesLoader->folder = "ui/debug";
    }
    return *TemplatesLoader;
}

void CategorySelectDebug::onEnable()
{
    // Without the parser the flag stays false, so the next enabling tries again; once it is set,
    // reopening adds no second set of buttons.
    if (initialized || !TDBDataParser::Instance()) return;
    initialized = true;
    for (const std::string& category : TDBDataParser::Instance()->GetAllCategoriesIds())
        addButton(*CategoriessGrid, category, ButtonKind::Secondary, {middle, {}, {860, 92}})
            .clicked.add(*this, [this, category] { CreateNewLevel(category); });
}

void CategorySelectDebug::CreateNewLevel(const std::string& category)
{
    auto game = WordSearchController::Instance();
    // Without a word search controller the window stays open.
    if (!game) return;
    game->StartLevel(TDBDataParser::Instance()->DebugGetLevelForCategory(category));
    object().setActive(false);
}
