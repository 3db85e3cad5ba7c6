#pragma once

#include "meta/clans/ClanEmblemControl.h"
#include "meta/rankings/LeaderboardBaseItem.h"
#include "meta/rankings/RewardView.h"
#include "ui/controls/WrittenText.h"

namespace net {
class Clan;
}

namespace meta {

// A clan in a ranking. A tap opens its details.
class ClanRankingItem : public LeaderboardBaseItem {
public:
    void UIClick() override;

protected:
    // The place counts from 1.
    void ShowClan(const std::shared_ptr<net::Clan>& shown, int32_t place, int32_t value);

private:
    ui::WrittenText clanName;
    engine::Ref<engine::Text> membersText;
    engine::Ref<ClanEmblemControl> emblem;
    std::shared_ptr<net::Clan> clan;

    ENGINE_CLASS(ClanRankingItem, (LeaderboardBaseItem), (clanName, membersText, emblem))
};

struct RankedClan : net::IDataID {
    std::shared_ptr<net::Clan> clan;

    explicit RankedClan(std::shared_ptr<net::Clan> ranked) : clan(std::move(ranked)) {}
    std::string GetID() const override;
};

// A row in the ranking of all clans, by level.
class LeaderboardClansItem : public ClanRankingItem {
public:
    void UpdateData(const net::ModelItem& model) override;

    ENGINE_CLASS(LeaderboardClansItem, (ClanRankingItem))
};

// A row in the clan tournament, by stars, with the reward for its place.
class ClanTournamentItem : public ClanRankingItem {
public:
    void UpdateData(const net::ModelItem& model) override;

private:
    engine::Ref<RewardView> rewardPanel;

    ENGINE_CLASS(ClanTournamentItem, (ClanRankingItem), (rewardPanel))
};

}  // namespace meta
