#pragma once

#include "meta/map/BaseQuestMapItem.h"
#include "meta/map/MapHints.h"

namespace meta {

// A challenge beside the road. A tap shows which heroes it requires before the battle begins.
class QuestChallengeMapItem : public BaseQuestMapItem {
public:
    void Initialize(net::Campaign::Tower& tower) { SetTower(tower); }

    void UpdateData() override;
    void PreparePlayUnlockEvent() override;
    void PlayUnlockEvent() override;
    void CancelPlayUnlockEvent() override { UpdateData(); }

    void OnUpdate() override;

protected:
    void OnPointerUpSuccess() override;
    void OnClick() override;

private:
    void PlaceGem();

    engine::Ref<engine::SceneObject> gemObject;
    MapHints hints;
    engine::Ref<widgets::SimpleHint> hint;

    ENGINE_CLASS(QuestChallengeMapItem, (BaseQuestMapItem), (gemObject, hints))
};

}  // namespace meta
