/*
 * Runs the screen on which a player picks a level, either from one list of all levels or from the
 * current chapter with previews of its neighbours. Initialize creates the cards once, inside the
 * containers that fillChooseLevelScreen provides; OnShowing then sets their state anew for the
 * player's level, starts their entrance and scrolls to the current card. A card reports its click
 * through the callback given by addItem. Card alpha, the alpha of its ground and lock, and the
 * fade at the list's top sit on separate canvas groups, so they don't overwrite each other.
 */
#include "games/shared/screens/choose_level_screen.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "engine/ui/fields.h"
#include "engine/ui/layout.h"
#include "games/shared/chapters.h"
#include "games/shared/tween.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/card.h"
#include "presentation/kit/stage.h"
#include "presentation/localization/localization.h"
#include "presentation/screens/ui_screen_controller.h"

#include <algorithm>

namespace WordSearch {

// ----------------------------------------------------------------------------------------------- one level

void LevelListItem::onCreate() { button->clicked.add(*this, &LevelListItem::OnClicked); }

// A locked card is half faded, between a ground that hides the scenery and a number and lock in full ink.
void LevelListItem::onLateFrame()
{
    // Doubling lets ground and lock fade in with the card and still end opaque: a card alpha of
    // 0.25 gives 0.5, and a resting 0.5 gives 1.
    const float alpha = std::min(itemCanvasGroup->alpha() * 2, 1.f);
    for (CanvasGroup* solid : {ground->object().get<CanvasGroup>(), lockedGroup->get<CanvasGroup>()})
        if (solid->alpha() != alpha) solid->setAlpha(alpha);
}

void LevelListItem::Initialize(int number, std::function<void(int)> call)
{
    index = number;
    onButtonClicked = std::move(call);
}

void LevelListItem::OnClicked()
{
    // Preview cards are never given a callback, so a click on them ends here.
    if (onButtonClicked) onButtonClicked(index);
}

void LevelListItem::SetInfo(const std::string& levelName, int boardSize)
{
    levelNameText->setText(toUpper(levelName));
    // Takes what follows the last space, so "Level 12" gives "12". Without a space rfind returns
    // npos, adding 1 wraps to 0, and the whole name is used.
    const std::string number = levelName.substr(levelName.rfind(' ') + 1);
    numberText->setText(number);
    lockedGroup->getBelow<Text>(true)->setText(number);
    const std::string name = object().name();
    // The old suffix is cut off first, so a reused card goes from "Level (Level 3)" to "Level
    // (Level 12)" instead of collecting suffixes.
    object().setName(formatText("{0} ({1})", name.substr(0, name.find(" (")), levelName));
    tiledThumbnail->object().setActive(thumbnailStyle != ThumbnailStyle::None);
    const float size = float(boardSize);
    if (thumbnailStyle == ThumbnailStyle::SquareGrid) {
        tiledThumbnail->setWindow({0, 0, size, size});
    } else if (thumbnailStyle == ThumbnailStyle::SingleLine) {
        tiledThumbnail->setWindow({0, 0, size, 1});
        auto& place = tiledThumbnail->transform();
        // Keeps the cells square: a width of 60 and a size of 5 give a height of 12. It is worked
        // out from the width, which stays the same, so another size later gives the right height
        // too. The size must be above 0.
        place.setSize({place.size().x, place.size().x / size});
    }
}

void LevelListItem::SetLocked(bool locked)
{
    islocked = locked;
    lockedGroup->setActive(locked);
    numberText->object().setActive(!locked);
    // Unlocking turns the highlight frame on, so showAll, showChapter and the previews of finished
    // levels call SetHighlighted after SetLocked.
    highlightedGroup->setActive(!locked);
    button->setInteractable(!locked);
    itemCanvasGroup->setAlpha(restingAlpha());
}

// Puts the card into its starting pose at once, so it is invisible during the delay instead of
// standing at its place and then jumping. What moves is itemUI, a child of the card's root, so the
// grid that places the root isn't disturbed. Call SetLocked first, as the flight ends at the
// resting alpha.
void LevelListItem::StartShowAnimation(float delay)
{
    itemUI->transform().setAnchoredPosition({0, animStartY});
    itemUI->transform().setScale({animStartScale, animStartScale, 1});
    itemCanvasGroup->setAlpha(0);
    if (delay > 0)
        startRoutine(showAfter(delay));
    else
        fly();
}

Routine LevelListItem::showAfter(float delay)
{
    co_await seconds(delay);
    fly();
}

void LevelListItem::fly()
{
    const auto style = Tween::TweenStyle::EaseOut;
    Tween::PositionY(*itemUI, style, animStartY, 0, animDuration)->SetUseRectTransform(true);
    Tween::ScaleX(*itemUI, style, animStartScale, 1, animDuration);
    Tween::ScaleY(*itemUI, style, animStartScale, 1, animDuration);
    Tween::CanvasGroupAlpha(*itemCanvasGroup, style, 0, restingAlpha(), animDuration);
}

// Sets the end pose directly. Cards are reused from one showing to the next, so position, scale
// and alpha may still be those of an earlier entrance.
void LevelListItem::ShowWithoutAnimation()
{
    auto& place = itemUI->transform();
    place.setScale(1);
    place.setAnchoredPosition({place.anchoredPosition().x, 0});
    itemCanvasGroup->setAlpha(restingAlpha());
}

// ---------------------------------------------------------------------------------------------- the screen

static void show(const char* screen, bool back)
{
    if (auto screens = UIScreenController::Instance()) screens->Show(screen, back);
}

void UIScreenChooseLevel::onCreate()
{
    UIScreen::onCreate();
    closeButton->clicked.add(*this, &UIScreenChooseLevel::OnCloseButtonClicked);
    homeButton->clicked.add(*this, &UIScreenChooseLevel::OnHomeButtonClicked);
}

void UIScreenChooseLevel::OnContinueButtonClicked() { show(UIScreenController::GameScreenId, false); }
void UIScreenChooseLevel::OnCloseButtonClicked() { show(UIScreenController::GameScreenId, false); }
void UIScreenChooseLevel::OnHomeButtonClicked() { show(UIScreenController::MainScreenId, true); }

int UIScreenChooseLevel::currentLevel() { return App::getBehavior().metaGameBehavior().PlayerLevel(); }

int UIScreenChooseLevel::maxLevelsPerChapter() { return Chaptered::levelsPerMadeChapter; }

std::string UIScreenChooseLevel::GetLevelInfo(int level)
{
    return formatText(Localization::Localize("level_#", "Level {0}"), level);
}

void UIScreenChooseLevel::PlayChaptersShowSound() { playSound(LVAudioDefinition::GeneralClip::ShowChapters); }

LevelListItem& UIScreenChooseLevel::addItem(SceneObject& list, std::vector<Ref<LevelListItem>>& items,
                                            int index)
{
    LevelListItem& item = addLevelListItem(list);
    // The callback holds a pointer to this screen, so the cards must not outlive it.
    item.Initialize(index, [this](int chosen) { OnLevelListItemClicked(chosen); });
    items.emplace_back(item);
    return item;
}

// A level of another chapter is only shown.
static LevelListItem& addPreview(SceneObject& list, std::vector<Ref<LevelListItem>>& items)
{
    return *items.emplace_back(addLevelListItem(list));
}

void UIScreenChooseLevel::Initialize()
{
    if (showAllLevels) {
        // Here card and level have the same number for good, so the names are set once and showAll
        // updates the state alone.
        for (int level = 0; level < numberOfLevels(); level++)
            addItem(*levelListContainer, levelListItems, level)
                .SetInfo(GetLevelInfo(level), GetLevelSize(level));
        return;
    }
    // Makes enough cards for the longest chapter, as showChapter fills them anew each time. The
    // number a click passes on is therefore the place in the chapter: if it starts at level 21,
    // the card for level 23 passes 2.
    for (int i = 0; i < maxLevelsPerChapter(); i++)
        addItem(*levelListContainer, levelListItems, i).object().setActive(false);
    for (int i = 0; i < chapterPreviewSize; i++) {
        LevelListItem& next = addPreview(*nextChapterListContainer, nextChapterListItems);
        next.SetHighlighted(false);
        next.SetCompleted(false);
        LevelListItem& previous = addPreview(*previousChapterListContainer, previousChapterListItems);
        previous.SetHighlighted(false);
        previous.SetCompleted(true);
    }
}

void UIScreenChooseLevel::OnShowing(const std::string&)
{
    scrollView->setPosition({0, 1});
    const Ref<SceneObject> target = showAllLevels ? showAll() : showChapter();
    if (!showAllLevels) showPreviews();
    // The view has just been put at the top, so the first card needs no scrolling. An empty
    // target, when no card matches the player's level, is left alone too.
    if (target && target != &levelListItems.front()->object())
        startRoutine(ScrollToTargetOnNextFrame(target));
    PlayChaptersShowSound();
    UpdateUI();
}

// Only those around the current level fly in.
Ref<SceneObject> UIScreenChooseLevel::showAll()
{
    const int level = currentLevel(), count = int(levelListItems.size());
    // Four cards on either side of the current one: level 10 of 100 gives 6 to 14.
    int start = std::max(level - 4, 0), end = std::min(level + 4, count - 1);
    // Near the beginning the range is extended downwards by what start lacks to 4: level 1 gives 0
    // to 5, which becomes 0 to 9.
    if (start < 4) end += 4 - start;
    // Near the end start moves back by the number of cards from it to the end: with 100 cards 95
    // becomes 90. It may turn negative in a short list, which does no harm, since both bounds are
    // just compared with i.
    if (start >= count - 5) start = 2 * start - count;
    Ref<SceneObject> target;
    // The delay counts flying cards, not list places, so the first to fly waits 0.1 s and the
    // third 0.2 s, however far down the list they are.
    for (int i = 0, flying = 0; i < count; i++) {
        LevelListItem& item = *levelListItems[size_t(i)];
        item.SetLocked(level < i);
        item.SetHighlighted(i == level);
        item.SetCompleted(i < level);
        if (i < start || i > end)
            item.ShowWithoutAnimation();
        else
            item.StartShowAnimation(0.1f + 0.05f * float(flying++));
        if (i == level) target = item.object();
    }
    return target;
}

Ref<SceneObject> UIScreenChooseLevel::showChapter()
{
    const int current = currentLevel(), first = GetFirstLevelInChapter(currentChapter()),
              last = GetLastLevelInChapter(currentChapter());
    Ref<SceneObject> target;
    for (size_t i = 0; i < levelListItems.size(); i++) {
        LevelListItem& item = *levelListItems[i];
        const int level = first + int(i);
        // A chapter can have fewer levels than there are cards. With levels 21 to 35 the card at
        // place 15 would be level 36, so it is switched off and skipped.
        item.object().setActive(level <= last);
        if (level > last) continue;
        item.SetInfo(GetLevelInfo(level), GetLevelSize(level));
        item.SetLocked(current < level);
        item.SetHighlighted(level == current);
        item.SetCompleted(level < current);
        item.StartShowAnimation(0.05f * float(i));
        if (level == current) target = item.object();
    }
    return target;
}

void UIScreenChooseLevel::showPreviews()
{
    const int chapter = currentChapter(), next = GetFirstLevelInChapter(chapter + 1);
    for (size_t i = 0; i < nextChapterListItems.size(); i++) {
        LevelListItem& item = *nextChapterListItems[i];
        const int level = next + int(i);
        item.SetInfo(GetLevelInfo(level), GetLevelSize(level));
        item.SetLocked(true);
        item.SetCompleted(false);
        item.ShowWithoutAnimation();
    }
    // Chapter 1 has nothing before it. With 0 here the levels below all come out under 1, so their
    // cards are switched off along with the container.
    const int last = chapter > 1 ? GetLastLevelInChapter(chapter - 1) : 0;
    previousChapterListContainer->setActive(chapter > 1);
    for (size_t i = 0; i < previousChapterListItems.size(); i++) {
        LevelListItem& item = *previousChapterListItems[i];
        // Counts so that the last card shows the last level of the previous chapter: with three
        // cards and a last level of 20 they show 18, 19 and 20.
        const int level = last + int(i) + 1 - chapterPreviewSize;
        item.object().setActive(level > 0);
        if (level < 1) continue;
        item.SetInfo(GetLevelInfo(level), GetLevelSize(level));
        // This turns the highlight frame on, so the next line has to follow it.
        item.SetLocked(false);
        item.SetHighlighted(false);
        item.SetCompleted(true);
        item.ShowWithoutAnimation();
    }
}

void UIScreenChooseLevel::UpdateUI()
{
    const auto chapter = [](int number) {
        return formatText(Localization::Localize("chapter_#_upper", "CHAPTER {0}"), number);
    };
    currentChapterText->setText(chapter(currentChapter()));
    nextChapterText->setText(chapter(currentChapter() + 1));
    // The next chapter opens with the level after this chapter's last: 35 gives "UNLOCK AT LEVEL
    // 36".
    nextChapterUnlockText->setText(
        formatText(Localization::Localize("unlock_at_level_#_upper", "UNLOCK AT LEVEL {0}"),
                   GetLastLevelInChapter(currentChapter()) + 1));
}

// Waits a frame after the cards were filled and switched on or off. The target is held as a Ref
// and tested again, because it may be gone by then.
Routine UIScreenChooseLevel::ScrollToTargetOnNextFrame(Ref<SceneObject> target)
{
    co_await nextFrame();
    if (target) ScrollToTarget(*target);
}

// The target comes to the middle of the view, unless it is near an end or in sight already.
void UIScreenChooseLevel::ScrollToTarget(SceneObject& target)
{
    // The heights read below must already include the cards that were just switched on or off.
    layOutNow(*scrollView->content);
    const auto& content = scrollView->content->transform();
    const float view = scrollView->transform().size().y, whole = content.size().y;
    // Distance from the top of the content, negative downwards.
    const float y = content.toLocal(target.transform().position().xy()).y - content.rect().top();
    // The heights at which a target can be in the middle of the view while the list is at its top
    // or at its bottom.
    const float first = -view / 2, last = -whole + view / 2;
    if (y > first) return;
    // Position 1 is the top and 0 the bottom. With a view of 1000 and content of 3000, first is
    // -500 and last -2500; a target at -1000 gives 0.75, which is 500 scrolled and puts it in the
    // middle.
    scrollView->setPosition({0, y < last ? 0 : 1 - (y - first) / (last - first)});
}

// --------------------------------------------------------------------------------------------------- looks

static constexpr float itemWidth = 290, itemHeight = 250;
static constexpr float headroom = 190; // above the list, for the buttons

namespace {

// What leaves the list at its top fades away instead of being cut off.
class FadesAtListTop : public Component {
public:
    void onCreate() override { group = object().add<CanvasGroup>(); }
    void onLateFrame() override
    {
        // Needs a ScrollView above it, so this component belongs only on objects inside a list.
        const Transform& view = object().getAbove<ScrollView>()->transform();
        const float centre = view.toLocal(transform().position().xy()).y;
        // How far the upper edge stands above the top of the view; negative while the object is
        // wholly below it.
        const float beyond = centre + transform().size().y / 2 - view.rect().top();
        // The fade ends before the headroom does: a card 250 high is gone after 152 units and at
        // half strength after 76. Lower objects fade over 0.8 of their own height.
        const float way = std::min(transform().size().y, headroom) * 0.8f;
        const float alpha = std::clamp(1 - beyond / way, 0.f, 1.f);
        if (alpha != group->alpha()) group->setAlpha(alpha);
        // Once invisible, it must not catch touches in the strip where the screen's buttons are.
        group->blocksInput = alpha > 0;
    }

private:
    Ref<CanvasGroup> group;
};

} // namespace

// Builds a card in layers: the root is placed by the grid and fades at the list's top, "Moving"
// carries the entrance, and inside it lie ground, card and lock. Ground and lock are siblings of
// the card, not children, so the card's half-faded alpha doesn't reach them and onLateFrame can
// set theirs.
LevelListItem& addLevelListItem(SceneObject& list)
{
    const Place whole{middle, {}, {itemWidth, itemHeight}};
    SceneObject& root = addArea(list, "Level", whole);
    auto& item = root.add<LevelListItem>();
    root.add<FadesAtListTop>();
    SceneObject& moving = addArea(root, "Moving", whole);
    item.itemUI = moving;
    item.ground = addPicture(moving, "button/secondary_lip", whole);
    item.ground->object().add<CanvasGroup>().blocksInput = false;
    addPicture(item.ground->object(), "button/secondary_face", whole);
    SceneObject& card = addArea(moving, "Card", whole);
    item.itemCanvasGroup = card.add<CanvasGroup>();
    auto& frame = addPicture(card, "shape/halo");
    frame.transform().fillParent(-14, -14, -14, -26); // around the lip too
    frame.setColor(palette().accent);
    frame.takesInput = false;
    item.highlightedGroup = frame.object();
    KitButton& button = addButton(card, "", ButtonKind::Secondary, whole);
    item.button = button;

    SceneObject& face = button.face->object();
    // Used for the number on the face and for its copy in the locked layer. SetInfo writes both,
    // and SetLocked shows one of them at a time.
    const Place number{top, {0, -16}, {itemWidth - 60, 146}};
    item.numberText = addWords(face, "", 124, number);
    item.levelNameText = addWords(face, "", 32, {bottomRight, {-18, 32}, {itemWidth - 110, 44}});
    auto& grid = addArea(face, "Thumbnail", {bottomLeft, {26, 24}, {60, 60}}).add<RawImage>();
    grid.setPicture(skin("shape/cell"));
    grid.setColor(palette().accent);
    grid.takesInput = false;
    item.tiledThumbnail = grid;
    const auto mark = [](SceneObject& on, const std::string& icon, Color disc) -> SceneObject& {
        auto& plate = addPicture(on, "shape/circle", {topRight, {14, 14}, {72, 72}});
        plate.setColor(disc);
        plate.takesInput = false;
        addIcon(plate.object(), icon, 44, Color::white());
        return plate.object();
    };
    item.completedGroup = mark(face, "check", Color::fromHex("#2f9e52"));

    SceneObject& locked = addArea(moving, "Locked", whole);
    locked.add<CanvasGroup>().blocksInput = false;
    addWords(locked, "", 124, number);
    mark(locked, "lock", Color::fromHex("#59627a"));
    item.lockedGroup = locked;
    return item;
}

static SceneObject& addLevelGrid(SceneObject& list)
{
    SceneObject& rows = addArea(list, "Levels", {top, {}, {960, 100}});
    auto& grid = rows.add<GridLayout>();
    // Three cells and two gaps take 3 * 290 + 2 * 40 = 950 of the 960 units of width.
    grid.cell = {itemWidth, itemHeight};
    grid.spacing = {40, 48};
    grid.fixedColumns = 3;
    grid.align = {0.5f, 1};
    rows.add<FitContent>();
    return rows;
}

static Text& addHeading(SceneObject& list, float height)
{
    Text& heading = addPlate(list, "", height, {middle, {}, {620, height + 44}});
    // The component goes on the plate, the text's parent, so that plate and words fade together.
    heading.object().parent()->add<FadesAtListTop>();
    return heading;
}

void fillChooseLevelScreen(UIScreenChooseLevel& screen)
{
    SceneObject& root = addColumn(screen.object());
    SceneObject& list = addList(root, {middle, {}, {1040, 1650}}, 46);
    screen.scrollView = *list.getAbove<ScrollView>();
    screen.scrollView->transform().setAnchors({0.5f, 0}, top);
    // The view is 1040 wide and ends 190 below the top of its parent, which leaves the strip for
    // the buttons free.
    screen.scrollView->transform().setOffsets({-520, 0}, {520, -headroom});
    // The negative margin lets the list still be drawn in that strip; otherwise cards would be cut
    // off at the view's edge before FadesAtListTop could fade them.
    screen.scrollView->object().get<ClipRect>()->margins.top = -headroom;
    // The order of these calls is the order in the list, from the previous chapter down to the
    // next.
    screen.previousChapterListContainer = addLevelGrid(list);
    screen.currentChapterText = addHeading(list, 52);
    screen.chapterSeparatorStart = *screen.currentChapterText->object().parent();
    screen.levelListContainer = addLevelGrid(list);
    screen.nextChapterText = addHeading(list, 52);
    screen.chapterSeparatorEnd = *screen.nextChapterText->object().parent();
    screen.nextChapterUnlockText = addHeading(list, 38);
    screen.nextChapterListContainer = addLevelGrid(list);
    screen.homeButton = addRoundButton(root, "home", {topLeft, {42, -50}, {}});
    screen.closeButton = addRoundButton(root, "close", {topRight, {-42, -50}, {}});
}

} // namespace WordSearch
