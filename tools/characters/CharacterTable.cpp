#include "CharacterTable.h"

#include <fmt/format.h>

#include <algorithm>

#include "ParseValue.h"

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

class Reader {
public:
    std::vector<Character> Read(std::string_view text) {
        tables::ForEachLine(text, [&](int number, bool indented, std::string_view content) {
            line = number;
            indented ? ReadValues(content) : ReadHead(content);
        });
        FinishBlock();
        return std::move(characters);
    }

private:
    // Characters or groups that have the same values.
    struct Block {
        int line = 0;
        bool groups = false;
        std::vector<std::string> names;
        Values own, inherited;
    };

    void ReadHead(std::string_view head) {
        FinishBlock();
        block.line = line;
        block.groups = head.starts_with(groupMark);
        if (block.groups) head.remove_prefix(groupMark.size());
        block.names = Names(Cut(head, ':'));
        for (const std::string& name : Names(head)) {
            const auto group = groups.find(name);
            if (group == groups.end()) Fail("There is no group {}", name);
            block.inherited.insert(group->second.begin(), group->second.end());
        }
    }

    void ReadValues(std::string_view list) {
        if (block.names.empty()) Fail("These values don't belong to a character or group");
        while (!list.empty()) {
            std::string_view text = Trim(Cut(list, ','));
            const std::string_view key = Cut(text, ' ');
            const auto parameter = battle::FindParameter(key);
            if (!parameter) Fail("There is no parameter \"{}\"", key);
            const ParameterType type = TypeOf(*parameter);
            auto value = ParseValue(type, Trim(text));
            if (!value) Fail("{} can't be \"{}\", only {}", key, Trim(text), Form(type));
            value->line = line;
            if (!block.own.emplace(*parameter, *value).second) Fail("{} occurs twice", key);
        }
    }

    void FinishBlock() {
        // merge() keeps the block's own values.
        block.own.merge(block.inherited);
        for (const std::string& name : block.names) {
            const bool taken = block.groups ? !groups.emplace(name, block.own).second
                                            : std::ranges::count(characters, name, &Character::name) > 0;
            if (taken) throw TableError(block.line, name + " occurs twice");
            if (!block.groups) characters.push_back({name, block.line, block.own});
        }
        block = {};
    }

    template <class... T>
    [[noreturn]] void Fail(fmt::format_string<T...> format, T&&... arguments) const {
        throw TableError(line, fmt::format(format, std::forward<T>(arguments)...));
    }

    static constexpr std::string_view groupMark = "group ";

    int line = 0;
    Block block;
    std::map<std::string, Values> groups;
    std::vector<Character> characters;
};

}  // namespace

std::vector<Character> ReadTable(std::string_view text) { return Reader().Read(text); }

}  // namespace characters
