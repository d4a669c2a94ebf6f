/*
 * Runs the letter collection from the tile on the board to the finished set of words. When a game
 * scene loads, it subscribes to the board: a finished load picks or restores a tile, and found
 * words and hints either collect that tile or push it along its line. A collected letter goes into
 * the box in the player's record. The tile's own state lives in the saved values below; box,
 * progress, bonus and next tile level live in the record. ParseAlphabetData has to fill both lists
 * first, as a scene loaded before that gets no tile.
 */
#include "events/alphabet/alphabet2_manager.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/scenes/scene_dictator.h"
#include "app/word_app.h"
#include "core/c_utils.h"
#include "core/notification_center.h"
#include "crossword/board/word_region.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/log.h"
#include "engine/base/resources.h"
#include "engine/base/values/enum_names.h"
#include "engine/scene/template.h"
#include "events/alphabet/alphabet_views.h"
#include "events/saved.h"
#include "levels/editions/mrl_behaviors.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_manager.h"

#include <algorithm>

namespace {

// The tile of the latest level that had one.
Saved<std::string> tileLetter{"ab_curr_coll_ltr"}; // empty: there is none on the board
// Line and cell are indices into the board's lines and their cells. The level tells whether a
// waiting tile belongs to the board that has just loaded or to an earlier one.
Saved<int> tileLine{"ab_curr_lineword", -1}, tileCell{"ab_curr_cell", -1}, tileLevel{"ab_last_lvl"};
// The collected flag is kept as the text "True" or "False", and GetLevelTracking takes anything
// but "True" as false.
Saved<std::string> tileCollected{"ab_collected_last"}, tileRarity{"ab_last_rarity"};

PlayerProperties& record() { return App::Player()->Properties(); }
int playerLevel() { return App::getBehavior().metaGameBehavior().PlayerLevel(); }

std::string languageNow()
{
    const auto* texts = Localization::instance();
    return texts ? texts->currentLanguage() : "";
}

// The edition's own file, else the one that all share.
std::string fileFor(const std::string& name)
{
    // The name comes without saying whether it is text or JSON, so either loader finding something
    // is enough to choose the edition's file.
    const std::string own = "data/overtarn/" + WordApp::GamePathName() + "/" + name;
    return loadText(own) || loadJson(own) ? own : "data/overtarn/shared/" + name;
}

// A case-sensitive search. ParseAlphabetData puts the letters in upper case but leaves the words
// as the file has them, so those need upper case there for a letter to match.
bool holds(const std::string& word, const std::string& letter)
{
    return word.find(letter) != std::string::npos;
}

} // namespace

void Alphabet2Manager::InitMonoSingleton()
{
    SceneDictator::Instance()->OnSceneLoaded.add(*this, &Alphabet2Manager::OnSceneLoaded);
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnLocalize");
}

void Alphabet2Manager::onDestroy()
{
    if (const auto scenes = SceneDictator::Instance()) scenes->OnSceneLoaded.remove(*this);
}

// ----------------------------------------------------------------------------------------- the collections

// A collection that is begun keeps its language.
void Alphabet2Manager::ParseAlphabetData()
{
    // A reference, so that the assignments below change the player's record itself.
    std::string& language = record().ab_currentLanguage;
    // Only with both box and progress empty is no collection begun. A player who switches from
    // "en" to "de" with one letter in the box stays with "en" until CompleteCurrentCollection.
    if (record().ab_currentCollectionBox.empty() && record().ab_currentCollectionProgress.empty())
        language = languageNow();
    if (language.empty()) language = "en";
    logWarning("Alphabet -- getting collection data for: " + language);
    AlphabetCollections.clear();
    AlphabetLetterData.clear();

    // The keys are "0", "1", "2" and so on, read up to the first gap: with "0", "1" and "3" only
    // two collections are loaded. A file that can't be read gives none, and hasDataLoaded stays
    // false.
    const Json collections = loadJson(fileFor("alphabet_collection_" + language)).value_or(Json());
    for (size_t i = 0; collections.contains(toText(i)); i++)
        fromJson(collections[toText(i)], AlphabetCollections.emplace_back());
    for (const std::string& line :
         splitLines(loadText(fileFor("alphabet_rarity_" + language)).value_or(""))) {
        // A row counts only if it has exactly two columns parted by a tab and the second is a
        // number; others, such as a heading, are skipped.
        const auto parts = split(line, "\t");
        if (const auto frequency = parts.size() == 2 ? parseFloat(parts[1]) : std::nullopt)
            AlphabetLetterData.emplace_back(toUpper(parts[0]), *frequency);
    }
    const int count = static_cast<int>(AlphabetCollections.size());
    // A saved index may not fit the list just loaded. With 5 collections, 7 becomes 2 and -1
    // becomes 0. An empty list leaves the index alone, which also avoids a modulo by zero.
    if (int& index = record().ab_currentCollectionIndex; count > 0 && (index < 0 || index >= count)) {
        index = std::max(index, 0) % count;
        logWarning("Alphabet -- too few Collections, setting index to: " +
                   toText(record().ab_currentCollectionIndex));
    }
}

void Alphabet2Manager::OnLocalize()
{
    // During a begun collection the two languages can differ for long; parsing then just rereads
    // the files of the language that was kept.
    if (record().ab_currentLanguage != languageNow()) ParseAlphabetData();
}

const Alphabet2Manager::Words& Alphabet2Manager::GetCurrentCollection() const
{
    static const Words none;
    // A negative index turns into a huge number here, so the one comparison below catches both
    // ends. The empty list is static because a reference to it is returned.
    const auto index = static_cast<size_t>(record().ab_currentCollectionIndex);
    return index < AlphabetCollections.size() ? AlphabetCollections[index] : none;
}

const Alphabet2Manager::Words& Alphabet2Manager::GetCurrentCollectionProgress() const
{
    return record().ab_currentCollectionProgress;
}

const Alphabet2Manager::Words& Alphabet2Manager::GetCurrentCollectionBox() const
{
    return record().ab_currentCollectionBox;
}

Decimal Alphabet2Manager::GetCurrentRewardAmount() const
{
    return App::getGameEcon().ab_completeCollectionReward + record().ab_currentCollectionBonus;
}

bool Alphabet2Manager::IsCollectionBoxFull() const
{
    // More than five are possible, as putInBox appends without looking at the size.
    return static_cast<int>(GetCurrentCollectionBox().size()) >= tilesPerCollectionBox;
}

bool Alphabet2Manager::IsCurrentCollectionComplete() const
{
    // A word enters the progress with its first placed letter, so equal sizes mean that none is
    // untouched, and no "0" means that none has a gap. Empty progress is never complete, even if
    // the collection is empty too.
    const Words& filled = GetCurrentCollectionProgress();
    return !filled.empty() && filled.size() == GetCurrentCollection().size() &&
           std::none_of(filled.begin(), filled.end(), [](const auto& word) { return holds(word, "0"); });
}

// Places a letter of the box.
bool Alphabet2Manager::CollectTileFromBox(const std::string& word, int letterIndex)
{
    // Letters can take several bytes, so the mask starts after the word's bytes but has one digit
    // for each letter. For "SEA" and index 2 the place is 3 + 2 = 5, the last digit of "SEA001".
    // The index must be below the letter count.
    const auto letters = static_cast<size_t>(letterCount(word));
    const auto place = word.size() + static_cast<size_t>(letterIndex);
    Words& filled = record().ab_currentCollectionProgress;
    // The length check keeps apart words that begin alike: a record for "SEA" has 6 bytes, so
    // "SEAT0000" with its 8 isn't taken for it.
    const auto found = std::find_if(filled.begin(), filled.end(), [&](const std::string& each) {
        return each.size() == word.size() + letters && each.starts_with(word);
    });
    std::string now = found == filled.end() ? word + std::string(letters, '0') : *found;
    if (now.at(place) == '1') {
        // The letter's place is taken, so its coins go to the bonus that GetCurrentRewardAmount
        // adds. The leading colons reach the global function, which the local count of the same
        // name hides.
        record().ab_currentCollectionBonus +=
            GetRewardForLetter(toUtf8(::letters(word)[static_cast<size_t>(letterIndex)]));
        return false;
    }
    now[place] = '1';
    // The changed word moves to the end, so the order of the progress isn't that of the
    // collection, and readers have to look words up. Neither the box nor the saved state is
    // touched here; that is left to the caller.
    if (found != filled.end()) filled.erase(found);
    filled.push_back(now);
    return true;
}

// Doesn't check that the collection is complete and pays nothing. GetCurrentRewardAmount has to be
// read before this call, since the bonus is set to zero here.
void Alphabet2Manager::CompleteCurrentCollection()
{
    record().ab_currentCollectionBox.clear();
    record().ab_currentCollectionProgress.clear();
    record().ab_currentCollectionBonus = 0;
    // Has to come after the clearing above: ParseAlphabetData takes the new language only when box
    // and progress are empty.
    if (record().ab_currentLanguage != languageNow()) ParseAlphabetData();
    tileLetter = std::string();
    tileLine = -1;
    tileCell = -1;
    // Counted after the parsing, which may have loaded another list. With 3 collections index 2
    // goes back to 0; the minimum of 1 avoids a modulo by zero when there are none.
    const int count = std::max(1, static_cast<int>(AlphabetCollections.size()));
    record().ab_currentCollectionIndex = (record().ab_currentCollectionIndex + 1) % count;
    record().ab_totalCollectionsComplete++;
    App::Player()->SaveState();
}

// ------------------------------------------------------------------------------------------------- letters

Alphabet2Manager::Rarity Alphabet2Manager::GetRarity(float frequency) const
{
    // The thresholds themselves belong to the rarer side: with the defaults, 6 is UNCOMMON, 2.2 is
    // RARE and 0.5 is SUPER.
    return frequency > uncommonThreshold ? COMMON
           : frequency > rareThreshold   ? UNCOMMON
           : frequency > superThreshold  ? RARE
                                         : SUPER;
}

Alphabet2Manager::Rarity Alphabet2Manager::GetRarity(const std::string& letter) const
{
    for (const auto& [known, frequency] : AlphabetLetterData)
        if (known == letter) return GetRarity(frequency);
    // Letters that the rarity file doesn't list, and the empty one, count as common.
    return COMMON;
}

const Decimal& Alphabet2Manager::GetRewardByRarity(Rarity rarity) const
{
    return rarity == COMMON     ? commonReward
           : rarity == UNCOMMON ? uncommonReward
           : rarity == RARE     ? rareReward
                                : superReward;
}

// One that the collection has a place for, taken or not: frequent letters come most often.
std::string Alphabet2Manager::PickNextCollectionLetter() const
{
    const Words& words = GetCurrentCollection();
    Words letters;
    std::vector<float> weights;
    for (const auto& [letter, frequency] : AlphabetLetterData) {
        // A letter that occurs in no word of the collection could never be placed, so it isn't
        // drawn.
        if (std::none_of(words.begin(), words.end(), [&](const auto& word) { return holds(word, letter); }))
            continue;
        letters.push_back(letter);
        // Whole-number weights that keep two decimals of the frequency: 12.7 becomes 1270, while
        // 0.004 becomes 0.
        weights.push_back(rounded(Decimal(frequency) * 100).toFloat());
    }
    // An empty result means that there is no letter to give; the callers check for it before they
    // place a tile or fill the box.
    if (letters.empty()) {
        logWarning("No matching letters...");
        return {};
    }
    return letters[static_cast<size_t>(CUtils::ChooseRandomWithProbs(weights))];
}

// ----------------------------------------------------------------------------------- the tile on the board

bool Alphabet2Manager::IsAvailable()
{
    const auto manager = Instance();
    return manager && manager->isAvailable();
}

bool Alphabet2Manager::isAvailable() const
{
    return GameEcon::IsEnabledAndLevelMet(playerLevel(), App::getGameEcon().ab_unlockLevel);
}

bool Alphabet2Manager::canAddGameplayTile() const { return !LVDailyChallengeManager::PlayingChallenge(); }
std::string Alphabet2Manager::GetCurrentCollectionLetter() const { return tileLetter; }
// The saved line outlives its tile, because collecting clears only the letter. Hence the letter
// decides whether the line still means anything.
int Alphabet2Manager::GetAbWordIndex() const { return tileLetter.get().empty() ? -1 : tileLine.get(); }

Json Alphabet2Manager::GetLevelTracking() const
{
    return Json::object({{"level", tileLevel.get()},
                         {"rarity", tileRarity.get()},
                         {"collected", tileCollected.get() == "True"}});
}

void Alphabet2Manager::OnSceneLoaded(SceneType type)
{
    // The conditions are checked only while the scene loads; if they are met later, the board in
    // play still gets no tile.
    auto* board = type == SceneType::Game ? WordRegion::instance() : nullptr;
    if (!board || !isAvailable() || !hasDataLoaded() || !canAddGameplayTile()) return;
    board->addOnLevelLoadCompleteAction(*this, [this] { onWordRegionLoaded(); });
    board->addOnWordFoundAction(*this, [this](const std::string& word) { onWordRegionWordFound(word); });
    board->addOnHintUsedAtLocation(*this, [this](Vec3 position) { onWordRegionHintUsed(position); });
}

static const std::vector<Ref<LineWord>>& lines() { return WordRegion::instance()->getLines(); }

// True while no line has a found letter, so that neither a new tile nor the introduction appears
// on a board already begun.
static bool untouched()
{
    return std::all_of(lines().begin(), lines().end(),
                       [](const auto& line) { return line->numLettersFound() == 0; });
}

void Alphabet2Manager::onWordRegionLoaded()
{
    const int level = playerLevel();
    // The same level was opened again, so its tile returns to the saved line and cell instead of
    // being drawn anew.
    if (!tileLetter.get().empty() && tileLevel == level) return placeTile();
    tileLetter = std::string(); // of another level
    if (level < record().ab_nextLevel) {
        App::Player()->SaveState();
        return;
    }
    // The box that explains it all comes before the first tile.
    if (record().ab_nextLevel == 0 || !untouched()) return;
    // The letter is set before the rest because GetCurrentRarity, and the tile object when it
    // colours itself, look it up there.
    tileLetter = PickNextCollectionLetter();
    const std::vector<int> available = WordRegion::instance()->getAvailableLineIndices();
    if (available.empty()) tileLetter = std::string();
    if (tileLetter.get().empty()) return;
    tileLine = sharedRandom().pick(available);
    tileCell = 0;
    placeTile();
    tileLevel = level;
    tileCollected = std::string("False");
    tileRarity = toText(GetCurrentRarity());
    const GameEcon& economy = App::getGameEcon();
    // The inner maximum keeps the range valid if the economy's largest distance is below its
    // smallest: 3 and 2 give the bounds 3 and 4.
    record().ab_nextLevel =
        level + sharedRandom().range(economy.ab_minLevelsPerTile,
                                     std::max(economy.ab_minLevelsPerTile, economy.ab_maxLevelsPerTile) + 1);
    App::Player()->SaveState();
}

void Alphabet2Manager::placeTile()
{
    // The saved place may not exist on this board. An unset -1 becomes a huge number and is
    // refused by the same check.
    const auto line = static_cast<size_t>(tileLine.get()), cell = static_cast<size_t>(tileCell.get());
    if (line >= lines().size() || cell >= lines()[line]->cells.size()) return;
    SceneObject& under = lines()[line]->cells[cell]->object();
    SceneObject& tile = Template::find("game/shared/tiles/AlphabetTile")->copy(&under);
    tile.transform().fillParent();
    CurrentAlphabetTileObject = tile;
}

void Alphabet2Manager::onWordRegionWordFound(const std::string& word)
{
    // The board of a speed stage may have no room for the tile of the player's own level.
    const auto line = static_cast<size_t>(tileLine.get());
    if (tileLetter.get().empty() || line >= lines().size()) return;
    // Only the tile's own word collects it. Any other found word moves the tile on by at least one
    // cell, whether or not it uncovered the cell under it.
    if (lines()[line]->answer == word)
        CollectCurrentLetter();
    else
        ShiftCurrentLetter();
}

void Alphabet2Manager::ShiftCurrentLetter()
{
    if (CurrentAlphabetTileObject) CurrentAlphabetTileObject->destroy();
    const auto& cells = lines().at(static_cast<size_t>(tileLine.get()))->cells;
    // The clamp keeps a saved cell that doesn't fit the line within reach. From cell 1 of 5, with
    // cell 2 already shown, the tile goes to 3; beyond the last cell it is lost.
    int next = std::clamp(tileCell.get(), -1, static_cast<int>(cells.size())) + 1;
    while (next < static_cast<int>(cells.size()) && cells[static_cast<size_t>(next)]->isShown) next++;
    if (next >= static_cast<int>(cells.size())) {
        tileLetter = std::string(); // lost for this level
    } else {
        tileCell = next;
        placeTile();
    }
    App::Player()->SaveState();
}

void Alphabet2Manager::onWordRegionHintUsed(Vec3 position)
{
    if (tileLetter.get().empty() || !CurrentAlphabetTileObject) return;
    const Vec3 here = CurrentAlphabetTileObject->transform().position();
    // The hint reports a place rather than a cell, so it concerns the tile only if both coincide
    // within a small tolerance; depth is ignored.
    if (Vec2(here.x - position.x, here.y - position.y).length() > 0.001f) return;
    // The hint uncovered the tile's cell. If that finished the word, the letter is won; otherwise
    // the tile has to find a cell that is still hidden.
    if (lines().at(static_cast<size_t>(tileLine.get()))->numLettersRemaining() > 0)
        ShiftCurrentLetter();
    else
        CollectCurrentLetter();
}

void Alphabet2Manager::CollectCurrentLetter()
{
    // Collecting clears the letter, so a second call for the same tile does nothing. The tile
    // object is left alive for the flyout, which flies it into the box.
    if (tileLetter.get().empty()) return;
    putInBox();
    showInBox();
}

void Alphabet2Manager::putInBox()
{
    record().ab_currentCollectionBox.push_back(tileLetter);
    tileLevel = playerLevel();
    tileCollected = std::string("True");
    // Must come before the letter is cleared, as the rarity is worked out from it.
    tileRarity = toText(GetCurrentRarity());
    tileLetter = std::string();
    App::Player()->SaveState();
}

void Alphabet2Manager::showInBox()
{
    if (auto windows = LVWindowManager::Instance()) windows->ShowUGUIFlyOut<LVAlphabetCollectionFlyout>();
}

// ------------------------------------------------------------------------------------- letters as presents

void Alphabet2Manager::fillBox()
{
    // Replaces what the box held. It ends up with fewer than five letters only if no letter fits
    // the collection.
    record().ab_currentCollectionBox.clear();
    for (int i = 0; i < tilesPerCollectionBox; i++)
        if (const std::string letter = PickNextCollectionLetter(); !letter.empty())
            record().ab_currentCollectionBox.push_back(letter);
}

bool Alphabet2Manager::ShouldShowFTUX()
{
    const auto* board = WordRegion::instance();
    if (!board || record().ab_nextLevel != 0 || !hasDataLoaded() || !untouched() ||
        board->getAvailableLineIndices().empty())
        return false;
    // Every call that returns true draws a new box, so this is more than a question.
    fillBox();
    return true;
}

void Alphabet2Manager::CollectFTUXBox()
{
    // 0 means that the introduction is still to come and holds back all tiles; 1 lets
    // onWordRegionLoaded place them.
    if (record().ab_nextLevel == 0) record().ab_nextLevel = 1;
}

bool Alphabet2Manager::ShouldShowPostLevelAd() const
{
    if (record().ab_nextLevel == 0) return false;
    return QAHACK_alwaysPostLevelTile ||
           sharedRandom().range(0, std::max(1, App::getGameEcon().ab_postLevelTileFreq_Modulo)) == 0;
}

std::string Alphabet2Manager::GetCurrentVideoRewardLetter()
{
    // Drawn once and then kept, so that the letter offered and the letter collected are the same.
    if (currentVideoRewardLetter.empty()) currentVideoRewardLetter = PickNextCollectionLetter();
    return currentVideoRewardLetter;
}

void Alphabet2Manager::CollectCurrentVideoRewardTile()
{
    // putInBox takes both the letter and its rarity from here.
    tileLetter = GetCurrentVideoRewardLetter();
    App::Player()->AddCredits(0, "Video_Ad_Alphabet_Tile"); // for the statistics
    putInBox();
}

// --------------------------------------------------------------------------------------------- for testers

void Alphabet2Manager::QAHACK_AddTile()
{
    if (!WordRegion::instance()) return;
    // -1 passes both checks of onWordRegionLoaded, the wait for a later level and the 0 of the
    // introduction. The board must still be untouched.
    record().ab_nextLevel = -1;
    onWordRegionLoaded();
}

void Alphabet2Manager::FillCollectionBoxAndShow()
{
    fillBox();
    // No tile is there to fly. The flag is read in the flyout's first frame, so it has to be
    // cleared right after opening.
    if (auto windows = LVWindowManager::Instance())
        windows->ShowUGUIFlyOut<LVAlphabetCollectionFlyout>()->PlayAnimation = false;
}

void Alphabet2Manager::QAHACK_CompleteCurrentCollection()
{
    // Letters already placed go the usual way too and raise the bonus.
    for (const std::string& word : GetCurrentCollection())
        for (int i = 0; i < static_cast<int>(letterCount(word)); i++) CollectTileFromBox(word, i);
}

// It belongs to the letter-wheel games.
static const Template manager{
    "managers/Alphabet2Manager", [](SceneObject& root) {
        if (dynamic_cast<MRLMetaGameBehavior*>(&App::getBehavior().metaGameBehavior()))
            root.add<Alphabet2Manager>();
    }};
