/*
 * Keeps a pool of health bars and assigns them to units as battle events arrive. Requests go
 * through ShowHP, which filters out dead units and bosses and may wait, and then through
 * ShowHpBarAction, which finds or fetches a bar and updates it. The bars run themselves
 * afterwards, and call back to be placed on the screen and to be released.
 */
#include "battle_ui/displays/UIHPBarControl.h"

#include <algorithm>

#include "engine/canvas/Canvas.h"
#include "engine/routines/Routines.h"
#include "engine/types/DefineType.h"
#include "ui/controls/RectUtils.h"

using battle::EntityRef;
using battle::FP;

namespace battle_ui {

ENGINE_TYPE(UIHPBarControl);

void UIHPBarControl::OnEnabled() {
    UIControl::OnEnabled();
    hub.Add<&UIHPBarControl::HandleCharacterDamaged>(globalEvents->CharacterDamaged, this);
    hub.Add<&UIHPBarControl::OnCharacterDead>(globalEvents->CharacterDead, this);
    hub.Add<&UIHPBarControl::MissClick>(globalEvents->missClick, this);
    hub.Add<&UIHPBarControl::ShowWeakHeroes>(globalEvents->GameRestored, this);
    // The bars read the game on their updates, so they are let go before it is destroyed.
    hub.Add<&UIHPBarControl::Clear>(globalEvents->gameWillBeDestroyed, this);
}

void UIHPBarControl::OnDisabled() {
    hub.Clear();
    UIControl::OnDisabled();
}

void UIHPBarControl::HandleCharacterDamaged(battle::DamageBlock damage) {
    // The bar of a weak unit is delayed, so that it doesn't flash up if the unit dies soon.
    constexpr float delay = 0.5f;
    ShowHP(damage.targetRef, damage.GrabAll(), damage.Healing(), delay);
}

void UIHPBarControl::OnCharacterDead(EntityRef unit) { Hide(unit); }

void UIHPBarControl::MissClick() {
    // With zero damage, a new bar starts at the present health and no loss is animated.
    for (const EntityRef& hero : game->CurrentFrame->Heroes) ShowHP(hero, 0, false, 0);
}

void UIHPBarControl::ShowWeakHeroes() {
    battle::GameFrame& frame = *game->CurrentFrame;
    for (const EntityRef& unit : frame.CurrentEntities) {
        const auto config = frame.GetConfig(unit);
        if (config && battle::HeroUtils::IsHero(*config) &&
            !frame.GetGameEntity(unit)->HealthComponent.IsGreaterHalfHp())
            ShowHP(unit, 0, false, 0);
    }
}

void UIHPBarControl::Clear() {
    // Released bars stay in the list, where Fetch can find them again.
    for (const auto& item : allItems) item->Release();
}

void UIHPBarControl::ShowHP(const EntityRef& unit, FP damage, bool healing, float delay) {
    const auto config = game->CurrentFrame->GetConfig(unit);
    if (!config) return;
    const auto& health = game->CurrentFrame->GetGameEntity(unit)->HealthComponent;
    if (health.IsDead()) return Hide(unit);
    if (config->IsBoss()) return;
    // Units above half health get their bar at once. The others go through the routine, even with
    // a delay of zero.
    if (health.IsGreaterHalfHp()) return ShowHpBarAction(unit, damage, healing);
    // The unit is captured by value, because the wait outlasts the reference passed in.
    engine::StartRoutine(*this, [this, unit, damage, healing, delay]() -> engine::Routine {
        co_await engine::Seconds(delay);
        if (game->IsValid) ShowHpBarAction(unit, damage, healing);
    });
}

void UIHPBarControl::ShowHpBarAction(const EntityRef& unit, FP damage, bool healing) {
    // The unit may have gone or died during the delay, so it is looked up again and its present
    // health is used.
    if (!game->CurrentFrame->GetConfig(unit)) return;
    const FP share = game->CurrentFrame->GetGameEntity(unit)->HealthComponent.GetHpNormalized();
    if (share == 0) return Hide(unit);
    UIHPBarItem* item = Find(unit);
    if (!item) {
        item = &Fetch();
        // The damage matters just for a new bar, which has to start from the health before the
        // hit. An existing bar already shows it.
        item->Initialize(*this, unit, damage);
    }
    item->Show(share, healing);
}

void UIHPBarControl::Hide(const EntityRef& unit) {
    if (UIHPBarItem* const item = Find(unit)) item->Hide();
}

UIHPBarItem* UIHPBarControl::Find(const EntityRef& unit) const {
    const auto found = std::ranges::find(allItems, unit, [](const auto& item) { return item->GetUnit(); });
    return found == allItems.end() ? nullptr : found->Get();
}

UIHPBarItem& UIHPBarControl::Fetch() {
    // An empty reference is what Release leaves in a bar, so this search finds a free one. A new
    // bar is created when none is free, and the list grows to the largest number needed at once.
    if (UIHPBarItem* const free = Find({})) return *free;
    return *allItems.emplace_back(&engine::Instantiate(itemTemplate, this));
}

void UIHPBarControl::Place(UIHPBarItem& item, const glm::vec3& place) const {
    const glm::vec2 point = cameraManager->GetScreenPoint(place);
    const auto* canvas = GetSceneObject().FindComponentAbove<engine::Canvas>();
    // The conversion takes a rectangle, so the screen point is passed as one without size and its
    // corner is used.
    const engine::Rect local =
        ui::RectUtils::ScreenRect2LocalRect(GetRect(), {point.x, point.y, 0, 0}, canvas->GetWorldCamera());
    item.GetRect().SetLocalPosition({local.x, local.y, 0});
}

}  // namespace battle_ui
