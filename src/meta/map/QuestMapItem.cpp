/*
 * Drives a campaign tower: UpdateData turns the tower's data into flag, shader, stars and coins,
 * and a tap collects the coins, shows the hero or goes on to the base class. Collecting runs from
 * QuestGetReward through TakeCoin to ShowGatherReward, which launches the stars and shows the
 * gold. An unlock has two parts: PreparePlayUnlockEvent freezes the marks, and PlayUnlockEvent or
 * CancelPlayUnlockEvent releases them. Coins and boss flash share fxSequence, so neither starts
 * its own while the other is running.
 */
#include "meta/map/QuestMapItem.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "engine/resources/Resources.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/map/MapExpander.h"
#include "ui/rewards/IChestPanel.h"
#include "widgets/rewards/HeldMoney.h"
#include "widgets/rewards/RewardItemCreator.h"

using net::QuestState;
namespace ObjectExtensions = foundation::ObjectExtensions;

namespace meta {

ENGINE_TYPE(QuestMapItem);

void QuestMapItem::Initialize(net::Campaign::Tower& tower) {
    title->SetText(std::to_string(tower.Index + 1));
    title->ForceHideNumber();
    SetTower(tower);
}

void QuestMapItem::OnDisabled() {
    BaseQuestMapItem::OnDisabled();
    // ShowCoin() ignores coins that are already active, so they must be switched off here to grow
    // again after the tower is enabled.
    ShowCoin(false);
}

void QuestMapItem::UpdateData() {
    const net::Campaign::Tower& tower = *GetTower();
    // The next tower to win is the last one, provided that it is unlocked and has no stars yet.
    const bool isNext = !tower.IsLocked && tower.IsLast() && tower.StarsCount() == 0;
    SetViewMode(!tower.IsLocked);
    IsHeld() ? UpdateHeroAndBosses() : RemoveHeroOrBoss();
    // While an unlock is being prepared, the marks, shaders, stars and coins keep their state;
    // only the view mode and the figures above follow the data.
    if (prepareUnlock) return;
    nextMark->SetActive(isNext);
    // The figure of a hero or boss replaces the flag.
    flag->SetActive(isNext && !IsHeld());
    if (!tower.IsLocked && !IsHeld())
        isNext ? SwitchShaders(shaderSimple.Get(), shaderNormal.Get())
               : SwitchShaders(shaderNormal.Get(), shaderSimple.Get());
    ShowStars(tower.IsLocked ? 0 : tower.StarsCount());
    ShowCoin(!tower.IsLocked && !IsHeld() && tower.quest->state == QuestState::DIG_2);
}

// Changes just the slots that use "from". Slots with some other shader keep it, and a repeated
// call finds nothing left to change.
void QuestMapItem::SwitchShaders(engine::Shader* from, engine::Shader* to) {
    for (const auto& renderer : towerRenderers)
        for (int slot = 0; slot < renderer->GetMaterialCount(); ++slot)
            if (renderer->GetUsedMaterial(slot)->GetShader() == from)
                renderer->GetOwnMaterial(slot).SetShader(*to);
}

void QuestMapItem::OnPointerUpSuccess() {
    // The second tap of a double tap on the coins must not start a battle.
    constexpr double doubleTap = 0.5;
    // Coins collected at 12.0 s block taps until 12.5 s. The initial value of -1 ends the block
    // before the clock starts, so a first tap is not lost.
    if (engine::Engine::Get().time.seconds < gathered + doubleTap) return OnPointerDownCancel();
    const net::Campaign::Tower& tower = *GetTower();
    // A closed tower counts as NONE, so without a hero its tap goes to the base class.
    const QuestState state = tower.IsOpen() ? tower.quest->state : QuestState::NONE;
    if (!tower.HasHero() && state != QuestState::DIG_0 && state != QuestState::DIG_2)
        return BaseQuestMapItem::OnPointerUpSuccess();
    PlayClickSound();
    towerAnimator->Play("Up");
    if (tower.HasHero()) return ShowHero();
    // In DIG_0 the tap ends here, with the sound and the animation but no reward.
    flag->SetActive(false);
    if (state == QuestState::DIG_2) QuestGetReward();
}

void QuestMapItem::ShowCoin(bool isShown) {
    if (!coinObject) return;
    coinCollider->SetEnabled(isShown);
    if (!isShown) {
        coinObject->SetActive(false);
        return StopFX();
    }
    // UpdateData() may run many times while coins lie on the tower; they must not shrink and grow
    // again each time.
    if (coinObject->IsActive()) return;
    coinObject->SetActive(true);
    // Start at a random point, so that the coins of different towers don't turn in step.
    static const int coinRandom = engine::GetNameId("CoinRandom");
    coinAnimator->Set(coinRandom, static_cast<float>(engine::RandomInt(0, 10)) / 10);
    // A boss flash may be using the sequence. The coins then appear without the growing animation.
    if (fxSequence.IsActive()) return;
    constexpr float seconds = 0.35f, betweenCoins = 0.5f, lightSize = 0.35f;
    // Coins appear one after another. If there are many, all but the last four appear at once.
    constexpr int32_t lastTurn = 3;
    // With 10 coins atOnce is 6: indexes 0 to 6 get turn 0, and 7, 8 and 9 get turns 1, 2 and 3,
    // so the last waits 1.5 s. With 3 coins atOnce is 0 and the turns equal the indexes.
    const int32_t atOnce = std::max(net::Account::Instance->campaign->CoinsCount - 1 - lastTurn, 0);
    const int32_t turn = std::clamp(GetTower()->quest->showCoinOrderIndex - atOnce, 0, lastTurn);
    const engine::Ref coin(&coinObject->GetTransform());
    const engine::Ref light(&searchFX->GetTransform());
    coin->SetLocalScale(glm::vec3(0));
    light->SetLocalScale(glm::vec3(0));
    fxSequence = engine::MakeSequence();
    // Let the map arrive first, so that the coins don't grow while it is still scrolling.
    if (map->IsMoving()) fxSequence.AppendInterval(map->GetGotoTime());
    fxSequence.AppendInterval(static_cast<float>(turn) * betweenCoins)
        .Append(engine::TweenScale(coin, 1, seconds))
        .Join(engine::TweenScale(light, lightSize, seconds));
}

void QuestMapItem::QuestGetReward() {
    TakeCoin();
    PlayCoinSound();
    GetTower()->Gather({this, [this] { ShowGatherReward(); }});
    // From here on UpdateData() leaves the coins hidden, and a tap goes to the base class instead
    // of collecting again.
    GetTower()->quest->state = QuestState::NONE;
}

void QuestMapItem::TakeCoin() {
    const glm::vec3 place =
        coinObject ? coinObject->GetTransform().GetPosition() : GetTransform().GetPosition();
    ShowCoin(false);
    // Starts the pause in which OnPointerUpSuccess() ignores taps, even if the tower is out of
    // view and has no effect to play.
    gathered = engine::Engine::Get().time.seconds;
    if (!IsSeen()) return;
    constexpr float seconds = 2;
    const auto* const original =
        engine::Engine::Get().resources.Load<engine::SceneObject>("Prefabs/Fx/TowerCoinsEffect");
    engine::SceneObject& effect = engine::Instantiate(original, map->GetSceneObject().GetParent());
    effect.GetTransform().SetPosition(place);
    engine::Destroy(&effect, seconds);
}

void QuestMapItem::PlayCoinSound() const {
    if (soundPlayer) soundPlayer->Play(goldRewardClip.Get());
}

// Without a reward, a panel or an active tower nothing is shown. If there are stars and an
// animator, the gold stays hidden until the first star launches; otherwise it appears at once.
void QuestMapItem::ShowGatherReward() {
    const auto& reward = GetTower()->quest->reward;
    const auto panel = ObjectExtensions::Find<ui::IChestPanel>();
    if (!reward || !panel || !IsActive()) return;
    const engine::Ref gold(reward->Gold > 0 ? widgets::RewardItemCreator::CreateGold(reward->Gold) : nullptr);
    const auto showGold = [gold] {
        if (!gold) return;
        gold->GetSceneObject().SetActive(true);
        gold->StartAnimation(false, widgets::TypeStartAnimation::ScaleFade, true);
    };
    const int count = static_cast<int>(reward->Stars);
    if (count <= 0 || !rewardAnimator) return showGold();
    if (gold) gold->GetSceneObject().SetActive(false);

    std::vector<glm::vec2> places;
    for (const auto& star : starsOn)
        places.push_back(panel->FindPlaceOver3D(
            map->GetCamera().GetView().WorldToScreen(star->GetTransform().GetPosition())));
    std::vector<widgets::OnceForSure> held;
    // One hold for each star, so that the counter can follow the stars as they land, one by one.
    for (int i = 0; i < count; ++i) held.push_back(widgets::HoldBack(&net::Account::starsController, 1));

    ui::StarsToChestAnimator& stars = engine::Instantiate(rewardAnimator, &panel->GetOver3D());
    stars.GetSceneObject().SetActive(true);
    stars.eventLaunchStar.Set(nullptr, [showGold](int star) {
        if (star == 0) showGold();
    });
    // If the stars are disabled before the first one starts, show the gold here.
    stars.eventComplete.Set(nullptr, [showGold, gold] {
        // Gold that is already active was shown by the first star, and must not start its
        // animation twice.
        if (gold && !gold->GetSceneObject().IsActive()) showGold();
    });
    stars.eventEndStar.Set(nullptr, [held](int star) {
        held[static_cast<size_t>(star)]();
        if (const auto present = ObjectExtensions::Find<ui::IChestPanel>())
            present->PlayStarAppearAnimation();
    });
    const auto findPlace = [places](int star) {
        // Stars beyond the known places start from the last one: with 3 places, stars 3 and 4 both
        // use place 2.
        return places[std::min(static_cast<size_t>(star), places.size() - 1)];
    };
    // The panel is looked up at each call because it may disappear during the flight; the stars
    // then keep heading for its last known point.
    const auto findTarget = [last = glm::vec2(0)]() mutable {
        if (const auto present = ObjectExtensions::Find<ui::IChestPanel>())
            last = present->GetStarScreenPoint();
        return last;
    };
    stars.Initialize(findPlace, count, findTarget, places[places.size() / 2], false);
}

void QuestMapItem::PreparePlayUnlockEvent() {
    flag->SetActive(false);
    nextMark->SetActive(false);
    prepareUnlock = true;
}

void QuestMapItem::PlayUnlockEvent() {
    // This must come first: it ends the freeze and lets UpdateData() decide whether the flag is
    // active, which the next line tests.
    CancelPlayUnlockEvent();
    if (!flagAnimator || GetTower()->StarsCount() > 0 || !flag->IsActive()) return;
    flagAnimator->Play("SpawnGoldArrow");
    if (soundPlayer) soundPlayer->Play(highlightClip.Get());
}

void QuestMapItem::CancelPlayUnlockEvent() {
    // Cleared before the update, which would otherwise return early and leave the marks hidden.
    prepareUnlock = false;
    UpdateData();
}

void QuestMapItem::ShowBossFX() {
    if (fxSequence.IsActive() || !fxBossFlash) return;
    fxSequence = engine::MakeSequence();
    fxSequence.AppendInterval(map->GetGotoTime()).AppendCallback(this, [this] {
        // Switching the effect off and on restarts it if it is still active from an earlier call.
        fxBossFlash->SetActive(false);
        fxBossFlash->SetActive(true);
    });
}

}  // namespace meta
