#pragma once

#include <array>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/scene/UiEvent.h"
#include "engine/scene/WorldRenderer.h"
#include "meta/map/BaseMapItem.h"
#include "net/campaign/Campaign.h"
#include "ui/rewards/StarsToChestAnimator.h"

namespace meta {

// A tower of either kind. It is drawn anew whenever its tower in the model has changed.
class BaseQuestMapItem : public BaseMapItem {
public:
    // Null until the map has been built.
    net::Campaign::Tower* GetTower() const { return tower; }

    virtual void UpdateData() {}
    // A newly opened tower looks as it did before, until the map has come to it.
    virtual void PreparePlayUnlockEvent() {}
    virtual void PlayUnlockEvent() {}
    virtual void CancelPlayUnlockEvent() {}

    // The size is a factor on the template's own.
    void SetPicture(engine::Sprite& picture, float size);
    // Out of sight it costs nothing.
    void SetSeen(bool value) { look->SetActive(value); }
    // The press animation has ended.
    void CompleteTouchUp();

    void OnPointerDown(engine::PointerEvent& event) override;
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    void SetTower(net::Campaign::Tower& value);
    void OnPointerDownCancel() override;
    void OnPointerUpSuccess() override;
    // A tap on the tower: its battle begins.
    virtual void OnClick();

    void SetViewMode(bool isOn);
    void ShowStars(int count);
    void UpdateHeroAndBosses();
    void RemoveHeroOrBoss();
    // What joins the player here can only be looked at.
    void ShowHero();
    void ShowHighlight();
    // It shows who or what holds it, in place of stars.
    bool IsHeld() const;

    // All that is seen of it.
    engine::Ref<engine::SceneObject> look;
    // The states "Down" and "Up".
    engine::Ref<engine::Animator> towerAnimator;
    engine::Ref<ui::StarsToChestAnimator> rewardAnimator;
    std::vector<engine::Ref<engine::SceneObject>> starsOff, starsOn;
    std::vector<engine::Ref<engine::WorldRenderer>> towerRenderers;
    engine::Ref<engine::SceneObject> flag;
    // Where it stands.
    engine::Ref<engine::Transform> roof;
    // It has opened.
    engine::Ref<foundation::ClipPreset> highlightClip;

private:
    void Bind();

    engine::Ref<engine::SceneObject> highlightEffectTemplate, effectsContainer;
    engine::Ref<engine::SceneObject> heroContainer;
    engine::Ref<engine::Component> bossCollider;

    net::Campaign::Tower* tower = nullptr;
    bool binded = false;
    // A release waits for the end of the press animation.
    bool isClickSuccess = false;
    engine::Ref<engine::SceneObject> currentHeroObject, highlightEffect;

    ENGINE_CLASS(BaseQuestMapItem, (BaseMapItem),
                 (look, towerAnimator, rewardAnimator, starsOff, starsOn, towerRenderers, flag, roof,
                  highlightClip, highlightEffectTemplate, effectsContainer, heroContainer, bossCollider,
                  CompleteTouchUp))
};

// Lies on what a press animates, and hears of its end.
class MapTowerHelper : public engine::Component {
public:
    void OnClickComplete() { clickComplete(); }

private:
    engine::UiEvent clickComplete;

    ENGINE_CLASS(MapTowerHelper, (engine::Component), (clickComplete, OnClickComplete))
};

}  // namespace meta
