#pragma once

#include "meta/map/BaseQuestMapItem.h"
#include "meta/map/MapItemTitle.h"

namespace meta {

// A tower of the campaign: a tap fights for it, or collects its coins.
class QuestMapItem : public BaseQuestMapItem {
public:
    void Initialize(net::Campaign::Tower& tower);
    MapItemTitle& GetTitle() const { return *title; }

    void UpdateData() override;
    void PreparePlayUnlockEvent() override;
    void PlayUnlockEvent() override;
    void CancelPlayUnlockEvent() override;
    // The map has jumped to the next boss.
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
    // How the tower under the flag looks, and all others.
    engine::Ref<engine::Shader> shaderNormal, shaderSimple;
    engine::Ref<engine::Animator> coinAnimator;
    engine::Ref<engine::SceneObject> coinObject;
    engine::Ref<engine::Component> coinCollider;
    engine::Ref<engine::Animator> flagAnimator;
    engine::Ref<engine::SceneObject> nextMark;
    engine::Ref<engine::SceneObject> fxBossFlash;
    engine::Ref<foundation::ClipPreset> goldRewardClip;
    bool prepareUnlock = false;
    // When its coins were taken.
    double gathered = -1;

    ENGINE_CLASS(QuestMapItem, (BaseQuestMapItem),
                 (title, shaderNormal, shaderSimple, coinAnimator, coinObject, coinCollider, flagAnimator,
                  nextMark, fxBossFlash, goldRewardClip))
};

}  // namespace meta
