#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "meta/heroes/TextWithBonus.h"
#include "meta/talents/UITalentIcon.h"

namespace meta {

// All talents of a player, each at its own position.
class TalentsTree : public engine::RectComponent {
public:
    void UpdateData(const std::vector<std::shared_ptr<net::Talent>>& talents, int32_t power);
    // Returns the icons of all talents that can still receive a point.
    std::vector<engine::Ref<UITalentIcon>> GetNotMaxes() const;
    // Null when no icon shows that talent.
    UITalentIcon* Get(std::string_view id) const;

private:
    std::vector<engine::Ref<UITalentIcon>> talentsViews;
    engine::Ref<TextWithBonus> powerView;
    engine::Ref<engine::RectTransform> owner;

    ENGINE_CLASS(TalentsTree, (engine::RectComponent), (talentsViews, powerView, owner))
};

}  // namespace meta
