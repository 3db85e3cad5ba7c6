#pragma once

#include <vector>

#include "battle/stepping/QuestGame.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/text/Text.h"
#include "engine/tweens/Sequence.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/injection/IoCContainer.h"

namespace battle_ui {

// How strong a spell was that has just been cast.
class UINewAbilityView : public engine::RectComponent {
public:
    void Init(const battle::EntityConfig& config);
    // Shows it for a moment; then it is gone.
    void Animate();

private:
    engine::Ref<engine::Text> value;
    // One for each quality.
    std::vector<engine::Ref<engine::SceneObject>> backObjects;
    engine::Ref<engine::CanvasGroup> canvasGroup;
    engine::Sequence tween;

    ENGINE_CLASS(UINewAbilityView, (engine::RectComponent), (value, backObjects, canvasGroup))
};

// The strong spells of a side.
class AbilityDrawer : public engine::RectComponent {
public:
    void Clear();

    void OnStart() override;
    void OnDestroyed() override;

private:
    void OnAbilityUsed(uint8_t side, battle::EntityRef hero);

    int playerIndx = 0;
    engine::Ref<UINewAbilityView> badgeTemplate;

    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    std::shared_ptr<battle::QuestGame> game;
    INJECTED(globalEvents, game)

    ENGINE_CLASS(AbilityDrawer, (engine::RectComponent), (playerIndx, badgeTemplate))
};

}  // namespace battle_ui
