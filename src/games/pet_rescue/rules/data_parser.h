#pragma once

#include "core/mono_singleton.h"
#include "games/pet_rescue/rules/level_data.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace Oakumbry {

// Loads the levels that have a file. The packaged chapters are copied once into the app's own folder, where
// the level editor changes them, and read from there.
class OKBDataParser : public MonoSingletonSelfGenerating<OKBDataParser> {
public:
    static constexpr int PREDETERMINED_LEVELS = 120;
    static constexpr const char* PP_SAVED = "PP_SavedDataOnce";

    // What a level is like. Beyond the last one with a file an empty definition, to be filled at random;
    // none, with an error line, for one that should have a file and hasn't.
    std::shared_ptr<OKBLevelData> GetLevelData(int level);
    std::shared_ptr<OKBLevelData> GetPredefinedlevel(int level);
    std::vector<Json>& getLevelChapterData(int level); // of its whole chapter; to be changed in place
    int GetChapterForPlayerLevel(int level) const;     // 0: none
    static std::string chapterFileName(int chapter) { return "Chapter" + std::to_string(chapter) + ".txt"; }

    void Init();
    void CheckOrGenData(); // loads them anew

    void onCreate() override { Init(); }

    // Nothing in the game uses these.
    static constexpr int BUILT_IN_CHAPTERS = 10, colNumInitialValue = 6, colheightInitialValue = 6;
    int GetNumChapters();
    static std::string GetChapterFilePath(int chapter);
    void GenerateLevelData(); // plain chapters, for when there are no others

private:
    std::map<int, std::vector<Json>> chapterData;
    bool initd = false;

    void LoadAllData();
    void LoadLevelsInMemory();
};

} // namespace Oakumbry
