#pragma once

#include "meta/clans/ClanEmblemControl.h"
#include "net/account/Profile.h"
#include "net/clans/Clan.h"
#include "ui/controls/WrittenText.h"
#include "widgets/RankImage.h"

// Texts about a player that several screens show.
namespace meta::PlayerTexts {

void ShowName(const ui::WrittenText& text, const net::Profile& profile);
// Returns how long the player has been offline, but never more than seven days.
std::string DescribeAbsence(const net::Profile& profile);
// Shows the clan's name in its own color, or that the player has no clan.
void ShowClan(const ui::WrittenText& name, ClanEmblemControl& emblem, const net::Clan* clan);
// Shows the badge of a clan rank. There is none for NOOB, which means the lowest rank or no clan.
void ShowRank(widgets::RankImage& image, net::ClanRankEnum rank);

}  // namespace meta::PlayerTexts
