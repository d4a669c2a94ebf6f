/*
 * Builds the pieces of the wheel's part of the screen in code: the letter tile, the word preview,
 * the wheel with its line and sparks, and two kinds of messages. Each function creates the scene
 * objects, adds the components and wires their references, then returns the main component for the
 * caller to use. addWheel ties the most together, as Pan, LineDrawer and TextPreview share one
 * preview and one set of letters. The areas hang from the lower edge and are placed by their
 * middles.
 */
#include "crossword/wheel/wheel_pieces.h"

#include "crossword/messages/compliment.h"
#include "crossword/messages/gameplay_message.h"
#include "crossword/wheel/letter_tile.h"
#include "crossword/wheel/line_drawer.h"
#include "crossword/wheel/line_keyboard_input.h"
#include "crossword/wheel/pan.h"
#include "crossword/wheel/text_preview.h"
#include "engine/draw/canvas.h"
#include "engine/draw/line.h"
#include "engine/draw/particles.h"
#include "engine/motion/animator.h"
#include "engine/motion/fades.h"
#include "engine/scene/template.h"
#include "presentation/effects/outline8.h"
#include "presentation/kit/buttons.h"

#include <cmath>

namespace {

// Seen from the lower edge of the screen.
constexpr float messageHeight = 96;
constexpr float tileSize = 168;

void letterTile(SceneObject& root)
{
    root.transform().setSizeDelta({tileSize, tileSize});
    auto& face = addPicture(root, "tile/letter", {middle, {}, {tileSize, tileSize}});
    auto& selected = addPicture(root, "tile/selected", {middle, {}, {tileSize, tileSize}});
    auto& letter = addWords(root, "A", 112);
    letter.setFont("letter");
    letter.transform().fillParent(0, 0, 0, 12);
    // Touches have to reach the disc beneath; which tile is hit is worked out by Pan from the
    // tile's rectangle.
    face.takesInput = selected.takesInput = false;
    auto& tile = root.add<LetterTile>();
    tile.letterText = letter;
    tile.highlight = selected;
    tile.bgRect = root;
}
const Template tile{"game/shared/tiles/LetterTile", letterTile};

Particles& addSparks(SceneObject& parent)
{
    auto& sparks = addArea(parent, "Found").add<Particles>();
    sparks.takesInput = false;
    sparks.variants = {skin("fx/star"), skin("fx/dot")};
    sparks.colors = {palette().accent, Color::fromHex("#fff3c4")};
    // No steady stream and no start by itself: sparks appear only when a burst is asked for.
    sparks.rate = 0;
    sparks.playsAtCreation = false;
    sparks.inWorld = true; // a burst stays on its letter while the next one begins
    sparks.speed = {160, 420};
    sparks.drag = 2.5f;
    sparks.size = {14, 34};
    sparks.spin = {-200, 200};
    sparks.life = {0.4f, 0.8f};
    // Stays bright for long and drops late: at half its life a spark still has 0.75 of its alpha.
    sparks.alphaOverLife = [](float age) { return 1 - age * age; };
    return sparks;
}

TextPreview& addPreview(SceneObject& canvas)
{
    auto& place = addArea(canvas, "TextPreview", {bottom, {0, previewHeight}, {1000, 116}});
    place.transform().setPivot(middle);
    auto& preview = place.add<TextPreview>();
    auto& content = addFilling(place, "Content");
    // The width of 200 lasts only until the first SetIndexes, which keeps the height.
    auto& pill = addPicture(content, "shape/pill", {middle, {}, {200, 108}});
    pill.takesInput = false;
    auto& word = addWords(content, "", 72, palette().on, {middle, {0, 4}, {980, 100}});
    // The word has to stay on one line at its full size, since the pill is fitted to its preferred
    // width.
    word.setBestFit(false);
    word.setWrapping(false);
    preview.content = content;
    preview.backgroundRT = pill.object();
    preview.textRT = word.object();
    preview.text = word;
    // Leaves 42 on each side: a word 300 wide gets a pill of 384.
    preview.extraBackgroundWidth = 84;
    preview.defaultInk = palette().on;
    preview.verdictInk = Color::fromHex("#2b2333");
    preview.defaultColor = palette().accent;
    preview.answerColor = Color::fromHex("#6fcf73");
    preview.validColor = Color::fromHex("#7fd0f5");
    preview.wrongColor = Color::fromHex("#f08a84");
    preview.existColor = Color::fromHex("#f2d15c");
    return preview;
}

} // namespace

Pan& addWheel(SceneObject& canvas)
{
    auto& preview = addPreview(canvas);
    auto& root = addArea(canvas, "Pan", {bottom, {0, wheelHeight}, {800, 800}});
    root.transform().setPivot(middle);
    // Scales all that lies under the root as well. The disc of 800 becomes 688 and, with its
    // middle at 540, reaches from 196 to 884, just below the word's pill, which begins at 923.
    root.transform().setScale(wheelScale);
    addPicture(root, "wheel/disc", {middle, {}, {800, 800}}); // takes the touches of the whole wheel

    auto& trail = addArea(root, "Line").add<Line>();
    trail.takesInput = false;
    trail.width = 30;
    // Matches the letter positions that Pan hands to the LineDrawer, which are in world space.
    trail.worldPoints = true;
    trail.startColor = trail.endColor = palette().accent;
    auto& drawer = trail.object().add<LineDrawer>();
    trail.object().add<LineKeyboardInput>();

    auto& letters = addArea(root, "Letters");
    auto& sparks = addSparks(root);
    drawer.lineRenderer = trail;
    // The same preview goes to Pan below: the drawer shows words in it, while Pan keeps its
    // letters in the order of the slots.
    drawer.textPreview = preview;
    drawer.lineDrawerParticles = sparks.object().add<LineDrawerParticles>();

    auto& pan = root.add<Pan>();
    // Load puts the tiles under this object, and its scale is set anew with each refresh of the
    // positions.
    pan.centerPoint = letters;
    pan.textPreview = preview;
    auto& shuffle = addRoundButton(root, "shuffle", {middle, {}, {124, 124}});
    shuffle.clicked.add(pan, &Pan::Shuffle);
    // Pan needs the object besides the click, to fade the button out when the level is complete.
    pan.shuffleButton = shuffle.object();
    // swipeLettersMessage is not set here; until someone sets it, Pan counts taps without showing
    // the hint.
    return pan;
}

// Below the wheel, between the hints.
LVGameplayMessage& addGameplayMessage(SceneObject& canvas)
{
    // With its middle at 96 and a height of 100 it ends at 146, below the disc's lower edge at
    // 196.
    auto& root = addArea(canvas, "LVGameplayMessage", {bottom, {0, messageHeight}, {660, 100}});
    root.transform().setPivot(middle);
    auto& text = addPlate(root, "", 34, {middle, {}, {660, 100}});
    // The plate around the text, not the root, is what the message gets as its group, so the
    // CanvasGroup goes there.
    auto& group = *text.object().parent();
    auto& message = root.add<LVGameplayMessage>();
    message.message_text = text;
    message.message_group = group;
    message.message_canvas_group = group.add<CanvasGroup>();
    return message;
}

// Between the board and the wheel, where the word was that earned it.
LVCompliment& addCompliment(SceneObject& canvas)
{
    auto& root = addArea(canvas, "LVCompliment", {bottom, {0, previewHeight}, {1000, 150}});
    root.transform().setPivot(middle);
    auto& group = root.add<CanvasGroup>();
    // Invisible from the start; the Show state brings it in.
    group.setAlpha(0);
    auto& text = addWords(root, "", 104, Color::white());
    text.transform().fillParent();
    auto& edge = text.object().add<Outline8>();
    edge.effectColor = palette().accentShade;
    edge.effectDistance = {5, 5};
    auto& compliment = root.add<LVCompliment>();
    compliment.displayText = text;
    auto& animator = root.add<Animator>();
    animator.state("Idle");
    animator.state("Show", {[](SceneObject& object) -> Tween {
                                auto& group = *object.get<CanvasGroup>();
                                // Set anew on each showing, because the last one left the scale at
                                // 1.
                                object.transform().setScale(0.4f);
                                // The joined fade runs alongside the growing, so the steps add up
                                // to 0.35 + 0.4 + 0.7 + 0.25 = 1.7 s before it returns to Idle.
                                return Sequence(object)
                                    .wait(0.35f)
                                    .append(scaleTo(object, 1, 0.4f).ease(Ease::OutBack))
                                    .join(fadeTo(group, 1, 0.15f))
                                    .wait(0.7f)
                                    .append(fadeTo(group, 0, 0.25f));
                            },
                            "Idle"});
    animator.state(
        "Leave",
        {[](SceneObject& object) -> Tween { return fadeTo(*object.get<CanvasGroup>(), 0, 0.1f); }, "Idle"});
    animator.trigger("show", "Idle", "Show");
    // Leads out of Show only. Leave fades from whatever alpha has been reached, so a compliment
    // cut short does not jump.
    animator.trigger("hide", "Show", "Leave");
    compliment.anim = animator;
    return compliment;
}
