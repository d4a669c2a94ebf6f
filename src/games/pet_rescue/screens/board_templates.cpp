// What the board is made of.
#include "engine/draw/canvas.h"
#include "engine/draw/particles.h"
#include "games/pet_rescue/board/letter_tile.h"
#include "games/pet_rescue/board/pet_tile.h"
#include "games/pet_rescue/board/word_display.h"
#include "games/pet_rescue/screens/board_scene.h"
#include "presentation/kit/pieces.h"

namespace Oakumbry {

// The name serves twice, for the object and for its picture resource, so renaming one means
// renaming the other. An overlay starts transparent and disabled, and both must change before it
// shows. It takes no input, so taps reach the tile's button beneath.
static Image& addOverlay(SceneObject& parent, const std::string& name, Place place)
{
    Image& overlay = addArea(parent, name, place).add<Image>();
    overlay.setPicture("game/Oakumbry/Board/" + name);
    overlay.setAlpha(0);
    overlay.setEnabled(false);
    overlay.takesInput = false;
    return overlay;
}

static void buildColumn(SceneObject& root)
{
    // With the pivot at the bottom a column keeps its foot on the ground when its size changes. A
    // tile step of 136 is the tile's 130 plus a gap of 6.
    root.transform().setPivot(bottom);
    root.transform().setSize({columnWidth, 10});
    root.add<OKBGameColumn>().pixelsPerTile = tileStep;
}
static const Template column{"game/Oakumbry/board/Column", buildColumn};

static void setUpTile(SceneObject& root)
{
    root.transform().setAnchors(bottom);
    root.transform().setSize({tileSize, tileSize});
    root.add<CanvasGroup>();
}

// What the player sees of the tile hangs below Graphics, but the dust hangs on the root, so hiding
// or scaling Graphics leaves a running burst alone.
static void buildLetter(SceneObject& root)
{
    setUpTile(root);
    auto& tile = root.add<OKBLetterTile>();
    SceneObject& graphics = addFilling(root, "Graphics");
    tile.GraphicsObject = graphics;
    const TileLook look = addLetterTile(graphics, "", tileSize);
    tile.backgroundImage = look.face;
    tile.myText = look.letter;
    // At 136 a crate is exactly as high as the tile step, so crates on neighbouring tiles of a
    // column meet without a gap.
    tile.crate = addOverlay(graphics, "Crate", {middle, {}, {tileSize + 6, tileSize + 6}});
    // This overlay is a child of the face and not of the graphics, since it has to be sorted among
    // the face's children to get behind the letter.
    tile.balloon = addOverlay(look.face->object(), "Balloon", {middle, {0, -12}, {126, 144}});
    tile.balloon->object().moveToBack(); // behind the letter
    tile.spiderWeb = addOverlay(graphics, "Web", {middle, {}, {tileSize, tileSize}});
    Button& button = look.face->object().add<PieceButton>();
    button.transition = Selectable::Transition::None;
    button.clicked.add(tile, &OKBLetterTile::OnClick);

    Particles& dust = addArea(root, "Dust").add<Particles>();
    dust.takesInput = false;
    dust.playsAtCreation = dust.loops = false;
    // With a rate of 0 only the burst is left: nine stars at time 0, once each time the effect is
    // played.
    dust.rate = 0;
    dust.bursts = {{0, 9}};
    dust.duration = 0.1f;
    dust.picture = skin("fx/star");
    dust.colors = {palette().accent, Color::white(), palette().glow};
    dust.speed = {180, 460};
    dust.drag = 2;
    dust.size = {18, 38};
    dust.spin = {-200, 200};
    dust.life = {0.4f, 0.8f};
    dust.alphaOverLife = [](float age) { return 1 - age; };
    tile.particle = dust;
}
static const Template letter{"game/Oakumbry/board/Letter", buildLetter, [](SceneObject& copy) {
                                 copy.transform().setAnchors(middle);
                                 copy.get<OKBLetterTile>()->SetLetter('a');
                             }};

static void buildPet(SceneObject& root)
{
    setUpTile(root);
    auto& tile = root.add<OKBPetTile>();
    Particles& dust = addArea(root, "Dust", {bottom, {0, 10}}).add<Particles>();
    dust.takesInput = false;
    dust.playsAtCreation = false;
    dust.inWorld = true;
    dust.rate = 22;
    dust.picture = skin("fx/dot");
    dust.colors = {Color::white().withAlpha(0.7f)};
    dust.direction = {60, 120};
    dust.speed = {30, 120};
    dust.size = {14, 34};
    dust.life = {0.3f, 0.6f};
    dust.alphaOverLife = [](float age) { return 1 - age; };
    tile.particle = dust;
    tile.petTransform = addFilling(root, "Pet");
    Image& badge = addPicture(root, "shape/circle", {bottomRight, {6, -4}, {54, 54}});
    badge.setColor(palette().accent);
    badge.takesInput = false;
    tile.myText = addWords(badge.object(), "", 38, palette().on);
    tile.myText->setFont("letter");
    tile.myText->transform().fillParent(4, 4, 4, 4);
}
static const Template pet{"game/Oakumbry/board/Pet", buildPet};

static void buildBox(SceneObject& root)
{
    root.transform().setSize({96, 96});
    auto& box = root.add<OKBWordDisplayTile>();
    const TileLook look = addLetterTile(root, "", 96, {}, "selected");
    // Boxes only display the word, so their faces let taps pass.
    look.face->takesInput = false;
    box.myText = look.letter;
}
static const Template box{"game/Oakumbry/board/WordBox", buildBox};

// The templates are private to this file and live as long as the program, so callers may keep the
// address of what these return.
const Template& columnTemplate() { return column; }
const Template& letterTemplate() { return letter; }
const Template& petTemplate() { return pet; }
const Template& wordBoxTemplate() { return box; }

} // namespace Oakumbry
