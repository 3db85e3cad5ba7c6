/*
 * Draws a map tower from one net::Campaign::Tower and turns taps on it into battles. SetTower
 * stores the tower, and while the item is active, Bind subscribes the virtual UpdateData to the
 * tower's eventUpdated; OnDisabled ends this again. A tap takes three steps: the press plays
 * "Down", a successful release sets isClickSuccess and plays "Up", and CompleteTouchUp then
 * decides whether OnClick runs. SetPicture has to come before UpdateHeroAndBosses, because
 * PlaceBoss scales a boss by the stored towerSize.
 */
#include "meta/map/BaseQuestMapItem.h"

#include "base/text/EnumNames.h"
#include "battle/characters/Hero.h"
#include "engine/graphics/Sprite.h"
#include "engine/scene/SpriteRenderer.h"
#include "engine/types/DefineType.h"
#include "foundation/settings/ApplicationSettings.h"
#include "meta/heroes/UIUpgradeControl.h"
#include "meta/map/MapBattles.h"
#include "meta/map/MapExpander.h"
#include "meta/map/MapFigures.h"
#include "net/account/Account.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/dialogs/UIControlStack.h"

using net::QuestState;

namespace meta {

ENGINE_TYPE(BaseQuestMapItem);
ENGINE_TYPE(MapTowerHelper);

void BaseQuestMapItem::SetTower(net::Campaign::Tower& value) {
    tower = &value;
    // An inactive item only remembers the tower. OnEnabled subscribes and refreshes it later.
    if (!IsActive()) return;
    Bind();
    UpdateData();
}

void BaseQuestMapItem::SetPicture(engine::Sprite& picture, float size) {
    towerSize = size;
    engine::WorldRenderer& renderer = *towerRenderers.front();
    // The factor applies to the current scale, so calls add up: 1.5 and then 2 make the tower
    // three times as large.
    renderer.GetTransform().SetLocalScale(renderer.GetTransform().GetLocalScale() * size);
    renderer.GetSceneObject().FindComponent<engine::ISpriteHolder>()->SetSprite(&picture);
    if (!roof) return;
    // The distance in pixels from the pivot to the top of the visible picture. With margin 10,
    // visible height 180, full height 200 and pivot 0.5 it is 10 + 180 - 100 = 90.
    const float height =
        picture.margin.y + picture.textureRect.height - picture.pivot.y * picture.rect.height;
    const float scale = renderer.GetTransform().GetLocalScale().y / picture.pixelsPerUnit;
    roof->SetLocalPosition({0, height * scale, 0});
}

void BaseQuestMapItem::Bind() {
    // The tower is tested first, so binded stays false without one and a later SetTower can still
    // subscribe. Further calls do nothing, which prevents double subscriptions.
    if (tower && !std::exchange(binded, true)) tower->eventUpdated.Add<&BaseQuestMapItem::UpdateData>(this);
}

void BaseQuestMapItem::OnEnabled() {
    Bind();
    // Catches up on changes that were missed while the item was unsubscribed.
    if (tower) UpdateData();
}

void BaseQuestMapItem::OnDisabled() {
    BaseMapItem::OnDisabled();
    // Bind sets the flag only when there is a tower, so the pointer can't be null here.
    if (std::exchange(binded, false)) tower->eventUpdated.Remove<&BaseQuestMapItem::UpdateData>(this);
    engine::Destroy(highlightEffect);
}

void BaseQuestMapItem::OnPointerDown(engine::PointerEvent& event) {
    BaseMapItem::OnPointerDown(event);
    // Drops an earlier tap whose animation hasn't ended yet, so that it can't take effect during
    // this press.
    isClickSuccess = false;
    towerAnimator->Play("Down");
}

void BaseQuestMapItem::OnPointerDownCancel() { towerAnimator->Play("Up"); }

void BaseQuestMapItem::OnPointerUpSuccess() {
    PlayClickSound();
    isClickSuccess = true;
    towerAnimator->Play("Up");
}

// Ignores the tap if the tutorial has begun to point elsewhere, because its hand would lie over the battle.
void BaseQuestMapItem::CompleteTouchUp() {
    const bool isLocked = ui::UIControlStack::GetActive()->IsInterfaceLocked() && !eventClick;
    // The flag is cleared even if the interface is locked, so a blocked tap is lost and not
    // carried out later.
    if (std::exchange(isClickSuccess, false) && !isLocked) OnClick();
}

void BaseQuestMapItem::OnClick() {
    if (!tower->IsOpen()) return;
    map->CancelMoving();
    if (tower->IsLocked) {
        ui::FlowTooltip::ShowHint(ui::FlowTooltip::QUEST_STARS);
        return;
    }
    // In these two states a tap still stops the map, but neither raises eventClick nor starts a
    // battle.
    if (tower->quest->state == QuestState::DIG_0 || tower->quest->state == QuestState::DIG_2) return;
    eventClick();
    if (foundation::ApplicationSettings::IsDebugQuestComplete.Value())
        return MapBattles::WinWithoutBattle(*tower);
    MapBattles::Start(battle::GameType::campaign, tower->quest->id, tower->Name(), tower->Title());
}

void BaseQuestMapItem::SetViewMode(bool isOn) {
    static const int offOn = engine::GetNameId("_OffOn");
    for (const auto& renderer : towerRenderers)
        for (int slot = 0; slot < renderer->GetMaterialCount(); ++slot)
            renderer->GetOwnMaterial(slot).SetFloat(offOn, isOn ? 1 : 0);
}

// Both lists are read with the same index, so starsOff needs at least as many entries as starsOn.
// Of three stars, a count of 2 lights the first two and shows the third as unlit; a count of 0
// hides both rows.
void BaseQuestMapItem::ShowStars(int count) {
    for (size_t i = 0; i < starsOn.size(); ++i) {
        const bool isLit = static_cast<int>(i) < count;
        starsOn[i]->SetActive(isLit);
        starsOff[i]->SetActive(count > 0 && !isLit);
    }
}

bool BaseQuestMapItem::IsHeld() const {
    return tower->StarsCount() == 0 && (tower->HasHero() || tower->HasBoss());
}

namespace {

// A hero takes precedence over a boss. An empty name means that the tower shows no figure.
std::string FindFigure(const net::Campaign::Tower& tower) {
    if (tower.HasHero()) return std::string(base::EnumName(tower.LockedHero->heroType));
    return tower.HasBoss() ? tower.Boss->name : "";
}

}  // namespace

void BaseQuestMapItem::UpdateHeroAndBosses() {
    const std::string name = FindFigure(*tower);
    // A figure with the right name stays, so repeated updates don't build it anew.
    if (name.empty() || (currentHeroObject && currentHeroObject->name != name)) RemoveHeroOrBoss();
    if (name.empty()) return;
    if (!currentHeroObject) {
        currentHeroObject = &MakeMapFigure(name, heroContainer);
        if (!tower->HasHero()) PlaceBoss();
        bossCollider->SetEnabled(true);
    }
    // Runs for a kept figure too, because the lock can change while the figure stays the same.
    for (auto* const animator :
         currentHeroObject->FindComponentsBelow<engine::Animator>(engine::Look::InactiveToo))
        animator->SetEnabled(!tower->IsLocked);
}

// Places a boss beside the tower, in proportion to it, and makes all of the boss react to taps. At the right
// edge of the map, bosses stand on the left of their towers.
void BaseQuestMapItem::PlaceBoss() {
    // In the map's own units. Buttons cover the map beyond this distance from its middle.
    constexpr float edge = 0.35f, leastDistance = 0.07f;
    constexpr float share = 0.252f;  // the scale of a boss whose tower has the size 1
    const auto& renderer =
        *currentHeroObject->FindComponentBelow<engine::SpriteRenderer>(engine::Look::InactiveToo);
    const engine::Sprite& picture = *renderer.GetSprite();
    const float scale = renderer.GetTransform().GetLocalScale().x / picture.pixelsPerUnit;
    const glm::vec2 size = picture.textureRect.GetSize() * scale;
    // The lower left corner of the visible picture, relative to the pivot. With margin 10, pivot
    // 0.5, full size 200 and scale 0.01 it is -0.9; a visible size of 1.8 then puts the center of
    // the collider at 0.
    const glm::vec2 low = (glm::vec2(picture.margin) - picture.pivot * picture.rect.GetSize()) * scale;
    bossCollider->center = {low + size / 2.0f, 0};
    bossCollider->size = {size, bossCollider->size.z};

    engine::Transform& stand = heroContainer->GetTransform();
    glm::vec3 place = stand.GetLocalPosition();
    stand.SetLocalScale(glm::vec3(share * towerSize));
    // For a width of 0.8 and tower size 1, half is about 0.101 and away about 0.081. A tower at x
    // = 0.1 reaches 0.28 and has its boss on the right; one at 0.2 would reach 0.38, beyond the
    // edge, so its boss goes left.
    const float half = size.x / 2 * share * towerSize, away = std::max(leastDistance, 0.8f * half);
    place.x = GetTransform().GetLocalPosition().x + away + half > edge ? -away : away;
    stand.SetLocalPosition(place);
}

void BaseQuestMapItem::RemoveHeroOrBoss() {
    if (!currentHeroObject) return;
    // Destroyed at once, since UpdateHeroAndBosses may make the next figure within the same call.
    engine::DestroyNow(std::exchange(currentHeroObject, {}));
    bossCollider->SetEnabled(false);
}

void BaseQuestMapItem::ShowHero() { UIUpgradeControl::Open(tower->LockedHero); }

void BaseQuestMapItem::ShowHighlight() {
    if (highlightEffectTemplate && effectsContainer)
        highlightEffect = &engine::Instantiate(highlightEffectTemplate, effectsContainer);
}

}  // namespace meta
