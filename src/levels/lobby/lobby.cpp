/*
 * Builds the lobby from shared parts: the title in letter tiles, the play button with its level
 * plate, the settings, the coins and a row of feature tabs. Features put themselves on a list
 * through static LobbyEntry objects, and addLobbyEntries calls each one's function with the row to
 * fill. FeatureRow then watches that row and NextLevelLabel the level, and they touch layout or
 * text only on a change.
 */
#include "levels/lobby/lobby.h"

#include "app/app.h"
#include "app/config/application_config.h"
#include "app/configs.h"
#include "app/editions/game_behavior.h"
#include "app/start/manager_loader.h"
#include "engine/ui/layout.h"
#include "events/alphabet/alphabet_views.h"
#include "events/live/event_button.h"
#include "levels/windows/popup_buttons.h"
#include "presentation/coins/coin_counter.h"
#include "presentation/kit/buttons.h"
#include "presentation/kit/stage.h"
#include "presentation/localization/localized_labels.h"
#include "presentation/screens/ui_screen_controller.h"
#include "social/analytics/services/amplitude_plugin.h"

#include <algorithm>

static std::vector<const LobbyEntry*>& entries()
{
    // Built on the first call, because the entries are static objects in other files and their
    // order of construction isn't fixed. The list is complete before the first entry is, so it
    // also outlives the entries that take themselves off it.
    static std::vector<const LobbyEntry*> all;
    return all;
}

LobbyEntry::LobbyEntry(int place, std::function<void(SceneObject& row)> add)
    : place(place), add(std::move(add))
{
    entries().push_back(this);
}

LobbyEntry::~LobbyEntry() { std::erase(entries(), this); }

std::vector<const LobbyEntry*> LobbyEntry::all()
{
    std::vector<const LobbyEntry*> sorted = entries();
    // Entries with equal places keep the order in which they registered, which across files isn't
    // fixed.
    std::stable_sort(sorted.begin(), sorted.end(), [](auto* a, auto* b) { return a->place < b->place; });
    return sorted;
}

// ---------------------------------------------------------------------------------------------------- name

void NameTiles::addTo(SceneObject& parent, const std::string& name)
{
    SceneObject& tiles = addArea(parent, "Name", {{0.5f, 0.75f}, {0, 20}, {1000, 340}});
    tiles.add<NameTiles>();
    // A long name stands in two rows, the longer one above.
    size_t first = name.size() > 7 ? (name.size() + 2) / 2 : name.size();
    // These two would break within a syllable.
    if (name == "Duskembly" || name == "Numbrelle") first = 4;
    // The longer row sets the width. Ten letters split into 6 and 4, and 1000 / 6 is capped at
    // 166; twelve split into 7 and 5 and get about 143.
    const float step = std::min(166.f, 1000.f / static_cast<float>(std::max(first, name.size() - first)));
    for (size_t i = 0; i < name.size(); i++) {
        const bool below = i >= first;
        const size_t place = below ? i - first : i, count = below ? name.size() - first : first;
        // Centres the row on zero: four tiles 166 apart stand at -249, -83, 83 and 249. The cast
        // comes before the halving, or an even count would lose its half step.
        const float x = (static_cast<float>(place) - static_cast<float>(count - 1) / 2) * step;
        const float y = (below ? -96.f : first == name.size() ? 0.f : 96.f) + (place % 2 ? -7.f : 7.f);
        SceneObject& tile =
            addLetterTile(tiles, toUpper(name.substr(i, 1)), step - 14, {x, y}).face->object();
        tile.transform().setAngle(place % 2 ? 1.5f : -1.5f);
    }
}

void NameTiles::onFirstFrame()
{
    float delay = 0;
    for (SceneObject* tile : object().children()) popIn(*tile, delay += 0.04f);
    startRoutine(wave());
}

Routine NameTiles::wave()
{
    while (true) {
        co_await seconds(7);
        float delay = 0;
        for (SceneObject* tile : object().children())
            jumpTo(*tile, tile->transform().localPosition(), 26, 1, 0.45f).delay(delay += 0.05f);
    }
}

// -------------------------------------------------------------------------------------------------- screen

// The level that the play button leads to. It changes under the lobby when the server knows a later one, and
// where an edition has one scene.
class NextLevelLabel : public UGUILocalizeText {
public:
    NextLevelLabel()
    {
        key = "level_#";
        keyParams = {level()};
    }
    void onFrame() override
    {
        // This is asked every frame, so the text is localized anew only when the number differs.
        if (keyParams.front() == level()) return;
        keyParams = {level()};
        Localize();
    }

private:
    static std::string level()
    {
        // A player level of 0 or less still reads as level 1.
        return toText(std::max(1, App::getBehavior().metaGameBehavior().PlayerLevel()));
    }
};

Text& addLevelPlate(SceneObject& canvas)
{
    Text& level = addPlate(canvas, "", 46, {middle, {0, -416}, {320, 80}});
    level.object().add<NextLevelLabel>();
    return level;
}

static void addPlay(SceneObject& canvas)
{
    KitButton& play =
        addButton(canvas, {"play_upper", "PLAY"}, ButtonKind::Primary, {middle, {0, -235}, {580, 172}});
    play.label->setFontSize(80);
    play.clicked.add(play, [] {
        AmplitudePlugin::setLastFeatureAccessPoint(AmplitudePlugin::game_lobby_play_button);
        App::getBehavior().metaGameBehavior().PlayGame();
    });
    addLevelPlate(canvas);
}

void addLobby(SceneObject& canvas)
{
    addLobbyFrame(canvas);
    addPlay(canvas);
    addLobbyEventButton(canvas);
    addAlphabetLobbyButton(canvas);
}

LobbyFrame addLobbyFrame(SceneObject& canvas)
{
    addManagers();
    NameTiles::addTo(canvas, App::Configuration()->appConfig->gameName);
    KitButton& settings = addRoundButton(canvas, "settings", {topLeft, {42, -50}, {}});
    keepToColumn(settings.object());
    settings.object().add<LVConnectionlessPopupButton>().ConnectionlessType = LVConnectionlessType::SETTINGS;
    SceneObject& coins = addCoinCounter(canvas).object();
    addLobbyEntries(canvas);
    return {&settings, &coins};
}

// Features come and go with the player's level. The fewer show, the larger they are.
class FeatureRow : public Component {
public:
    void onLateFrame() override
    {
        const auto& features = object().children();
        const auto count = std::ranges::count_if(features, [](const SceneObject* one) {
            const auto* entry = one->get<LayoutEntry>();
            return one->active() && !(entry && entry->ignored);
        });
        // The count begins at -1, so the first frame lays the row out even when no feature shows.
        if (std::exchange(shown, count) == count) return;
        RowLayout& layout = *object().get<RowLayout>();
        layout.spacing = count > 4 ? 24 : 36;
        layout.changed();
        // Measured after the new spacing is set. A row that prefers 1285 is scaled to 0.8 to fit
        // 1028, a narrow one stops at 1.08 or 1.14, and the floor of 1 keeps an empty row from
        // dividing by zero.
        transform().setScale(
            std::min(count > 3 ? 1.08f : 1.14f, 1028 / std::max(layout.preferredSize().x, 1.f)));
    }

private:
    std::ptrdiff_t shown = -1;
};

void addLobbyEntries(SceneObject& canvas)
{
    SceneObject& row = addArea(canvas, "Features", {bottom, {0, 72}, {1000, 200}});
    auto& layout = row.add<RowLayout>();
    layout.align = middle;
    // An entry may add nothing, as the map does for some editions, so FeatureRow counts what
    // really shows.
    for (const LobbyEntry* entry : LobbyEntry::all()) entry->add(row);
    row.add<FeatureRow>();
}
