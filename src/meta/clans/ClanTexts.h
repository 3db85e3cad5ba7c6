#pragma once

#include <string>
#include <string_view>

#include "net/clans/ClanRankEnum.h"

namespace net {
class Clan;
}

namespace engine {
class Text;
}

// What several screens of clans write.
namespace meta::ClanTexts {

// "Members 3/10", and "Level 2".
std::string Members(const net::Clan& clan);
std::string Level(const net::Clan& clan);
// Nothing for a rank without a name.
std::string Rank(net::ClanRankEnum rank);
// A name that somebody has chosen, for a text with tags: none of its own counts.
std::string WithoutTags(std::string_view name);
// In the color of the clan.
void WriteName(engine::Text& label, const net::Clan& clan);

}  // namespace meta::ClanTexts
