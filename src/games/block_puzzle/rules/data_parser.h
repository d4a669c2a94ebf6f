#pragma once

#include "core/mono_singleton.h"
#include "games/block_puzzle/rules/level.h"

namespace Duskembly {

// The chapters that come with the app. They are copied into the app's files whenever the app has another
// version, and read from there.
class WRFDataParser : public MonoSingletonSelfGenerating<WRFDataParser> {
public:
    static constexpr const char* PP_HasSynched = "PP_123j86_Sync";

    void Initialize();                                                  // once
    static bool hasKnownLayouts(const ChapterRef& chapter);             // a stored one may be damaged
    int TotalPredefinedLevels() const { return totalPredefinedLevels; } // the number of the last one
    int TotalPredefinedChapters() const
    {
        return static_cast<int>(chaptersReference.size());
    } // without the tutorial
    const ChapterRef* TutorialChapter() const { return tutorialChapter ? &*tutorialChapter : nullptr; }

    const ChapterRef* GetPredefinedChapterDataFromLevel(int levelId) const;
    const ChapterRef* GetPredefinedChapterFromChapterId(int chapterId) const;

    void LoadDataIntoMemory();
    void onCreate() override { Initialize(); }

private:
    int totalPredefinedLevels = 20;
    std::map<int, ChapterRef> chaptersReference;
    std::optional<ChapterRef> tutorialChapter;
    bool isInitialized = false;
};

} // namespace Duskembly
