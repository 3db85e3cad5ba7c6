#pragma once

#include <array>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/input/WorldRays.h"
#include "engine/scene/UiEvent.h"
#include "engine/scene/WorldRenderer.h"
#include "meta/map/BaseMapItem.h"
#include "net/campaign/Campaign.h"
#include "ui/rewards/StarsToChestAnimator.h"

namespace meta {

// The base of both kinds of towers on the map. Updates itself whenever its net::Campaign::Tower changes.
class BaseQuestMapItem : public BaseMapItem {
public:
    // Null until the map has been built.
    net::Campaign::Tower* GetTower() const { return tower; }

    virtual void UpdateData() {}
    // A newly opened tower keeps its old look until the map has scrolled to it.
    virtual void PreparePlayUnlockEvent() {}
    virtual void PlayUnlockEvent() {}
    virtual void CancelPlayUnlockEvent() {}

    // The size is multiplied with the scale of the template.
    void SetPicture(engine::Sprite& picture, float size);
    // Hides the item while it is off the screen or behind the clouds.
    void SetSeen(bool value) { look->SetActive(value); }
    bool IsSeen() const { return look->IsActive(); }
    // Called at the end of the press animation.
    void CompleteTouchUp();

    void OnPointerDown(engine::PointerEvent& event) override;
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    void SetTower(net::Campaign::Tower& value);
    void OnPointerDownCancel() override;
    void OnPointerUpSuccess() override;
    // Handles a tap: starts the battle of the tower.
    virtual void OnClick();

    void SetViewMode(bool isOn);
    void ShowStars(int count);
    void UpdateHeroAndBosses();
    void RemoveHeroOrBoss();
    // Opens the details of the hero who waits in this tower.
    void ShowHero();
    void ShowHighlight();
    // Whether a hero or a boss is shown instead of stars.
    bool IsHeld() const;

    // The parent of everything that is visible.
    engine::Ref<engine::SceneObject> look;
    // Has the states "Down" and "Up".
    engine::Ref<engine::Animator> towerAnimator;
    engine::Ref<ui::StarsToChestAnimator> rewardAnimator;
    std::vector<engine::Ref<engine::SceneObject>> starsOff, starsOn;
    std::vector<engine::Ref<engine::WorldRenderer>> towerRenderers;
    engine::Ref<engine::SceneObject> flag;
    // The top of the tower, where the flag stands.
    engine::Ref<engine::Transform> roof;
    // Played when the tower opens.
    engine::Ref<foundation::ClipPreset> highlightClip;

private:
    void Bind();
    void PlaceBoss();

    engine::Ref<engine::SceneObject> highlightEffectTemplate, effectsContainer;
    engine::Ref<engine::SceneObject> heroContainer;
    engine::Ref<engine::HitBox> bossCollider;

    net::Campaign::Tower* tower = nullptr;
    float towerSize = 1;
    bool binded = false;
    // Set by a tap, which takes effect at the end of the press animation.
    bool isClickSuccess = false;
    engine::Ref<engine::SceneObject> currentHeroObject, highlightEffect;

    ENGINE_CLASS(BaseQuestMapItem, (BaseMapItem),
                 (look, towerAnimator, rewardAnimator, starsOff, starsOn, towerRenderers, flag, roof,
                  highlightClip, highlightEffectTemplate, effectsContainer, heroContainer, bossCollider,
                  CompleteTouchUp))
};

// Lies on the animated object and reports the end of the press animation to the tower.
class MapTowerHelper : public engine::Component {
public:
    void OnClickComplete() { clickComplete(); }

private:
    engine::UiEvent clickComplete;

    ENGINE_CLASS(MapTowerHelper, (engine::Component), (clickComplete, OnClickComplete))
};

}  // namespace meta
