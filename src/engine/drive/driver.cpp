/*
 * Operates the running program from text commands: finds objects by name, shown text or pixel,
 * moves and presses the pointer there, and describes what is on the screen. A target goes through
 * locate(), which gives a pixel, or through reach(), which also checks that a touch would arrive;
 * the result is fed to Input, with frames run in between so that the scene can react. Pixels count
 * from the top left here, while Screen and Pointer count from the bottom. Commands and tellers
 * enter themselves into lists when they are constructed.
 */
#include "engine/drive/driver.h"

#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "engine/scene/scene.h"
#include "engine/scene/search.h"
#include "engine/ui/input.h"
#include "engine/ui/selectable.h"

#include <fmt/format.h>

#include <cmath>
#include <ostream>

namespace {

// Texts of a person's eye: without tags and line breaks.
std::string shownText(const SceneObject& object)
{
    // Tabs and line breaks become blanks because describe() writes one object per line with tabs
    // between its columns.
    auto* text = object.get<Text>();
    return text ? replaceAll(replaceAll(text->text(), "\n", " "), "\t", " ") : std::string();
}

Rect onScreen(const SceneObject& object) // pixels from the top left
{
    // All four corners are converted, since a turned object may have any of them outermost. The
    // result is the upright box around them.
    Rect local = object.transform().rect();
    float left = INFINITY, right = -INFINITY, low = INFINITY, high = -INFINITY;
    for (Vec2 corner : {local.min(), local.max(), Vec2{local.x, local.top()}, Vec2{local.right(), local.y}}) {
        Vec2 pixel = Screen::toScreen(object, corner);
        left = std::min(left, pixel.x), right = std::max(right, pixel.x);
        low = std::min(low, pixel.y), high = std::max(high, pixel.y);
    }
    // Turns y over: on a screen 720 high, corners between 100 and 150 from the bottom give a top
    // of 570 and a height of 50.
    return {left, Screen::size().y - high, right - left, high - low};
}

std::string describe(const SceneObject& object)
{
    std::string picture, colour = "-", alpha = "-";
    if (auto* graphic = object.get<Graphic>()) {
        // The colour is written as if opaque, as alpha has a column of its own.
        colour = graphic->color().withAlpha(1).hex();
        float seen = graphic->color().a * graphic->opacity();
        for (auto* o = &object; o; o = o->parent())
            if (auto* group = o->get<CanvasGroup>(); group && group->running()) {
                // Groups multiply on the way up, so 0.5 within 0.8 gives 0.4. One that ignores its
                // parents still counts itself, then ends the climb.
                seen *= std::min(1.f, group->alpha());
                if (group->ignoreParents) break;
            }
        alpha = fmt::format("{:.2f}", seen);
        if (auto* image = object.get<Image>(); image && image->picture()) picture = image->picture()->name();
    }
    auto* selectable = object.getAbove<Selectable>();
    Rect r = onScreen(object);
    return fmt::format("{}\t{}\t{}\t{}\t{}\t{}\t{:.0f},{:.0f} {:.0f}x{:.0f}\t{:.0f},{:.0f}", object.path(),
                       shownText(object), picture, colour, alpha,
                       selectable && !selectable->answers() ? "disabled" : "enabled", r.x, r.y, r.width,
                       r.height, r.center().x, r.center().y);
}

// Parents come before their children, and an inactive object hides its whole branch. The order
// matters: locate() numbers its matches by it and searches from its end.
void visit(const std::vector<SceneObject*>& objects, const std::function<void(SceneObject&)>& see)
{
    for (auto* object : objects) {
        if (!object->activeInScene()) continue;
        see(*object);
        visit(object->children(), see);
    }
}

void visitAll(const std::function<void(SceneObject&)>& see)
{
    for (auto* scene : Scenes::all()) visit(scene->roots(), see);
    visit(Scenes::survivors().roots(), see);
}

// Whoever gets a click on the object: a button around a label, or the object itself.
const SceneObject* clickTaker(const SceneObject& object)
{
    for (auto* o = &object; o; o = o->parent())
        if (o->get<ClickHandler>() || o->get<PressHandler>() || o->get<DragHandler>()) return o;
    return &object;
}

// Looks up "Shop/Buy" as "Buy" on objects whose path contains "Shop". The last part may be the
// object's name or the text it shows, whole if `exactly`, else any part of it, in either case
// without regard to capitals.
std::vector<SceneObject*> matches(const std::string& wanted, bool exactly)
{
    auto slash = wanted.rfind('/');
    std::string folder = slash == std::string::npos ? "" : wanted.substr(0, slash);
    std::string last = slash == std::string::npos ? wanted : wanted.substr(slash + 1);
    std::vector<SceneObject*> found;
    visitAll([&](SceneObject& o) {
        if (!folder.empty() && !contains(o.path(), folder)) return;
        std::string text = shownText(o);
        if (exactly ? equalIgnoringCase(o.name(), last) || (!text.empty() && equalIgnoringCase(text, last))
                    : contains(toLower(o.name()), toLower(last)) || contains(toLower(text), toLower(last)))
            found.push_back(&o);
    });
    return found;
}

// Reads targets such as "120,40". `point` is written only on success, so a name that happens to
// contain a comma is left to the search by name.
bool isPoint(const std::string& target, Vec2& point)
{
    auto parts = split(target, ",");
    if (parts.size() != 2) return false;
    auto x = parseFloat(parts[0]), y = parseFloat(parts[1]);
    if (!x || !y) return false;
    point = {*x, *y};
    return true;
}

Vec2 flipped(Vec2 fromTop) { return {fromTop.x, Screen::size().y - fromTop.y}; }

// What keeps a touch at this pixel from the object, in words; empty if nothing does.
std::string obstacle(const SceneObject& object, Vec2 pixel)
{
    Vec2 size = Screen::size();
    // Tested first, because the hits below mean something only for a pixel on the screen.
    if (pixel.x < 0 || pixel.y < 0 || pixel.x >= size.x || pixel.y >= size.y) return "is off the screen";
    auto hits = Pointer::hits(flipped(pixel));
    if (hits.empty()) return "takes no input";
    auto* taker = clickTaker(*hits[0]);
    // Two cases are no cover: the first hit lies below the object, like a label within a wanted
    // button, or the object lies below whoever takes the click, like a wanted label within its
    // button.
    if (!hits[0]->isBelow(object) && !object.isBelow(*taker)) return "is covered by " + hits[0]->path();
    if (auto* selectable = object.getAbove<Selectable>(); selectable && !selectable->answers())
        return "is disabled";
    return {};
}

} // namespace

// Written in the form that isPoint() reads, so that the output can be used as a target again.
std::string pointOn(const SceneObject& object)
{
    const Vec2 middle = onScreen(object).center();
    return fmt::format("{:.0f},{:.0f}", middle.x, middle.y);
}

// Finds the pixel for a target without demanding that a touch gets through; `failure` is set only
// if there is no such object or number. Whole names or texts come before partial ones, which are
// tried only when the former give nothing.
Driver::Place Driver::locate(const std::string& target)
{
    Vec2 point;
    if (isPoint(target, point)) return {point, {}};
    std::string name = target;
    int which = 0;
    // "Buy#2" means the second match, counted from 1. Without a positive number behind it, or with
    // nothing before it, the "#" belongs to the name.
    if (auto hash = target.rfind('#'); hash != std::string::npos && hash > 0)
        if (auto number = parseInt(target.substr(hash + 1)); number && *number > 0) {
            which = *number;
            name = target.substr(0, hash);
        }
    auto found = matches(name, true);
    if (found.empty()) found = matches(name, false);
    if (found.empty()) return {{}, "there is no " + name};
    if (which > 0) {
        if (which > static_cast<int>(found.size()))
            return {{}, fmt::format("there are only {} {}", found.size(), name)};
        return {onScreen(*found[which - 1]).center(), {}};
    }
    // The one that takes input wins, else the topmost.
    for (size_t i = found.size(); i-- > 0;)
        if (Vec2 center = onScreen(*found[i]).center(); obstacle(*found[i], center).empty())
            return {center, {}};
    return {onScreen(*found.back()).center(), {}};
}

// Like locate(), but fails if something keeps the touch away. A target given as a point is not
// checked, as there is no object to compare with.
Driver::Place Driver::reach(const std::string& target)
{
    auto place = locate(target);
    Vec2 point;
    if (!place.failure.empty() || isPoint(target, point)) return place;
    std::string name = target.substr(0, target.rfind('#') == 0 ? std::string::npos : target.rfind('#'));
    // locate() hands back just a pixel, so the object is searched again and recognised by its
    // centre. Several may share one, such as a button and its label; it is enough that one of them
    // can be touched.
    auto found = matches(name, true);
    if (found.empty()) found = matches(name, false);
    for (auto* object : found)
        if (onScreen(*object).center() == place.pixel) {
            place.failure = obstacle(*object, place.pixel);
            if (place.failure.empty()) return place;
        }
    if (!place.failure.empty()) place.failure = target + " " + place.failure;
    return place;
}

// Sixty frames make a second: 0.5 runs 30. At least one is run, even for 0.
void Driver::step(double seconds)
{
    for (int frames = std::max(1, static_cast<int>(std::lround(seconds * 60))); frames > 0; frames--) frame();
}

// Looks before each frame, so what is already there costs no time. It asks only that the target
// exists, not that it can be touched.
Driver::Failure Driver::wait(const std::string& target, double seconds)
{
    for (int frames = static_cast<int>(seconds * 60); frames >= 0; frames--) {
        if (locate(target).failure.empty()) return {};
        frame();
    }
    return target + " did not come within " + fmt::format("{:g} s", seconds);
}

// Leaves the pointer down, so a release() has to follow. On failure no input has been sent.
Driver::Failure Driver::press(const std::string& target)
{
    auto place = reach(target);
    if (!place.failure.empty()) return place.failure;
    pointer = place.pixel;
    Input::movePointer(pointer);
    // A frame with the pointer in place goes before the press, so that arriving and pressing are
    // not one event.
    frame();
    Input::pressPointer();
    frame();
    return {};
}

// Glides from the last known place in equal steps, at least four, so that even a short drag passes
// through points in between. It uses locate(), as what is dragged may well cover its goal.
Driver::Failure Driver::move(const std::string& target, double seconds)
{
    auto place = locate(target);
    if (!place.failure.empty()) return place.failure;
    Vec2 from = pointer;
    int frames = std::max(4, static_cast<int>(std::lround(seconds * 60)));
    for (int i = 1; i <= frames; i++) {
        pointer = lerp(from, place.pixel, static_cast<float>(i) / static_cast<float>(frames));
        Input::movePointer(pointer);
        frame();
    }
    return {};
}

Driver::Failure Driver::release()
{
    Input::releasePointer();
    frame();
    return {};
}

Driver::Failure Driver::tap(const std::string& target)
{
    auto failure = press(target);
    return failure.empty() ? release() : failure;
}

Driver::Failure Driver::swipe(const std::vector<std::string>& targets)
{
    if (targets.empty()) return "swipe needs targets";
    // All are looked up first: what is dragged may change its place.
    std::vector<std::string> points;
    for (auto& target : targets) {
        auto place = locate(target);
        if (!place.failure.empty()) return place.failure;
        // Kept as text so that move() takes them as points and does not search again.
        points.push_back(fmt::format("{},{}", place.pixel.x, place.pixel.y));
    }
    auto failure = press(targets[0]);
    for (size_t i = 1; failure.empty() && i < points.size(); i++) failure = move(points[i]);
    // Also done after a failure on the way, so that the pointer does not stay pressed for the next
    // command.
    release();
    return failure;
}

std::string Driver::find(const std::string& text)
{
    std::string lines;
    for (auto* object : matches(text, false)) lines += describe(*object) + "\n";
    return lines;
}

// Without a name, all active objects; with one, the first whole match and what is below it. The
// result is empty if nothing matches, as partial matches are not tried.
std::string Driver::tree(const std::string& name)
{
    std::string lines;
    auto write = [&](SceneObject& o) { lines += describe(o) + "\n"; };
    if (name.empty()) {
        visitAll(write);
    } else {
        auto found = matches(name, true);
        if (!found.empty()) visit({found[0]}, write);
    }
    return lines;
}

DriveCommand::DriveCommand(std::string name, std::string help, Run run)
    : name(std::move(name)), help(std::move(help)), run(std::move(run))
{
    // The list keeps the address, so a command must stay where it was constructed for as long as
    // the list is used; static objects do.
    all().push_back(this);
}

std::vector<const DriveCommand*>& DriveCommand::all()
{
    // Created at first use, because commands in other files may be constructed before this file's
    // own statics.
    static std::vector<const DriveCommand*> commands;
    return commands;
}

static std::string listTouchable(const std::vector<std::string>&, std::ostream& out)
{
    visitAll([&](SceneObject& o) {
        // Only objects that take input themselves are listed, not the labels within them.
        const bool answers = o.get<ClickHandler>() || o.get<PressHandler>() || o.get<DragHandler>();
        if (answers && obstacle(o, onScreen(o).center()).empty())
            out << o.path() << '\t' << pointOn(o) << '\n';
    });
    return {};
}
static const DriveCommand touchable{
    "touchable", "lists all that would answer a tap on its middle: path, centre", listTouchable};

static std::vector<void (*)()>& tellers()
{
    static std::vector<void (*)()> registered;
    return registered;
}

TellerEntry::TellerEntry(void (*attach)(), Turn turn)
{
    // Each First entry goes before those already there, so of several the one constructed last
    // leads; the others keep their order.
    tellers().insert(turn == Turn::First ? tellers().begin() : tellers().end(), attach);
}

MoveTeller* TellerEntry::find()
{
    // Every call runs all attach functions again before searching, so these have to bear being
    // called repeatedly.
    for (const auto attach : tellers()) attach();
    return findObject<MoveTeller>();
}
