#pragma once

#include <string>
#include <string_view>

#include "net/clans/ClanRankEnum.h"

namespace net {
class Clan;
}

namespace ui {
class WrittenText;
}

// Texts that several clan screens use.
namespace meta::ClanTexts {

// For example "Members 3/10" and "Level 2".
std::string Members(const net::Clan& clan);
std::string Level(const net::Clan& clan);
// Empty if the rank has no name.
std::string Rank(net::ClanRankEnum rank);
// Writes the clan's name, in a font material of its own if the clan has one.
void WriteName(const ui::WrittenText& label, const net::Clan& clan);

}  // namespace meta::ClanTexts
