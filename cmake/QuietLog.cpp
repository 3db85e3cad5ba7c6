/*
 * In brief mode, keeps the latest log lines in memory and prints them only for a test that fails.
 * A listener registered before main() makes the sink the target of the default logger, empties it
 * when a test starts and writes its lines to stderr after a failure.
 */
#include <gtest/gtest.h>
#include <spdlog/sinks/base_sink.h>
#include <spdlog/spdlog.h>

#include <deque>
#include <mutex>
#include <utility>

namespace {

class LastLines : public spdlog::sinks::base_sink<std::mutex> {
public:
    std::deque<std::string> Take() {
        // base_sink already holds this mutex when it calls sink_it_(), so locking it there as well
        // would deadlock.
        const std::lock_guard lock(mutex_);
        return std::exchange(lines, {});
    }

private:
    void sink_it_(const spdlog::details::log_msg& message) override {
        constexpr size_t most = 100;
        if (lines.size() == most) lines.pop_front();
        spdlog::memory_buf_t text;
        formatter_->format(message, text);
        lines.emplace_back(text.data(), text.size());
    }
    void flush_() override {}

    std::deque<std::string> lines;
};

// With --gtest_brief, as ctest runs the tests, passing tests print no log, and failing ones its last lines.
class QuietLog : public testing::EmptyTestEventListener {
    // The flag is read here because it isn't parsed yet when the listener is registered.
    void OnTestProgramStart(const testing::UnitTest&) override {
        if (GTEST_FLAG_GET(brief)) spdlog::set_default_logger(std::make_shared<spdlog::logger>("", last));
    }
    void OnTestStart(const testing::TestInfo&) override { last->Take(); }
    void OnTestEnd(const testing::TestInfo& test) override {
        if (!test.result()->Failed()) return;
        for (const std::string& line : last->Take()) fputs(line.c_str(), stderr);
    }

    const std::shared_ptr<LastLines> last = std::make_shared<LastLines>();
};

[[maybe_unused]] const bool isListening = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new QuietLog);
    return true;
}();

}  // namespace
