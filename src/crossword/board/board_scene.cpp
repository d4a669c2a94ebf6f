/*
 * Builds the word board and the layer for flying words. `addBoard` makes an area with margins in
 * the canvas, puts an object in its middle and adds one of three kinds of board to it, then sets
 * the safe area and hint effect that all kinds share. The helpers for each kind add just what is
 * their own.
 */
#include "crossword/board/board_scene.h"

#include "app/app.h"
#include "core/util/mono_utils.h"
#include "crossword/board/word_region_crossword.h"
#include "daily/board/daily_word_region.h"
#include "daily/daily_challenge_manager.h"
#include "engine/draw/particles.h"
#include "engine/ui/layout.h"
#include "presentation/kit/pieces.h"

// The room around the board; a higher canvas gives the board more.
static constexpr float aside = 30, above = 178, below = 1035;

Particles& addSparkBurst(SceneObject& parent, const std::string& name)
{
    Particles& sparks = addArea(parent, name).add<Particles>();
    sparks.takesInput = false;
    // It neither starts by itself nor repeats, so each burst has to be played by whoever holds it.
    sparks.playsAtCreation = sparks.loops = false;
    sparks.rate = 0;
    // With a rate of 0 all sparks come from this one burst: 18 at time 0.
    sparks.bursts = {{0, 18}};
    sparks.duration = 0.2f;
    sparks.variants = {skin("fx/spark"), skin("fx/star")};
    sparks.colors = {palette().glow, palette().accent, Color::white()};
    sparks.speed = {160, 420};
    sparks.drag = 2;
    sparks.life = {0.4f, 0.9f};
    sparks.size = {16, 38};
    sparks.spin = {-180, 180};
    // Halfway the alpha is still 1 - 0.25 = 0.75, so a spark stays bright for long and fades
    // quickly at its end.
    sparks.alphaOverLife = [](float age) { return 1 - age * age; };
    return sparks;
}

static WordRegion& addListBoard(SceneObject& object) { return object.add<WordRegion>(); }

// The challenge's suns fly over the whole screen, and its bar takes some of the room above.
static WordRegion& addDailyBoard(SceneObject& object, SceneObject& canvas)
{
    auto& board = object.add<LVDailyChallengeWordRegion>();
    board.sunMoonParticleParent = addFilling(canvas, "Suns and Moons");
    // The parent is the area from `addBoard`, whose margins are replaced here: 178 + 104 = 282
    // above. So this must come after they were first set, and `object` must have a parent.
    object.parent()->transform().fillParent(aside, above + 104, aside, below);
    return board;
}

static WordRegion& addGridBoard(SceneObject& object)
{
    object.add<GridLayout>().align = {0.5f, 0.5f};
    auto& board = object.add<WordRegionCrossword>();
    board.emptyCellTemplate = Template::find("game/Quendle/tiles/EmptyCell");
    return board;
}

WordRegion& addBoard(SceneObject& canvas)
{
    SceneObject& area = addFilling(canvas, "Board Area");
    const bool onGrid = App::Game() == Lorvanes::GameNames::Quendle;
    const float margin =
        onGrid ? 2 * aside : aside; // the small grids of the first levels would fill the screen
    area.transform().fillParent(margin, above, margin, below);
    SceneObject& object = addArea(area, "WordRegion (Default) (1020x730)", {middle, {}, {1020, 730}});
    // The challenge is asked for first, so during one Quendle too gets the daily board, and with
    // it 30 at the sides in place of 60.
    WordRegion& board = LVDailyChallengeManager::PlayingChallenge() ? addDailyBoard(object, canvas)
                        : onGrid                                    ? addGridBoard(object)
                                                                    : addListBoard(object);
    board.safeAreaWithinParent = area;
    // The sparks belong to the area, not to the board's object, so they are no child of the grid.
    board.hintEffect = addSparkBurst(area, "Hint Effect");
    return board;
}

// `MonoUtils` makes itself the shared instance when created, so a later call replaces the layer
// that `MonoUtils::instance` refers to.
void addFlyLayer(SceneObject& canvas)
{
    auto& tools = addFilling(canvas, "Fly Layer").add<MonoUtils>();
    tools.letter = Template::find("game/shared/tiles/FlyingWord");
    tools.lineWord = Template::find("game/shared/tiles/LineWord");
    // The layer itself is the parent for what flies.
    tools.textFlyTransform = tools.object();
}
