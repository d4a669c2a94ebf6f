/*
 * Keeps the pixels of textures on the renderer's sheets. A texture in use without current pixels
 * is painted at once, or by worker threads if it is slow; finish collects their results, and both
 * ways end in take, which finds a place and uploads. The workers never touch the renderer or a
 * texture's fields: they hand over pixels under a lock. Whoever remembers places on sheets has to
 * watch the two counters, as any upload may drop a texture or give up all sheets.
 */
#include "engine/draw/output/texture.h"

#include "engine/draw/output/renderer.h"

#include <chrono>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <utility>

namespace {

constexpr int sheetSize = 2048;
constexpr int largestShared = 400;           // wider or higher ones get a sheet of their own
constexpr size_t mostSheets = 4;             // 16 MB each
constexpr size_t mostLargeBytes = 48u << 20; // but what is in sight always stays

std::deque<Texture>& allTextures()
{
    // Adding to the end of a deque leaves its elements where they are, so the pointers handed out
    // stay valid.
    static std::deque<Texture> all;
    return all;
}

} // namespace

Texture* newTexture(int width, int height, std::function<Pixels()> paint, bool slow)
{
    auto& made = allTextures().emplace_back();
    made.width = width;
    made.height = height;
    made.paint = std::move(paint);
    made.slow = slow;
    return &made;
}

void Pixels::spreadColors()
{
    constexpr uint32_t colors = 0xffffff;
    for (int round = 0; round < 2; round++) {
        // Finds are written only after the whole scan, so that colour moves one pixel a round.
        // Beside a red pixel, the next two empty ones turn red with alpha 0, and the third stays
        // empty.
        std::vector<std::pair<size_t, uint32_t>> found;
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++) {
                if (at(x, y) != 0) continue;
                for (auto [dx, dy] : {std::pair{-1, 0}, {1, 0}, {0, -1}, {0, 1}}) {
                    int nx = x + dx, ny = y + dy;
                    if (nx >= 0 && ny >= 0 && nx < width && ny < height && at(nx, ny) != 0) {
                        found.emplace_back(&at(x, y) - argb.data(), at(nx, ny) & colors);
                        break;
                    }
                }
            }
        for (auto [place, color] : found) argb[place] = color;
    }
}

// ------------------------------------------------------------------------------------------- shared sheets

// Rows of things of about the same height, filled from left to right.
struct TextureStore::Shared {
    struct Row {
        int y, height, used;
    };
    std::unique_ptr<TextureSheet> pixels;
    std::vector<Row> rows;
    int used = 0;

    bool place(int width, int height, int& x, int& y)
    {
        // Heights are rounded up to a multiple of 8, so 13 asks for 16. It may then share a row of
        // up to 16 + 4 + 8 = 28, and the lowest that fits wins, to waste little.
        int wanted = (height + 7) / 8 * 8;
        Row* best = nullptr;
        for (auto& row : rows)
            if (row.height >= wanted && row.height <= wanted + wanted / 4 + 8 &&
                row.used + width <= sheetSize && (!best || row.height < best->height))
                best = &row;
        if (!best) {
            if (used + wanted > sheetSize) return false;
            best = &rows.emplace_back(Row{used, wanted, 0});
            used += wanted;
        }
        x = best->used;
        y = best->y;
        best->used += width;
        return true;
    }
};

// ------------------------------------------------------------------------------------------------ painting

struct TextureStore::Painters {
    struct Job {
        Texture* texture;
        std::function<Pixels()> paint;
    };
    struct Result {
        Texture* texture;
        Pixels pixels;
    };
    std::mutex lock;
    std::condition_variable work, done;
    std::deque<Job> jobs;
    std::vector<Result> results;
    size_t open = 0; // jobs not yet taken over
    bool stop = false;
    std::vector<std::thread> threads;

    void add(Texture& texture)
    {
        // Threads start with the first slow texture. The count of processors may be given as 0,
        // which still makes one thread; 6 make three, and 16 make four.
        if (threads.empty())
            for (unsigned i = 0; i < std::clamp(std::thread::hardware_concurrency() / 2, 1u, 4u); i++)
                threads.emplace_back([this] { run(); });
        std::lock_guard hold(lock);
        // The job takes a copy of the function, so that the texture's own may be cleared
        // meanwhile.
        jobs.push_back({&texture, texture.paint});
        open++;
        work.notify_one();
    }

    void run()
    {
        std::unique_lock hold(lock);
        while (true) {
            work.wait(hold, [this] { return stop || !jobs.empty(); });
            // Jobs still waiting are thrown away; one being painted is finished before its thread
            // can be joined.
            if (stop) return;
            auto job = std::move(jobs.front());
            jobs.pop_front();
            // Painting goes on without the lock, so that other threads can take jobs and finish
            // can collect results.
            hold.unlock();
            Pixels pixels = job.paint();
            hold.lock();
            results.push_back({job.texture, std::move(pixels)});
            done.notify_all();
        }
    }

    ~Painters()
    {
        {
            std::lock_guard hold(lock);
            stop = true;
        }
        work.notify_all();
        for (auto& thread : threads) thread.join();
    }
};

TextureStore::TextureStore(Renderer& renderer)
    : renderer(renderer), whitePixel(renderer.makeSheet(1, 1)), painters(std::make_unique<Painters>())
{
    Pixels white(1, 1);
    white.argb[0] = 0xffffffff;
    if (whitePixel) renderer.update(*whitePixel, 0, 0, white);
}

TextureStore::~TextureStore()
{
    // The threads have to end first. Textures outlive the store, and since thrown-away jobs bring
    // no result, a mark left on them would keep a later store from ever painting them.
    painters.reset();
    for (auto& texture : allTextures()) texture.painting = false;
    forget();
}

void TextureStore::forget()
{
    for (auto& texture : allTextures()) {
        // Shared sheets belong to the list cleared below; only a large texture's own sheet is
        // deleted through its pointer.
        if (texture.ownSheet) delete texture.sheet;
        texture.sheet = nullptr;
        texture.ownSheet = false;
    }
    large.clear();
    largeBytes = 0;
    sheets.clear();
    losses++;
    changes++;
}

const Texture* TextureStore::use(const Texture& wanted)
{
    auto& texture = const_cast<Texture&>(wanted); // its pixels are ours
    texture.lastUse = frame;
    if ((!texture.sheet || texture.outdated) && !texture.painting && texture.paint) {
        // Cleared before painting, so that a texture outdated again in the meantime is painted
        // once more. Until new pixels arrive the old ones stay on show.
        texture.outdated = false;
        if (texture.slow) {
            texture.painting = true;
            painters->add(texture);
        } else {
            take(texture, texture.paint());
        }
    }
    return shown(texture);
}

const Texture* TextureStore::shown(const Texture& texture) const
{
    if (texture.sheet) return &texture;
    for (auto* other = texture.standIn; other; other = other->standIn)
        if (other->sheet) {
            const_cast<Texture*>(other)->lastUse = frame;
            return other;
        }
    return nullptr;
}

bool TextureStore::finish(double seconds)
{
    auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
    std::unique_lock hold(painters->lock);
    while (painters->open > 0) {
        // All results are taken in one go and uploaded without the lock. With three jobs open and
        // two results, one stays open and is waited for until the deadline. With no time given,
        // what is ready is still taken over.
        auto results = std::exchange(painters->results, {});
        painters->open -= results.size();
        hold.unlock();
        for (auto& result : results) {
            result.texture->painting = false;
            take(*result.texture, std::move(result.pixels));
        }
        hold.lock();
        if (painters->open > 0 && painters->results.empty() &&
            !painters->done.wait_until(hold, end, [this] { return !painters->results.empty(); }))
            return false;
    }
    return true;
}

void TextureStore::take(Texture& texture, Pixels pixels)
{
    if (pixels.width < 1 || pixels.height < 1) {
        // Without a paint function, use won't ask for it again.
        texture.paint = {}; // it can't be painted, and has said so
        return;
    }
    changes++;
    int width = pixels.width, height = pixels.height;
    bool small = width <= largestShared && height <= largestShared;
    // This must come before the new size is stored, because drop works out the bytes to subtract
    // from the old one. At the same size the place on the sheet is used again.
    if (texture.sheet && (texture.width != width || texture.height != height)) drop(texture);
    texture.width = width;
    texture.height = height;
    if (!small) {
        if (!texture.sheet) {
            // Room is made before the new bytes are counted, so the newest texture may go beyond
            // the limit.
            makeRoom();
            texture.sheet = renderer.makeSheet(width, height).release();
            if (!texture.sheet) {
                texture.paint = {};
                return;
            }
            texture.ownSheet = true;
            texture.left = texture.top = 0;
            texture.right = texture.bottom = 1;
            large.push_back(&texture);
            largeBytes += pixels.argb.size() * 4;
        }
        renderer.update(*texture.sheet, 0, 0, pixels);
        return;
    }
    if (!texture.sheet && !placeOnSheet(texture)) return;
    // Its edge is repeated around it, so that stretching never mixes in a neighbour.
    Pixels framed(width + 2, height + 2);
    // For a width of 3, the five columns read from 0, 0, 1, 2, 2.
    for (int y = 0; y < height + 2; y++)
        for (int x = 0; x < width + 2; x++)
            framed.at(x, y) = pixels.at(std::clamp(x - 1, 0, width - 1), std::clamp(y - 1, 0, height - 1));
    // The stored place lies inside the frame, hence the step back: put at 100, it keeps 101 /
    // 2048, which gives 101 again and then 100.
    renderer.update(*texture.sheet, static_cast<int>(std::lround(texture.left * sheetSize)) - 1,
                    static_cast<int>(std::lround(texture.top * sheetSize)) - 1, framed);
}

bool TextureStore::placeOnSheet(Texture& texture)
{
    int x = 0, y = 0;
    Shared* on = nullptr;
    for (auto& sheet : sheets)
        if (sheet->place(texture.width + 2, texture.height + 2, x, y)) {
            on = sheet.get();
            break;
        }
    if (!on) {
        if (sheets.size() >= mostSheets)
            forget(); // most of it was for screens long gone; what is in sight comes back at once
        auto made = renderer.makeSheet(sheetSize, sheetSize);
        if (!made) return false;
        on = sheets.emplace_back(new Shared{std::move(made), {}, 0}).get();
        // This can't fail on an empty sheet, as a small texture with its frame is at most 402
        // pixels wide and high.
        on->place(texture.width + 2, texture.height + 2, x, y);
    }
    texture.sheet = on->pixels.get();
    auto part = [](int pixels) { return static_cast<float>(pixels) / sheetSize; };
    texture.left = part(x + 1);
    texture.top = part(y + 1);
    texture.right = part(x + 1 + texture.width);
    texture.bottom = part(y + 1 + texture.height);
    return true;
}

void TextureStore::makeRoom()
{
    while (largeBytes > mostLargeBytes) {
        auto oldest = std::min_element(large.begin(), large.end(),
                                       [](auto* a, auto* b) { return a->lastUse < b->lastUse; });
        // Those of the last frame are spared too, since this one may not have come to them yet.
        if (oldest == large.end() || (*oldest)->lastUse >= frame - 1) return; // all of it is in sight
        drop(**oldest);
    }
}

void TextureStore::drop(Texture& texture)
{
    changes++;
    // A place on a shared sheet isn't freed here; it is lost until all sheets are given up.
    if (texture.ownSheet) {
        std::erase(large, &texture);
        largeBytes -= static_cast<size_t>(texture.width) * static_cast<size_t>(texture.height) * 4;
        delete texture.sheet;
    }
    texture.sheet = nullptr;
    texture.ownSheet = false;
}
