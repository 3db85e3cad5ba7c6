#include "meta/passes/SurvivalPassDialog.h"

#include <algorithm>
#include <ranges>

#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "net/account/Account.h"
#include "net/survival/SurvivalManager.h"

namespace meta {

ENGINE_TYPE(SurvivalPassItemChest);
ENGINE_TYPE(SurvivalPassDialog);

namespace {

const net::SurvivalManager& Runs() { return *net::Account::Instance->survivalManager; }

const battle::FastList<battle::CheckpointInfo>& Chests() { return Runs().survivalInfo.checkpointsInfoChests; }

}  // namespace

int SurvivalPassItemChest::GetValue() const { return Chests()[Index()].Distance(); }

bool SurvivalPassItemChest::IsReached() const { return Runs().distance >= GetValue(); }

void SurvivalPassItemChest::UpdateView() {
    chest->UpdateData(static_cast<foundation::ChestTypeEnum>(Chests()[Index()].chest));
    const bool isReached = IsReached();
    iconDone->SetActive(isReached);
    description->SetText(isReached ? foundation::Terms::Say("DAILY_REWARDS/DONE") : GetLabel());
}

int SurvivalPassDialog::GetValue() const { return Runs().distance; }

void SurvivalPassDialog::CreateItems() {
    if (!net::Account::Instance) return;
    for (int i = 0; i < Chests().Count(); ++i) AddItem(itemChestPrefab);
}

// Returns the last chest that the player has reached.
const BasePassItem* SurvivalPassDialog::FindActualItem() const {
    const auto last = std::ranges::find_if(Views() | std::views::reverse, [](const auto& view) {
        return static_cast<const SurvivalPassItemChest&>(*view).IsReached();
    });
    return last == Views().rend() ? nullptr : last->Get();
}

}  // namespace meta
