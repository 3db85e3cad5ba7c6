#pragma once

#include "battle/levels/LeagueType.h"
#include "meta/tournaments/TournamentDialog.h"
#include "net/events/EventPlayerData.h"
#include "ui/controls/WrittenText.h"
#include "ui/figures/AvatarImage.h"
#include "widgets/LeagueControl.h"

namespace meta {

// One of the server's rankings: the best hundred, and the player's own place.
class LeaderboardView : public engine::RectComponent {
public:
    enum class ContentEnum { Duels, Survival, Clans, Stars, Power, ClanBoss };
    BOOST_DESCRIBE_NESTED_ENUM(ContentEnum, Duels, Survival, Clans, Stars, Power, ClanBoss)

    void Init();
    // Requests the ranking from the server each time.
    void ShowContent();

private:
    void ShowClans();

    ContentEnum content{};
    bool local = false;  // sent with the request, not used here
    TournamentRanking ranking;
    bool isInitialized = false;

    ENGINE_CLASS(LeaderboardView, (engine::RectComponent), (content, local, ranking))
};

// A player's entry in a ranking.
class RankedPlayer : public net::EventPlayerData {
public:
    int32_t value = 0;
    battle::LeagueType league{};

    // "key" names the value by which the players are ranked, such as "power".
    RankedPlayer(const base::JsonValue& data, std::string_view key);
};

class LeaderboardPlayerItem : public LeaderboardBaseItem {
public:
    void UpdateData(const net::ModelItem& model) override;
    void UIClick() override;

private:
    ui::WrittenText playerName;
    engine::Ref<ui::AvatarImage> avatar;
    engine::Ref<widgets::LeagueControl> leagueControl;  // only in duels
    ui::WrittenText clanName;                           // only for the clan boss
    int longLimit = 1'000'000'000;                      // abbreviates values from this limit on
    std::string id;

    ENGINE_CLASS(LeaderboardPlayerItem, (LeaderboardBaseItem),
                 (playerName, avatar, leagueControl, clanName, longLimit))
};

}  // namespace meta
