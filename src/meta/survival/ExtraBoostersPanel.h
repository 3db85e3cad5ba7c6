#pragma once

#include <vector>

#include "battle/combat/abilities/GlobalAbilityEnum.h"
#include "engine/canvas/Image.h"
#include "foundation/tables/NamedTables.h"
#include "widgets/BaseView.h"
#include "widgets/hints/SimpleHint.h"

namespace meta {

// A booster that only exists in tournament runs. A tap explains it.
class ExtraBoosterButton : public engine::RectComponent {
public:
    void UpdateData(battle::GlobalAbilityEnum booster);
    void OnClick();

private:
    engine::Ref<foundation::NamedSprites> boosterSprites;
    engine::Ref<widgets::SimpleHint> hintTemplate;
    engine::Ref<engine::RectTransform> hintContainer;
    engine::Ref<engine::Image> image;
    battle::GlobalAbilityEnum ability{};

    ENGINE_CLASS(ExtraBoosterButton, (engine::RectComponent),
                 (boosterSprites, hintTemplate, hintContainer, image, OnClick))
};

// The extra boosters of the tournament, as many as there is room for.
class ExtraBoostersPanel : public widgets::BaseView {
protected:
    void OnUpdateData(bool animated) override;

private:
    std::vector<engine::Ref<ExtraBoosterButton>> boosters;

    ENGINE_CLASS(ExtraBoostersPanel, (widgets::BaseView), (boosters))
};

}  // namespace meta
