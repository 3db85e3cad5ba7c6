/*
 * Copies JSON for the log by feeding the events of ReadJson() into a JsonWriter, with secret
 * values blanked. Name() starts the blanking, and the three helpers Plain(), Open() and Close()
 * drop events until the secret value has ended.
 */
#include "base/json/Secrets.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/json/JsonReader.h"
#include "base/json/JsonWriter.h"

namespace base {
namespace {

// Ignores the case of ASCII letters only. "accessToken" matches by its ending, but "tokens" and
// "oldPassword" don't match.
bool IsSecret(std::string_view name) {
    std::string lower(name);
    std::ranges::transform(lower, lower.begin(),
                           [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; });
    return lower == "pass" || lower == "password" || lower == "signature" || lower.ends_with("token");
}

// Copies a JSON text, but writes "***" for each secret value, even if that is an object or an array.
class Blanking : public IJsonHandler {
public:
    void Null() override {
        Plain([&] { writer.Null(); });
    }
    void Flag(bool value) override {
        Plain([&] { writer.Value(value); });
    }
    void Whole(int64_t value) override {
        Plain([&] { writer.Value(value); });
    }
    void Real(double value) override {
        Plain([&] { writer.Value(value); });
    }
    void Text(std::string_view value) override {
        Plain([&] { writer.Value(value); });
    }
    void Name(std::string_view name) override {
        if (isBlank) return;
        writer.Name(name);
        if (!IsSecret(name)) return;
        // Written at once in place of the value, whose own events are then dropped.
        writer.Value("***");
        isBlank = true;
    }
    void StartObject() override {
        Open([&] { writer.StartObject(); });
    }
    void EndObject(uint32_t) override {
        Close([&] { writer.EndObject(); });
    }
    void StartArray() override {
        Open([&] { writer.StartArray(); });
    }
    void EndArray(uint32_t) override {
        Close([&] { writer.EndArray(); });
    }

    JsonWriter writer;

private:
    template <class Write>
    void Plain(const Write& write) {
        if (!isBlank) return write();
        // At depth 0 this value was the whole secret, so copying resumes; deeper, it is only a
        // part of it.
        isBlank = depth > 0;
    }
    template <class Write>
    void Open(const Write& write) {
        if (!isBlank) return write();
        depth++;
    }
    template <class Write>
    void Close(const Write& write) {
        if (!isBlank) return write();
        // For {"token":[1,{"a":2}],"b":3} the depth goes 1, 2, 1, 0, and copying resumes at "b".
        isBlank = --depth > 0;
    }

    bool isBlank = false;
    int depth = 0;  // inside the secret value
};

}  // namespace

std::string WithoutSecrets(std::string_view json) {
    try {
        Blanking blanking;
        ReadJson(json, JsonSyntax::Strict, blanking);
        return blanking.writer.ToString();
    } catch (const JsonError&) {
        // Whatever was copied before the error is discarded, so no part of a malformed text gets
        // into the result.
        return fmt::format("[{} bytes]", json.size());
    }
}

}  // namespace base
