/*
 * Reads characters and their values from a table, one line at a time. An unindented line opens a
 * block of characters or groups, or a trait, and the indented lines below it belong to it. A block
 * is stored when the next one opens or the text ends, after the values of its groups have been
 * merged into it. A trait changes characters that are already stored, so the order of the table
 * matters: groups must stand above the blocks that use them, and characters above their traits.
 */
#include "CharacterTable.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <set>

#include "ParseValue.h"
#include "base/text/ParseNumber.h"

namespace characters {
namespace {

using Values = std::map<battle::Parameter, Value>;

using tables::Cut;
using tables::Trim;

std::vector<std::string> Names(std::string_view list) {
    std::vector<std::string> names;
    while (!list.empty()) names.emplace_back(Trim(Cut(list, ',')));
    return names;
}

// Returns a number of the table, such as "100*" or "12t", changed to "115%" of it. Times are rounded to whole
// steps. Returns an empty text if one of the two can't be read.
std::string Share(std::string_view text, std::string_view percent) {
    if (!percent.ends_with('%')) return {};
    // A text that is a number to its end gives npos, which min() turns into the length, so the
    // marks are empty.
    const size_t end = std::min(text.find_first_not_of("0123456789.-"), text.size());
    const auto number = base::ParseNumber<double>(text.substr(0, end));
    const auto part = base::ParseNumber<double>(percent.substr(0, percent.size() - 1));
    if (!number || !part || *part <= 0) return {};
    const double changed = *number * *part / 100;
    const std::string_view marks = text.substr(end);
    // "12t" at "115%" is 13.8, rounded to "14t", while "100*" becomes "115*". The marks are kept,
    // so the result can be parsed like a text of the table.
    return fmt::format("{:.12g}{}", marks.starts_with('t') ? std::round(changed) : changed, marks);
}

// Holds the state between lines. It serves for one table, because Read moves the characters out at
// the end.
class Reader {
public:
    std::vector<Character> Read(std::string_view text) {
        tables::ForEachLine(text, [&](int number, bool indented, std::string_view content) {
            line = number;
            if (!indented) {
                ReadHead(content);
            } else {
                isTrait ? ReadTrait(content) : ReadValues(content);
            }
        });
        // No head follows the last block, so it must be stored here.
        FinishBlock();
        return std::move(characters);
    }

private:
    // Characters or groups that have the same values.
    struct Block {
        int line = 0;
        bool groups = false;
        std::vector<std::string> names;
        // Kept apart until the block ends, so that an own value can replace an inherited one
        // without counting as a duplicate.
        Values own, inherited;
    };

    // Stores the previous block first, so that this head can already refer to it. A trait leaves
    // the new block empty, and finishing that one later does nothing.
    void ReadHead(std::string_view head) {
        FinishBlock();
        isTrait = head.starts_with(traitMark);
        if (isTrait) {
            head.remove_prefix(traitMark.size());
            bearers = Names(head);
            changed.clear();
            return;
        }
        block.line = line;
        block.groups = head.starts_with(groupMark);
        if (block.groups) head.remove_prefix(groupMark.size());
        block.names = Names(Cut(head, ':'));
        for (const std::string& name : Names(head)) {
            const auto group = groups.find(name);
            if (group == groups.end()) Fail("There is no group {}", name);
            // insert() keeps what is there, so if two groups set the same parameter, the one named
            // first wins.
            block.inherited.insert(group->second.begin(), group->second.end());
        }
    }

    void ReadValues(std::string_view list) {
        if (block.names.empty()) Fail("These values don't belong to a character or group");
        while (!list.empty()) {
            std::string_view text = Trim(Cut(list, ','));
            // ReadKey cuts the key off this view, so the text below is the value alone. It must
            // run first.
            const battle::Parameter parameter = ReadKey(text);
            const std::string_view key = battle::GetParameterKey(parameter);
            const ParameterType type = TypeOf(parameter);
            auto value = ParseValue(type, Trim(text));
            if (!value) Fail("{} can't be \"{}\", only {}", key, Trim(text), Form(type));
            value->line = line;
            value->text = Trim(text);
            if (!block.own.emplace(parameter, *value).second) Fail("{} occurs twice", key);
        }
    }

    // Within one trait a parameter may occur once, but several traits can change it in turn. Two
    // traits of "110%" turn "100*" into "110*" and then "121*".
    void ReadTrait(std::string_view list) {
        while (!list.empty()) {
            std::string_view percent = Trim(Cut(list, ','));
            const battle::Parameter parameter = ReadKey(percent);
            if (!changed.insert(parameter).second)
                Fail("{} occurs twice", battle::GetParameterKey(parameter));
            for (const std::string& name : bearers) Change(name, parameter, Trim(percent));
        }
    }

    // Changes the character's own copy of the value, so its group and the other characters of its
    // block keep theirs. The new text is parsed again, which also renews the typed value and the
    // levels.
    void Change(const std::string& name, battle::Parameter parameter, std::string_view percent) {
        const auto character = std::ranges::find(characters, name, &Character::name);
        if (character == characters.end()) Fail("There is no {} above this trait", name);
        const auto own = character->values.find(parameter);
        const std::string_view key = battle::GetParameterKey(parameter);
        if (own == character->values.end()) Fail("{} has no {}", name, key);
        const std::string text = Share(own->second.text, percent);
        auto value = text.empty() ? std::nullopt : ParseValue(TypeOf(parameter), text);
        if (!value) Fail("{} can't be \"{}\" of \"{}\"", key, percent, own->second.text);
        value->line = line;
        value->text = text;
        own->second = std::move(*value);
    }

    // Cuts the name of a parameter from the beginning of the text.
    battle::Parameter ReadKey(std::string_view& text) const {
        const std::string_view key = Cut(text, ' ');
        const auto parameter = battle::FindParameter(key);
        if (!parameter) Fail("There is no parameter \"{}\"", key);
        return *parameter;
    }

    void FinishBlock() {
        // merge() keeps the block's own values.
        block.own.merge(block.inherited);
        for (const std::string& name : block.names) {
            // Groups and characters are checked separately, so a group may have the name of a
            // character. A group is stored with its inherited values and passes them on.
            const bool taken = block.groups ? !groups.emplace(name, block.own).second
                                            : std::ranges::count(characters, name, &Character::name) > 0;
            // The current line is already that of the next head, so the error uses the line of the
            // block.
            if (taken) throw TableError(block.line, name + " occurs twice");
            if (!block.groups) characters.push_back({name, block.line, block.own});
        }
        // Without this, the next call would find the same names again and report them as
        // duplicates.
        block = {};
    }

    template <class... T>
    [[noreturn]] void Fail(fmt::format_string<T...> format, T&&... arguments) const {
        throw TableError(line, fmt::format(format, std::forward<T>(arguments)...));
    }

    static constexpr std::string_view groupMark = "group ";
    static constexpr std::string_view traitMark = "trait ";

    int line = 0;
    Block block;
    // The characters that have the trait whose values are being read.
    std::vector<std::string> bearers;
    std::set<battle::Parameter> changed;
    bool isTrait = false;
    std::map<std::string, Values> groups;
    std::vector<Character> characters;
};

}  // namespace

std::vector<Character> ReadTable(std::string_view text) { return Reader().Read(text); }

}  // namespace characters
