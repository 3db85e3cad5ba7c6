/*
 * Fills the parts of a notice from its data, starts the optional countdown and pulses the icons on
 * request. Init stores the data first, because Tint and StartTimer read the stored copy.
 */
#include "battle_ui/notices/GameEventNotification.h"

#include <algorithm>

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(GameEventNotification);

void GameEventNotification::Init(const GameNotificationData& data) {
    notificationData = data;
    text->SetText(data.Text);
    image->SetSprite(data.Sprite.Get());
    Tint(imageBack.Get());
    Tint(back.Get());
    if (timer) StartTimer();
    if (!stateImage) return;
    stateImage->SetSprite(data.Sprite.Get());
    stateImage->SetEnabled(true);
}

void GameEventNotification::Tint(engine::Graphic* graphic) const {
    if (!graphic) return;
    engine::Color color = notificationData.Color;
    // The template's own opacity is kept; only the hue comes from the data.
    color.a = graphic->GetColor().a;
    graphic->SetColor(color);
}

void GameEventNotification::StartTimer() {
    const float time = notificationData.Time;
    timer->GetSceneObject().SetActive(time != 0);
    if (time == 0) return;
    // Subscribed before Init, which raises Updated at once, so the bar starts full. With a time of
    // 8 and 2 seconds left the fill is 0.25; the clamp catches the last, negative update.
    if (cooldown)
        timer->Updated.Set(
            this, [this, time](float left) { cooldown->SetFillAmount(std::clamp(left / time, 0.0f, 1.0f)); });
    timer->Init(time);
}

void GameEventNotification::ShowPortrait(const engine::SceneObject& portrait) {
    engine::SceneObject& shown = engine::Instantiate(&portrait, image);
    shown.GetTransform().SetLocalPosition({0, 0, 0});
    image->SetEnabled(false);
}

void GameEventNotification::AnimationUpdate() {
    pulse.Kill(true);
    pulse = engine::PunchScale(iconsContainer, glm::vec3(0.2f), 0.4f);
}

}  // namespace battle_ui
