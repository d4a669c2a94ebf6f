/*
 * Builds the game's buttons, switches, text fields and dropdowns out of pictures, and keeps
 * buttons in shape afterwards. addDressed() lays the ground for the buttons: a lip that stays and
 * a face that sinks, with icon, label and sign on the face so that they go down with it.
 * KitButton::show() then swaps pictures and colours when a button turns grey or back, and
 * onRectChanged() lines up its contents. Builders take a size of zero as a wish for their default,
 * and must settle it before they derive font and icon sizes from it.
 */
#include "presentation/kit/buttons.h"

#include "engine/draw/canvas.h"
#include "engine/motion/tween.h"

namespace {
const float sink = 10; // units that a pressed face goes down

KitButton& makePlain(SceneObject& root) { return root.add<KitButton>(); }

KitButton& addDressed(SceneObject& parent, const std::string& name, const std::string& kind, Color ink,
                      Place place, MakeButton make = makePlain)
{
    // The size in place must be settled by now. make decides which kind of button is added, so
    // that callers can have a subclass dressed in the same way.
    SceneObject& root = addArea(parent, name, place);
    KitButton& button = make(root);
    button.kind = kind;
    button.ink = ink;
    button.transition = Selectable::Transition::None;
    // The lip is added before the face and so lies beneath it. Only the face is in
    // offsetTransforms, so a press moves it down over the lip.
    button.lip = addPicture(root, "button/" + kind + "_lip");
    button.face = addPicture(root, "button/" + kind + "_face");
    button.lip->transform().fillParent();
    button.face->transform().fillParent();
    button.target = button.face;
    button.offsetTransforms = {button.face->object()};
    button.pressedOffsetType = MultiGraphicButton::TransformType::Pixel;
    button.pressedOffset = {0, -sink};
    return button;
}
}

void KitButton::onFirstFrame()
{
    // A button that was given its own MyButton before the first frame keeps it.
    if (!object().get<MyButton>()) object().add<MyButton>();
    onRectChanged();
}

void KitButton::show(State state, bool atOnce)
{
    // Until addDressed() has set the face, there is nothing to dress.
    if (!face) return;
    // What lies above, such as a window that still arrives, may lock it for a moment: that is no reason to
    // turn grey.
    if (state == State::Disabled && interactable()) state = State::Normal;
    // The base gets the corrected state, so a button that is only locked from above behaves as a
    // normal one here too.
    MultiGraphicButton::show(state, atOnce);
    const bool off = state == State::Disabled;
    // Pictures and colours change only between grey and not grey; a press or release ends here.
    if (off == grey) return;
    grey = off;
    // A "round_accent" button takes "round_off" when grey, while "danger" and "tab" share "off".
    const std::string look = !off ? kind : kind.starts_with("round") ? "round_off" : "off";
    face->setPicture(skin("button/" + look + "_face"));
    lip->setPicture(skin("button/" + look + "_lip"));
    // On the way back label and icon take ink, whatever colour they were given in between. The
    // sign keeps its colours.
    const Color tint = off ? palette().ink.withAlpha(0.7f) : ink;
    if (label) label->setColor(tint);
    if (icon) icon->setColor(tint);
}

void KitButton::setIcon(const std::string& name)
{
    // Half the height: 68 on a button of 136. An icon that is already there keeps its size and
    // only changes its picture.
    const float size = transform().size().y * 0.5f;
    if (icon)
        icon->setPicture(skin("icon/" + name));
    else
        icon = addIcon(face->object(), name, size, ink);
    // A new icon takes room from the label, so the row is laid out again.
    onRectChanged();
}

void KitButton::setSign(const std::string& name)
{
    const float size = transform().size().y * 0.52f;
    if (sign)
        sign->setPicture(skin(name));
    else
        sign = addPicture(face->object(), name, {middle, {}, {size, size}});
    sign->takesInput = false;
    onRectChanged();
}

// Icon, label and sign stand in the middle together, whatever the label's length.
void KitButton::onRectChanged()
{
    // A label alone keeps the insets from its builder, and an icon without a label stays where it
    // was put.
    if (!label || (!icon && !sign)) return;
    const Vec2 room = transform().size();
    // An empty label takes no gap, which would push a lone icon aside.
    const float gap = label->text().empty() ? 0 : 16, edge = 28;
    const float before = icon ? icon->transform().size().x + gap : 0;
    const float behind = sign ? sign->transform().size().x + gap : 0;
    // The label gets its preferred width and 4 units of slack, or what the others leave. On a
    // button 560 wide, an icon of 68 makes before 84; a label of 200 gets 204, the row starts at
    // 136 and the words at 220. The label could grow to 420 before it is held back.
    const float words = std::min(label->preferredWidth() + 4, room.x - 2 * edge - before - behind);
    const float start = (room.x - before - words - behind) / 2;
    if (icon) icon->transform().place(leftEdge, {start, 0}, icon->transform().size());
    label->transform().fillParent(start + before, 8, room.x - start - before - words, 8);
    if (sign) sign->transform().place(leftEdge, {start + before + words + gap, 0}, sign->transform().size());
}

KitButton& addButtonOf(MakeButton make, SceneObject& parent, const Words& words, ButtonKind kind, Place place)
{
    // The names must stand in the order of ButtonKind, whose value is the index here.
    static const char* const names[] = {"primary", "secondary", "danger", "good"};
    if (place.size == Vec2{}) place.size = {560, kind == ButtonKind::Secondary ? 116.f : 136.f};
    const Color ink = kind == ButtonKind::Primary     ? palette().on
                      : kind == ButtonKind::Secondary ? palette().ink
                                                      : Color::white();
    KitButton& button =
        addDressed(parent, words.text.empty() ? "Button" : words.text, names[int(kind)], ink, place, make);
    button.label = addWords(button.face->object(), words,
                            place.size.y * (kind == ButtonKind::Secondary ? 0.38f : 0.42f), ink);
    // These insets hold until an icon or a sign comes; from then on onRectChanged() places the
    // label.
    button.label->transform().fillParent(32, 8, 32, 8);
    return button;
}

KitButton& addRoundButton(SceneObject& parent, const std::string& icon, Place place, bool accent)
{
    if (place.size == Vec2{}) place.size = {108, 108};
    KitButton& button = addDressed(parent, icon, accent ? "round_accent" : "round",
                                   accent ? palette().on : palette().ink, place);
    // Keeping the icon in the button lets setIcon() swap it and show() turn it grey.
    button.icon = addIcon(button.face->object(), icon, place.size.y * 0.56f, button.ink);
    return button;
}

KitButton& addTabButton(SceneObject& parent, const std::string& icon, const Words& words, Place place)
{
    if (place.size == Vec2{}) place.size = {240, 216};
    KitButton& button = addDressed(parent, words.text, "tab", palette().ink, place);
    // Sizes are meant for a height of 216. At 108 the icon shrinks to 50, but the label stops at
    // 32 instead of 19.
    const float scale = place.size.y / 216;
    // This icon isn't stored in the button. So it keeps its accent colour when the button is grey,
    // and onRectChanged() doesn't pull it into a row with the label.
    addIcon(button.face->object(), icon, 100 * scale, palette().accent, {0, 28 * scale});
    button.label = addWords(button.face->object(), words, std::max(38 * scale, 32.f), palette().ink,
                            {bottom, {0, 18 * scale}, {place.size.x - 24, 54 * scale}});
    return button;
}

void SwitchLook::DoChange(bool isOn)
{
    track->setPicture(skin(isOn ? "toggle/track_on" : "toggle/track_off"));
    const Vec2 place{isOn ? 34.f : -34.f, 0};
    // The knob slides only where the switch is active in the scene; otherwise it is put in place
    // at once.
    if (object().activeInScene())
        moveAnchoredTo(*knob, place, 0.16f);
    else
        knob->transform().setAnchoredPosition(place);
}

SceneObject& addSwitchLook(SceneObject& parent, bool on, Place place)
{
    Image& track = addPicture(parent, on ? "toggle/track_on" : "toggle/track_off", place);
    SceneObject& made = track.object();
    made.setName("Switch");
    SwitchLook& look = made.add<SwitchLook>();
    look.track = track;
    // The start state is set here without DoChange(), so 34 and the track pictures must agree with
    // those there.
    look.knob = addPicture(made, "toggle/knob", {middle, {on ? 34.f : -34.f, 0}, {}}).object();
    made.add<Button>().transition = Selectable::Transition::None;
    return made;
}

TextField& addTextField(SceneObject& parent, const Words& hint, Place place)
{
    if (place.size == Vec2{}) place.size = {640, 104};
    Image& well = addPicture(parent, "panel/well", place);
    TextField& field = well.object().add<TextField>();
    field.transition = Selectable::Transition::None;
    field.hint = addWords(well.object(), hint, 44, palette().ink.withAlpha(0.6f));
    field.hint->transform().fillParent(36, 8, 36, 8);
    SceneObject& room = addFilling(well.object(), "Line");
    room.transform().fillParent(36, 8, 36, 8);
    // Text longer than the line is cut off at the insets instead of running over the well's edge.
    room.add<ClipRect>();
    const auto addBar = [&](const char* name, Color color) -> SceneObject& {
        SceneObject& bar = addArea(room, name);
        // With the pivot at the left, a bar that gets wider grows to the right from its start.
        bar.transform().setPivot(leftEdge);
        bar.add<Image>().setColor(color);
        bar.get<Image>()->takesInput = false;
        return bar;
    };
    // The order sets what covers what: the selection lies under the words, and the caret over
    // them.
    field.selection = addBar("Selection", palette().accent.withAlpha(0.4f));
    field.shown = addWords(room, "", 44);
    // The letters keep their size and stay on one line, however much is typed.
    field.shown->setBestFit(false);
    field.shown->setWrapping(false);
    field.caret = addBar("Caret", palette().ink);
    for (Text* text : {field.hint.get(), field.shown.get()}) {
        text->setAlign(TextAlign::Left);
        // Tags that somebody types are shown as they are and don't format the text.
        text->setRich(false);
    }
    return field;
}

static Text& addChoice(SceneObject& parent, const std::string& text)
{
    Text& words = addWords(parent, text, 44);
    // Caption and rows share these insets, so their words line up. The 80 on the right clear the
    // arrow, which is 40 wide around a point 44 from the edge and so ends 64 from it.
    words.transform().fillParent(36, 8, 80, 8);
    words.setAlign(TextAlign::Left);
    return words;
}

Dropdown& addDropdown(SceneObject& parent, std::vector<std::string> options, Place place)
{
    if (place.size == Vec2{}) place.size = {640, 104};
    Image& well = addPicture(parent, "panel/well", place);
    Dropdown& choice = well.object().add<Dropdown>();
    choice.transition = Selectable::Transition::None;
    choice.options = std::move(options);
    choice.caption = addChoice(well.object(), "");
    addIcon(well.object(), "arrow_down", 40, palette().ink, {place.size.x / 2 - 44, 0}).takesInput = false;
    choice.buildGround = [](SceneObject& ground) {
        // Negative insets let the card stand out 12 units on each side of the list.
        addPicture(ground, "panel/card").transform().fillParent(-12, -12, -12, -12);
    };
    choice.buildRow = [](SceneObject& row, const std::string& option) {
        // An invisible picture gives the whole row a surface for touches, not just its words.
        row.add<Image>().setColor(Color::clear());
        addChoice(row, option);
    };
    return choice;
}
