/*
 * Checks mesh effects by reading the built vertices instead of a rendered picture. A graphic on
 * the stage's canvas gets an effect component, the test fills in its fields and asks for a
 * refresh, and the next call of mesh() is compared with corner colours and positions worked out by
 * hand. The last test leaves meshes aside and applies a theme to a text more than once.
 */
#include "tests/engine/ui/stage.h"

#include "engine/base/random.h"
#include "engine/draw/text/text.h"
#include "presentation/effects/gradients.h"
#include "presentation/effects/outline8.h"
#include "presentation/effects/radial_rays.h"
#include "presentation/themes/text_styles.h"

namespace {

// Two letters of 50 × 100 side by side.
class Letters : public Graphic {
protected:
    // The letters reach from x -50 to 0 and from 0 to 50, so the edge they share is the middle of
    // a text 100 wide.
    void build(Mesh& mesh) override
    {
        mesh.addQuad({-50, -50, 50, 100}, {0, 0, 1, 1}, color());
        mesh.addQuad({0, -50, 50, 100}, {0, 0, 1, 1}, color());
    }
};

constexpr Color red{1, 0, 0, 1}, blue{0, 0, 1, 1};

struct EffectsTest : testing::Test, Stage {
    // The red part of each corner's colour, in percent: top left, top right, bottom right, bottom left.
    static std::string reds(Graphic& graphic)
    {
        std::string text;
        for (const auto& vertex : graphic.mesh().vertices)
            text += (text.empty() ? "" : " ") + std::to_string(std::lround(vertex.color.r * 100));
        return text;
    }
    // Every call adds an object of its own, so the effects of one case cannot colour the next.
    template <class G> G& graphic(Vec2 size)
    {
        auto& object = canvas->object().add("Graphic");
        object.transform().setSizeDelta(size);
        return object.add<G>();
    }
};

} // namespace

TEST_F(EffectsTest, GradientsColourTheCorners)
{
    // Red is m_color1 and lies at the end the angle points to: 0 is the top, 90 the right side. At
    // 45 degrees the top right corner is fully red, the bottom left has no red and the other two
    // lie halfway, hence 50 100 50 0.
    struct {
        const char* what;
        Vec2 size;
        float angle;
        bool ignoreRatio;
        const char* expected;
    } cases[]{
        {"upwards", {200, 100}, 0, true, "100 100 0 0"},
        {"to the right", {200, 100}, 90, true, "0 100 100 0"},
        {"downwards", {200, 100}, 180, true, "0 0 100 100"},
        {"clamped at the ends", {200, 100}, 45, true, "50 100 50 0"},
        {"by the shape", {100, 100}, 45, false, "50 100 50 0"},
    };
    for (const auto& c : cases) {
        auto& area = graphic<Image>(c.size);
        auto& gradient = area.object().add<UIGradient>();
        EXPECT_EQ(reds(area), "100 100 100 100") << "white leaves all as it was";
        gradient.m_color1 = red;
        gradient.m_color2 = blue;
        gradient.m_angle = c.angle;
        gradient.m_ignoreRatio = c.ignoreRatio;
        gradient.Refresh();
        EXPECT_EQ(reds(area), c.expected) << c.what;
        gradient.setEnabled(false);
        EXPECT_EQ(reds(area), "100 100 100 100") << "switched off";
    }
    // For a shape twice as wide as high, y counts double against x: (0.6, 0.4) turns into the
    // direction of (0.6, 0.8), which already has length 1.
    EXPECT_EQ(UIGradientUtils::CompensateAspectRatio({0, 0, 200, 100}, {0.6f, 0.4f}).unit(),
              (Vec2{0.6f, 0.8f}));
}

TEST_F(EffectsTest, TextGradientsColourEachLetterAlike)
{
    auto& letters = graphic<Letters>({100, 100});
    auto& gradient = letters.object().add<UITextGradient>();
    gradient.m_color1 = red;
    gradient.m_color2 = blue;
    gradient.m_angle = 90;
    gradient.Refresh();
    // The first letter's right edge is fully red although it is only the middle of the text.
    EXPECT_EQ(reds(letters), "0 100 100 0 0 100 100 0");
    gradient.destroy();

    auto& corners = letters.object().add<UITextCornersGradient>();
    // The top right corner keeps its default, which leaves the full 100 percent of red there.
    corners.m_topLeftColor = corners.m_bottomRightColor = {0.5f, 1, 1, 1};
    corners.m_bottomLeftColor = blue;
    corners.Refresh();
    EXPECT_EQ(reds(letters), "50 100 50 0 50 100 50 0");
    corners.destroy();

    auto& whole = letters.object().add<UICornersGradient>();
    // Red rises from 0 at the far left to 100 at the far right, so the edge between the letters
    // reads 50 in both.
    whole.m_topLeftColor = whole.m_bottomLeftColor = blue;
    whole.Refresh();
    EXPECT_EQ(reds(letters), "0 50 50 0 50 100 100 50") << "across the whole text";
}

TEST_F(EffectsTest, ASpinnerTurnsItsGradient)
{
    seedRandom(1);
    auto& area = graphic<Image>({10, 10});
    auto& gradient = area.object().add<UIGradient>();
    gradient.m_angle = 175;
    auto& spinner = area.object().add<UIGradientSpinner>();
    // One call adds 10 degrees: 175 becomes 185, which is kept as -175.
    spinner.doTHing();
    EXPECT_EQ(gradient.m_angle, -175);
    for (int i = 0; i < 60; i++) step(0.05f);
    // Sixty steps of 0.05 s are 3 s, room for 20 turns at one per 0.15 s, or for 13 if only 2 s
    // are spent turning. Even 20 turns end at 25 degrees, so the angle does not wrap again and the
    // difference can be counted.
    int steps = int(std::lround((gradient.m_angle + 175) / 10));
    EXPECT_TRUE(steps >= 13 && steps <= 20) << steps << " in 2 to 3 seconds, every 0.15 s";
}

TEST_F(EffectsTest, RaysBurstFromTheMiddle)
{
    auto& rays = graphic<UIRadialRays>({300, 200});
    rays.setColor({1, 1, 1, 0.5f});
    const auto& mesh = rays.mesh();
    ASSERT_EQ(mesh.vertices.size(), 4u * (17 + 16)) << "the glow first, then the rays";
    auto distance = [&](size_t vertex) { return std::lround(mesh.vertices[vertex].position.length()); };
    EXPECT_EQ(distance(5), 75) << "the glow's rim";
    EXPECT_EQ(mesh.vertices[5].color.a, 0);
    EXPECT_EQ(mesh.vertices[6].color.a, 0.375f);
    // Skips the 17 quads of the glow, with 4 vertices each.
    size_t ray = 4 * 17;
    // The outer end lies at half the shorter side, 200 / 2.
    EXPECT_EQ(distance(ray), 100);
    EXPECT_EQ(distance(ray + 2), 5);
    EXPECT_EQ(mesh.vertices[ray].color.a, 0.25f) << "rays carry the graphic's colour twice";
    Vec2 a = mesh.vertices[ray].position.unit(), b = mesh.vertices[ray + 1].position.unit();
    // Sixteen rays share 360 degrees, 22.5 for each, and a ray fills half of its share.
    EXPECT_NEAR(std::acos(a.x * b.x + a.y * b.y), 11.25 * 3.14159265 / 180, 1e-4);
    rays.rayCount = 0;
    rays.rebuild();
    EXPECT_EQ(rays.mesh().vertices.size(), 12u) << "no division by zero";
}

TEST_F(EffectsTest, AnOutlineLiesUnderItsGraphic)
{
    auto& area = graphic<Image>({10, 10});
    area.setAlpha(0.5f);
    auto& outline = area.object().add<Outline8>();
    outline.effectDistance = {2, -3};
    outline.refresh();
    const auto& mesh = area.mesh();
    // Eight shifted copies and the graphic itself make 9 quads, with 4 vertices and 6 triangle
    // indices each.
    ASSERT_EQ(mesh.vertices.size(), 36u);
    ASSERT_EQ(mesh.triangles.size(), 54u);
    std::vector<Vec2> shifts;
    // The first vertex of a quad is its top left corner, at (-5, 5) in an unshifted area of 10 ×
    // 10. The unshifted quad has to come last to be drawn over the copies.
    for (size_t i = 0; i < 36; i += 4) shifts.push_back(mesh.vertices[i].position - Vec2{-5, 5});
    EXPECT_EQ(shifts, (std::vector<Vec2>{
                          {2, -3}, {2, 3}, {-2, -3}, {-2, 3}, {0, -3}, {2, 0}, {-2, 0}, {0, 3}, {0, 0}}));
    EXPECT_EQ(mesh.vertices[0].color, (Color{0, 0, 0, 0.25f}));
    EXPECT_EQ(mesh.vertices[35].color, (Color{1, 1, 1, 0.5f}));
}

TEST_F(EffectsTest, AThemeStylesATextAsOftenAsItLikes)
{
    SceneObject& object = SceneObject::create("Title");
    auto& text = object.add<Text>();
    ThemeTextSettings style{
        .font = "letter", .color = red, .outline = true, .outlineColor = blue, .shadow = true};
    auto& themed = object.add<ThemedText>();
    themed.ApplyThemeTextSettings(style);
    // The second call must find the components that the first one added instead of adding more.
    themed.ApplyThemeTextSettings(style);
    EXPECT_EQ(object.all<Outline8>().size(), 1u);
    EXPECT_EQ(object.all<Shadow>().size(), 1u);
    ThemeTextSettings taken;
    taken.Populate(text);
    EXPECT_TRUE(taken.Matches(style));
    style.outline = false;
    themed.ApplyThemeTextSettings(style);
    // The outline is switched off but stays on the object.
    EXPECT_FALSE(object.get<Outline8>()->enabled());
}
