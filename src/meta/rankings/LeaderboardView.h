#pragma once

#include "battle/levels/LeagueType.h"
#include "meta/tournaments/TournamentDialog.h"
#include "net/events/EventPlayerData.h"
#include "ui/controls/WrittenText.h"
#include "ui/figures/AvatarImage.h"
#include "widgets/LeagueControl.h"

namespace meta {

// One of the server's rankings: its best hundred, and the player himself.
class LeaderboardView : public engine::RectComponent {
public:
    enum class ContentEnum { Duels, Survival, Clans, Stars, Power, ClanBoss };
    BOOST_DESCRIBE_NESTED_ENUM(ContentEnum, Duels, Survival, Clans, Stars, Power, ClanBoss)

    void Init();
    // Asks the server each time.
    void ShowContent();

private:
    void ShowClans();

    ContentEnum content{};
    bool local = false;  // means something to the server alone
    TournamentRanking ranking;
    bool isInitialized = false;

    ENGINE_CLASS(LeaderboardView, (engine::RectComponent), (content, local, ranking))
};

// A player's line in one of them.
class RankedPlayer : public net::EventPlayerData {
public:
    int32_t value = 0;
    battle::LeagueType league{};

    // The value stands under that key.
    RankedPlayer(const base::JsonValue& data, std::string_view key);
};

class LeaderboardPlayerItem : public LeaderboardBaseItem {
public:
    void UpdateData(const net::ModelItem& model) override;
    void UIClick() override;

private:
    ui::WrittenText playerName;
    engine::Ref<ui::AvatarImage> avatar;
    engine::Ref<widgets::LeagueControl> leagueControl;  // of the duels alone
    ui::WrittenText clanName;                           // of the clans' boss alone
    int longLimit = 1'000'000'000;                      // from there on the value is written short
    std::string id;

    ENGINE_CLASS(LeaderboardPlayerItem, (LeaderboardBaseItem),
                 (playerName, avatar, leagueControl, clanName, longLimit))
};

}  // namespace meta
