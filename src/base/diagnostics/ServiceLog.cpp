#include "base/diagnostics/ServiceLog.h"

#include <spdlog/pattern_formatter.h>
#include <spdlog/spdlog.h>

#include <algorithm>
#include <memory>

#include "base/diagnostics/Log.h"
#include "base/text/Utf.h"

namespace base {

namespace {

// Whether this letter might make a terminal or an editor break the line or reorder its text.
bool BreaksLine(char32_t letter) {
    const auto isIn = [&](char32_t from, char32_t to) { return letter >= from && letter <= to; };
    return letter < U' ' || isIn(0x7F, 0x9F) || isIn(0x2028, 0x202E) || isIn(0x2066, 0x2069);
}

// The text of an entry, with "?" in place of all characters that could break its line.
class SingleLine : public spdlog::custom_flag_formatter {
public:
    void format(const spdlog::details::log_msg& entry, const std::tm&, spdlog::memory_buf_t& line) override {
        std::u32string text = ToUtf32({entry.payload.data(), entry.payload.size()});
        std::ranges::replace_if(text, BreaksLine, U'?');
        const std::string safe = ToUtf8(text);
        line.append(safe.data(), safe.data() + safe.size());
    }
    std::unique_ptr<custom_flag_formatter> clone() const override { return std::make_unique<SingleLine>(); }
};

}  // namespace

void StartServiceLog(const std::string& program) {
    StartLog(program);
    auto formatter = std::make_unique<spdlog::pattern_formatter>(spdlog::pattern_time_type::utc);
    formatter->add_flag<SingleLine>('*').set_pattern("%Y-%m-%dT%H:%M:%SZ %l: %*");
    spdlog::set_formatter(std::move(formatter));
}

}  // namespace base
