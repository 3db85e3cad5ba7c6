#pragma once

#include "engine/animation/Animator.h"
#include "meta/map/BaseMapItem.h"
#include "net/campaign/BonusesManager.h"

namespace meta {

// The balloon over the map, with a level or a chest.
class BonusMapItem : public BaseMapItem {
public:
    void UpdateData(const net::BonusesManager::Bonus& value);
    const std::optional<net::BonusesManager::Bonus>& GetBonus() const { return bonus; }
    // Lets the empty balloon fly off the map, where it is destroyed.
    void FlyAway();
    void FlyAwayDone();
    void PlayBonus();

    void OnPointerDown(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    void OnPointerDownCancel() override { Resize(1); }
    void OnPointerUpSuccess() override;

private:
    void Resize(float scale);

    engine::Ref<engine::Animator> baloonAnimator;
    engine::Ref<engine::Transform> bodyTransform;
    engine::Tween tween;
    std::optional<net::BonusesManager::Bonus> bonus;
    bool isFlyAway = false;

    ENGINE_CLASS(BonusMapItem, (BaseMapItem), (baloonAnimator, bodyTransform, FlyAwayDone))
};

}  // namespace meta
