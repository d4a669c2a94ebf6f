// The look of the level editor.
#include "games/pet_rescue/debug/column_information.h"
#include "games/pet_rescue/debug/level_editor.h"
#include "games/pet_rescue/debug/level_editor_ui.h"
#include "games/pet_rescue/pets/oakumbry_pet.h"
#include "presentation/kit/card.h"

namespace Oakumbry {

// The root's size sets the size of the whole button, as the face fills it. The face is also the
// button's target.
static void buildColumnButton(SceneObject& root)
{
    root.transform().setSize({96, 96});
    Image& face = addPicture(root, "shape/circle");
    face.transform().fillParent();
    face.setColor(palette().accent);
    addIcon(root, "pencil", 56, palette().on);
    Button& button = root.add<Button>();
    button.target = face;
}
// Static, because addLevelEditor hands its address to the editor's UI, which keeps a plain pointer
// and copies the template for each column.
static const Template columnButton{"game/Oakumbry/editor/ColumnButton", buildColumnButton};

// Adds a row for one setting of the column and lists it in the panel's myOptions. The pet gets a
// button with a picture, the other kinds a text field, so an option has either hasPetButton or
// myInputField set, and code that uses them must go by myType.
static OKBLEColOption& addOption(Card& card, OKBLEColInformation& panel, const std::string& words,
                                 ColOptionType type)
{
    SceneObject& row = addWordsRow(card, words);
    auto& option = row.add<OKBLEColOption>();
    option.myType = type;
    if (type == ColOptionType::HasPet) {
        option.petSprite = portraitOf(OakumbryType::Corgie);
        option.noPetSprite = skin("picture/star_empty");
        KitButton& pet = addButton(row, "", ButtonKind::Secondary, {rightEdge, {}, {150, 104}});
        Image& image = addArea(pet.face->object(), "Pet", {middle, {}, {80, 80}}).add<Image>();
        // The picture lies on the button's face and would otherwise take the presses meant for the
        // button.
        image.takesInput = false;
        option.petImage = image;
        option.hasPetButton = pet;
    } else {
        option.myInputField = addTextField(row, "", {rightEdge, {}, {300, 92}});
    }
    option.curValue = addWords(row, "", 34, {middle, {20, 0}, {220, 50}});
    panel.myOptions.emplace_back(option);
    return option;
}

// Builds the panel once for all columns. It stays in the scene and is only switched on and off,
// and a column button gives it the column to show through SetMyCol.
static OKBLEColInformation& addPanel(SceneObject& parent)
{
    SceneObject& root = addFilling(parent, "Column");
    root.add<Image>().setColor({0, 0, 0, 0.5f});
    auto& panel = root.add<OKBLEColInformation>();
    Card card = addCard(root, "Column", 940);
    card.close->clicked.add(panel, [&panel] { panel.object().setActive(false); });
    panel.myText = addParagraph(card, "", 34);
    addOption(card, panel, "Letters", ColOptionType::InitialLetters);
    addOption(card, panel, "Height", ColOptionType::MaxLetters);
    addOption(card, panel, "Pet", ColOptionType::HasPet);
    SceneObject& reload = addWordsRow(card, "Play it when closed");
    Image& box = addPicture(reload, "panel/well", {rightEdge, {}, {92, 92}});
    auto& toggle = box.object().add<Toggle>();
    toggle.mark = addIcon(box.object(), "check", 64, palette().accentShade);
    // On from the start, so closing the panel builds the board anew unless the developer unticks
    // it.
    toggle.setOnSilently(true);
    panel.reloadToggle = toggle;
    KitButton& remove = addButton(card, "Delete column", ButtonKind::Danger);
    // Deleting is an option as well, but it sits on the button itself. Its text field, value text
    // and pet picture stay unset, so code that walks through myOptions must look at the type
    // before it uses them.
    auto& option = remove.object().add<OKBLEColOption>();
    option.myType = ColOptionType::DeleteCol;
    panel.myOptions.emplace_back(option);
    root.setActive(false);
    return panel;
}

static KitButton& addTool(SceneObject& bar, const char* words, Place place)
{
    return addButton(bar, words, ButtonKind::Secondary, place);
}

// Puts two full screens under one root, Edit and Play, of which OakumbryLevelEditor activates one
// at a time. The parts are made here and handed to the UI component as references, and the presses
// lead back into its methods.
void addLevelEditor(SceneObject& canvas)
{
    SceneObject& root = addFilling(canvas, "Level Editor");
    auto& editor = root.add<OakumbryLevelEditor>();

    SceneObject& edit = addFilling(root, "Edit");
    editor.editModeParent = edit;
    auto& ui = edit.add<OKBLevelEditorUI>();
    ui.ColDataDisplay = &columnButton;

    SceneObject& tools = addPicture(edit, "panel/card", {top, {0, -20}, {1040, 420}}).object();
    addWords(tools, "Level", 40, {topLeft, {30, -34}, {150, 60}});
    addRoundButton(tools, "arrow_left", {topLeft, {190, -20}, {90, 90}}).clicked.add(ui, [&ui] {
        ui.IndexLevel(-1);
    });
    ui.chooseLevel = addTextField(tools, "", {topLeft, {300, -20}, {190, 90}});
    addRoundButton(tools, "arrow_right", {topLeft, {510, -20}, {90, 90}}).clicked.add(ui, [&ui] {
        ui.IndexLevel(1);
    });
    addWords(tools, "Pets", 40, {topRight, {-330, -34}, {110, 60}});
    addRoundButton(tools, "minus", {topRight, {-230, -20}, {90, 90}}).clicked.add(ui, [&ui] {
        ui.UpdatePetsRequired(-1);
    });
    ui.curPetsRequiredText = addWords(tools, "", 50, {topRight, {-130, -30}, {80, 70}});
    addRoundButton(tools, "plus", {topRight, {-30, -20}, {90, 90}}).clicked.add(ui, [&ui] {
        ui.UpdatePetsRequired(1);
    });
    // No press is added here. OKBLevelEditorUI::InitMonoSingleton ties this button to the play
    // mode and the level field to ChangeLevel, so both references must be set before that runs.
    ui.testLevelButton = addTool(tools, "Test", {topLeft, {30, -140}, {310, 104}});
    KitButton& chapter = addTool(tools, "Chapter", {top, {0, -140}, {310, 104}});
    chapter.clicked.add(ui, [&ui] { ui.DisplayChapterData(); });
    KitButton& reset = addTool(tools, "Reset", {topRight, {-30, -140}, {310, 104}});
    reset.clicked.add(ui, &OKBLevelEditorUI::ResetLevelData);
    ui.resetLevelButton = reset;
    KitButton& save = addButton(tools, "Save", ButtonKind::Primary, {topLeft, {30, -270}, {310, 104}});
    save.clicked.add(ui, &OKBLevelEditorUI::SaveLevel);
    ui.saveLevelButton = save;
    KitButton& difference = addTool(tools, "Difference", {topRight, {-30, -270}, {310, 104}});
    // Save, Reset and Difference are kept in the UI because CheckDiff shows or hides the three
    // together. Chapter is not kept, as it stays visible.
    ui.displayDiffButton = difference;

    KitButton& add = addRoundButton(edit, "plus", {middle, {}, {96, 96}}, true);
    add.clicked.add(ui, &OKBLevelEditorUI::AddCol);
    ui.AddColButton = add.object();
    // Hidden until OKBLevelEditorUI::refresh has the columns. It then moves the button beside the
    // last one and shows it while there are fewer than MOST_COLUMNS.
    add.object().setActive(false);
    ui.colInfoDisplay = addPanel(edit);

    SceneObject& shown = addFilling(edit, "Difference");
    shown.add<Image>().setColor({0, 0, 0, 0.5f});
    Card card = addCard(shown, "Difference", 940);
    card.close->clicked.add(ui, [&shown] { shown.setActive(false); });
    shown.add<OKBDiffDisplay>().diffText = addParagraph(card, "", 34);
    shown.setActive(false);
    // Opening only activates the card. OKBDiffDisplay::onEnable then asks for the difference
    // again, so the text follows the edits made since the last time.
    difference.clicked.add(ui, [&shown] { shown.setActive(true); });

    SceneObject& play = addFilling(root, "Play");
    editor.playModeParent = play;
    auto& mode = play.add<OKBPlayMode>();
    addButton(play, "Edit", ButtonKind::Secondary, {top, {0, -42}, {380, 104}})
        .clicked.add(mode, &OKBPlayMode::ReturnToEditMode);
    // With Play off and Edit on, isInEditMode holds from the beginning. BuildUI needs that, as it
    // makes no column buttons in play mode.
    play.setActive(false);
}

} // namespace Oakumbry
