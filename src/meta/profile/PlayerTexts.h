#pragma once

#include "meta/clans/ClanEmblemControl.h"
#include "net/account/Profile.h"
#include "net/clans/Clan.h"
#include "ui/controls/WrittenText.h"
#include "widgets/RankImage.h"

// Texts about a player that several screens show.
namespace meta::PlayerTexts {

void ShowName(const ui::WrittenText& text, const net::Profile& profile);
// How long the player has been offline; a week at most.
std::string DescribeAbsence(const net::Profile& profile);
// Shows the clan's name in its own color, or that the player has no clan.
void ShowClan(const ui::WrittenText& name, ClanEmblemControl& emblem, const net::Clan* clan);
// Hides the badge of players who are new or have no clan.
void ShowRank(widgets::RankImage& image, net::ClanRankEnum rank);

}  // namespace meta::PlayerTexts
