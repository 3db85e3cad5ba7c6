#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "net/requests/Callbacks.h"

namespace net {

class Clan;

namespace ServerRequest {

using Clans = std::vector<std::shared_ptr<Clan>>;

void ClanRating(int32_t skip, int32_t limit,
                engine::Event<const std::shared_ptr<Clan>&, const Clans&> callback);
void ClanGetTaskReward(engine::Event<const Reward&> callback);
void ClanDailyComplete(Agreed callback = {});
void ClanCreate(std::string_view name, std::string_view region, std::string_view emblem,
                std::string_view title, Agreed callback);
struct ClanSettings {
    std::optional<std::string> name{}, locale{}, emblem{}, title{};
    std::optional<int32_t> joinLevel{};
};
void ClanUpdateSettings(std::string_view clanId, const ClanSettings& settings, Done callback);
void ClanLeave(Done callback = {});
void ClanInvite(std::string_view profileId, std::string_view message, Agreed callback = {});
void ClanInviteRemove(std::string_view profileId, Agreed callback = {});
void ClanKick(std::string_view profileId, Done callback = {});
void ClanRank(std::string_view profileId, bool isUp, Done callback = {});
void ClanSetLeader(std::string_view profileId, Done callback = {});
void ClanGetOpen(engine::Event<const Clans&> callback, std::optional<std::string> region = {});
// Calls back with 0 if the player has joined the clan, or else with a number that tells the reason.
void ClanJoin(std::string_view clanId, engine::Event<int32_t> callback);
void ClanNotice(std::string_view message);

}  // namespace ServerRequest
}  // namespace net
