#pragma once

#include "meta/rankings/LeaderboardBaseItem.h"
#include "meta/rankings/RewardView.h"
#include "net/events/GameEventType.h"
#include "ui/controls/WrittenText.h"
#include "ui/figures/AvatarImage.h"

namespace meta {

// A player in the ranking of a tournament, with the prize for the place.
class TournamentItem : public LeaderboardBaseItem {
public:
    void UpdateData(const net::ModelItem& model) override;
    void UIClick() override;

private:
    engine::Ref<RewardView> rewardPanel;
    ui::WrittenText playerName;
    engine::Ref<ui::AvatarImage> cupImage;
    ui::WrittenText clanName;  // may be null
    net::GameEventType tournamentType = net::GameEventType::STARS;
    std::string id;

    ENGINE_CLASS(TournamentItem, (LeaderboardBaseItem),
                 (rewardPanel, playerName, cupImage, clanName, tournamentType))
};

}  // namespace meta
