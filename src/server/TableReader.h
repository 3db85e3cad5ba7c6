#pragma once

#include <concepts>
#include <filesystem>
#include <functional>
#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/FunctionRef.h"
#include "base/json/JsonValue.h"
#include "base/text/EnumNames.h"

namespace server {

struct Tables;

// Returns the value as JSON text.
std::string ToText(const base::JsonValue& value);

// Reads a value of a hand-written table, with everything nested in it. Refuses wrong types, unknown names and
// unknown keys, before players meet the mistake. Each struct has a function that reads its members:
//
//   static void Fields(TableReader& in, Ware& ware) {
//       in("price", ware.price, AtLeast<1>).Maybe("count", ware.count);
//   }
class TableReader {
public:
    // Shared by the readers of all tables.
    struct Context {
        // The folder of the levels.
        std::filesystem::path levels{};
        // Checks that need all tables, each with the message for its failure.
        std::vector<std::pair<std::string, std::function<bool(const Tables&)>>> checks{};
    };

    // The name of an object's member, or the index of an array's element.
    struct Key {
        Key(std::string_view name) : name(name) {}
        Key(const char* name) : name(name) {}
        Key(int32_t index) : index(index) {}
        std::string_view name;
        int32_t index = -1;
    };

    static void ReadFile(const std::filesystem::path& file, Context& context,
                         base::FunctionRef<void(TableReader&)> read);

    // Reads a member or an element, and passes it to the checks. A list's elements are passed one by one.
    template <class T, class... Check>
    TableReader& operator()(Key key, T&& variable, const Check&... checks) {
        const auto found = Find(key);
        if (!found) RefuseMissing(key);
        TableReader(*this, key, *found).Read(variable, checks...);
        return *this;
    }
    // If the table lacks the member, the variable keeps its value.
    template <class T, class... Check>
    TableReader& Maybe(Key key, T&& variable, const Check&... checks) {
        if (const auto found = Find(key)) TableReader(*this, key, *found).Read(variable, checks...);
        return *this;
    }

    // Reads the value into the variable. If that is a function, calls it with this reader instead. Numbers
    // without a check can't be negative.
    template <class T, class... Check>
    void Read(T& variable, const Check&... checks) {
        if constexpr (requires { variable.emplace_back(); }) {
            Each([&](TableReader& in) { in.Read(variable.emplace_back(), checks...); });
        } else if constexpr (requires { variable.emplace(); }) {
            Read(variable.emplace(), checks...);
        } else {
            if constexpr (base::DescribedEnum<T>)
                variable = ToEnum<T>(Word());
            else if constexpr (requires { Take(variable); })
                Take(variable);
            else if constexpr (std::invocable<T&, TableReader&>)
                Open([&] { variable(*this); });
            else
                Open([&] { Fields(*this, variable); });
            if constexpr (std::is_arithmetic_v<T> && sizeof...(Check) == 0)
                CheckRange(static_cast<double>(variable), 0);
            (checks(*this, variable), ...);
        }
    }

    // Reads each element of an array.
    void Each(base::FunctionRef<void(TableReader&)> read);
    // Reads each member of an object.
    void Members(base::FunctionRef<void(std::string_view, TableReader&)> read);
    // Reads each member of an object whose keys are the names of an enumeration.
    template <base::DescribedEnum E>
    void Members(base::FunctionRef<void(E, TableReader&)> read) {
        Members([&](std::string_view name, TableReader& in) { read(in.ToEnum<E>(name), in); });
    }

    std::string Text() const { return ToText(value); }
    const std::filesystem::path& Levels() const { return context.levels; }

    // These three throw an error that names the file and the place of this value: ToEnum() for an unknown
    // name, CheckRange() for a number outside the range, Refuse() always.
    template <base::DescribedEnum E>
    E ToEnum(std::string_view name) const {
        if (const auto value = base::EnumFromName<E>(name)) return *value;
        std::vector<std::string_view> names;
        for (const auto& entry : base::EnumEntries<E>) names.push_back(entry.name);
        RefuseName(name, names);
    }
    void CheckRange(double number, double least, double most = std::numeric_limits<double>::infinity()) const;
    [[noreturn]] void Refuse(std::string_view reason) const;
    // Makes ReadTables refuse the value if the check fails once all tables are read.
    void CheckLater(std::string_view reason, std::function<bool(const Tables&)> check) const;

private:
    class Mistake;

    TableReader(std::string_view file, Context& context) : context(context), key(file) {}
    TableReader(const TableReader& parent, Key key, base::JsonValue value)
        : context(parent.context), parent(&parent), key(key), value(value) {}

    // Calls a function that reads the object's members, and refuses members that it hasn't read.
    void Open(base::FunctionRef<void()> read);
    void RefuseRest() const;
    [[noreturn]] void RefuseMissing(Key missing) const;
    [[noreturn]] void RefuseName(std::string_view name, const std::vector<std::string_view>& known) const;

    void Expect(bool isRight, std::string_view type) const;
    std::optional<base::JsonValue> Find(Key wanted);
    std::string_view Word() const;
    void Take(bool& variable) const;
    void Take(int32_t& variable) const;
    void Take(int64_t& variable) const;
    void Take(double& variable) const;
    void Take(std::string& variable) const;
    std::string Place() const;

    Context& context;
    // Null for a whole file, whose key is its path.
    const TableReader* parent = nullptr;
    const Key key;
    base::JsonValue value;
    // The keys that were read so far.
    std::vector<std::string_view> known;
    int32_t knownElements = 0;
};

// Checks for numbers.
template <int32_t Least, int32_t Most>
inline constexpr auto Between =
    [](const TableReader& in, auto number) { in.CheckRange(static_cast<double>(number), Least, Most); };
template <int32_t Least>
inline constexpr auto AtLeast =
    [](const TableReader& in, auto number) { in.CheckRange(static_cast<double>(number), Least); };

}  // namespace server
