/*
 * Checks for six games that their copied level files are restored when one is cut short or gone.
 * Each case names a game, a loader for its parser and the folders with the copies. The first load
 * makes the copies; then one file per folder is damaged, loaded again and compared with its whole
 * text, and after that removed and compared once more.
 */
#include "app/edition_classes.h"
#include "engine/storage/files.h"
#include "games/block_puzzle/rules/data_parser.h"
#include "games/crossword_fill/rules/hvr_data_parser.h"
#include "games/number_puzzle/rules/numbrelle_data_parser.h"
#include "games/row_builder/rules/data_parser.h"
#include "games/word_guess/rules/vrk_data_parser.h"
#include "games/word_search/rules/tdb_data_parser.h"
#include "tests/engine/storage/temporary_folder.h"
#include "tests/player/player_fixture.h"

namespace {

// As after a restart.
template <class Parser> void load()
{
    // Each load has a parser of its own, destroyed at once, so the next one has to look at the
    // files again.
    auto& parser = SceneObject::create("Levels").add<Parser>();
    parser.Initialize();
    parser.object().destroyNow();
}

class CopiedLevels : public PlayerTest {
protected:
    TemporaryFolder folder;
    Lorvanes::GameNames before = App::Game();
    // The chosen game is shared by the whole program and has to be put back for the tests that
    // follow.
    ~CopiedLevels() override { App::setGame(before); }
};

}

// One damaged or missing file may not close its levels for good.
TEST_F(CopiedLevels, AreMadeAnewWhereOneIsDamagedOrGone)
{
    using enum Lorvanes::GameNames;
    struct Case {
        Lorvanes::GameNames game;
        // The parsers differ in type, but each instance of load has the same signature and fits
        // this pointer.
        void (*load)();
        std::vector<const char*> folders;
    };
    const Case cases[] = {
        {Cobblerush, load<CRHDataParser>, {"", "Lengths", "Categories"}},
        {Tindlebrook, load<WordSearch::TDBDataParser>, {"", "Categories"}},
        {Vorrowick, load<VRKDataParser>, {""}},
        {Halvorine, load<HVRDataParser>, {"", "Lengths"}},
        {Numbrelle, load<NumbrelleDataParser>, {"number_puzzles"}},
        {Duskembly, load<Duskembly::WRFDataParser>, {""}},
    };
    for (const Case& each : cases) {
        App::setGame(each.game);
        if (const auto& economy = EditionClassesEntry::of(each.game).econConfig)
            App::Configuration()->econConfig = economy();
        App::Configuration()->load(each.game);
        useDataFolder(folder.path / toText(each.game));
        each.load();
        for (const char* name : each.folders) {
            const Folder copies(persistentFiles().path() / name);
            const std::vector<std::string> files = copies.list("*.txt");
            ASSERT_FALSE(files.empty()) << toText(each.game);
            // Takes the file in the middle of the list, the seventh of twelve for example, and
            // keeps its text before any damage is done.
            const std::string file = files[files.size() / 2], whole = *copies.read(file);
            // The file has to be longer than 100 characters, or the cut would change nothing and
            // the check would prove nothing.
            copies.write(file, whole.substr(0, 100));
            each.load();
            EXPECT_EQ(copies.read(file), whole) << toText(each.game) << ", damaged: " << name << "/" << file;
            copies.remove(file);
            each.load();
            EXPECT_EQ(copies.read(file), whole) << toText(each.game) << ", gone: " << name << "/" << file;
        }
    }
}
