/*
 * Checks that a capture holds the lines logged during its life, with level and object.
 */
#include "engine/base/log.h"

#include <gtest/gtest.h>

TEST(Log, CapturesLinesWithTheirLevelAndObject)
{
    // Just an address to compare, never followed.
    const Object* about = reinterpret_cast<const Object*>(&about);
    const LogCapture quiet;
    // Goes to the outer capture; the inner one starts later and must not know it.
    logError("before");
    const LogCapture log;
    logLine("one");
    logWarning("two", about);
    ASSERT_EQ(log.entries().size(), 2u);
    EXPECT_EQ(log.entries()[1].about, about);
    EXPECT_TRUE(log.has(LogLevel::Warning, "tw"));
    EXPECT_FALSE(log.has(LogLevel::Error, "before"));
}
