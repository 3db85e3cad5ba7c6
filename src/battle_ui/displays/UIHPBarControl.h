#pragma once

#include <vector>

#include "battle_ui/HubSubscriptions.h"
#include "battle_ui/displays/UIHPBarItem.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/injection/IoCContainer.h"
#include "presentation/camera/VirtualCameraManager.h"
#include "ui/controls/UIControl.h"

namespace battle_ui {

// Shows the health of units that were hurt or healed. Bosses have a bar of their own.
class UIHPBarControl : public ui::UIControl {
public:
    void ShowHP(const battle::EntityRef& unit, battle::FP damage, bool healing, float delay);
    void HandleCharacterDamaged(battle::DamageBlock damage);
    void OnCharacterDead(battle::EntityRef unit);
    // Called when a tap hits no hero. Shows the health of the whole squad.
    void MissClick();
    // Shows the bars that a restored battle lacks: weak heroes keep theirs without being hit.
    void ShowWeakHeroes();
    // Hides all bars immediately.
    void Clear();

    // UIHPBarItem calls these three.
    battle::QuestGame& GetGame() const { return *game; }
    void Unregister(UIHPBarItem& item) { item.Release(); }
    void Place(UIHPBarItem& item, const glm::vec3& place) const;

    void OnCreated() override { foundation::ObjectExtensions::Inject(*this); }
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void ShowHpBarAction(const battle::EntityRef& unit, battle::FP damage, bool healing);
    void Hide(const battle::EntityRef& unit);
    UIHPBarItem* Find(const battle::EntityRef& unit) const;
    UIHPBarItem& Fetch();

    engine::Ref<UIHPBarItem> itemTemplate;
    // Each unit has at most one health bar. Bars without a unit are reused.
    std::vector<engine::Ref<UIHPBarItem>> allItems;
    HubSubscriptions hub;

    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    std::shared_ptr<battle::QuestGame> game;
    std::shared_ptr<presentation::VirtualCameraManager> cameraManager;
    INJECTED(globalEvents, game, cameraManager)

    ENGINE_CLASS(UIHPBarControl, (ui::UIControl), (itemTemplate))
};

}  // namespace battle_ui
