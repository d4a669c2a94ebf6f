/*
 * Lets a level designer edit the data of one column. The panel hands the column's shared ColData
 * to its options; each checks its input and sends an accepted value back as text to
 * ModifyColValue, which writes it into that same data, renews the summary and calls CheckDiff on
 * the editor. TestLevel follows later, when the panel closes with its reload toggle on, or
 * directly after a deletion with the toggle off.
 */
#include "games/pet_rescue/debug/column_information.h"

#include "engine/base/values/text.h"
#include "engine/motion/fades.h"
#include "games/pet_rescue/debug/level_editor_ui.h"

#include <algorithm>
#include <cctype>

namespace Oakumbry {

constexpr int most = 11; // letters in a column

// ------------------------------------------------------------------------------------------------- options

void OKBLEColOption::Init(std::shared_ptr<ColData> column, OKBLEColInformation& parent)
{
    data = std::move(column);
    infoParent = parent;
    // Starts out reversed because SetPet flips it: with initialPet true it becomes false here and
    // true again below, so that call shows the present value and writes it back unchanged.
    hasPet = !data->initialPet;
    if (hasPetButton) {
        SetPet();
        // Init runs anew for each column that is picked. Without clearing the handlers, a second
        // Init would make one click call SetPet twice, which cancels itself out.
        hasPetButton->clicked = {};
        hasPetButton->clicked.add(*this, &OKBLEColOption::SetPet);
    }
    if (myInputField) {
        myInputField->finished = {};
        myInputField->finished.add(*this, [this](const std::string& text) { CheckValue(text); });
    }
    switch (myType) {
    case ColOptionType::InitialLetters:
        curValue->setText(data->letters);
        break;
    case ColOptionType::MaxLetters:
        curValue->setText(toText(data->maxHeight));
        break;
    case ColOptionType::HasPet:
        curValue->setText(toText(data->initialPet));
        break;
    case ColOptionType::DeleteCol: {
        Button& button = *object().get<Button>();
        button.clicked = {};
        button.clicked.add(*this, &OKBLEColOption::DeleteMe);
    }
    }
}

void OKBLEColOption::SetPet()
{
    hasPet = !hasPet;
    petImage->setPicture((hasPet ? petSprite : noPetSprite).get());
    infoParent->ModifyColValue(myType, toText(hasPet), data);
    if (curValue) curValue->setText(toText(hasPet));
}

bool OKBLEColOption::OnlyValidLetters(const std::string& text)
{
    // The parameter is unsigned because isalpha isn't defined for negative values, which a plain
    // char can hold. An empty text passes, so a column may have no initial letters.
    return std::all_of(text.begin(), text.end(), [](unsigned char letter) {
        return std::isalpha(letter) || letter == ColData::generatedCharacterSpace;
    });
}

void OKBLEColOption::CheckValue(const std::string& text)
{
    const auto number = parseInt(text);
    // Letters may number up to 11, and a height must lie from 1 to 11, so 0, 12 and text that
    // isn't a number are refused. A refused value leaves the data and curValue as they were and
    // only flashes red.
    const bool accepted = myType == ColOptionType::InitialLetters
                              ? OnlyValidLetters(text) && text.size() <= most
                              : number && *number >= 1 && *number <= most;
    if (accepted) {
        infoParent->ModifyColValue(myType, text, data);
        curValue->setText(text);
    }
    flash(accepted);
}

void OKBLEColOption::flash(bool accepted)
{
    if (auto* field = myInputField->object().get<Image>())
        Sequence(*field)
            .insert(0, colorTo(*field, accepted ? Color{0, 1, 0} : Color{1, 0, 0}, 0.1f))
            .insert(0.11f, colorTo(*field, Color::white(), 0.2f));
}

// The text is not read for this type; ModifyColValue goes by the type and the pointer alone.
void OKBLEColOption::DeleteMe() { infoParent->ModifyColValue(ColOptionType::DeleteCol, "DEAD", data); }

// --------------------------------------------------------------------------------------------------- panel

void OKBLEColInformation::SetMyCol(OKBGameColumn& column)
{
    myRow = column;
    object().setActive(true);
    myText->setText(GetColInformation());
    Init();
}

void OKBLEColInformation::Init()
{
    if (myRow)
        for (const auto& option : myOptions) option->Init(myRow->sharedData(), *this);
}

void OKBLEColInformation::ModifyColValue(ColOptionType type, const std::string& newValue,
                                         const std::shared_ptr<ColData>& data)
{
    const auto editor = OKBLevelEditorUI::Instance();
    switch (type) {
    case ColOptionType::InitialLetters:
        // Both fields get the new text, so neither is left with the former letters.
        data->letters = data->letterData = newValue;
        break;
    case ColOptionType::MaxLetters:
        data->maxHeight = parseInt(newValue).value_or(data->maxHeight);
        break;
    case ColOptionType::HasPet:
        // Any other text counts as false, so this spelling has to match what toText writes for
        // true in SetPet.
        data->initialPet = newValue == "True";
        break;
    case ColOptionType::DeleteCol:
        // Compares pointers, not contents, so a second column with equal letters stays. The option
        // still holds its own pointer, which keeps the data alive past this erase.
        std::erase(editor->curData->colData, data);
        if (!reloadToggle->isOn()) editor->TestLevel(); // else closing does it
        object().setActive(false);
    }
    myText->setText(GetColInformation());
    editor->CheckDiff();
}

std::string OKBLEColInformation::GetColInformation() const
{
    if (!myRow) return {};
    const ColData& column = myRow->myData();
    return std::string("character to add a random letter is ") + ColData::generatedCharacterSpace + "\n" +
           "\n max letters: " + toText(column.maxHeight) + "\n initial letters: " + column.letters +
           "\n initial pet? : " + toText(column.initialPet);
}

// Deleting a column also comes through here, as it deactivates the panel. That is why
// ModifyColValue calls TestLevel itself only with the toggle off; otherwise it would run twice.
void OKBLEColInformation::onDisable()
{
    if (reloadToggle && reloadToggle->isOn())
        if (auto editor = OKBLevelEditorUI::Instance()) editor->TestLevel();
}

} // namespace Oakumbry
