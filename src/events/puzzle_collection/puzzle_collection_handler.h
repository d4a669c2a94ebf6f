#pragma once

#include "engine/draw/pictures/picture.h"
#include "events/live/event_handler.h"
#include "events/saved.h"

#include <string>
#include <vector>

// The puzzle collection, a live event. Each level hides a puzzle piece on one of its words. Sixteen of them
// uncover a picture, which pays coins; then comes the next picture of the event. They are named by words and
// fetched from the server, one ahead.
class PuzzleCollectionHandler : public LVEventHandler {
public:
    static constexpr const char* PUZZLE_COLLECTION_EVENT_ID = "PuzzleCollection";
    static constexpr int DEFAULT_PIECES_TOTAL_COUNT = 16, REQUEST_COUNT_LIMIT = 5;
    static constexpr const char* DEFAULT_PUZZLE_NAME = "academy"; // is packaged
    using Words = std::vector<std::string>;
    using Squares = std::vector<int>; // 1: uncovered

    static PuzzleCollectionHandler* Instance();
    static bool PlayingChallenge(); // pieces can be earned now

    // --- the present picture
    static inline Saved<int> CollectedPiecesCount{"pzl_pc_ct"}, LastCollectedPiecesCount{"pzl_pc_last_ct"};
    static inline Saved<Squares> CurrentPuzzleProgress{"pzl_pc_rvld", Squares(DEFAULT_PIECES_TOTAL_COUNT)};
    static inline Saved<Squares> NewPuzzlePieces{"pzl_pcs_new"}; // uncovered since the popup last showed them
    static inline Saved<std::string> CurrentPuzzleName{"pzl_crt_nm"}, NextPuzzleName{"pzl_nxt_nm"};
    static inline Saved<bool> RewardIsPaid{"pzl_rwd_paid"}; // for the last complete picture
    static inline Saved<bool> RewardIsDue{"pzl_rwd_due"};   // it is still to be shown
    // --- this round of the event
    static inline Saved<int> Reward{"pzl_rwd", 100};
    static inline Saved<std::string> BaseURL{"pzl_base_url"};
    static inline Saved<std::string> PuzzleCollectionEventServerTimeStamp{"pzl_evt_svr_tmstmp"};
    static inline Saved<std::string> PuzzleCollectionEventTimeExpire{"pzl_evt_tm_xpr"};
    static inline Saved<bool> IsNewCycle{"pzl_evt_nw_ccl", true}; // not yet seen on the board
    static inline Saved<Words> Puzzles{"pzl_pzls"}, CompletedPuzzles{"pzl_cmpltd_pzls"};
    static inline Saved<bool> IsFTUX{"pzl_ftux", true}; // the first piece is still to be explained
    static inline Saved<bool> EarnedPuzzlePiece{"pzl_earned_pc"},
        LevelIsReset{"pzl_lvl_rst"}; // of this level
    static inline Saved<int> LifetimePuzzlesCompleted{"lftm_pzl_cmpltd"},
        LastProgressTimestampPref{"pzl_lst_prog_ts"};

    // --- rounds
    void RefreshPuzzleCollectionInfo(const GameEventRef& event);
    void InitPuzzleCollectionInfo(const Json& data);
    void RefreshCurrentPuzzleInfo(const Json& data);
    void ClearEventProgress();
    bool IsEventNewCycle() const;
    void ResetEventCycle(); // notes that this round is known

    // --- pictures
    static Ref<Picture> pictureOf(const std::string& word); // none while it isn't there
    static void forgetPicture(const std::string& word);
    void CheckIfCurrentPuzzleImageExists();
    void DownloadNewPuzzleImage();
    std::string GetNewPuzzleName() const;
    void ImageDownloadCallback(bool isRequestSuccess, const std::string& data);

    // --- pieces
    bool collectPiece();     // whether it was the last one of its picture
    static void payReward(); // once
    void HandleCurrentPuzzleProgression();
    void HandleCurrentPuzzleSolved();
    void UpdateToServer();
    void PutUpdateNewData(const Json& currentData, const std::string& completedWord, bool reset_progress);
    void ResetPuzzleProgress(); // on to the next picture
    static bool IsCurrentPuzzleSolved() { return CollectedPiecesCount == DEFAULT_PIECES_TOTAL_COUNT; }
    static bool IsPuzzlePoolDepleted() { return CompletedPuzzles.get().size() == Puzzles.get().size(); }
    static bool IsNextPuzzleDifferent() { return NextPuzzleName.get() != CurrentPuzzleName.get(); }
    static int GetCompletedPuzzlesCount() { return static_cast<int>(CompletedPuzzles.get().size()); }
    static TimeSpan GetRemainingTime();
    static std::string GetEventExpireTime(); // "Sunday at 3PM"
    static void ShowPuzzleProgressPopup();

    // --- for testers
    void HackPuzzleSolution();
    static std::string GetAllPuzzles();
    static std::string GetCompletedPuzzles();

    void Init(const GameEventRef& event) override;
    void OnGameSceneBegan() override;
    void OnMainMenuButtonPressed() override;
    void OnGameButtonPressed() override;
    bool IsRewardReadyToCollect() override { return IsCurrentPuzzleSolved(); }
    int LastProgressTimestamp() override { return LastProgressTimestampPref; }
    void OnEventEnded() override;
    void OnDataUpdated(const GameEventRef& event) override;
    std::string GetMainMenuButtonText() override;
    std::string GetGameButtonText() override;
    void OnLevelComplete(int) override { LevelIsReset = false; }
    void AppendLevelCompleteData(Json& data) override;

private:
    bool hackSolution = false;
    int requestCount = 0;

    void download(const std::string& word);
};
