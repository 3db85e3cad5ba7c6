/*
 * Spreads the player's talents over a fixed set of icons by position and finds icons again through
 * the talent they hold.
 */
#include "meta/talents/TalentsTree.h"

#include <algorithm>

#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(TalentsTree);

void TalentsTree::UpdateData(const std::vector<std::shared_ptr<net::Talent>>& talents, int32_t power) {
    for (size_t i = 0; i < talentsViews.size(); i++) {
        UITalentIcon& icon = *talentsViews[i];
        icon.SetOwnerArea(*owner);
        // With 10 icons and 8 talents the last two are locked. Talents beyond the number of icons
        // aren't shown.
        if (i < talents.size())
            icon.UpdateData(talents[i]);
        else
            icon.SetLocked();
    }
    // Equal values leave no difference to show as a bonus.
    powerView->CurrValue = powerView->NextValue = power;
    powerView->UpdateValue(false);
}

std::vector<engine::Ref<UITalentIcon>> TalentsTree::GetNotMaxes() const {
    std::vector<engine::Ref<UITalentIcon>> icons;
    std::ranges::copy_if(talentsViews, std::back_inserter(icons), [](const auto& icon) {
        // An icon may have no talent, so that is tested first.
        return icon->Talent() && !icon->Talent()->IsMaxLevel() && !icon->Talent()->IsLockedByLevel();
    });
    return icons;
}

UITalentIcon* TalentsTree::Get(std::string_view id) const {
    const auto found = std::ranges::find_if(
        talentsViews, [id](const auto& icon) { return icon->Talent() && icon->Talent()->Id() == id; });
    return found == talentsViews.end() ? nullptr : found->Get();
}

}  // namespace meta
