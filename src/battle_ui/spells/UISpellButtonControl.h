#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "battle/characters/HeroUtils.h"
#include "battle/combat/abilities/ISpellCastEcsSystem.h"
#include "battle/stepping/QuestGame.h"
#include "battle_ui/spells/DataClick.h"
#include "engine/input/PointerHandlers.h"
#include "engine/scene/UiEvent.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/injection/IoCContainer.h"
#include "presentation/camera/VirtualCameraManager.h"
#include "ui/controls/UIControl.h"

namespace battle_ui {

// Handles taps on the field. The tapped hero casts its spell, or a hint tells why it can't.
class UISpellButtonControl : public ui::UIControl, public engine::IPointerClickHandler {
public:
    // Points are pixels of the screen.
    void OnScreenPositionClick(const glm::vec2& point);
    // Lets the hero with this index in the player's squad cast. Returns false if the hero can't.
    bool SpellCast(int32_t index, const glm::vec2& point);
    // The index of the tapped hero, found by its body or else by its position on the ground. Prefers heroes
    // that can cast.
    std::optional<int32_t> TryGetTouchedHeroIndex(const glm::vec2& point) const;

    // Returns -1 if the squad has no such hero.
    int32_t GetSpellCastHeroIndex(battle::HeroEnum heroType) const;
    void SpellCastHero(int32_t index);
    void SpellCastKnight() { SpellCastHero(GetSpellCastHeroIndex(battle::HeroEnum::Knight)); }
    void SpellCastAxeman() { SpellCastHero(GetSpellCastHeroIndex(battle::HeroEnum::Axeman)); }
    void SpellCastFireMage() { SpellCastHero(GetSpellCastHeroIndex(battle::HeroEnum::Fire_Mage)); }
    void SpellCastArbalester() { SpellCastHero(GetSpellCastHeroIndex(battle::HeroEnum::Arbalester)); }
    void SpellCastHealer() { SpellCastHero(GetSpellCastHeroIndex(battle::HeroEnum::Healer)); }
    void SpellCastRogue() { SpellCastHero(GetSpellCastHeroIndex(battle::HeroEnum::Rogue)); }
    void SpellCastFrostMage() { SpellCastHero(GetSpellCastHeroIndex(battle::HeroEnum::Frost_Mage)); }
    void SpellCastArcher() { SpellCastHero(GetSpellCastHeroIndex(battle::HeroEnum::Archer)); }

    // Simulates a tap on the hero's body.
    void OnHeroClick(std::string_view name) { OnHeroClick(GetEntityRefHero(name)); }
    void OnHeroClick(battle::HeroEnum heroType) { OnHeroClick(GetEntityRefHero(heroType)); }
    void OnHeroClick(const battle::EntityRef& hero);
    // Invalid if there is no such hero.
    battle::EntityRef GetEntityRefHero(std::string_view name) const;
    battle::EntityRef GetEntityRefHero(battle::HeroEnum heroType) const;

    engine::UiEvent eventAbilityUsed, eventAbilityNoUsed, eventMissClick;
    // Unless this is empty, taps on heroes with other names do nothing.
    std::string exclusiveHero;
    DataClick ClickInfo;

    void OnPointerClick(engine::PointerEvent& event) override { OnScreenPositionClick(event.position); }
    void OnCreated() override { foundation::ObjectExtensions::Inject(*this); }
    void OnEnabled() override;
    void OnDisabled() override;

private:
    const battle::FastList<battle::EntityRef>& GetSquad() const;
    template <class Match>
    battle::EntityRef FindHero(const Match& match) const;
    void Refuse(battle::CastProblemType problem, const glm::vec2& point);

    engine::Ref<foundation::ClipPreset> missClickClip, noManaClip, cdAbilityClip, useAbilityClip;
    battle::Ptr<battle::ISpellCastEcsSystem> spellCastSystem;

    std::shared_ptr<battle::QuestGame> game;
    std::shared_ptr<presentation::VirtualCameraManager> cameraManager;
    std::shared_ptr<foundation::GlobalEvents> events;
    INJECTED(game, cameraManager, events)

    ENGINE_CLASS(UISpellButtonControl, (ui::UIControl, engine::IPointerClickHandler),
                 (missClickClip, noManaClip, cdAbilityClip, useAbilityClip, eventAbilityUsed,
                  eventAbilityNoUsed, eventMissClick))
};

}  // namespace battle_ui
