#pragma once

#include <array>

#include "battle/stepping/QuestGame.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/tweens/Tween.h"
#include "foundation/time/SimpleTimer.h"

namespace battle_ui {

class UIHPBarControl;

// The health bar of a unit. It follows the unit on the screen, and hides a second after the last change. The
// bar of a weak hero stays, and pulsates when the hero is about to die.
class UIHPBarItem : public engine::RectComponent {
public:
    // A unit can have up to 300% of its maximum health. Each row shows 100%.
    static constexpr int32_t rowCount = 3;

    // The damage is what the unit has just lost, or negative if it was healed.
    void Initialize(UIHPBarControl& control, const battle::EntityRef& unit, battle::FP damage);
    void Show(battle::FP share, bool healing);
    void Hide();
    // Hides the bar immediately, and makes it free for another unit.
    void Release();

    const battle::EntityRef& GetUnit() const { return entityRef; }

    void OnUpdate() override;
    void OnDestroyed() override { fadeAnimation.Kill(); }

private:
    // With isTrailing, the red bars lag behind the green ones for one frame after a change.
    void UpdateRows(bool isTrailing);
    // Chooses between the colours of enemies, of the player's units, and of those that are weak.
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
    // The socket on the unit's body above which the bar is shown. Null if the body has none.
    engine::Ref<engine::Transform> target;
    float progress = 0;
    bool isDying = false;
    // Seconds of play since the last pulse began.
    float beat = 0;
    engine::Tween fadeAnimation;
    foundation::SimpleTimer hideTimer{1};

    ENGINE_CLASS(UIHPBarItem, (engine::RectComponent),
                 (rows, redBars, greenBars, canvasGroup, ownColor, weakColor, enemyColor))
};

}  // namespace battle_ui
