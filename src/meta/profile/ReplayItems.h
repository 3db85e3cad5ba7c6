#pragma once

#include <optional>
#include <vector>

#include "engine/text/Text.h"
#include "net/battles/ProfileReplay.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/WrittenText.h"
#include "ui/figures/AvatarImage.h"
#include "widgets/LeagueControl.h"

namespace meta {

// A past battle of the player. The replay only plays in the version of the game that has recorded it.
class ProfileReplayItem : public engine::RectComponent {
public:
    virtual void UpdateData(const net::ProfileReplay& replay);
    void UIClickPlay();

protected:
    engine::Ref<engine::Text> date, id, level, reward;
    engine::Ref<ui::UIButton> playButton;
    std::optional<net::ProfileReplay> _replay;

private:
    ENGINE_CLASS(ProfileReplayItem, (engine::RectComponent),
                 (date, id, level, reward, playButton, UIClickPlay))
};

// A battle at a tower, or a challenge.
class CampaignReplayItem : public ProfileReplayItem {
public:
    void UpdateData(const net::ProfileReplay& replay) override;

private:
    engine::Ref<engine::Text> goldReward;

    ENGINE_CLASS(CampaignReplayItem, (ProfileReplayItem), (goldReward))
};

class BaloonReplayItem : public ProfileReplayItem {
public:
    void UpdateData(const net::ProfileReplay& replay) override;

private:
    ENGINE_CLASS(BaloonReplayItem, (ProfileReplayItem))
};

class SurvivalReplayItem : public ProfileReplayItem {
public:
    void UpdateData(const net::ProfileReplay& replay) override;

private:
    std::vector<engine::Ref<engine::SceneObject>> icons;  // one for each survival stage

    ENGINE_CLASS(SurvivalReplayItem, (ProfileReplayItem), (icons))
};

class ClanBossReplayItem : public ProfileReplayItem {
public:
    void UpdateData(const net::ProfileReplay& replay) override;

private:
    engine::Ref<engine::Text> damageReward;

    ENGINE_CLASS(ClanBossReplayItem, (ProfileReplayItem), (damageReward))
};

class PvpReplayItem : public ProfileReplayItem {
public:
    void UpdateData(const net::ProfileReplay& replay) override;
    void UIClickProfile();

private:
    engine::Ref<widgets::LeagueControl> league;
    ui::WrittenText profileName;
    engine::Ref<engine::Text> profilePower, raiting;
    engine::Ref<ui::AvatarImage> cup;

    ENGINE_CLASS(PvpReplayItem, (ProfileReplayItem),
                 (league, profileName, profilePower, raiting, cup, UIClickProfile))
};

}  // namespace meta
