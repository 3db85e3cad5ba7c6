#pragma once

#include <fmt/format.h>

#include <boost/core/demangle.hpp>
#include <map>
#include <ranges>
#include <string>
#include <string_view>
#include <utility>

#include "base/text/DateTime.h"
#include "base/text/EnumNames.h"

// Writes members of any object: PUT(quest.state, quest.reward) gives "state OPEN" and "reward.Gold 5".
#define PUT(...) lines.Put(#__VA_ARGS__, __VA_ARGS__)

namespace net {

// Writes members as text, one per line, without default values: 0, false, null, the first name of an enum,
// MinDateTime, or empty. Types that aren't simple values need a function Write(MemberLines&, const TYPE&).
class MemberLines {
public:
    // Times are written relative to this one.
    explicit MemberLines(base::DateTime now) : now(now) {}

    const std::string& Text() const { return text; }
    // Whether a member like "net::Quest.state" has a value anywhere.
    const std::map<std::string, bool>& Members() const { return members; }

    template <class... Members>
    void Put(std::string_view names, const Members&... members) {
        (Add(TakeName(names), members), ...);
    }
    template <class T>
    void Add(std::string_view name, const T& value) {
        const size_t length = path.size();
        const std::string before = std::exchange(member, owner + "." + std::string(name));
        path += (path.empty() ? "" : ".") + std::string(name);
        Value(value);
        path.resize(length);
        member = before;
    }

private:
    // Removes the first name from "names". Returns its last part, like "Name" of "account.profile->Name()".
    static std::string_view TakeName(std::string_view& names) {
        std::string_view name = names.substr(0, names.find(','));
        names.remove_prefix(std::min(names.size(), name.size() + 1));
        name.remove_prefix(name.find_last_of(" .:>") + 1);
        return name.substr(0, name.find('('));
    }

    template <class T>
    void Value(const T& value) {
        if constexpr (requires { Form(value); }) {
            Line(value == T{} ? "" : Form(value));
        } else if constexpr (requires { *value, !value; }) {
            value ? Value(*value) : Line("");
        } else if constexpr (std::ranges::range<T> || requires { value.Count(); }) {
            Items(value);
        } else {
            members[member] = true;
            const std::string before = std::exchange(owner, boost::core::demangle(typeid(T).name()));
            Write(*this, value);
            owner = before;
        }
    }

    template <class List>
    void Items(const List& list) {
        int count = 0;
        for (const auto& item : list) {
            const size_t length = path.size();
            if constexpr (requires { item.second; }) {
                path += "[" + Form(item.first) + "]";
                Value(item.second);
            } else {
                path += "[" + std::to_string(count) + "]";
                Value(item);
            }
            path.resize(length);
            count++;
        }
        Line(count == 0 ? "" : std::to_string(count));
    }

    static std::string Form(const std::string& value) { return value; }
    template <class T>
    requires std::is_arithmetic_v<T>
    static std::string Form(T value) { return fmt::format("{}", value); }
    template <class E>
    requires std::is_enum_v<E>
    static std::string Form(E value) {
        if constexpr (base::DescribedEnum<E>) {
            if (const auto name = base::EnumName(value); !name.empty()) return std::string(name);
        }
        return std::to_string(static_cast<int>(value));
    }
    static std::string Form(base::DateTime::duration span) {
        return fmt::format("{:+.3f} s", std::chrono::duration<double>(span).count());
    }
    std::string Form(base::DateTime time) const { return time == base::MinDateTime ? "" : Form(time - now); }

    void Line(const std::string& value) {
        members[member] |= !value.empty();
        if (!value.empty()) text += path + " " + value + "\n";
    }

    base::DateTime now;
    std::string path;
    // The type whose member is being written, and the member's name.
    std::string owner = "net::Account";
    std::string member;
    std::string text;
    std::map<std::string, bool> members;
};

}  // namespace net
