#pragma once

#include "battle_ui/HubSubscriptions.h"
#include "battle_ui/notices/GameEventNotification.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/layout/LayoutElement.h"
#include "engine/tweens/Sequence.h"
#include "foundation/battle/GlobalEvents.h"

namespace battle_ui {

// The place of one notice in its corner: it slides in, stays, and goes. It stands still while the battle
// does.
class Cell : public engine::RectComponent {
public:
    enum class TypeState { None, Show, Freeze, Hide };

    void Init(const GameNotificationData& data, GameEventNotification& notification);
    // Tells something else, and stays as long as that needs.
    void UpdateCell(const GameNotificationData& data);
    void Complete();
    void Pause(bool paused);
    bool IsActive() const { return State == TypeState::Show || State == TypeState::Freeze; }
    GameEventNotification* GetItem() const { return item.Get(); }

    engine::Event<Cell&> CompletedCell;

    NotificationType Type{};
    std::optional<battle::GlobalAbilityEnum> Ability;
    std::string Id;
    TypeState State = TypeState::None;

    void OnCreated() override { foundation::ObjectExtensions::Inject(*this); }
    void OnEnabled() override;
    void OnDisabled() override { hub.Clear(); }
    void OnDestroyed() override;

private:
    void Show(float freeze);
    void Freeze(float seconds);
    void Hide();
    void Enter(TypeState state, const engine::Sequence& next);
    void End();

    engine::Ref<engine::LayoutElement> layoutElement;
    engine::Ref<engine::CanvasGroup> canvasGroup;
    float cellHeight = 156;
    bool isLeft = true;
    engine::Ref<GameEventNotification> item;
    // Of the present state.
    engine::Sequence sequence;
    HubSubscriptions hub;

    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    INJECTED(globalEvents)

    ENGINE_CLASS(Cell, (engine::RectComponent), (layoutElement, canvasGroup, cellHeight))
};

}  // namespace battle_ui
