#pragma once

#include <array>

#include "battle/stepping/QuestGame.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/tweens/Tween.h"
#include "foundation/time/SimpleTimer.h"

namespace battle_ui {

class UIHPBarControl;

// The health of one unit. It follows it on the screen, and leaves a second after the last change; that of a
// weak hero stays, and beats when he is about to die.
class UIHPBarItem : public engine::RectComponent {
public:
    // A row for each time that the health is as much as the unit's own.
    static constexpr int32_t rowCount = 3;

    // With what the unit has just lost, or less than 0 for what it has won.
    void Initialize(UIHPBarControl& control, const battle::EntityRef& unit, battle::FP damage);
    void Show(battle::FP share, bool healing);
    void Hide();
    // It is free from now on.
    void Release();

    const battle::EntityRef& GetUnit() const { return entityRef; }

    void OnUpdate() override;
    void OnDestroyed() override { fadeAnimation.Kill(); }

private:
    // The trailing bars as far as the current ones, or on their way there.
    void UpdateRows(bool isTrailing);
    // By side, and the player's own in another one while they are weak.
    void ChooseColor();
    void Beat();
    void HideInTime();
    void Follow();

    std::array<engine::Ref<engine::SceneObject>, rowCount> rows;
    std::array<engine::Ref<engine::Image>, rowCount> redBars, greenBars;
    engine::Ref<engine::CanvasGroup> canvasGroup;
    engine::Color ownColor = engine::white, weakColor = engine::white, enemyColor = engine::white;

    engine::Ref<UIHPBarControl> owner;
    battle::EntityRef entityRef;
    // On the unit's body; none for one without sockets.
    engine::Ref<engine::Transform> target;
    float progress = 0;
    bool isDying = false;
    // Seconds of play since the last beat began.
    float beat = 0;
    engine::Tween fadeAnimation;
    foundation::SimpleTimer hideTimer{1};

    ENGINE_CLASS(UIHPBarItem, (engine::RectComponent),
                 (rows, redBars, greenBars, canvasGroup, ownColor, weakColor, enemyColor))
};

}  // namespace battle_ui
