/*
 * Tests the renderer that paints into memory by handing it triangles and reading the frame back,
 * without a scene or a display. Drawing gathers turned rectangles, and a sheet of one white pixel
 * gives them plain colours. The tests add up the light of a frame to judge edges and seams, change
 * a sheet between two drawings, and time soft edges against hard ones.
 */
#include "engine/draw/output/renderer.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <ctime>

namespace {

// Triangles on a white sheet.
struct Drawing {
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;

    // A rectangle that was turned around a place, which it has the given distance from.
    void add(Vec2 around, Vec2 from, Vec2 to, float angle, SDL_Color color)
    {
        // Indices count on from the vertices that are already there, so many rectangles fit into
        // one call: the second uses 4, 5, 6 and 4, 6, 7. The corners must go round the rectangle,
        // as both triangles share the diagonal from the first to the third.
        const int first = static_cast<int>(vertices.size());
        for (const Vec2 corner : {from, Vec2{to.x, from.y}, to, Vec2{from.x, to.y}})
            vertices.push_back({{around.x + corner.x * std::cos(angle) - corner.y * std::sin(angle),
                                 around.y + corner.x * std::sin(angle) + corner.y * std::cos(angle)},
                                color,
                                {0.5f, 0.5f}});
        for (const int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(first + corner);
    }
};

class MemoryRendererTest : public testing::Test {
protected:
    std::unique_ptr<Renderer> renderer = makeMemoryRenderer(540, 960);
    // Declared after the renderer that made it, so it is destroyed first.
    std::unique_ptr<TextureSheet> white = renderer->makeSheet(1, 1);

    MemoryRendererTest()
    {
        Pixels pixel(1, 1);
        pixel.argb[0] = 0xffffffff;
        renderer->update(*white, 0, 0, pixel);
    }
};

TEST_F(MemoryRendererTest, WhatStandsAslantHasSoftEdgesAndNoSeams)
{
    for (const float angle : {0.05f, 0.4f, 0.785398f, 1.3f, 3.f}) {
        renderer->clear({0, 0, 0, 255});
        Drawing sliced; // into nine, as the picture of a button is
        // Neighbours share their cuts, two of which are no whole numbers, so the inner edges cross
        // pixels at every angle.
        const float cuts[] = {-100, -79.7f, 61.2f, 100};
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
                sliced.add({270, 480}, {cuts[column], cuts[row]}, {cuts[column + 1], cuts[row + 1]}, angle,
                           {255, 255, 255, 128});
        // All nine pieces go into one call, in half-transparent white over black. A gap between
        // them would show as less than 128, a double layer as more.
        renderer->drawSmooth(*white, sliced.vertices, sliced.indices);

        const Pixels frame = renderer->read();
        double sum = 0;
        int between = 0;
        for (int y = 0; y < frame.height; y++)
            for (int x = 0; x < frame.width; x++) {
                const int light = static_cast<int>(frame.at(x, y) & 255);
                sum += light;
                between += light > 0 && light < 128;
                // The distance of the pixel's centre from the middle of the frame: x + 0.5 - 270.
                // Within 99 of it a pixel lies inside the square of half side 100, however that is
                // turned.
                const Vec2 at{static_cast<float>(x) - 269.5f, static_cast<float>(y) - 479.5f};
                if (at.length() < 99) {
                    ASSERT_EQ(light, 128) << angle << ": " << x << ' ' << y;
                }
            }
        // Pixels at the edge count by the part that is covered, so the sum of light yields the
        // area of the square, 40000. More than 400 such pixels must lie along its outline of 800;
        // hard edges would leave none.
        EXPECT_NEAR(sum / 128, 200 * 200, 40) << angle;
        EXPECT_GT(between, 400) << angle;
    }
}

TEST_F(MemoryRendererTest, ATurnedPictureShowsWhatItsSheetHoldsNow)
{
    // The use as a target lets the renderer draw into this sheet as well as from it.
    const auto sheet = renderer->makeSheet(64, 64, Renderer::Use::Target);
    const auto fill = [&](int x, int y, int size, uint32_t color) {
        Pixels pixels(size, size);
        std::ranges::fill(pixels.argb, color);
        renderer->update(*sheet, x, y, pixels);
    };
    Drawing picture;
    picture.add({270, 480}, {-32, -32}, {32, 32}, 0.5f, {255, 255, 255, 255});
    // The corners come in the order of Drawing::add, so the second and third get the right edge of
    // the sheet, the third and fourth its far edge.
    for (size_t i = 0; i < 4; i++)
        picture.vertices[i].tex_coord = {i == 1 || i == 2 ? 1.f : 0.f, i >= 2 ? 1.f : 0.f};
    const auto colorAt = [&](int right) { // of the middle
        // The last step of the test leaves the sheet as the target, so drawing has to be sent back
        // to the frame first.
        renderer->setTarget(nullptr);
        renderer->drawSmooth(*sheet, picture.vertices, picture.indices);
        return renderer->read().at(270 + right, 480);
    };

    fill(0, 0, 64, 0xffffffff);
    EXPECT_EQ(colorAt(0), 0xffffffff);
    // Changes just the three by three pixels around the middle of the sheet, so the place 8 pixels
    // to the right stays white. Anything the renderer keeps for turned pictures must follow such a
    // part, and likewise the clearing of the sheet as a target below.
    fill(31, 31, 3, 0xff0000ff);
    EXPECT_EQ(colorAt(0), 0xff0000ff);
    EXPECT_EQ(colorAt(8), 0xffffffff);
    renderer->setTarget(sheet.get());
    renderer->clear({0, 255, 0, 255});
    EXPECT_EQ(colorAt(8), 0xff00ff00);
}

TEST_F(MemoryRendererTest, SoftEdgesCostLittleMoreThanHardOnes)
{
    Drawing confetti; // all over the frame
    for (int i = 0; i < 100; i++)
        confetti.add({static_cast<float>(i * 97 % 540), static_cast<float>(i * 313 % 960)}, {-10, -7},
                     {10, 7}, static_cast<float>(i), {255, 200, 100, 255});
    // Takes the quickest of 20 rounds in processor time, since other work on the machine can only
    // make a round slower. The start value caps the result at one second.
    const auto shortest = [&](void (Renderer::*draw)(const TextureSheet&, const std::vector<SDL_Vertex>&,
                                                     const std::vector<int>&)) {
        std::clock_t least = CLOCKS_PER_SEC;
        for (int round = 0; round < 20; round++) {
            const std::clock_t start = std::clock();
            for (int i = 0; i < 5; i++) (*renderer.*draw)(*white, confetti.vertices, confetti.indices);
            least = std::min(least, std::clock() - start);
        }
        return static_cast<double>(least);
    };
    EXPECT_LT(shortest(&Renderer::drawSmooth), 4 * shortest(&Renderer::draw));
}

} // namespace
