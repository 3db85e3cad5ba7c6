#pragma once

#include <memory>
#include <vector>

#include "net/cups/Cup.h"

namespace net {

// The player's cups. Six are earned one after the other along the campaign.
class CupManager {
public:
    // A cup whose conditions are all met, until the main screen claims it. Otherwise null.
    Cup* CompletedCup = nullptr;

    void UpdateData(const base::JsonValue& data);

    // Returns an empty cup if the server hasn't sent it yet. References stay valid when cups are updated.
    Cup& GetCup(CupNameEnum name);
    // The campaign's active cup. After all are won, this is the last one.
    Cup& GetLastCampaignCup();
    int32_t GetCampaignCupIndex(CupNameEnum name) const { return net::GetCampaignCupIndex(name); }
    Cup& GetCampaignCupByIndex(int32_t index);
    int32_t GetCampaignCupsCount() const { return net::GetCampaignCupIndex(CupNameEnum::CUP6) + 1; }
    // Returns the first active cup whose conditions are all met, or null.
    Cup* GetCompletedCup() const;

private:
    // In the order in which they were first requested.
    std::vector<std::unique_ptr<Cup>> allCups;
};

}  // namespace net
