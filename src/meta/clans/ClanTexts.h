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

// What several screens of clans write.
namespace meta::ClanTexts {

// "Members 3/10", and "Level 2".
std::string Members(const net::Clan& clan);
std::string Level(const net::Clan& clan);
// Nothing for a rank without a name.
std::string Rank(net::ClanRankEnum rank);
// In the color of the clan.
void WriteName(const ui::WrittenText& label, const net::Clan& clan);

}  // namespace meta::ClanTexts
