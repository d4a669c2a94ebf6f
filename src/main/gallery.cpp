// Draws every window and piece that the app has, and the scenes of one edition, to picture files and sheets
// of them. It ends with a failure when one of them threw.
#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/editions/meta_game_behavior.h"
#include "app/scene_type.h"
#include "app/start/launch.h"
#include "debug/gallery/samples.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/draw/pictures/picture.h"
#include "engine/engine.h"
#include "engine/net/http.h"
#include "engine/scene/template.h"
#include "presentation/kit/palette.h"
#include "presentation/kit/scenery.h"
#include "presentation/kit/stage.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <iostream>

namespace fs = std::filesystem;

namespace {

// Clock and engine both move on by this fixed step, so what a picture shows doesn't hang on how
// fast the machine draws.
constexpr float frameTime = 1.f / 60;

struct Shot {
    std::string name;
    Pixels pixels;
};

// Of a square of pixels.
uint32_t mean(const Pixels& pixels, int left, int top, int size)
{
    uint32_t result = 0;
    // The four 8-bit channels are averaged one by one, so that none spills into its neighbour.
    // With size 3 a channel adds up to 9 * 255 = 2295 at most, and the division drops the
    // fraction.
    for (int shift = 0; shift < 32; shift += 8) {
        uint32_t sum = 0;
        for (int i = 0; i < size * size; i++)
            sum += pixels.at(left + i % size, top + i / size) >> shift & 0xff;
        result |= sum / static_cast<uint32_t>(size * size) << shift;
    }
    return result;
}

class Gallery : public GalleryTour::Visitor {
public:
    Gallery(Engine& engine, fs::path folder) : engine(engine), folder(std::move(folder)) {}

    void pass(float seconds) override
    {
        // The count runs down to zero inclusive, so one frame more is drawn than the time holds.
        // pass(0) therefore still draws one frame, on which take() and the end of show() rely.
        for (int frames = static_cast<int>(seconds / frameTime); frames >= 0; frames--) {
            // The clock goes first, so that code which reads the system time within the frame
            // already sees the time that the frame stands for.
            advanceSystemTime(TimeSpan::seconds(frameTime));
            engine.frame(frameTime);
        }
    }

    void take(const std::string& name) override
    {
        // Drawing is asked for before the single frame of pass(0), so that the file and the pixels
        // kept below show the present state.
        engine.world.needsDrawing = true;
        pass(0);
        // A slash would mean a folder that doesn't exist: "kit/button" is written as "kit
        // button.png", while the list of shots keeps the name with its slash.
        std::string file = replaceAll(name, "/", " ") + ".png";
        if (!engine.display.savePng((folder / file).string())) std::cerr << file << " can't be written\n";
        shots.push_back({name, engine.display.pixels()});
    }

    // One of a kind on an empty stage, with its sample content.
    void show(const Template& each, const Template::Sample& sample)
    {
        // The count runs on through the whole program, so the errors of this piece are told by
        // comparing it before and after.
        const auto swallowed = swallowedCount();
        // The roots that belong to this stage: the one that is or holds the canvas, and the
        // camera. They are destroyed at the end so that the next piece starts without them.
        std::vector<Ref<SceneObject>> made;
        buildTogether([&] {
            auto& canvas = addStage();
            for (auto* root : Scenes::active()->roots())
                if (&canvas == root || canvas.isBelow(*root) || root->name() == "Main Camera")
                    made.push_back(root);
            addScenery(canvas);
            auto& copy = each.copy(&canvas, sample);
            copy.setActive(true);
        });
        pass(GallerySample::of(each.name()) ? 5.f : 1.5f); // those take longer to come in, a flyout leaves
        take(each.path());
        if (swallowedCount() > swallowed) std::cerr << each.path() << " threw\n";
        // A root may already be gone, taken away by the piece itself, so each reference is tested
        // first.
        for (auto& object : made)
            if (object) object->destroyNow();
        pass(0);
    }

    // Eight by three on a sheet, a third as large.
    void sheets() const
    {
        constexpr int columns = 8, rows = 3, part = 3, gap = 8;
        // A sheet takes 24 shots and the last one may have fewer, its other places staying white.
        // Without shots the loop doesn't run, so shots[0] is never read from an empty list.
        for (size_t start = 0, sheet = 1; start < shots.size(); start += columns * rows, sheet++) {
            // The first shot sets the size of all tiles, which holds because all shots come from
            // the same display.
            const int width = shots[0].pixels.width / part, height = shots[0].pixels.height / part;
            Pixels all(columns * (width + gap) + gap, rows * (height + gap) + gap);
            std::fill(all.argb.begin(), all.argb.end(), 0xffffffffu);
            for (size_t i = start; i < std::min(shots.size(), start + columns * rows); i++) {
                const int place = static_cast<int>(i - start);
                // Places run along the rows: place 10 lies in column 10 % 8 = 2 and row 10 / 8 =
                // 1.
                const int left = gap + place % columns * (width + gap),
                          top = gap + place / columns * (height + gap);
                for (int y = 0; y < height; y++)
                    for (int x = 0; x < width; x++)
                        all.at(left + x, top + y) = mean(shots[i].pixels, x * part, y * part, part);
            }
            const std::string png = encodePng(all);
            const fs::path file = folder / ("sheet " + std::to_string(sheet) + ".png");
            if (FILE* out = std::fopen(file.c_str(), "wb")) {
                std::fwrite(png.data(), 1, png.size(), out);
                std::fclose(out);
            }
            std::cout << file.string() << ":";
            // The start is a multiple of 24 and so of 8, which is why i % columns is zero just
            // where a row of the sheet begins. The printed lines match the rows of the picture.
            for (size_t i = start; i < std::min(shots.size(), start + columns * rows); i++)
                std::cout << (i % columns == 0 ? "\n  " : ", ") << shots[i].name;
            std::cout << '\n';
        }
    }

private:
    Engine& engine;
    fs::path folder;
    std::vector<Shot> shots;
};

} // namespace

int main(int count, char** words)
{
    // SDL's dummy driver lets this run without a sound device. The last argument, 0, leaves a
    // driver that the caller has set already. It has to be set before the engine starts.
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    auto launch = Launch::parse(count, words);
    const bool asked = launch && launch->help;
    // One or two free words are needed. Help that was asked for goes to the standard output with
    // 0, a wrong command line to the error output with 2.
    if (asked || !launch || launch->rest.empty() || launch->rest.size() > 2) {
        (asked ? std::cout : std::cerr)
            << "build/gallery FOLDER [PART OF A NAME] [--edition NAME] [OPTIONS]\n"
            << Launch::options();
        return asked ? 0 : 2;
    }
    const fs::path folder = launch->rest[0];
    const std::string only = launch->rest.size() > 1 ? launch->rest[1] : "";
    fs::create_directories(folder);
    // A writable array, since mkdtemp puts the real name in place of the X's; the same array names
    // the folder to be removed at the end.
    char temporary[] = "/tmp/lorvane-gallery-XXXXXX";
    if (launch->data.empty()) launch->data = mkdtemp(temporary);
    launch->prepare();
    {
        // A fixed seed, unless one was chosen, makes chance fall alike from run to run.
        Engine engine({.data = launch->data,
                       .title = "gallery",
                       .width = static_cast<int>(launch->size.x),
                       .height = static_cast<int>(launch->size.y),
                       .hidden = true,
                       .seed = launch->seed.value_or(1)});
        launch->start(engine);
        Gallery gallery(engine, folder);
        gallery.pass(2);
        auto& metaGame = App::getBehavior().metaGameBehavior();
        std::vector<SceneType> scenes = {SceneType::Lobby, SceneType::Game};
        if (metaGame.GetSceneNameFromSceneType(SceneType::Game) == "Game") // only the crosswords have clubs
            scenes.push_back(SceneType::Leagues);
        for (const SceneType type : scenes) {
            if (contains(toLower("scene " + toText(type)), toLower(only))) {
                metaGame.LoadScene(type);
                gallery.pass(4);
                gallery.take("scene " + toText(type));
            }
        }
        // The part of a name is compared with the tour's own name, not with those of the pictures
        // it takes, so a tour is led whole or not at all. Each begins in a freshly loaded lobby.
        for (const auto* tour : GalleryTour::all()) {
            if (!contains(toLower(tour->name), toLower(only))) continue;
            metaGame.LoadScene(SceneType::Lobby);
            gallery.pass(2);
            tour->lead(gallery);
        }
        // The load below asks for the scene by name, so the entry is made first, and being static
        // it lives on while the scene is in use. Its builder adds nothing.
        static const SceneEntry empty{"Gallery", -1, [] {}};
        Scenes::load(empty.name);
        gallery.pass(0.1f);
        for (const auto* each : Template::all()) {
            // A template's own sample goes before one from the gallery. Without either, just those
            // under "kit/" are shown, as they are.
            const auto sample = each->sample() ? each->sample() : GallerySample::of(each->name());
            if ((sample || each->path().starts_with("kit/")) &&
                contains(toLower(each->path()), toLower(only)))
                gallery.show(*each, sample);
        }
        gallery.sheets();
    }
    // The block above has ended the engine, so it no longer uses the folder. If the data folder
    // was named by an option, mkdtemp never ran, the array still holds its X's and the named
    // folder stays.
    fs::remove_all(temporary);
    // An error swallowed in a scene or a tour counts as well, even if its picture was written.
    return swallowedCount() == 0 ? 0 : 1;
}
