/*
 * Builds the pieces of the number puzzle's board in code: boxes, cells, number buttons and the
 * autofill effect. Each add function creates an object under the given parent, gives it images and
 * components, and stores references to them in the piece's fields, through which the piece's own
 * code drives them later. The layers that show a state or an effect start with opacity 0 and
 * appear only when that code fades them in.
 */
#include "games/number_puzzle/board/board_pieces.h"

#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/draw/particles.h"
#include "engine/scene/template.h"
#include "engine/ui/layout.h"
#include "presentation/kit/buttons.h"

// All of these are made whole before their first hooks run, as templates are.
template <class T> static T& made(const std::function<T&()>& build)
{
    // The builder must have run by the time buildTogether returns, since the result is
    // dereferenced right after it.
    T* result = nullptr;
    buildTogether([&] { result = &build(); });
    return *result;
}

GridLayout& addBox(SceneObject& board, const std::string& name)
{
    return made<GridLayout>([&]() -> GridLayout& {
        auto& box = addArea(board, name).add<GridLayout>();
        box.fixedColumns = 3;
        box.align = middle;
        box.object().add<CanvasGroup>();
        return box;
    });
}

NumbrelleCell& addCell(SceneObject& box, const std::string& name)
{
    return made<NumbrelleCell>([&]() -> NumbrelleCell& {
        const Palette& colors = palette();
        // The order is that of CellState, because SwitchBackground uses the state as an index into
        // these layers. A new state needs its colour here at the same position. The lerps tint the
        // card: 0.17 gives a faint accent, 0.5 an even mix.
        const Color states[] = {colors.card, lerp(colors.card, colors.accent, 0.5f),
                                lerp(colors.card, colors.accent, 0.17f), colors.card,
                                lerp(colors.card, colors.danger, 0.4f)};
        SceneObject& object = addArea(box, name);
        auto& ground = object.add<Image>();
        // The ground is invisible but remains the image that takes the press, as the layers above
        // it have their input switched off.
        ground.setColor(Color::clear());
        auto& button = object.add<PieceButton>();
        // The cell shows its states by fading its own layers, so the button mustn't tint anything
        // itself.
        button.transition = Selectable::Transition::None;
        auto& cell = object.add<NumbrelleCell>();
        cell.backgroundGroup = addFilling(object, "Background");
        const auto layer = [&](SceneObject& parent, const char* layerName, Color color) -> Image& {
            Image& image = addFilling(parent, layerName).add<Image>();
            image.takesInput = false;
            image.setColor(color);
            image.setOpacity(0);
            return image;
        };
        for (size_t i = 0; i < cell.backgroundSprites.size(); i++)
            cell.backgroundSprites[i] = layer(*cell.backgroundGroup, "State", states[i]);
        // Both overlays come after the state layers and lie over whichever state is showing. They
        // fade on their own, so a hint or a flash leaves the state beneath untouched. The label is
        // added last, which keeps the number in front of them.
        cell.correctOverlay =
            layer(*cell.backgroundGroup, "Found", lerp(colors.card, Color::fromHex("#ffc93c"), 0.75f));
        cell.flashOverlay = layer(*cell.backgroundGroup, "Flash", lerp(colors.accent, Color::white(), 0.35f));
        cell.label = addWords(object, "", 68, colors.ink);
        cell.label->setFont("letter");
        cell.label->transform().fillParent();
        cell.confirmedColor = colors.ink;
        // On a light palette an unconfirmed number takes the accent's shade; on a dark one it lies
        // halfway between accent and ink.
        cell.unconfirmedColor = colors.light ? colors.accentShade : lerp(colors.accent, colors.ink, 0.5f);
        return cell;
    });
}

NumbrelleNumberButton& addNumberButton(SceneObject& pad, const std::string& name)
{
    return made<NumbrelleNumberButton>([&]() -> NumbrelleNumberButton& {
        // The pressable area is 190 high and the content centred in it 118, so a press up to 36
        // units above or below the content still counts.
        SceneObject& object = addArea(pad, name, {middle, {}, {106, 190}});
        object.add<Image>().setColor(Color::clear());
        object.add<PieceButton>().transition = Selectable::Transition::None;
        auto& button = object.add<NumbrelleNumberButton>();
        SceneObject& content = addArea(object, "Content", {middle, {}, {106, 118}});
        // Only the content is handed over for shifting, so the area that takes the press stays
        // where it is.
        button.offsetObject = content;
        TileLook tile = addLetterTile(content, "", 104);
        button.label = tile.letter;
        auto& look = object.add<NumberButtonLook>();
        look.tile = tile;
        // The toggle reaches the tile through this list: DoChange switches its look between
        // selected and plain.
        button.toggleChanges = {&look};
        Image& light = addPicture(content, "fx/ring", {middle, {}, {150, 150}});
        light.takesInput = false;
        light.setColor(palette().accent);
        light.setOpacity(0);
        button.highlight = light;
        Image& cross = addIcon(content, "cross_circle", 44, palette().danger, {40, 44});
        cross.takesInput = false;
        cross.setOpacity(0);
        button.cross = cross;
        return button;
    });
}

void NumberButtonLook::DoChange(bool isOn) { tile.wear(isOn ? "selected" : "letter"); }

NumbrelleAutofillParticles& addAutofillEffect(SceneObject& parent)
{
    return made<NumbrelleAutofillParticles>([&]() -> NumbrelleAutofillParticles& {
        SceneObject& object = addArea(parent, "Autofill");
        auto& effect = object.add<NumbrelleAutofillParticles>();
        // Settings common to both emitters; what differs is overwritten below. Nothing plays until
        // the effect's code starts it, and each spark fades evenly: a quarter through its life it
        // has 0.75 of its opacity.
        const auto sparks = [&](const char* sparksName) -> Particles& {
            auto& made = addArea(object, sparksName).add<Particles>();
            made.picture = skin("fx/spark");
            made.colors = {palette().accent, palette().glow, Color::fromHex("#ffc93c")};
            made.size = {14, 36};
            made.takesInput = made.playsAtCreation = false;
            made.alphaOverLife = [](float t) { return 1 - t; };
            return made;
        };
        Particles& trail = sparks("Trail");
        // The trail lives in the world and not in the layout, so its speed and size are in world
        // units. That is why 0.08 to 0.2 replaces the 14 to 36 which the burst keeps.
        trail.inWorld = true;
        trail.rate = 70;
        trail.speed = {0, 0.3f};
        trail.size = {0.08f, 0.2f};
        trail.life = {0.3f, 0.6f};
        Particles& burst = sparks("Burst");
        // With a rate of 0 and no loop, the 16 sparks released at time 0 are all that one play
        // gives.
        burst.rate = 0;
        burst.loops = false;
        burst.duration = 0.1f;
        burst.bursts = {{0, 16}};
        burst.speed = {120, 320};
        burst.life = {0.3f, 0.6f};
        effect.trailParticles = trail;
        effect.burstParticles = burst;
        effect.trailDestination = addArea(object, "Destination");
        return effect;
    });
}
