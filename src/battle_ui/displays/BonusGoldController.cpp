/*
 * Shows the gold earned in a battle and lets coins fly from burst objects to the counter. A burst
 * waits in coinsData until the squad is near or the wait is over, then its particles are replaced
 * by UI coins, and each coin adds its share on arrival. Two totals are kept: countedGold includes
 * gold as soon as it is reported, currentGold only once it may be displayed. The difference is
 * gold still waiting or in flight. Tweens in sequences and coins in coins are tracked so that they
 * can be paused and cleaned up.
 */
#include "battle_ui/displays/BonusGoldController.h"

#include <algorithm>

#include "engine/input/ScreenPoints.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "presentation/Vectors.h"

using engine::Ease;

namespace battle_ui {

ENGINE_TYPE(BonusGoldController);

namespace {

// After this many seconds a burst is collected even if the squad hasn't come near.
constexpr float longestWait = 3;
constexpr float nearDistance = 5;  // how far ahead of the squad coins are collected, in world units
constexpr float waitBeforeParticlesMoving = 1.2f;
constexpr float waitBetweenParticles = 0.1f;
constexpr float particlesMovingTime = 0.85f;
constexpr float scaleFrom = 0.4f, scaleTo = 1.35f;
constexpr float pulseStep = 1.0f / 15;
// Shorter than a full pulse, which takes three steps or 0.2 seconds.
constexpr float pulseThreshold = 0.0533f;
constexpr float flashTime = 1;
constexpr double soundPause = 0.1;

}  // namespace

void BonusGoldController::OnCreated() {
    canvas = GetSceneObject().FindComponentAbove<engine::Canvas>();
    foundation::ObjectExtensions::Inject(*this);
    goldAmountSystem = game->GetSystem<battle::IGoldAmountSystem>();
    hub.Add<&BonusGoldController::OnBurst>(globalEvents->IncreaseGoldFromObject, this);
    hub.Add<&BonusGoldController::OnGoldChanged>(globalEvents->GoldChanged, this);
    hub.Add<&BonusGoldController::OnRestored>(globalEvents->GameRestored, this);
    hub.Add<&BonusGoldController::OnPause>(globalEvents->GamePaused, this);
    intAnimatedCounter->eventUpdate.Add<&BonusGoldController::ShowNumber>(this);
    maxRealGold = networkBroker->GetGoldBonusLevel();
    // Comes after maxRealGold is set, because SetValue() depends on it.
    SetValue(0, false);
}

void BonusGoldController::OnDestroyed() {
    hub.Clear();
    // The tweens call back into this object, so they have to end with it. The coins are created
    // under the canvas, not under this control, and need to be destroyed separately.
    sequence.Kill();
    for (const engine::Tween& flight : sequences) flight.Kill();
    for (const auto& coin : coins) engine::Destroy(&coin->GetSceneObject());
    UIControl::OnDestroyed();
}

void BonusGoldController::ShowNumber() {
    goldText->SetText(std::to_string(intAnimatedCounter->GetCurrentValue()));
}

void BonusGoldController::SetValue(int64_t gold, bool animated) {
    // The battle's gold becomes a share of maxRealGold, rounded down. With 250 to earn, 33 percent
    // shows 33 * 250 / 100 = 82. From 100 percent on, the full 250 is shown.
    const int32_t percent = GoldProgressPercent(static_cast<int32_t>(gold), 100);
    // In replays of old levels maxRealGold is unknown, so the counter shows the gold of the battle itself.
    const int64_t paid = maxRealGold == 0 ? gold : percent > 99 ? maxRealGold : percent * maxRealGold / 100;
    intAnimatedCounter->SetCorrectValue(paid, animated);
}

void BonusGoldController::AddCoins(int32_t coinsAmount) {
    currentGold += coinsAmount;
    SetValue(currentGold, true);
}

void BonusGoldController::OnRestored() {
    // Both totals take the restored amount, so the next GoldChanged event adds only what is new.
    currentGold = countedGold = GetGoldAmount();
    SetValue(currentGold, false);
}

// ---- Coins that wait for the squad.

void BonusGoldController::OnBurst(foundation::CoinData burst) {
    // Counted now, although the coins arrive later. Otherwise OnGoldChanged() would add the same
    // gold a second time. This relies on the burst being reported before the new total.
    countedGold += burst.Gold;
    // If effects are switched off, no coins can fly. Add the gold immediately.
    if (!burst.Fx) return AddCoins(burst.Gold);
    if (burst.Gold != 0) coinsData.push_back({burst.Fx, burst.Gold, burst.CurrentTime});
}

// Chests that the squad has passed count as well, although they never burst.
void BonusGoldController::OnGoldChanged(battle::EntityRef, int64_t, int64_t goldAmount, int32_t) {
    // If 60 is counted and the new total is 75, the missing 15 is added without coins. If a burst
    // has already covered the change, nothing is missing.
    const int64_t missing = goldAmount - countedGold;
    if (missing <= 0) return;
    countedGold = goldAmount;
    AddCoins(static_cast<int32_t>(missing));
}

bool BonusGoldController::IsNear(const Burst& burst) const {
    // A burst whose effect is gone counts as near, so its gold isn't held back. With the squad at
    // z = 20, effects up to z = 25 are near.
    return !burst.fx || burst.fx->GetTransform().GetPosition().z <=
                            presentation::ToVector(game->CurrentFrame->SquadPosition()).z + nearDistance;
}

void BonusGoldController::OnUpdate() {
    if (game->IsPaused() || !game->GamePlaying) return;
    // Runs backwards, because erase() moves the later entries down.
    for (size_t i = coinsData.size(); i-- > 0;) {
        Burst& burst = coinsData[i];
        // The time only grows while the burst is out of reach.
        if (!IsNear(burst) && (burst.currentTime += engine::Engine::Get().time.frame) < longestWait) continue;
        StartCoinAnimation(burst);
        coinsData.erase(coinsData.begin() + static_cast<ptrdiff_t>(i));
    }
}

void BonusGoldController::StartCoinAnimation(const Burst& burst) {
    // The lambda copies the burst, since its entry in coinsData is erased right after this call.
    Keep(engine::CallLater(this, waitBeforeParticlesMoving, [this, burst] { AddSequenceOfCoins(burst); }));
}

void BonusGoldController::AddSequenceOfCoins(const Burst& burst) {
    std::vector<glm::vec3> places;
    if (burst.fx)
        for (const engine::Particle& particle : burst.fx->GetCoins()->GetParticles())
            places.push_back(burst.fx->GetCoins()->ToWorld(particle.position));
    // Without particles nothing can fly, so the gold is added at once and isn't lost.
    if (places.empty()) return AddCoins(burst.gold);
    // The positions have to be read before the effect is stopped.
    fxSystem->StopImmediately(burst.fx.Get());

    const auto count = static_cast<int32_t>(places.size());
    const engine::Sequence flights = engine::MakeSequence();
    for (int32_t i = 0; i < count; i++) {
        // The last coin carries the remainder: 17 gold on 5 coins makes four coins of 3 and one of
        // 5. With less gold than coins, the last one brings it all.
        const int32_t rest = i == count - 1 ? burst.gold % count : 0;
        // All flights are inserted at 0, because each one contains its own delay.
        flights.Insert(0, StartCoinAnimation(places[i], burst.gold / count + rest,
                                             waitBetweenParticles * static_cast<float>(i)));
    }
    Keep(flights);
}

// ---- Flying coins.

engine::Sequence BonusGoldController::StartCoinAnimation(const glm::vec3& position, int32_t coinsAmount,
                                                         float startTime) {
    const engine::Ref coin = &engine::Instantiate(coinTemplate, canvas);
    coins.push_back(coin);
    coin->GetTransform().SetLocalScale(glm::vec3(scaleFrom));
    Place(*coin, position);
    const engine::Sequence flight =
        engine::MakeSequence()
            // The camera moves on, but the coin has to stay over its place on the field.
            .Append(engine::TweenValue(this, 0, 1, startTime,
                                       [this, coin, position](float) { Place(*coin, position); }))
            .AppendCallback(this, [coin] { coin->SetEnableTrail(true); })
            .Append(engine::TweenPosition(&coin->GetTransform(), targetGoldProgress->GetPosition(),
                                          particlesMovingTime)
                        .SetEase(Ease::Linear))
            .Join(engine::TweenScale(&coin->GetTransform(), scaleTo, particlesMovingTime))
            .AppendCallback(this, [this, coin, coinsAmount] { Arrive(*coin, coinsAmount); });
    // Eases the flight as a whole, which is why the movement inside it is linear.
    flight.SetEase(Ease::InQuad);
    return flight;
}

void BonusGoldController::Place(UICoinEffect& coin, const glm::vec3& position) const {
    const auto place = engine::ScreenPointToLocal(canvas->GetRect(), cameraManager->GetScreenPoint(position),
                                                  canvas->GetWorldCamera());
    // Without a point on the canvas, the coin stays where it was.
    if (place) coin.GetRect().SetLocalPosition({*place, 0});
}

void BonusGoldController::Arrive(UICoinEffect& coin, int32_t coinsAmount) {
    Animate();
    // Only one sound is played for coins that arrive together.
    const double now = engine::Engine::Get().time.realSeconds;
    if (now - lastArrivalSound > soundPause) {
        lastArrivalSound = now;
        coin.PlayApperSound();
    }
    // Removed from the list before it is destroyed, so that OnPause() doesn't reach a dead coin.
    std::erase(coins, &coin);
    engine::Destroy(&coin.GetSceneObject());
    AddCoins(coinsAmount);
}

void BonusGoldController::Animate() {
    Flash();
    // A coin that arrives 0.04 seconds into a pulse leaves it running, while one after 0.06
    // seconds restarts it. Without this, a dense stream of coins would keep the pulse at its
    // beginning.
    if (sequence.IsActive() && sequence.GetElapsed() < pulseThreshold) return;
    sequence.Kill();
    sequence = engine::MakeSequence()
                   .Append(engine::TweenScale(scaleRect, {0.85f, 1.15f, 1}, pulseStep).SetEase(Ease::InCubic))
                   .Append(engine::TweenScale(scaleRect, {1.15f, 0.85f, 1}, pulseStep))
                   .Append(engine::TweenScale(scaleRect, 1, pulseStep));
}

void BonusGoldController::Flash() {
    engine::SceneObject& flash = engine::Instantiate(particleSystem, this).GetSceneObject();
    flash.SetActive(true);
    engine::Destroy(&flash, flashTime);
}

void BonusGoldController::Keep(const engine::Tween& tween) {
    // Finished tweens are dropped here, so the list doesn't grow with every burst.
    std::erase_if(sequences, [](const engine::Tween& kept) { return !kept.IsActive(); });
    sequences.push_back(tween);
}

void BonusGoldController::OnPause(bool paused) {
    // The delays from CallLater() are in this list too, so they stop with the flights.
    for (const engine::Tween& flight : sequences) paused ? flight.Pause() : flight.Play();
    for (const auto& coin : coins) coin->SetPaused(paused);
}

}  // namespace battle_ui
