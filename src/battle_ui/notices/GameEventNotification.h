#pragma once

#include "battle_ui/notices/GameNotificationData.h"
#include "battle_ui/notices/UIMilisecondsTimer.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/RectComponent.h"
#include "engine/tweens/Tween.h"

namespace battle_ui {

// The content of a notice. Each type of notice has its own template, so parts that it doesn't need are null.
class GameEventNotification : public engine::RectComponent {
public:
    void Init(const GameNotificationData& data);
    // Lets the icons pulsate.
    void AnimationUpdate();
    const GameNotificationData& GetData() const { return notificationData; }
    // The seconds that are left of the countdown, or 0 if there is none.
    float GetTimeLeft() const { return timer ? timer->Current() : 0; }
    // Shows a portrait instead of the icon.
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
