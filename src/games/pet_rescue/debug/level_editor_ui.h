#pragma once

#include "core/mono_singleton.h"
#include "engine/scene/template.h"
#include "engine/ui/fields.h"
#include "games/pet_rescue/board/game_tile.h"

#include <map>
#include <memory>
#include <string>

namespace Oakumbry {

class OKBLEColInformation;

// Edits the level that the board shows: a button below each column leads to its letters.
class OKBLevelEditorUI : public MonoSingleton<OKBLevelEditorUI> {
public:
    static constexpr size_t MOST_COLUMNS = 7;

    Ref<Button> testLevelButton, resetLevelButton, saveLevelButton, displayDiffButton;
    Ref<TextField> chooseLevel;
    const Template* ColDataDisplay = nullptr; // the button below a column
    Ref<OKBLEColInformation> colInfoDisplay;
    Ref<SceneObject> AddColButton;
    Ref<SceneObject> parentTransform;      // holds the buttons; made anew for each board
    std::shared_ptr<OKBLevelData> curData; // the board's own
    std::map<OKBGameColumn*, Ref<SceneObject>> colButtons;
    Ref<Text> curPetsRequiredText;

    void TestInTestMode();
    void ResetLevelData();
    void SaveLevel();
    void DisplayChapterData();
    void AddCol();
    void UpdatePetsRequired(int shift);
    void IndexLevel(int move);
    void ChangeLevel(int level);
    void ChangeLevel(const std::string& text);
    void TestLevel();
    void CheckDiff();
    std::string getDiff() const; // a line for each difference from the chapter file
    void buildBoard();           // of what is edited, without chance

    void InitMonoSingleton() override;
    void onFirstFrame() override;

    // Nothing in the game uses these.
    void EditLevel();
    void ChangeLevel();

private:
    void BuildUI();
    void RefreshRowButtons(float delay);
    Routine refresh(float delay);
    void AddColInformation(OKBGameColumn& column);
    void hideColumnButtons();
    Routine addColumn();
};

} // namespace Oakumbry
