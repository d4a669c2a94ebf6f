#pragma once

#include "engine/draw/image.h"
#include "engine/ui/fields.h"
#include "games/pet_rescue/board/game_tile.h"

#include <memory>
#include <string>
#include <vector>

namespace Oakumbry {

enum class ColOptionType { InitialLetters, MaxLetters, HasPet, DeleteCol };

class OKBLEColInformation;

// One option of a column in the level editor.
class OKBLEColOption : public Component {
public:
    ColOptionType myType = ColOptionType::InitialLetters;
    Ref<TextField> myInputField;
    Ref<Text> curValue;
    Ref<Button> hasPetButton;
    Ref<Image> petImage; // on that button
    Ref<Picture> noPetSprite, petSprite;
    bool hasPet = false;
    Ref<OKBLEColInformation> infoParent;
    std::shared_ptr<ColData> data;

    void Init(std::shared_ptr<ColData> column, OKBLEColInformation& parent);
    void SetPet(); // the other way round
    void CheckValue(const std::string& text);
    static bool OnlyValidLetters(const std::string& text);
    void DeleteMe();

private:
    void flash(bool accepted);
};

// The level editor's panel for one column.
class OKBLEColInformation : public Component {
public:
    Ref<OKBGameColumn> myRow;
    Ref<Text> myText;
    std::vector<Ref<OKBLEColOption>> myOptions;
    Ref<Toggle> reloadToggle; // builds the board anew when the panel closes

    void SetMyCol(OKBGameColumn& column);
    void Init();
    void ModifyColValue(ColOptionType type, const std::string& newValue,
                        const std::shared_ptr<ColData>& data);
    std::string GetColInformation() const;
    void onDisable() override;
};

} // namespace Oakumbry
