/*
 * Reduces what a client has sent to short pieces of plain ASCII for the log. A single word is cut
 * and masked, whereas a command's arguments pass whole or are dropped, and those that pass are
 * rewritten as one JSON object.
 */
#include "server/LogText.h"

#include <algorithm>
#include <functional>

#include "base/json/JsonExtensions.h"
#include "base/json/Secrets.h"

namespace server {
namespace {

constexpr size_t maxWord = 64;

bool IsInWords(char letter) {
    const auto isIn = [&](char from, char to) { return letter >= from && letter <= to; };
    return isIn('a', 'z') || isIn('A', 'Z') || isIn('0', '9') || letter == '_' || letter == '-' ||
           letter == '.';
}

bool IsWord(std::string_view text) { return text.size() <= maxWord && std::ranges::all_of(text, IsInWords); }

// Numbers, booleans and null pass by their type alone. "cmd" is dropped because DescribeCommand()
// puts it in front.
bool IsForLog(const base::JsonMember& argument) {
    using enum base::JsonType;
    const base::JsonType type = argument.value.Type();
    if (argument.name == "cmd" || !IsWord(argument.name) || type == Object || type == Array) return false;
    return type != String || IsWord(argument.value.AsString());
}

}  // namespace

std::string LogWord(std::string_view word) {
    std::string text(word.substr(0, maxWord));
    std::ranges::replace_if(text, std::not_fn(IsInWords), '?');
    return text;
}

std::string DescribeCommand(const base::JsonValue& request) {
    int32_t left = 10;
    base::JsonWriter arguments;
    WriteObject(arguments, [&] {
        for (const base::JsonMember argument : request.Members()) {
            // Only arguments that pass the filter use up "left", so unsuitable ones don't crowd
            // out the ten that may be written.
            if (!IsForLog(argument) || left-- <= 0) continue;
            arguments.Name(argument.name);
            CopyValue(arguments, argument.value);
        }
    });
    const std::string text = base::WithoutSecrets(arguments.ToString());
    const std::string name = LogWord(request["cmd"].AsString());
    return text == "{}" ? name : name + " " + text;
}

}  // namespace server
