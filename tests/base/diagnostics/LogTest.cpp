/*
 * Checks the two outlets of the log: the error callback, which receives formatted text, and the
 * sink, which receives a level and a line. Both are shared by the whole process, so each test has
 * to put them back. The fixture does this for the callback and collects its texts; the sink is
 * restored by hand.
 */
#include "base/diagnostics/Log.h"

#include <chrono>
#include <stdexcept>
#include <string>
#include <thread>
#include <utility>
#include <vector>

namespace base {
namespace {

class LogTest : public testing::Test {
protected:
    LogTest() {
        Log::errorCallback = [this](const std::string& text) { texts.push_back(text); };
    }
    // The callback holds a pointer to this fixture, so it must not outlive it.
    ~LogTest() override { Log::errorCallback = nullptr; }

    std::vector<std::string> texts;
};

TEST_F(LogTest, PutsTheArgumentsInTheirPlaces) {
    Log::Error("nothing");
    Log::Error("{1} before {0}, {1} again", 1.5, "text");
    // There is no argument 2, so the text stays unformatted and all arguments follow in
    // parentheses.
    Log::Error("{0} of {2}", 1, std::string("two"));
    Log::Error("an open {", 3);
    EXPECT_EQ(texts, (std::vector<std::string>{"nothing", "text before 1.5, text again",
                                               "{0} of {2} (1, two)", "an open { (3)"}));
}

TEST_F(LogTest, FormatsNothingWithoutACallback) {
    // Throws when formatted, which makes it visible whether the log has formatted its arguments.
    struct Unprintable {
        std::string ToString() const { throw std::logic_error("formatted"); }
    };
    EXPECT_THROW(Log::Error("{0}", Unprintable()), std::logic_error);
    Log::errorCallback = nullptr;
    EXPECT_NO_THROW(Log::Error("{0} {7}", Unprintable()));
}

TEST_F(LogTest, LetsTheCallbackReportReplaceItselfAndFail) {
    // The callback replaces itself while it runs and uses its capture "first" afterwards. That
    // works only if the log keeps the running callback alive during the call, and if a nested
    // Error() does not wait for a lock held by the outer one.
    Log::errorCallback = [this, first = std::string("first")](const std::string& text) {
        Log::errorCallback = [this](const std::string& next) { texts.push_back(next); };
        Log::Error("inner");
        texts.push_back(first);
        throw std::runtime_error(text);
    };
    EXPECT_THROW(Log::Error("outer"), std::runtime_error);
    // The other thread hangs if the exception has left the log locked.
    std::thread([] { Log::Error("other thread"); }).join();
    EXPECT_EQ(texts, (std::vector<std::string>{"inner", "first", "other thread"}));
}

TEST_F(LogTest, TellsTheSinkOneLineAtATime) {
    using namespace std::chrono_literals;
    // Neither variable is atomic, so the test depends on the log calling the sink from one thread
    // at a time.
    bool isInside = false;
    int lines = 0;
    const LogSink before = SetLogSink([&](LogLevel, std::string_view) {
        EXPECT_FALSE(std::exchange(isInside, true));
        // Stays inside for a while, so that calls which are not serialized would very likely
        // overlap.
        std::this_thread::sleep_for(1ms);
        isInside = false;
        ++lines;
    });
    const auto write = [] {
        for (int i = 0; i < 3; ++i) LogInfo("from one of two threads");
    };
    std::thread other(write);
    write();
    other.join();
    // The sink refers to local variables and has to be replaced before they go, but after the
    // other thread has finished.
    SetLogSink(before);
    EXPECT_EQ(lines, 6);
}

}  // namespace
}  // namespace base
