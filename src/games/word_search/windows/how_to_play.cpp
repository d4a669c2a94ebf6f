/*
 * Makes the rule pages of the word search. Each picture is put together from letters and capsules
 * that share one grid centred on the picture, or from a plain button. The static object at the end
 * ties the page maker to the edition's name.
 */
#include "levels/windows/how_to_play.h"
#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "presentation/kit/buttons.h"

static constexpr float cell = 104;

// A few rows of letters, the size of a page's picture.
static void addLetters(SceneObject& picture, const std::vector<std::string>& rows)
{
    for (size_t row = 0; row < rows.size(); row++)
        for (size_t i = 0; i < rows[row].size(); i++) {
            // Positions count from the middle, with up as positive. In a row of four the letters
            // stand at -156, -52, 52 and 156, and the first of three rows lies at 104.
            const Vec2 at{(float(i) - float(rows[row].size() - 1) / 2) * cell,
                          (float(rows.size() - 1) / 2 - float(row)) * cell};
            addWords(picture, rows[row].substr(i, 1), 70, {middle, at, {cell, cell}}).setFont("letter");
        }
}

static void addCapsule(SceneObject& picture, Vec2 from, Vec2 to, Color color)
{
    const Vec2 way = to - from;
    // The extra 92 equals the capsule's height, so its round ends reach 46 past the centres of the
    // outer letters. Ends at -156 and 52 give a length of 300.
    Image& capsule = addPicture(picture, "shape/pill", {middle, from + way / 2, {way.length() + 92, 92}});
    capsule.transform().setAngle(std::atan2(way.y, way.x) * 57.29578f);
    capsule.setColor(color.withAlpha(0.6f));
}

static void addRules(HowToPlay::Pages& pages)
{
    SceneObject& drag = pages.add({"search_rule_drag", "Drag from the first letter of a word to its last."});
    addCapsule(drag, {-1.5f * cell, 0}, {0.5f * cell, 0}, palette().accent);
    addLetters(drag, {"KRPO", "SUNE", "TAIL"});
    addPicture(drag, "picture/hand", {middle, {0.5f * cell + 60, -84}, {150, 150}});

    SceneObject& ways =
        pages.add({"search_rule_ways", "Words run across, up and diagonally, forwards or backwards."});
    // The ends must fit the letters below: this capsule runs down the diagonal over FIG, the next
    // one upwards over FOX. Change the rows and the ends together.
    addCapsule(ways, {1.5f * cell, cell}, {-0.5f * cell, -cell}, Color::fromHex("#7fd0f5"));
    addCapsule(ways, {-1.5f * cell, -cell}, {-1.5f * cell, cell}, Color::fromHex("#ffa48f"));
    addLetters(ways, {"XKIF", "OMIV", "FGEL"});

    SceneObject& help = pages.add(
        {"search_rule_hint", "Stuck? A hint shows where a word begins. More hints reveal the rest."});
    addRoundButton(help, "hint", {middle, {}, {240, 240}}, true);
}
static const HowToPlay rules{"Tindlebrook", addRules};
