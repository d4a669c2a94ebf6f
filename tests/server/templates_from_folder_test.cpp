/*
 * Checks how TemplatesFromFolder finds window templates by type or name and makes instances of
 * them. Small components stand in for windows, and the fixture's templates place them in the main
 * folder, in a theme's folder and in an allowed sub folder. The tests then cover reuse of what was
 * made, the fallback between themes, and loading a folder filtered by tag.
 */
#include "app/app.h"
#include "app/configs.h"
#include "engine/base/log.h"
#include "engine/scene/world.h"
#include "presentation/windows/templates_from_folder.h"

#include <gtest/gtest.h>

namespace {

// Records what onCreate() sees, since the name has to be in place before the component is created
// and not just afterwards.
struct TestShop : Component {
    int created = 0;
    std::string nameAtCreation;
    void onCreate() override
    {
        created++;
        nameAtCreation = name();
    }
};
struct TestMap : Component {};
struct TestNews : Component {};
struct TestHidden : Component {};

class TemplatesFromFolderTest : public testing::Test {
protected:
    Template shop{"game/shared/test_ui/Skeuomorphic/TestShop",
                  [](SceneObject& root) { root.add<TestShop>(); }};
    // The nested TestNews is bait: a search by type through the children would come upon it before
    // the real news window.
    Template map{"game/shared/test_ui/TestMap", [](SceneObject& root) {
                     root.add("Part").add<TestNews>(); // inside another window
                     root.add<TestMap>();
                     root.setTag("map");
                 }};
    Template news{"game/shared/test_extra/TestNews", [](SceneObject& root) { root.add<TestNews>(); }};
    World world;
    TemplatesFromFolder* windows = nullptr;

    TemplatesFromFolderTest()
    {
        // The layer is set on the canvas above the loader, and the windows made below it are
        // expected to take it over.
        SceneObject& root = SceneObject::create("Canvas");
        root.setLayer("Foreground");
        auto& configs = SceneObject::create("Configuration").add<AppConfigs>();
        configs.load(Lorvanes::GameNames::Marrowlight);
        App::setConfiguration(&configs);
        windows = &root.add("Windows").add<TemplatesFromFolder>();
        windows->folder = "test_ui";
        windows->allowedSubFolders = {"test_other", "test_extra"};
    }
};

TEST_F(TemplatesFromFolderTest, MakesEachWindowOnce)
{
    windows->disableByDefault = true;
    TestMap* made = windows->LoadStrictlyTypeNamedTemplate<TestMap>();
    ASSERT_TRUE(made);
    EXPECT_EQ(made->name(), "TestMap");
    EXPECT_EQ(made->object().layer(), "Foreground");
    EXPECT_FALSE(made->object().active());
    // Asking again by type or by name gives the existing window, while passing true makes another
    // one.
    EXPECT_EQ(windows->LoadStrictlyTypeNamedTemplate<TestMap>(), made);
    EXPECT_EQ(windows->LoadStrictlyTypeNamedTemplate("TestMap"), made);
    EXPECT_NE(windows->LoadStrictlyTypeNamedTemplate<TestMap>(true), made);
    LogCapture log;
    // This template is not in test_ui but in test_extra, one of the allowed sub folders. The
    // loader must make it although the map already contains a component of that type.
    TestNews* news = windows->LoadStrictlyTypeNamedTemplate<TestNews>();
    ASSERT_TRUE(news);
    EXPECT_EQ(news->object().parent(), &windows->object()) << "not the one inside the map";
}

TEST_F(TemplatesFromFolderTest, ThemesFallBackToTheDefaultOne)
{
    windows->themed = true;
    // The shop has no Neon template, so the search goes on to the Skeuomorphic one.
    windows->themeType = Themes::Neon;
    LogCapture log;
    TestShop* made = windows->LoadStrictlyTypeNamedTemplate<TestShop>();
    ASSERT_TRUE(made);
    // The failed attempt must not leave a second instance behind.
    EXPECT_EQ(made->created, 1);
    EXPECT_EQ(made->nameAtCreation, "TestShop");
    // Falling back is worth warnings but no error; an error is logged below, where no template
    // exists at all.
    EXPECT_EQ(log.count(LogLevel::Warning), 2u);
    EXPECT_EQ(log.count(LogLevel::Error), 0u);
    EXPECT_EQ(windows->LoadStrictlyTypeNamedTemplate<TestHidden>(), nullptr);
    EXPECT_EQ(log.count(LogLevel::Error), 1u);
}

TEST_F(TemplatesFromFolderTest, LoadsAWholeFolderByTag)
{
    windows->instantiateAsChild = true;
    // Excluding the tag leaves the shop as the one child: the map carries the tag, and the news
    // lies in another folder.
    windows->tagFilter = {"map"};
    windows->tagFilterMode = FilterMode::Exclude;
    windows->Init();
    EXPECT_TRUE(windows->IsComplete());
    ASSERT_EQ(windows->object().children().size(), 1u);
    EXPECT_EQ(windows->object().child(0)->get<TestShop>()->created, 1);
    // The same tag now selects the map instead of leaving it out.
    windows->tagFilterMode = FilterMode::Include;
    windows->LoadAll();
    EXPECT_TRUE(windows->object().child("TestMap"));
}

}
