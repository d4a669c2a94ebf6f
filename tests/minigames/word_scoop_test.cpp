/*
 * Drops a single scoop in a world that is stepped by hand, with a pause before the fall, and
 * checks what missing it does to the lives and to the lesson.
 */
#include "engine/scene/world.h"
#include "minigames/word_drop/manager.h"
#include "minigames/word_drop/word_scoop.h"

#include <gtest/gtest.h>

TEST(WordScoop, FallsUntilItIsMissed)
{
    struct Case {
        bool correct;
        int scoops, lives;
        bool ended;
    };
    // Missing a scoop marked correct leaves 2 lives instead of 3. Missing a wrong one ends the
    // lesson, but not for a player with two scoops.
    for (const Case& c : {Case{true, 1, 2, false}, Case{false, 1, 3, true}, Case{false, 2, 3, false}}) {
        World world;
        auto& game = SceneObject::create("Game").add<WordDropManager>();
        auto& lesson = game.object().add<WordDropFTUXManager>();
        game.PlayerScoops = c.scoops;
        const Ref<WordScoopBehavior> scoop = SceneObject::create("Scoop").add<WordScoopBehavior>();
        scoop->SetScoop(4, "WORD", c.correct, nullptr);
        // The added half rounds to the nearest step: 2.1f * 10 may fall just short of 21 and would
        // otherwise be cut to 20.
        auto pass = [&](float seconds) { for (int i = 0; i < int(seconds * 10 + 0.5f); i++) world.step(0.1f); };
        game.IsPaused = true;
        // These three seconds must not count towards the fall, or the scoop would be past 0 after
        // the next two.
        pass(3);
        game.IsPaused = false;
        pass(2);
        EXPECT_NEAR(scoop->transform().localPosition().y, 0, 0.05f);
        pass(2.1f);
        EXPECT_FALSE(scoop);
        EXPECT_EQ(game.lives, c.lives);
        EXPECT_EQ(lesson.ended, c.ended);
    }
}
