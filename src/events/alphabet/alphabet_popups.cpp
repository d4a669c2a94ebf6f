/*
 * Pays out and shows a collection of letter tiles: a full box opens, its letters fly to words that
 * contain them, and a completed collection is exchanged for coins. The box popup first books the
 * letters in the player's data and only then plays back its list of what happened to each. Its
 * button leads to the collection popup, which shows either the progress or the completed words and
 * credits the reward. The lobby button is another way into that popup. The popups take their
 * content from the one manager, so a view must be set up again after a change to show it.
 */
#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/util/mono_utils.h"
#include "crossword/board/cells/tiles.h"
#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/draw/particles.h"
#include "engine/motion/fades.h"
#include "engine/ui/layout.h"
#include "events/alphabet/alphabet_views.h"
#include "levels/lobby/lobby_tab.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/coins/coin_texts.h"
#include "presentation/kit/amount.h"
#include "presentation/kit/buttons.h"
#include "presentation/kit/effects.h"
#include "presentation/kit/stage.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"

#include <algorithm>

using Manager = Alphabet2Manager;

static std::string inCoins(const Decimal& amount)
{
    return formatted(amount, App::getGameEcon().numberFormatInt);
}

// The words on a dark ground, like those of a level.
static AlphabetWordRegion& addCollection(SceneObject& card, float height)
{
    // The width is read from the parent as it stands now, so the parent must have its size before
    // this call. The words keep a margin of 35 on each side: a height of 500 leaves 430 for them.
    const float width = card.transform().size().x;
    Image& sky = addPicture(card, "shape/round", {middle, {}, {width, height}});
    sky.setColor(palette().sky.front());
    SceneObject& ground = sky.object();
    SceneObject& area = addArea(ground, "Area", {middle, {}, {width - 70, height - 70}});
    auto& board = addArea(area, "Words", {middle, {}, {width - 70, height - 70}}).add<AlphabetWordRegion>();
    board.safeAreaWithinParent = area;
    board.lineTemplate = Template::find("game/shared/tiles/LineWord");
    board.cellTemplate = Template::find("game/shared/tiles/Cell");
    return board;
}

// Makes a burst that is silent until the caller places it and calls play(). With a rate of 0 all
// of the particles come from the single burst at time 0. The alpha curve keeps them visible for
// long and drops late: 0.75 at half their life, 0 at the end.
static Particles& addBurst(SceneObject& parent, const char* picture, int count)
{
    auto& burst = addArea(parent, "Burst").add<Particles>();
    burst.takesInput = false;
    burst.playsAtCreation = burst.loops = false;
    burst.rate = 0;
    burst.bursts = {{0, count}};
    burst.duration = 0.2f;
    burst.picture = skin(picture);
    burst.speed = {180, 520};
    burst.drag = 2;
    burst.gravity = {0, -500};
    burst.life = {0.6f, 1};
    burst.size = {36, 54};
    burst.alphaOverLife = [](float age) { return 1 - age * age; };
    return burst;
}

// ------------------------------------------------------------------------------------------------ box item

void AlphabetBoxItem::Setup(const std::string& letter)
{
    // The text must be shown after the letter is set, since the cell draws what it holds at that
    // moment.
    cell->letter = letter;
    cell->SetAndShowText();
    const auto rarity = Manager::Instance()->GetRarity(letter);
    rarityLabel->setText(nameOf(rarity));
    rarityLabel->setColor(lerp(colorOf(rarity), palette().ink, 0.45f));
    // The coloured tag is reached as the label's parent, so the template has to keep the label
    // directly beneath an Image.
    rarityLabel->object().parent()->get<Image>()->setColor(colorOf(rarity).withAlpha(0.2f));
}

static const Template item{
    "game/shared/ui/AlphabetBoxItem", [](SceneObject& root) {
        root.transform().setSize({184, 176});
        auto& made = root.add<AlphabetBoxItem>();
        SceneObject& cell = addArea(root, "Cell", {top, {}, {Cell::designSize, Cell::designSize}});
        dressCell(cell, cell.add<Cell>());
        cell.get<Image>()->setAlpha(0);
        cell.transform().setScale(1.6f);
        made.cell = cell.get<Cell>();
        Image& tag = addPicture(root, "shape/pill", {bottom, {0, -6}, {176, 44}});
        tag.takesInput = false;
        made.rarityLabel = addWords(tag.object(), "", 30, {middle, {}, {146, 40}});
        // The tag has room for one line only, so a long name such as "SUPER RARE" is fitted by its
        // size instead of being wrapped.
        made.rarityLabel->setWrapping(false);
        made.rarityLabel->setBestFit(true, 24);
    }};

// ----------------------------------------------------------------------------------------------------- box

void LVAlphabetCollectionBoxPopup::onFirstFrame()
{
    // The order matters here. The board, the box items and the reward are filled from the state
    // before settle(), which empties the box and changes the progress. Called earlier, settle()
    // would leave no letters to show and nothing for the animation to add.
    const auto letters = Manager::Instance();
    wordRegion->Setup(letters->GetCurrentCollection(), letters->GetCurrentCollectionProgress());
    for (const std::string& letter : letters->GetCurrentCollectionBox()) {
        auto& made = *boxItem->copy(boxItemsParent.get()).get<AlphabetBoxItem>();
        made.Setup(letter);
        alphabetBoxItems.emplace_back(made);
    }
    rewardAmount->Set(letters->GetCurrentRewardAmount());
    continueButton->clicked.add(*this, &LVAlphabetCollectionBoxPopup::onClick_ContinueButton);
    continueButton->object().setActive(false);
    settle();
    startRoutine(AnimateCollecting());
}

// A letter that the collection doesn't have any more turns into coins.
void LVAlphabetCollectionBoxPopup::settle()
{
    // Decides the fate of each letter and records it in placings for the animation. A letter goes
    // to a random word that contains it and there to a random matching position, whether or not
    // that cell is already filled; if it is refused, it counts as a duplicate.
    const auto letters = Manager::Instance();
    for (const std::string& letter : letters->GetCurrentCollectionBox()) {
        Placing& placing = placings.emplace_back(Placing{.letter = letter});
        Manager::Words words;
        for (const std::string& word : letters->GetCurrentCollection())
            if (word.find(letter) != std::string::npos) words.push_back(word);
        // The placing keeps its empty word in this case, which is how AnimateCollecting() knows
        // that there is no cell to fly to.
        if (words.empty()) {
            App::Player()->Properties().ab_currentCollectionBonus += letters->GetRewardForLetter(letter);
        } else {
            placing.word = sharedRandom().pick(words);
            std::vector<int> indexes;
            // The word is split into whole characters because the index counts cells, not UTF-8
            // bytes, and a character such as É takes two of those. For the letter A in BANANA the
            // indexes are 1, 3 and 5. The leading :: is needed because the local variable letters
            // hides the function.
            const std::u32string spelled = ::letters(placing.word);
            for (size_t i = 0; i < spelled.size(); i++)
                if (toUtf8(spelled[i]) == letter) indexes.push_back(static_cast<int>(i));
            placing.index = sharedRandom().pick(indexes);
            placing.duplicate = !letters->CollectTileFromBox(placing.word, placing.index);
        }
        // Taken after each letter, so that the counter can stop at every step on the way instead
        // of jumping to the final amount.
        placing.rewardThen = letters->GetCurrentRewardAmount();
    }
    // The box is emptied only once the loop has read it, and before the save, so the saved state
    // can't hold both the placed letters and the box they came from. Closing the game during the
    // animation therefore neither loses letters nor places them twice.
    App::Player()->Properties().ab_currentCollectionBox.clear();
    letters->CollectFTUXBox();
    App::Player()->SaveState();
}

Routine LVAlphabetCollectionBoxPopup::AnimateCollecting()
{
    co_await seconds(1);
    for (const Placing& placing : placings) {
        AlphabetBoxItem& first = *alphabetBoxItems.front();
        SceneObject& from = first.cell->object();
        // Without a line, because the word is empty or the board doesn't know it, only the reward
        // counter moves and the letter vanishes from the box.
        LineWord* line = placing.word.empty() ? nullptr : wordRegion->lineOf(placing.word);
        if (line) {
            Cell& cell = *line->cells.at(static_cast<size_t>(placing.index));
            if (!placing.duplicate) {
                cell.isShown = true;
                cell.Animate(from, *flyLayer);
                from.setActive(false);
            } else {
                // A second tile lands on the first one and bursts into coins.
                const float size = cell.transform().size().x;
                SceneObject& copy = addLetterTile(*flyLayer, placing.letter, size).face->object();
                copy.transform().setPosition(from.transform().position());
                moveWorldTo(copy, cell.transform().position(), 0.4f);
                from.setActive(false);
                // The flight lasts 0.4 seconds, so the copy rests on the cell for another 0.1
                // before it bursts.
                co_await seconds(0.5f);
                // The burst has one picture for each coin the letter is worth: a reward of 5 gives
                // 5 of them.
                const int coins = Manager::Instance()->GetRewardForLetter(placing.letter).toInt();
                Particles& burst = addBurst(*flyLayer, "coin", coins);
                burst.transform().setPosition(cell.transform().position());
                burst.play();
                copy.destroy();
                co_await seconds(0.5f);
                rewardAmount->CountUp(placing.rewardThen, 0.5f);
            }
            co_await seconds(0.1f);
            Image& glow =
                addPicture(cell.object(), "shape/glow", {middle, {}, cell.transform().size() * 2.2f});
            glow.takesInput = false;
            glow.setColor(Color::fromHex("#9df08a"));
            // The glow is a child of the cell and 2.2 times its size, so it has to go behind the
            // cell's other children or it would cover the letter.
            glow.object().moveToBack();
            // The callback holds a Ref and tests it, because the glow may be gone with its cell
            // before the 0.9 seconds are over.
            fadeTo(glow, 0, 0.9f).onComplete([shine = Ref(glow)] {
                if (shine) shine->object().destroy();
            });
        } else {
            rewardAmount->CountUp(placing.rewardThen, 0.5f);
        }
        co_await seconds(0.4f);
        first.object().setActive(false);
        alphabetBoxItems.pop_front();
        co_await seconds(0.5f);
    }
    moveWorldTo(*rewardRow, boxItemsParent->transform().position(), 0.3f); // where the letters were
    continueButton->object().setActive(true);
    popIn(continueButton->object(), 0.2f);
}

void LVAlphabetCollectionBoxPopup::onClick_ContinueButton()
{
    // The collection popup reads the manager on its own first frame. As settle() has long finished
    // by then, it shows the new letters, or the completed window if they were the last ones.
    LVWindowManager::Instance()->ShowUGUIMonolith<LVAlphabetCollectionPopup>(true);
    FBGWindow::CloseWindow(object());
}

static void build(SceneObject& window, LVAlphabetCollectionBoxPopup& popup)
{
    Card card = addLastingCard(window, {"letter_box_upper", "LETTER BOX"}, 1000);
    card.object.get<LineLayout>()->spacing = 30;
    SceneObject& group = addGroup(card, 24);
    SceneObject& box = addRow(group, 180, 0);
    popup.boxItemsParent = box;
    // The popup keeps a bare pointer, which stays valid because the template is a static of this
    // file.
    popup.boxItem = &item;
    popup.wordRegion = addCollection(group, 500);
    // The reward stands in the card's foot until the letters are in their places, and then the button does.
    SceneObject& end = addArea(card, "End", {middle, {}, {620, 190}});
    SceneObject& row = addRow(end, 96, 18);
    row.transform().setScale(1.3f);
    popup.rewardRow = row;
    addPicture(row, "coin", {middle, {}, {88, 88}});
    auto& amount = addArea(row, "Reward", {middle, {}, {260, 90}}).add<TweenCoinsText>();
    amount.coinText = addWords(amount.object(), "", 68);
    // The counter runs once for each letter that pays and must still be there for the next one,
    // and for its move to the letters' place at the end.
    amount.disableAfterTween = false;
    popup.rewardAmount = amount;
    popup.continueButton = addButton(end, {"continue_upper", "CONTINUE"});
    popup.flyLayer = addFilling(window, "Flying Letters");
}
static const WindowTemplate<LVAlphabetCollectionBoxPopup> box{build};

// ---------------------------------------------------------------------------------------------- collection

void LVAlphabetCollectionPopup::onCreate()
{
    collectButton->clicked.add(*this, &LVAlphabetCollectionPopup::onClick_Collect);
}

// Fills one of the two windows and hides the other. It runs on the first frame and again after the
// payout, when it also makes the collect button usable again. Without a manager everything stays
// as it was.
void LVAlphabetCollectionPopup::Setup()
{
    const auto letters = Manager::Instance();
    if (!letters) return;
    const bool complete = letters->IsCurrentCollectionComplete();
    completeWindow->setActive(complete);
    progressWindow->setActive(!complete);
    (complete ? wordRegionComplete : wordRegion)
        ->Setup(letters->GetCurrentCollection(), letters->GetCurrentCollectionProgress());
    (complete ? rewardAmountComplete : rewardAmount)->setText(inCoins(letters->GetCurrentRewardAmount()));
    collectButton->setInteractable(true);
    const auto inBox = letters->GetCurrentCollectionBox().size();
    // The cast comes before the division to keep the fraction: 3 tiles in a box for 12 give 0.25
    // and the label 3/12.
    progressSlider->setValue(static_cast<float>(inBox) / static_cast<float>(letters->tilesPerCollectionBox));
    sliderLabel->setText(formatText("{0}/{1}", inBox, letters->tilesPerCollectionBox));
}

void LVAlphabetCollectionPopup::onClick_Collect()
{
    // Switched off before anything is paid, so that a second tap during the celebration can't
    // credit the reward again. Setup() switches it back on.
    collectButton->setInteractable(false);
    const auto letters = Manager::Instance();
    // Read before the collection is completed, since afterwards the manager may answer for a
    // different one. The same value is credited and later animated.
    const Decimal reward = letters->GetCurrentRewardAmount();
    {
        // This object lives to the end of the block, so the credit and the completion both happen
        // within it. Moving either one out would separate the payment from the collection it pays
        // for.
        const Preferences::Together coinsAndCollection(preferences());
        CurrencyController::CreditBalance(reward, "Alphabet Collection");
        letters->CompleteCurrentCollection();
    }
    startRoutine(PlayCelebrationAnimation(reward));
}

Routine LVAlphabetCollectionPopup::PlayCelebrationAnimation(Decimal reward)
{
    collectParticle->play();
    co_await seconds(2.5f);
    // The reward is already in the balance, so the animation starts below it: with 1200 coins and
    // a reward of 200 it counts from 1000 to 1200.
    const Decimal coins = CurrencyController::GetBalance();
    // The completed words stay on view until Setup() runs, either here at once or through the
    // callback when the coins have arrived.
    if (!coinsAnim) {
        Setup();
        co_return;
    }
    coinsAnim->OnCompleteCallback = [this] { OnCoinsAnimFinished(); };
    coinsAnim->Play(coins - reward, coins);
}

static Text& addReward(SceneObject& group, Image** coin = nullptr)
{
    SceneObject& row = addRow(group, 96, 18);
    Image& picture = addPicture(row, "coin", {middle, {}, {88, 88}});
    if (coin) *coin = &picture;
    return addAmount(row, 68);
}

static void build(SceneObject& window, LVAlphabetCollectionPopup& popup)
{
    Card card = addWindowCard(window, {"collection_upper", "COLLECTION"}, 1000);
    SceneObject& progress = addGroup(card, 30);
    popup.progressWindow = progress;
    popup.wordRegion = addCollection(progress, 500);
    addParagraph(progress,
                 {"collection_explanation",
                  "Find letter tiles in the levels and complete every word to win the coins!"},
                 42);
    popup.rewardAmount = addReward(progress);
    SceneObject& box = addRow(progress, 110, 24);
    addPicture(box, "picture/letter_box", {middle, {}, {104, 104}});
    popup.progressSlider = addProgressBar(box, {middle, {}, {480, 52}});
    popup.sliderLabel = addWords(box, "", 48, {middle, {}, {110, 70}});

    SceneObject& complete = addGroup(card, 30);
    popup.completeWindow = complete;
    popup.wordRegionComplete = addCollection(complete, 500);
    // addReward() fills this pointer, so that call has to come before the coin animation takes the
    // picture as its parent.
    Image* coin = nullptr;
    popup.rewardAmountComplete = addReward(complete, &coin);
    popup.collectButton = addButton(complete, {"collect_upper", "COLLECT"});
    popup.coinsAnim = window.add<GridCoinCollectAnimationInstantiator>();
    popup.coinsAnim->animParentXfm = coin->object();
    Particles& paper = addConfetti(window);
    paper.playsAtCreation = false;
    popup.collectParticle = paper;
}
static const WindowTemplate<LVAlphabetCollectionPopup> collection{build, [](LVAlphabetCollectionPopup&) {}};

// --------------------------------------------------------------------------------------------------- lobby

void AlphabetLobbyButton::onCreate()
{
    // The name must match the one that receivers() registers in the class.
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnDeferredReady");
    button->clicked.add(*this, &AlphabetLobbyButton::onClick_Button);
    lockedButton->clicked.add(*this, [this] {
        // The old routine is stopped first so that each tap gives the full 3 seconds. With taps at
        // 0 and 2 seconds, the first routine would otherwise hide the tooltip at 3 instead of 5.
        stopRoutine(tooltip);
        tooltip = startRoutine(ShowToolTip());
    });
}

void AlphabetLobbyButton::onClick_Button()
{
    LVWindowManager::Instance()->ShowUGUIMonolith<LVAlphabetCollectionPopup>();
}

void AlphabetLobbyButton::OnDeferredReady()
{
    const int fromLevel = App::getGameEcon().ab_unlockLevel;
    // An unlock level of -1 means that there is no collection, and then neither button shows.
    // Otherwise exactly one does. This can run several times, so it sets every state anew instead
    // of relying on the last.
    const bool exists = Manager::Instance() && fromLevel != -1, open = Manager::IsAvailable();
    button->object().setActive(exists && open);
    lockedButton->object().setActive(exists && !open);
    lockText->setText(
        formatText(Localization::Localize("unlocks_level_number", "Unlocks at Level {0}"), fromLevel));
    lockedTooltip->setActive(false);
}

Routine AlphabetLobbyButton::ShowToolTip()
{
    lockedTooltip->setActive(true);
    popIn(*lockedTooltip);
    co_await seconds(3);
    lockedTooltip->setActive(false);
}

// Under the settings: the row of features has no room for a sixth.
void addAlphabetLobbyButton(SceneObject& canvas)
{
    // Both tabs are made in the same place, and OnDeferredReady() decides which one is seen. It
    // also writes the bubble's text, which is why that starts empty.
    SceneObject& place = addArea(canvas, "Letter Box", {topLeft, {42, -196}, lobbyTabSize});
    keepToColumn(place);
    auto& made = place.add<AlphabetLobbyButton>();
    made.button = addLobbyTab(place, "picture/letter_box", {"letters_upper", "LETTERS"});
    made.lockedButton = addLobbyTab(place, "picture/padlock", {"letters_upper", "LETTERS"});
    made.lockedButton->label->setAlpha(0.6f);
    SceneObject& tip = addArea(place, "Tooltip", {top, {130, 0}, {}});
    made.lockText = addBubble(tip, "", {{}, {}, {440, 110}});
    made.lockedTooltip = tip;
}
