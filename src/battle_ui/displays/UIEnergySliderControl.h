#pragma once

#include <array>

#include "battle/combat/abilities/BoosterConfig.h"
#include "battle/combat/abilities/GameAbilitySystem.h"
#include "battle/combat/abilities/ManaSystem.h"
#include "battle/stepping/QuestGame.h"
#include "engine/canvas/Graphic.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/injection/IoCContainer.h"
#include "presentation/views/HeroSpellAvailableSystem.h"
#include "ui/controls/BoosterAnimator.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITweens.h"
#include "ui/graphics/SlicedFilledImage.h"

namespace battle_ui {

// The squad's energy bar. Each section that lights up is enough for another spell.
class UIEnergySliderControl : public ui::UIControl {
public:
    static constexpr int32_t SECTIONS_COUNT = 3;
    enum class State { normal, infinity };

    // Returns the squad's energy, or MaxEnergy() in a battle that doesn't use energy.
    battle::FP CurrentEnergy() const;
    static battle::FP MaxEnergy() { return battle::ManaSystem::MaxEnergy; }

    // Shows the current energy without sound or flash.
    void InitPartSliderProgress();
    void UpdatePartSliderProgress();
    // Shows whether the energy regenerates three times as fast.
    void EnergyIconMode(bool isX3, bool isAnimation);
    void SetColor(State state, bool isAnimation);
    // Shakes the bar when there isn't enough energy for a spell.
    void Shake();
    void HandleUsedGlobalAbility(battle::GlobalAbilityEnum ability, battle::BoosterConfig config);

    void OnCreated() override;
    void OnEnabled() override;
    void OnUpdate() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    int32_t CountSections() const;
    void SetFill();
    void Flash(int32_t section);
    // Switches from infinite energy back to the normal bar after "seconds", not counting pauses.
    void EndInfinityIn(float seconds);

    engine::Ref<foundation::ClipPreset> getManaClip;
    engine::Ref<engine::RectTransform> content, progressImageRect;
    std::array<engine::Ref<engine::SceneObject>, SECTIONS_COUNT> sections;
    std::array<engine::Ref<engine::Graphic>, SECTIONS_COUNT> sectionsHighlight;
    engine::Ref<ui::BoosterAnimator> boostEnergy;
    engine::Ref<ui::AlphaTween> energyX3, energyX1, energyInfinite;
    engine::Ref<ui::SlicedFilledImage> energyInfiniteProgress;

    engine::Tween tweener, infiniteTween, delayedCall, shaking;
    int32_t lastCastCount = -1;
    bool isX3 = false;

    battle::Ptr<presentation::HeroSpellAvailableSystem> heroSpellAvailableSystem;
    battle::Ptr<battle::ManaSystem> manaSystem;
    battle::Ptr<battle::GameAbilitySystem> gameAbilitySystem;

    std::shared_ptr<battle::QuestGame> game;
    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    INJECTED(game, globalEvents)

    ENGINE_CLASS(UIEnergySliderControl, (ui::UIControl),
                 (getManaClip, content, progressImageRect, sections, sectionsHighlight, boostEnergy, energyX3,
                  energyX1, energyInfinite, energyInfiniteProgress))
};

// A mark of a bar, plain or highlighted.
class UIEnergySliderMark : public engine::Component {
public:
    bool IsHighlight() const { return isHighlight; }
    void Highlight(bool on, bool isAnimation);

    void OnCreated() override { Highlight(true, false); }
    void OnDisabled() override { tweener.Kill(); }

private:
    engine::Ref<engine::Graphic> imageBack, imageHighlight;
    float maxScale = 10;
    engine::Tween tweener;
    bool isHighlight = false;

    ENGINE_CLASS(UIEnergySliderMark, (engine::Component), (imageBack, imageHighlight, maxScale))
};

}  // namespace battle_ui
