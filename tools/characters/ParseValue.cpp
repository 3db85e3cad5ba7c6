/*
 * Turns the text of one parameter into a Value, according to the parameter's type. ParseValue
 * picks a parser by type, and marks at the end of the text decide which half of the Value is
 * filled: typed holds a single value, levels holds texts for the table by level. Each parser
 * returns nothing for a text it can't read, and Form describes in words what the parser of the
 * same type accepts.
 */
#include "ParseValue.h"

#include "Strength.h"
#include "base/text/EnumNames.h"
#include "base/text/ParseNumber.h"
#include "battle/ai/AiType.h"
#include "battle/world/CoreConstants.h"

namespace characters {
namespace {

using battle::DataBase;

bool Remove(std::string_view& text, char ending) {
    if (!text.ends_with(ending)) return false;
    text.remove_suffix(1);
    return true;
}

// Takes the marks off from the end, * before =. So 100* leaves typed unset and fills levels with a
// text for each of the 35 levels, while 5= stores 5 as a raw fixed-point number and also as the
// single level text "5".
std::optional<Value> ParseNumber(std::string_view text) {
    const bool grows = Remove(text, '*');
    const bool inBothTables = Remove(text, '=');
    const auto number = base::ParseNumber<double>(text);
    // Growth needs a start above 0: rounding to three digits would divide zero by zero for 0, and
    // would never finish for a negative number.
    if (!number || (grows && *number <= 0)) return std::nullopt;
    Value value;
    if (!grows) value.typed = DataBase{battle::FP(*number).RawValue};
    if (grows) value.levels = StrengthByLevel(*number);
    if (inBothTables) value.levels = {LevelText(*number)};
    return value;
}

// The t is required, so a bare 12 is refused. Without mayBeInBothTables, 12t= fails too, because
// its = stays and hides the t.
std::optional<Value> ParseTime(std::string_view text, bool mayBeInBothTables) {
    const bool inBothTables = mayBeInBothTables && Remove(text, '=');
    const auto steps = Remove(text, 't') ? base::ParseNumber<int32_t>(text) : std::nullopt;
    if (!steps) return std::nullopt;
    Value value;
    value.typed = DataBase{*steps};
    if (inBothTables) value.levels = {LevelText(*steps * battle::frameMilliseconds)};
    return value;
}

template <class T>
std::optional<Value> Typed(const std::optional<T>& value) {
    if (!value) return std::nullopt;
    Value result;
    result.typed = DataBase{*value};
    return result;
}

std::optional<int32_t> ParseBehaviour(std::string_view text) {
    const auto type = base::EnumFromName<battle::AiType>(text);
    return type ? std::optional(static_cast<int32_t>(*type)) : std::nullopt;
}

std::optional<bool> ParseFlag(std::string_view text) {
    if (text.empty() || text == "true") return true;
    if (text == "false") return false;
    return std::nullopt;
}

}  // namespace

std::optional<Value> ParseValue(ParameterType type, std::string_view text) {
    switch (type) {
        case ParameterType::Number:
            return ParseNumber(text);
        case ParameterType::Time:
            return ParseTime(text, true);
        case ParameterType::Steps:
            return ParseTime(text, false);
        case ParameterType::Count:
            return Typed(base::ParseNumber<int32_t>(text));
        case ParameterType::Behaviour:
            return Typed(ParseBehaviour(text));
        case ParameterType::Flag:
            return Typed(ParseFlag(text));
        case ParameterType::Text:
            // An empty text is refused, unlike an empty flag, which means true.
            return Typed(text.empty() ? std::nullopt : std::optional(std::string(text)));
        case ParameterType::Decimal:
            return Typed(base::ParseNumber<float>(text));
    }
    return std::nullopt;
}

std::string_view Form(ParameterType type) {
    switch (type) {
        case ParameterType::Number:
            return "a number (3, 0.5), a strength (100*) or a number for both tables (5=)";
        case ParameterType::Time:
            return "a time in steps (12t), maybe for both tables (12t=)";
        case ParameterType::Steps:
            return "a time in steps (12t)";
        case ParameterType::Count:
            return "a whole number";
        case ParameterType::Behaviour:
            return "a behaviour (MeleeOnPlace)";
        case ParameterType::Flag:
            return "true or false";
        case ParameterType::Text:
            return "a text";
        case ParameterType::Decimal:
            return "a number without a mark";
    }
    return {};
}

}  // namespace characters
