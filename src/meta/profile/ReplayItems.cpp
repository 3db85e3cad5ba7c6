#include "meta/profile/ReplayItems.h"

#include <fmt/format.h>

#include "battle_host/GameScreens.h"
#include "engine/Engine.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Utils.h"
#include "meta/profile/OpenProfile.h"
#include "net/account/Profile.h"

namespace meta {

ENGINE_TYPE(ProfileReplayItem);
ENGINE_TYPE(CampaignReplayItem);
ENGINE_TYPE(BaloonReplayItem);
ENGINE_TYPE(SurvivalReplayItem);
ENGINE_TYPE(ClanBossReplayItem);
ENGINE_TYPE(PvpReplayItem);

namespace {

constexpr const char *goldSprite = "<sprite name=Gold>", *damageSprite = "<sprite name=Damage>";

std::string WriteStars(int32_t count) {
    std::string stars;
    for (int32_t i = 0; i < count; i++) stars += "<sprite name=Stars>";
    return stars;
}

}  // namespace

void ProfileReplayItem::UpdateData(const net::ProfileReplay& replay) {
    date->SetText(foundation::Utils::FormatNearDate(replay.Date));
    _replay = replay;
    id->SetText("ID:" + replay.Id);
    playButton->GetSceneObject().SetActive(engine::Engine::Get().version == replay.Version);
}

void ProfileReplayItem::UIClickPlay() { battle_host::GameScreens::Instance->StartSavedReplay(_replay->Id); }

void CampaignReplayItem::UpdateData(const net::ProfileReplay& replay) {
    ProfileReplayItem::UpdateData(replay);
    reward->SetText(WriteStars(replay.Stars));
    goldReward->SetText(fmt::format("{} {}%", goldSprite, replay.Gold));
    level->SetText(std::to_string(replay.Level));
}

void BaloonReplayItem::UpdateData(const net::ProfileReplay& replay) {
    ProfileReplayItem::UpdateData(replay);
    reward->SetText(fmt::format("{} {}", goldSprite, replay.Gold));
    level->SetText(fmt::format("Lvl: {}", replay.Level));
}

void SurvivalReplayItem::UpdateData(const net::ProfileReplay& replay) {
    ProfileReplayItem::UpdateData(replay);
    for (size_t i = 0; i < icons.size(); i++) icons[i]->SetActive(replay.Level == static_cast<int32_t>(i));
    reward->SetText(fmt::format("{}m", replay.Distance));
}

void ClanBossReplayItem::UpdateData(const net::ProfileReplay& replay) {
    ProfileReplayItem::UpdateData(replay);
    reward->SetText(WriteStars(replay.Stars));
    damageReward->SetText(fmt::format("{} {}", damageSprite, replay.Damage));
    level->SetText(fmt::format("Lvl: {}", replay.Level));
}

void PvpReplayItem::UpdateData(const net::ProfileReplay& replay) {
    ProfileReplayItem::UpdateData(replay);
    league->SetLeague(static_cast<battle::LeagueType>(replay.Level), false);
    cup->SetAvatar(replay.OpponentProfile.avatar);
    profilePower->SetText(std::to_string(replay.OpponentProfile.power));
    net::Profile opponent;
    opponent.nameColorIndex = replay.OpponentProfile.colorIndex;
    profileName->SetText(replay.OpponentProfile.name);
    opponent.AdjustTextForList(profileName);
    raiting->SetText(fmt::format("{}{}", replay.Rating > 0 ? "+" : "", replay.Rating));
}

void PvpReplayItem::UIClickProfile() { OpenProfile(_replay->OpponentProfile.serverID, *this); }

}  // namespace meta
