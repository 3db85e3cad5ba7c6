/*
 * Runs the balloon from its bonus to its departure. UpdateData stores a copy of the bonus and
 * shows the object, and a successful tap opens UIBaloonScreen for it through PlayBonus. FlyAway
 * starts the last animation and sets isFlyAway, which makes the item ignore presses and releases
 * until FlyAwayDone destroys it.
 */
#include "meta/map/BonusMapItem.h"

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "meta/map/MapExpander.h"
#include "meta/map/UIBaloonScreen.h"
#include "ui/dialogs/UIControlStack.h"

namespace meta {

ENGINE_TYPE(BonusMapItem);

void BonusMapItem::OnCreated() { baloonAnimator->keepsState = true; }

void BonusMapItem::OnEnabled() {
    // Disabling during a press can leave the body shrunken, so it starts again at full size.
    tween.Kill();
    bodyTransform->SetLocalScale(glm::vec3(1));
}

void BonusMapItem::OnDisabled() {
    BaseMapItem::OnDisabled();
    tween.Kill();
}

void BonusMapItem::UpdateData(const net::BonusesManager::Bonus& value) {
    bonus = value;
    GetSceneObject().SetActive(true);
}

void BonusMapItem::Resize(float scale) {
    constexpr float seconds = 0.175f;
    // Ends the running tween first, otherwise a quick release would have two tweens working on the
    // same scale.
    tween.Kill();
    tween = engine::TweenScale(bodyTransform, scale, seconds).SetEase(engine::Ease::InOutCubic);
}

void BonusMapItem::OnPointerDown(engine::PointerEvent& event) {
    if (isFlyAway) return;
    BaseMapItem::OnPointerDown(event);
    Resize(0.97f);
}

void BonusMapItem::OnPointerUp(engine::PointerEvent& event) {
    if (isFlyAway) return;
    BaseMapItem::OnPointerUp(event);
    Resize(1);
}

void BonusMapItem::OnPointerUpSuccess() {
    map->CancelMoving();
    PlayClickSound();
    PlayBonus();
}

void BonusMapItem::PlayBonus() {
    eventClick();
    if (!bonus) return;
    // The screen receives a pointer into this item, not a copy.
    ui::UIControlStack::GetActive()->Show<UIBaloonScreen>(
        ui::DialogMode::FullscreenTransparent, [this](UIBaloonScreen& screen) { screen.Init(&*bonus); });
}

void BonusMapItem::FlyAway() {
    isFlyAway = true;
    const bool isRight = GetTransform().GetPosition().x > map->GetTransform().GetPosition().x;
    baloonAnimator->Set(engine::GetNameId("FlyAway"), isRight ? 1 : 2);
}

void BonusMapItem::FlyAwayDone() { engine::Destroy(&GetSceneObject()); }

}  // namespace meta
