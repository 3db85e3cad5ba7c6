#pragma once

#include "battle_ui/notices/GameNotificationData.h"
#include "battle_ui/notices/UIMilisecondsTimer.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/RectComponent.h"
#include "engine/tweens/Tween.h"

namespace battle_ui {

// What is seen of a notice. Its template has only the parts that its kind needs.
class GameEventNotification : public engine::RectComponent {
public:
    void Init(const GameNotificationData& data);
    // Its icons pulse.
    void AnimationUpdate();
    const GameNotificationData& GetData() const { return notificationData; }
    // What is left of its countdown.
    float GetTimeLeft() const { return timer ? timer->Current() : 0; }
    // A portrait in the place of the icon.
    void ShowPortrait(const engine::SceneObject& portrait);

private:
    void StartTimer();
    void Tint(engine::Graphic* back) const;

    engine::Ref<engine::Text> text;
    engine::Ref<engine::Image> imageBack, back, image, stateImage, cooldown;
    engine::Ref<UIMilisecondsTimer> timer;
    engine::Ref<engine::RectTransform> iconsContainer;
    GameNotificationData notificationData;
    engine::Tween pulse;

    ENGINE_CLASS(GameEventNotification, (engine::RectComponent),
                 (text, imageBack, back, image, stateImage, cooldown, timer, iconsContainer))
};

}  // namespace battle_ui
