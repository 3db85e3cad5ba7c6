/*
 * Turns each analytics call into one line of JSON and appends it to the file, which is opened and
 * closed every time. Start() is itself reported through Call(), with the key and the host as
 * parameters. SetDebug() also sends each line to the log.
 */
#include "net/services/AnalyticsFile.h"

#include <chrono>
#include <filesystem>
#include <fstream>

#include "base/diagnostics/Log.h"
#include "base/json/JsonExtensions.h"
#include "foundation/time/Clock.h"

namespace net {
namespace {

void WriteReported(base::JsonWriter& writer, std::string_view name, const ReportValue& value) {
    // Amounts become a nested object: Gold 5 under the name "price" gives "price":{"Gold":5}. The
    // pointer must not be null.
    if (const auto* amounts = std::get_if<const Amounts*>(&value)) {
        WriteObject(writer, name, [&] {
            for (const auto& [currency, amount] : **amounts) WriteProperty(writer, currency, amount);
        });
        return;
    }
    std::visit(
        [&]<class T>(const T& one) {
            if constexpr (!std::is_same_v<T, const Amounts*>) WriteProperty(writer, name, one);
        },
        value);
}

}  // namespace

void AnalyticsFile::Start(std::string_view key, std::string_view host) {
    // Set this first: Call() drops everything until it is true, even the report below.
    isStarted = true;
    const std::pair<std::string_view, ReportValue> settings[] = {{"key", key}, {"host", host}};
    Call("start", {}, settings);
}

void AnalyticsFile::Call(std::string_view function, std::string_view name, ReportParameters parameters) {
    if (!isStarted) return;
    const auto time = std::chrono::floor<std::chrono::milliseconds>(foundation::Now().time_since_epoch());
    base::JsonWriter writer;
    WriteObject(writer, [&] {
        WriteProperty(writer, "time", int64_t{time.count()});
        WriteProperty(writer, "service", service);
        WriteProperty(writer, "call", function);
        if (!name.empty()) WriteProperty(writer, "name", name);
        if (parameters.empty()) return;
        WriteObject(writer, "parameters", [&] {
            for (const auto& [key, value] : parameters) WriteReported(writer, key, value);
        });
    });
    const std::string line = writer.ToString();
    if (isDebug) base::LogInfo("Reported: " + line);
    std::error_code none;
    const auto size = std::filesystem::file_size(path, none);
    // A missing file gives an error here and is then created. A file of exactly 10,000,000 bytes
    // still grows; with one byte more it starts again.
    const bool isNew = none || size > mostBytes;
    std::ofstream file(path, isNew ? std::ios::trunc : std::ios::app);
    file << line << '\n';
    // Closing writes out the buffered line, so that the check below notices a failure.
    file.close();
    // A full disk may take only a part of the line, which would make the next one unreadable, too.
    if (!file) std::filesystem::resize_file(path, isNew ? 0 : size, none);
}

}  // namespace net
