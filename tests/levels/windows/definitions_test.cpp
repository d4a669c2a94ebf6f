/*
 * Follows a word from the request through the server's reply to the open window, the definitions
 * file and the count of views. The server is replaced by one that keeps the callbacks until the
 * test calls them, so a reply can come late, fail or not come at all. A word that has been
 * answered is written to Definitions.def and is shown from there afterwards, even by a new
 * manager. Since that file outlives a test, the fixture removes it before each one.
 */
#include "engine/draw/text/text.h"
#include "engine/storage/files.h"
#include "levels/definitions/definition_manager.h"
#include "levels/definitions/definition_window.h"
#include "levels/lv_server_controller.h"
#include "tests/levels/windows/windows_fixture.h"

namespace {

// Answers when the test says so.
class SlowServer : public LVServerController {
public:
    std::vector<std::string> asked;
    // The callbacks of the latest request; another request replaces them. explain() and failure
    // may be called only after something has been asked, because an empty callback can't be
    // called.
    Response reply, failure;

    void DoRequest(RequestType, const std::string& uri, const Json&, Response callback, bool,
                   Response onFailure) override
    {
        asked.push_back(uri);
        reply = std::move(callback);
        failure = std::move(onFailure);
    }
    // The word may differ in case from the one asked for, which lets a test check how replies are
    // matched. The category has a capital letter here, while the window shows it in lower case.
    void explain(const std::string& word)
    {
        reply(Json::object({{"definition", Json::object({{"lookup", word},
                                                         {"lexical_category", "Noun"},
                                                         {"definition", "An animal: small."}})}}));
    }
};

class DefinitionsTest : public SharedWindowsTest {
protected:
    SlowServer& server = SceneObject::create("Server").add<SlowServer>();

    DefinitionsTest() { persistentFiles().remove("Definitions.def"); }

    void ask(const std::string& word) { LVDefinitionManager::Instance()->displayDefinition(word); }
    int views() { return player->Properties().LifetimeDefinitionsViewed; }
    // What the open window tells; "-" when there is none.
    std::string told()
    {
        auto* window = findObject<DisplayWordDefinition>();
        return window ? window->wordText->text() + "," + window->wordTypeText->text() + "," +
                            window->definitionText->text()
                      : "-";
    }
    void closeWindow()
    {
        // The window is looked up again for every step, so one must be open. The pause lets it
        // finish closing before told() is called.
        findObject<DisplayWordDefinition>()->setEnabled(false);
        findObject<DisplayWordDefinition>()->DisableMe();
        pass(0.6f);
    }
};

} // namespace

TEST_F(DefinitionsTest, EachWordIsAskedForOnce)
{
    ask("CAT");
    EXPECT_EQ(told(), "CAT,,");
    ask("DOG"); // one at a time
    // The reply says "cat" although CAT was asked for. The window keeps CAT, and the file below
    // has the entry in capitals, so a later ask in either case finds it.
    server.explain("cat");
    EXPECT_EQ(told(), "CAT,noun,An animal: small.");
    EXPECT_EQ(server.asked, std::vector<std::string>{"/api/word/definitions/CAT"});
    EXPECT_EQ(views(), 1);
    closeWindow();
    EXPECT_EQ(told(), "-");

    // The next run of the program, after a crash that cut an entry off.
    LVDefinitionManager::Instance()->object().destroyNow();
    // The cut-off entry has no line end. It must neither hide the sound CAT entry before it nor
    // count as a definition of DOG, which is therefore asked for again: two requests in all.
    persistentFiles().append("Definitions.def", "\nDOG:{\"look");
    ask("cat");
    EXPECT_EQ(told(), "CAT,noun,An animal: small.");
    ask("DOG");
    server.explain("DOG");
    EXPECT_EQ(told(), "DOG,noun,An animal: small.");
    EXPECT_EQ(server.asked.size(), 2u);
    // Entries start with a line break instead of ending with one. That is why the new DOG entry
    // gets a line of its own behind the broken one, which stays in the file.
    EXPECT_EQ(*persistentFiles().read("Definitions.def"),
              R"(
CAT:{"lookup":"CAT","lexical_category":"Noun","definition":"An animal: small."}
DOG:{"look
DOG:{"lookup":"DOG","lexical_category":"Noun","definition":"An animal: small."})");
}

TEST_F(DefinitionsTest, NobodyIsDisturbedByALateReply)
{
    ask("CAT");
    closeWindow();
    // The window is gone, so the reply must not open another. It is stored all the same: the next
    // ask shows the definition without a second reply.
    server.explain("CAT");
    EXPECT_EQ(told(), "-");
    ask("CAT");
    EXPECT_EQ(told(), "CAT,noun,An animal: small.");
    closeWindow();

    ask("DOG");
    server.failure({});
    EXPECT_EQ(told(), std::string("DOG,ERROR,") + DisplayWordDefinition::failureMessage);
    // Nobody closes the window after a failure; it has to go away by itself within these six
    // seconds.
    pass(6);
    EXPECT_EQ(told(), "-");

    const int before = views();
    Localization::instance()->setCurrentLanguage("es");
    // In Spanish no window opens and nothing is added to the views.
    ask("GATO");
    EXPECT_EQ(told(), "-");
    EXPECT_EQ(views(), before);
}
