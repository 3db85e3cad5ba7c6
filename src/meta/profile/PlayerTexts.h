#pragma once

#include "meta/clans/ClanEmblemControl.h"
#include "net/account/Profile.h"
#include "net/clans/Clan.h"
#include "ui/controls/WrittenText.h"
#include "widgets/RankImage.h"

// What several screens tell of a player.
namespace meta::PlayerTexts {

void ShowName(const ui::WrittenText& text, const net::Profile& profile);
// Since when he is away: a week at most.
std::string DescribeAbsence(const net::Profile& profile);
// In the name's own color, or that there is none.
void ShowClan(const ui::WrittenText& name, ClanEmblemControl& emblem, const net::Clan* clan);
// Who is new, or has no clan, has no badge.
void ShowRank(widgets::RankImage& image, net::ClanRankEnum rank);

}  // namespace meta::PlayerTexts
