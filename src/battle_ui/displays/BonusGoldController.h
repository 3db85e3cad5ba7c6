#pragma once

#include <vector>

#include "battle/modes/IGoldAmountSystem.h"
#include "battle/stepping/QuestGame.h"
#include "battle_ui/HubSubscriptions.h"
#include "battle_ui/brokers/INetworkBroker.h"
#include "battle_ui/displays/UICoinEffect.h"
#include "engine/canvas/Canvas.h"
#include "engine/text/Text.h"
#include "engine/tweens/Sequence.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/injection/IoCContainer.h"
#include "presentation/camera/VirtualCameraManager.h"
#include "presentation/effects/FXEntityVariants.h"
#include "presentation/effects/FXSystem.h"
#include "ui/controls/IntAnimatedCounter.h"
#include "ui/controls/UIControl.h"

namespace battle_ui {

// The gold of a bonus level. Coins burst out of destroyed objects, wait until the squad is near, and fly to
// the counter. The counter shows what the player will be paid, which differs from the gold of the battle.
class BonusGoldController : public ui::UIControl {
public:
    // Converts the gold of the battle to what the player will be paid for it, and shows that.
    void SetValue(int64_t gold, bool animated);
    int32_t GetGoldAmount() const { return goldAmountSystem->GetGoldAmount(); }
    int32_t GoldProgressPercent(int32_t amount, int32_t percentScale) const {
        return goldAmountSystem->GoldProgressPercent(amount, percentScale);
    }
    void AddCoins(int32_t coinsAmount);

    void OnCreated() override;
    void OnUpdate() override;
    void OnDestroyed() override;

private:
    struct Burst {
        presentation::Fetched<presentation::FXGoldEntity> fx;
        int32_t gold;
        float currentTime;
    };

    void OnBurst(foundation::CoinData burst);
    void OnGoldChanged(battle::EntityRef entity, int64_t goldChanged, int64_t goldAmount, int32_t sign);
    bool IsNear(const Burst& burst) const;
    void StartCoinAnimation(const Burst& burst);
    void AddSequenceOfCoins(const Burst& burst);
    engine::Sequence StartCoinAnimation(const glm::vec3& position, int32_t coinsAmount, float startTime);
    // Places the coin over a point of the field.
    void Place(UICoinEffect& coin, const glm::vec3& position) const;
    void Arrive(UICoinEffect& coin, int32_t coinsAmount);
    void Animate();
    void Flash();
    void Keep(const engine::Tween& tween);
    void OnPause(bool paused);
    void OnRestored();
    void ShowNumber();

    engine::Ref<UICoinEffect> coinTemplate;
    engine::Ref<engine::RectTransform> targetGoldProgress, scaleRect;
    engine::Ref<engine::Text> goldText;
    engine::Ref<ui::IntAnimatedCounter> intAnimatedCounter;
    engine::Ref<engine::ParticleSystem> particleSystem;  // the flash when a coin arrives

    std::vector<Burst> coinsData;
    std::vector<engine::Ref<UICoinEffect>> coins;
    std::vector<engine::Tween> sequences;
    engine::Tween sequence;  // the pulse of the counter when a coin arrives
    engine::Ref<engine::Canvas> canvas;
    int64_t maxRealGold = 0;
    int64_t currentGold = 0;
    // Like currentGold, but with the gold of coins that haven't arrived yet.
    int64_t countedGold = 0;
    double lastArrivalSound = -1;
    battle::Ptr<battle::IGoldAmountSystem> goldAmountSystem;
    HubSubscriptions hub;

    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    std::shared_ptr<battle::QuestGame> game;
    std::shared_ptr<presentation::VirtualCameraManager> cameraManager;
    std::shared_ptr<presentation::FXSystem> fxSystem;
    std::shared_ptr<INetworkBroker> networkBroker;
    INJECTED(globalEvents, game, cameraManager, fxSystem, networkBroker)

    ENGINE_CLASS(BonusGoldController, (ui::UIControl),
                 (coinTemplate, targetGoldProgress, scaleRect, goldText, intAnimatedCounter, particleSystem))
};

}  // namespace battle_ui
