#pragma once

#include "battle_ui/HubSubscriptions.h"
#include "battle_ui/notices/GameEventNotification.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/layout/LayoutElement.h"
#include "engine/tweens/Sequence.h"
#include "foundation/battle/GlobalEvents.h"

namespace battle_ui {

// Holds one notice in its corner: slides it in, keeps it for a while, fades it out. Pauses with the battle.
class Cell : public engine::RectComponent {
public:
    enum class TypeState { None, Show, Freeze, Hide };

    void Init(const GameNotificationData& data, GameEventNotification& notification);
    // Replaces the data of the notice, and shows it for the time that the new data contain.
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
    // The animation of the current state.
    engine::Sequence sequence;
    HubSubscriptions hub;

    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    INJECTED(globalEvents)

    ENGINE_CLASS(Cell, (engine::RectComponent), (layoutElement, canvasGroup, cellHeight))
};

}  // namespace battle_ui
