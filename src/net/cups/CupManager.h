#pragma once

#include <memory>
#include <vector>

#include "net/cups/Cup.h"

namespace net {

// The player's cups. Six are earned one after the other along the campaign.
class CupManager {
public:
    // What the main screen is to complete next, or null. Whoever does so clears it.
    Cup* CompletedCup = nullptr;

    void UpdateData(const base::JsonValue& data);

    // One that the server has never told of is empty. A cup stays the same object.
    Cup& GetCup(CupNameEnum name);
    // The one that is being played for; behind the last it stays that.
    Cup& GetLastCampaignCup();
    int32_t GetCampaignCupIndex(CupNameEnum name) const { return net::GetCampaignCupIndex(name); }
    Cup& GetCampaignCupByIndex(int32_t index);
    int32_t GetCampaignCupsCount() const { return net::GetCampaignCupIndex(CupNameEnum::CUP6) + 1; }
    // The first one that has all it takes.
    Cup* GetCompletedCup() const;

private:
    // In the order in which they were asked for.
    std::vector<std::unique_ptr<Cup>> allCups;
};

}  // namespace net
