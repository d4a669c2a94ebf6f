#pragma once

#include "events/live/event_handler.h"

#include <string>
#include <utility>
#include <vector>

class CrownClashCrown;
class CrownClashGameplayBar;
class LetterTile;

// The crown clash, an event in which two clubs gather crowns against each other. One lies on a letter of the
// wheel: a word that is swiped through it collects it, any other loses it. When the time is over the server
// settles the match, and the winners get coins.
class CrownClashEvent : public LVEventHandler {
public:
    static constexpr char noCrownCharacter = '!'; // in place of the crown's letter: it was lost in this level
    enum eventStatus { created, rewarding, rewarded };
    using Rewards =
        std::vector<std::pair<std::string, int>>; // coins by the crowns that it takes for each member

    static CrownClashEvent* Instance(); // the one that began last

    Ref<LetterTile> chosenTile;
    Ref<CrownClashCrown> currentCrown;
    Ref<CrownClashGameplayBar> curBar;
    bool displayFtux = false, promptEvent = false;
    int fallbackMyClubImageIndex = -1, fallbackOtherClub = -1; // badges for players without a club

    int clubCapacity() const { return _clubCapacity; }
    int clubCrowns() const { return _clubCrowns; }
    int membershipCrowns() const { return _membershipCrowns; }
    const Json& opponentData() const { return _opponentData; } // null while there is none
    const GameEventRef& myData() const { return myEvent; }
    const std::string& curStatus() const { return _curStatus; }
    static std::string lastCrownLocation(); // the crown's letter in this level
    static void setLastCrownLocation(const std::string& letter);
    static int crownsCollectedThisLevel();
    static void setCrownsCollectedThisLevel(int count);
    bool hasRewardData() const { return !rewardData.isNull(); }
    const Json& getRewardData() const { return rewardData; }
    const Rewards& rewardValues() const { return eventRewards; }
    void drawFallbackClubs(); // once

    bool CanEngageWithEvent() const;
    void LevelInit();
    void PlaceCrown(const std::string& lastWord);
    void RemoveCrown();
    void CollectCrown();
    void OnValidWordSubmission(const std::string& word);
    void OnInvalidWordSubmission(const std::string& word);
    void SubmitWordWithHints(const std::string& word);
    void PutData(int crownsCollected);
    void AddHackedCrowns(int crowns) { PutData(crowns); }
    int CollectReward(); // the coins that were paid

    void CheckData(const GameEventV2& gameEvent);
    void ParseEventData(const Json& eventData);
    void ParseMatchData(const Json& matchData);
    void ParseRewards(const Json& data);
    void ResetData();

    void Init(const GameEventRef& eventV2) override;
    void OnMenuLoaded() override;
    void OnMainMenuButtonPressed() override;
    void OnGameButtonPressed() override { OnMainMenuButtonPressed(); }
    void OnEventEnded() override { ResetData(); }
    void OnDataUpdated(const GameEventRef& eventV2) override;
    std::string GetMainMenuButtonText() override;
    std::string GetGameButtonText() override { return GetMainMenuButtonText(); }
    void OnLevelComplete(int levelsProgressed = 1) override;
    void OnGameSceneInit() override;
    bool EventCompleted() override;
    void AppendLevelCompleteData(Json& currentData) override;

    // Nothing in the game uses these.
    static constexpr const char* CROWN_CLASH_EVENT_ID = "CrownClashCvC";
    void setOpponentData(Json data) { _opponentData = std::move(data); }
    void setCurStatus(const std::string& status) { _curStatus = status; }

private:
    bool hasShownNoInternetThisSession = false, hasInit = false, hasInitLevel = false;
    int _clubCapacity = 0, _clubCrowns = 0, _membershipCrowns = 0;
    Json _opponentData, rewardData;
    std::string _curStatus = "created";
    Rewards eventRewards{{"100", 25}, {"200", 50}, {"300", 100}, {"400", 250}, {"500", 500}};

    bool isOver() const;
    void dropBar();
    void showClubValues(bool immediate);
    void nextCrown(const std::string& word);
};
