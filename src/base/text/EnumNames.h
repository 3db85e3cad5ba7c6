#pragma once

#include <array>
#include <boost/describe/enum.hpp>
#include <boost/describe/enumerators.hpp>
#include <optional>
#include <string_view>

namespace base {

// The names of an enumeration that is described with BOOST_DESCRIBE_ENUM. That macro takes up to 52 names.
// For more, put one BOOST_DESCRIBE_PP_FOR_EACH(BOOST_DESCRIBE_ENUM_ENTRY, E, names...) for every 52 names
// between BOOST_DESCRIBE_ENUM_BEGIN(E) and BOOST_DESCRIBE_ENUM_END(E).
template <class E>
concept DescribedEnum = boost::describe::has_describe_enumerators<E>::value;

template <DescribedEnum E>
struct EnumEntry {
    E value;
    std::string_view name;
};

template <DescribedEnum E>
inline constexpr auto EnumEntries = []<template <class...> class List, class... Entries>(List<Entries...>) {
    return std::array<EnumEntry<E>, sizeof...(Entries)>{{{Entries::value, Entries::name}...}};
}(boost::describe::describe_enumerators<E>());

// The enumerator of exactly this name.
template <DescribedEnum E>
constexpr std::optional<E> EnumFromName(std::string_view name) {
    for (const auto& entry : EnumEntries<E>) {
        if (entry.name == name) return entry.value;
    }
    return std::nullopt;
}

// Empty for a value without a name.
template <DescribedEnum E>
constexpr std::string_view EnumName(E value) {
    for (const auto& entry : EnumEntries<E>) {
        if (entry.value == value) return entry.name;
    }
    return {};
}

}  // namespace base
