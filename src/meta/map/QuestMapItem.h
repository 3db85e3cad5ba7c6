#pragma once

#include "meta/map/BaseQuestMapItem.h"
#include "meta/map/MapItemTitle.h"

namespace meta {

// A tower of the campaign. A tap starts its battle or collects its coins.
class QuestMapItem : public BaseQuestMapItem {
public:
    void Initialize(net::Campaign::Tower& tower);
    MapItemTitle& GetTitle() const { return *title; }

    void UpdateData() override;
    void PreparePlayUnlockEvent() override;
    void PlayUnlockEvent() override;
    void CancelPlayUnlockEvent() override;
    // Removes the coins from the tower, with an effect if the tower is in view.
    void TakeCoin();
    void PlayCoinSound() const;
    // Plays the effect of a boss after the time that the map needs to scroll to the tower.
    void ShowBossFX();

    void OnDisabled() override;

protected:
    void OnPointerUpSuccess() override;

private:
    void ShowCoin(bool isShown);
    void QuestGetReward();
    void ShowGatherReward();
    void SwitchShaders(engine::Shader* from, engine::Shader* to);

    engine::Ref<MapItemTitle> title;
    // shaderNormal draws the next tower to be won, shaderSimple all others.
    engine::Ref<engine::Shader> shaderNormal, shaderSimple;
    engine::Ref<engine::Animator> coinAnimator;
    engine::Ref<engine::SceneObject> coinObject;
    engine::Ref<engine::Component> coinCollider;
    engine::Ref<engine::Animator> flagAnimator;
    engine::Ref<engine::SceneObject> nextMark;
    engine::Ref<engine::SceneObject> fxBossFlash;
    engine::Ref<foundation::ClipPreset> goldRewardClip;
    bool prepareUnlock = false;
    // The time at which the player last collected its coins.
    double gathered = -1;

    ENGINE_CLASS(QuestMapItem, (BaseQuestMapItem),
                 (title, shaderNormal, shaderSimple, coinAnimator, coinObject, coinCollider, flagAnimator,
                  nextMark, fxBossFlash, goldRewardClip))
};

}  // namespace meta
