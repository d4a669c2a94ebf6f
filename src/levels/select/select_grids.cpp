/*
 * Fills the rows of the level map and scrolls its pages to where the player is. A row is set up
 * from a kind and an index; it takes its look from the progress in Prefs and its click handlers
 * from the kind. A click on a world or chapter writes the choice into LVSelectWorldController, has
 * the next page load and turns to it, while a click on a level starts the game. The chapter and
 * level pages remember what they show and compare it with the controller's selection, so that
 * selection must be set before LoadAndSetupLevels is called.
 */
#include "levels/select/select_grids.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "crossword/board/cells/cell.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/ui/fields.h"
#include "engine/ui/layout.h"
#include "levels/content/mrl_data_parser.h"
#include "levels/prefs.h"
#include "levels/select/select_world_controller.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/palette.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/snap_scroll.h"

#include <algorithm>

// Dereferences the instance without a check, so the map's controller has to exist before a row or
// page uses it.
static LVSelectWorldController& controller() { return *LVSelectWorldController::Instance(); }

// --------------------------------------------------------------------------------------------------- items

void LVLevelSelectGridItem::SetupGridItem(ChapterOrLevel type, int index)
{
    // Lists pass -1 for rows they have no content for. Such a row is switched off and keeps its
    // old index, text and handlers.
    object().setActive(index >= 0);
    if (index < 0) return;
    _index = index;
    SetBGColor(type);
    // Rows are set up again for other content, so without this the old handlers would pile up and
    // one tap would turn several pages.
    button->clicked.clear();
    auto turnPage = [] {
        if (auto* pages = controller().PageController()) pages->NextPage();
    };
    if (type == ChapterOrLevel::world) {
        titleLabel->setText(formatText(Localization::Localize("world_#", "World {0}"), index));
        // Added ahead of turnPage, so that the choice is stored and the chapters are loading when
        // the page turns.
        button->clicked.add(*this, &LVLevelSelectGridItem::OnClick_WorldButton);
        button->clicked.add(*this, turnPage);
    } else if (type == ChapterOrLevel::chapter) {
        titleLabel->setText(formatText(Localization::Localize("chapter_#", "Chapter {0}"), index + 1));
        button->clicked.add(*this, &LVLevelSelectGridItem::OnClick_ChapterButton);
        button->clicked.add(*this, turnPage);
    } else {
        const auto levels = MRLDataParser::Instance();
        GameLevel level = levels->GetGameLevelByIndex(controller().SelectedChapter(), index);
        // A level without a name gets its number from its place: with a first level of 41, index 3
        // becomes "44".
        if (level.levelName.empty()) // past the packaged ones
            level.levelName = toText(levels->GetCurrentChapterFirstLevel() + index);
        titleLabel->setText(formatText(Localization::Localize("level_#", "Level {0}"), level.levelName));
        showLetters(level.word);
        button->clicked.add(*this, &LVLevelSelectGridItem::OnClick_LevelButton);
    }
}

// Spreads the letters of a word such as "A|B|C" over the row's cells: three cells show them in
// random order, the rest are hidden. Letters beyond the number of cells are dropped.
void LVLevelSelectGridItem::showLetters(const std::string& word)
{
    Random dice;
    std::vector<std::string> letters = split(trim(word), "|");
    // An empty word would otherwise leave one blank cell showing.
    std::erase(letters, "");
    dice.shuffle(letters);
    for (size_t i = 0; i < cells.size(); i++) {
        cells[i]->object().setActive(i < letters.size());
        cells[i]->letter = i < letters.size() ? letters[i] : "";
        cells[i]->SetAndShowText();
        cells[i]->transform().setAngle(dice.range(-5.f, 5.f));
    }
}

// Compares the row with the player's progress from the widest unit down, going on to the next only
// on a tie. With chapter 3 unlocked and chapter 2 selected, a level row gets 2 - 3 = -1 and counts
// as done whatever its own index.
void LVLevelSelectGridItem::SetBGColor(ChapterOrLevel type)
{
    // Negative: done. 0: the player is there. Positive: locked.
    int state = type == ChapterOrLevel::world ? _index - Prefs::unlockedWorld()
                                              : controller().SelectedWorld() - Prefs::unlockedWorld();
    if (type == ChapterOrLevel::chapter && state == 0) state = _index - Prefs::unlockedSubWorld();
    if (type == ChapterOrLevel::level && state == 0)
        state = controller().SelectedChapter() - Prefs::unlockedSubWorld();
    // The unlocked level counts from 1 and rows from 0: with level 5 unlocked, index 3 gives -1
    // (done), 4 gives 0 and 5 gives 1 (locked).
    if (type == ChapterOrLevel::level && state == 0) state = _index - (Prefs::unlockedLevel() - 1);
    if (useColors) {
        bg->setColor(state < 0    ? controller().UnlockedColor()
                     : state == 0 ? controller().CurrentColor()
                                  : controller().LockedColor());
        titleLabel->setColor(state == 0 ? palette().on : palette().ink);
    }
    if (canvasGroup) canvasGroup->setAlpha(state > 0 ? lockedAlpha : 1);
    // World and chapter rows must stop here: they are built without a check mark, and their button
    // sits on the row itself, so switching it off would hide the row.
    if (type != ChapterOrLevel::level) return;
    check->setActive(state < 0);
    button->object().setActive(state == 0);
}

void LVLevelSelectGridItem::OnClick_WorldButton()
{
    controller().setSelectedWorld(_index);
    controller().ChapterGrid()->LoadAndSetupLevels(_index);
}

void LVLevelSelectGridItem::OnClick_ChapterButton()
{
    controller().setSelectedChapter(_index);
    controller().LevelGrid()->LoadAndSetupLevels(controller().SelectedWorld(), _index);
}

// The game goes on where the player is, which is this level.
void LVLevelSelectGridItem::OnClick_LevelButton()
{
    // The flag has to be off before the game scene loads, since the tutorial and the level gates
    // read it to tell a challenge from normal play.
    LVDailyChallengeManager::setPlayingChallenge(false);
    App::getBehavior().metaGameBehavior().LoadScene(SceneType::Game);
    playButtonSound();
}

void LVWorldSelectGrid::onEnable()
{
    for (size_t i = 0; i < items.size(); i++)
        items[i]->SetupGridItem(LVLevelSelectGridItem::ChapterOrLevel::world, static_cast<int>(i));
}

// --------------------------------------------------------------------------------------------------- pages

void SelectPage::onCreate()
{
    OnFinishedUIUpdate.add(*this, &SelectPage::SetCanvasAlpha);
    OnFinishedUISetup.add(*this, &SelectPage::SetCanvasAlpha);
    OnToggleLoadingUI.add(*this, [](bool) {}); // it fills too fast to show that it loads
}

// Hides the page or shows it. Showing also scrolls to the player's item, so a page that is merely
// shown again returns there too.
void SelectPage::SetCanvasAlpha(bool state)
{
    canvasGroup->setAlpha(state ? 1 : 0);
    if (state) CenterGrid();
}

void SelectPage::CenterGrid()
{
    // The scroll position is a fraction of the list's size, so new rows must be laid out before it
    // is set.
    layOutNow(*gridRootTransform);
    const int item = currentItem();
    // The first item gives 0 and the last 1, which the next line turns round: item 5 of 11 is 5 /
    // 10, so the position is 0.5. A list of one or none avoids the division by zero.
    const float place = curr_total > 1 ? static_cast<float>(item) / static_cast<float>(curr_total - 1) : 0;
    scroll->setPosition({0, 1 - std::clamp(place, 0.f, 1.f)});
}

// Items that are still being made for another choice would be mixed with the new ones.
void SelectPage::rebuild(int items)
{
    StopRoutines();
    // Must be set before the rows are updated, because SetupGridItem hides those whose index
    // reaches this total.
    curr_total = items;
    UpdateMembersGrid();
}

void LVChapterSelectGrid::LoadAndSetupLevels(int world)
{
    // The same world again needs no new rows, only the scroll back to the player's item.
    if (showingWorld == controller().SelectedWorld()) {
        SetCanvasAlpha(true);
        return;
    }
    showingWorld = world;
    title->setText(
        formatText(Localization::Localize("world_#_upper", "WORLD: {0}"), controller().SelectedWorld()));
    rebuild(Utils::GetNumChapters(controller().SelectedWorld()));
}

void LVChapterSelectGrid::SetupGridItem(int index)
{
    memberGridItems[static_cast<size_t>(index)]->get<LVLevelSelectGridItem>()->SetupGridItem(
        LVLevelSelectGridItem::ChapterOrLevel::chapter, index < curr_total ? index : -1);
}

int LVChapterSelectGrid::currentItem() const
{
    // On a world other than the player's the list starts at its top.
    return showingWorld == Prefs::currentWorld() ? Prefs::currentChapter() : 0;
}

void LVLevelSelectGrid::LoadAndSetupLevels(int world, int chapter)
{
    // The key counts from 0 and the titles from 1: key 4 shows "CHAPTER 5" here and "CHAPTER 6"
    // for the one that follows.
    const int selected = controller().SelectedChapter();
    if (showingWorld == controller().SelectedWorld() && showingChapter == selected) {
        SetCanvasAlpha(true);
        return;
    }
    showingWorld = world;
    showingChapter = chapter;
    const std::string format = "•" + Localization::Localize("chapter_#_upper", "CHAPTER {0}") + "•";
    title->setText(formatText(format, selected + 1));
    if (titleNext) titleNext->setText(formatText(format, selected + 2));
    const auto levels = MRLDataParser::Instance();
    if (nextUnlock)
        nextUnlock->setText(
            chapter < levels->FinalChapterIndex()
                ? formatText(Localization::Localize("unlock_at_level_#_upper", "UNLOCK AT LEVEL {0}"),
                             levels->GetGameLevelByIndex(chapter + 1, 0).levelName)
                : Localization::Localize("levels_finished_upper", "LEVELS FINISHED!"));
    rebuild(Utils::GetNumLevels(world, chapter));
}

void LVLevelSelectGrid::SetupGridItem(int index)
{
    memberGridItems[static_cast<size_t>(index)]->get<LVLevelSelectGridItem>()->SetupGridItem(
        LVLevelSelectGridItem::ChapterOrLevel::level, index < curr_total ? index : -1);
}

int LVLevelSelectGrid::currentItem() const
{
    const bool here = showingWorld == Prefs::currentWorld() && showingChapter == Prefs::currentChapter();
    // The current level counts from 1, the rows from 0: level 7 is row 6.
    return here ? Prefs::currentLevel() - 1 : 0;
}
