// The pieces of which the answer boards are made.
#include "crossword/board/cells/tiles.h"

#include "crossword/board/cells/line_word.h"
#include "engine/draw/canvas.h"
#include "engine/motion/animator.h"
#include "engine/motion/fades.h"
#include "engine/scene/template.h"
#include "engine/ui/selectable.h"
#include "presentation/kit/pieces.h"

// A light that flares up over the tile.
static AnimationState flash(Image& light, Color color, float seconds)
{
    // The tween is made anew each time the state starts. It sets the colour first, because the
    // flash before has faded the light to 0.
    return {[light = Ref<Image>(light), color, seconds](SceneObject&) -> Tween {
                light->setColor(color);
                return fadeTo(*light, 0, seconds);
            },
            "Idle"};
}

void dressCell(SceneObject& object, Cell& cell, const std::string& ground, float tileSize)
{
    const Vec2 size{tileSize, tileSize};
    // The cell keeps the design size whatever the tile size is, since LineWord works out the
    // letter's scale from it. A smaller tileSize shrinks just the coin, the tile and the light.
    object.transform().setSize({Cell::designSize, Cell::designSize});
    cell.cellCanvasGroup = object.add<CanvasGroup>();
    object.add<Image>().setPicture(skin(ground));
    object.add<PieceButton>().colors[size_t(Selectable::State::Highlighted)] = Color::white();

    // Added before the letter tile, which covers it once the letter is there.
    SceneObject& coin = addPicture(object, "coin", {middle, {}, size * 0.9f}).object();
    coin.setName("Coin");
    coin.setActive(false);
    cell.starredCoinGroup = coin;

    const TileLook tile = addLetterTile(object, "", tileSize);
    SceneObject& letter = tile.face->object();
    letter.setName("Letter");
    // Must start inactive: LineWord::reveal takes an active letter for one that has already
    // arrived and would not fly it in.
    letter.setActive(false);
    cell.letterGroup = letter;
    cell.letterText = tile.letter;
    // A child of the letter, so it flies, scales and hides together with it.
    Image& light = addPicture(letter, "tile/light", {middle, {}, size});
    light.setAlpha(0);
    // These lie over the ground that carries the button and would otherwise catch its taps.
    for (Graphic* look : {static_cast<Graphic*>(tile.face.get()), static_cast<Graphic*>(tile.letter.get()),
                          static_cast<Graphic*>(&light), static_cast<Graphic*>(coin.get<Image>())})
        look->takesInput = false;

    auto& moves = object.add<Animator>();
    // Has no motion of its own; both flashes come back to it.
    moves.state("Idle");
    moves.state("Highlight", flash(light, palette().glow.withAlpha(0.6f), 0.4f));
    moves.state("AlreadyFound", flash(light, palette().accent.withAlpha(0.8f), 0.9f));
    // The trigger names have to match those that Cell fires.
    moves.trigger("Highlight", "Highlight");
    moves.trigger("AlreadyFound", "AlreadyFound");
}

static void fill(SceneObject& copy)
{
    auto& cell = *copy.get<Cell>();
    cell.letter = "A";
    cell.SetAndShowText();
}

static const Template cell{"game/shared/tiles/Cell",
                           [](SceneObject& object) { dressCell(object, object.add<Cell>()); }, fill};

namespace {
// Binds the cells of a word together, so that words which stand side by side part by eye. A word on a grid
// has given its cells away and has none.
class WordPlate : public Component {
public:
    Ref<Image> plate;

    // Looks again each frame, because the cells may be given to another parent at any time after
    // the word is built. Needs a LineWord on the same object.
    void onLateFrame() override
    {
        const LineWord& word = *object().get<LineWord>();
        // The first cell stands for all of them.
        const bool shows =
            !word.cells.empty() && word.cells[0] && word.cells[0]->object().parent() == &object();
        plate->setEnabled(shows);
        const Vec2 size = transform().size();
        // A hidden word or one without height returns before laidFor is touched, so it is still
        // laid out once it shows. That also keeps a scale of 0 out of the division below.
        if (!shows || size.y <= 0 || std::exchange(laidFor, size) == size) return;
        // Its corners follow those of the cells.
        constexpr float drawn = 112;
        const float scale = size.y / drawn;
        plate->transform().setScale(scale);
        // The size is divided by the scale that is applied to it again, so only the margin is
        // added: a word of 280 × 56 gets scale 0.5 and a plate of 576 × 121, drawn as 288 × 60.5.
        plate->transform().setSize(size / scale + Vec2{16, 9});
    }

private:
    Vec2 laidFor;
};
}

static void buildLine(SceneObject& object)
{
    // LineWord places its cells from the lower left corner, and placesOfLines gives that corner
    // for each line.
    object.transform().setPivot({0, 0});
    object.add<LineWord>();
    // Part of the template, so it is there before Build adds the cells and lies behind them.
    Image& plate = addPicture(object, "shape/round");
    plate.setColor(palette().cell.withAlpha(0.2f));
    plate.takesInput = false;
    // Off until WordPlate finds the cells in the line.
    plate.setEnabled(false);
    object.add<WordPlate>().plate = plate;
}
static const Template line{"game/shared/tiles/LineWord", buildLine};

// A word on its way from the wheel to where it is kept.
static const Template flyingWord{"game/shared/tiles/FlyingWord", [](SceneObject& object) {
                                     object.transform().setSize({600, 100});
                                     auto& text = object.add<Text>();
                                     text.setFont("letter");
                                     text.setFontSize(64);
                                     text.setAlign(TextAlign::Center);
                                     text.setColor(palette().onSky);
                                     text.takesInput = false;
                                 }};
