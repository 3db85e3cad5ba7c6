/*
 * Turns taps, digit keys and simulated taps into casts of the player's heroes. A tap goes through
 * OnScreenPositionClick(), which looks for the hero at that point, while a key finds its hero by
 * type. Both end in SpellCast() with an index into GetSquad(), which the spell cast system takes
 * as well. That system decides whether the hero can cast, and SpellCast() then either uses the
 * ability or leaves the problem to Refuse(). The keys are bound only while the control is enabled.
 */
#include "battle_ui/spells/UISpellButtonControl.h"

#include <algorithm>

#include "battle/characters/EntityConfig.h"
#include "engine/types/DefineType.h"
#include "presentation/bodies/VisualFactorySystem.h"
#include "presentation/camera/WorldPositionUtils.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/controls/KeyController.h"

using battle::CastProblemType;
using battle::EntityRef;
using ui::FlowTooltip;
using ui::KeyController;

namespace battle_ui {

ENGINE_TYPE(UISpellButtonControl);

namespace {

// Binds these methods to the digit keys of keyboard and keypad, starting with 1.
template <auto... Methods>
struct Keys {
    static void Register(UISpellButtonControl* owner) {
        // The fold runs through the methods from left to right, and only the keypad's call
        // advances the key, so both calls for a method see the same offset. SpellCastFireMage, the
        // third, gets digitOne + 2 and keypadOne + 2.
        int key = 0;
        ((KeyController::RegisterHandlerWithPriority<Methods>(KeyController::digitOne + key, owner, 0),
          KeyController::RegisterHandlerWithPriority<Methods>(KeyController::keypadOne + key++, owner, 0)),
         ...);
    }
    // Has to count the keys just as Register() does, so that each method is removed from the two
    // keys it was bound to.
    static void Unregister(UISpellButtonControl* owner) {
        int key = 0;
        ((KeyController::UnregisterHandlerWithPriority<Methods>(KeyController::digitOne + key, owner, 0),
          KeyController::UnregisterHandlerWithPriority<Methods>(KeyController::keypadOne + key++, owner, 0)),
         ...);
    }
};

using SpellKeys = Keys<&UISpellButtonControl::SpellCastKnight, &UISpellButtonControl::SpellCastAxeman,
                       &UISpellButtonControl::SpellCastFireMage, &UISpellButtonControl::SpellCastArbalester,
                       &UISpellButtonControl::SpellCastHealer, &UISpellButtonControl::SpellCastRogue,
                       &UISpellButtonControl::SpellCastFrostMage, &UISpellButtonControl::SpellCastArcher>;

}  // namespace

void UISpellButtonControl::OnEnabled() {
    UIControl::OnEnabled();
    // SpellCast() relies on this pointer, so it is set before a key can call it.
    spellCastSystem = game->GetSystem<battle::ISpellCastEcsSystem>();
    SpellKeys::Register(this);
}

void UISpellButtonControl::OnDisabled() {
    SpellKeys::Unregister(this);
    UIControl::OnDisabled();
}

// Reads the team from the current frame on each call, so use a squad index at once instead of
// storing it.
const battle::FastList<EntityRef>& UISpellButtonControl::GetSquad() const {
    return game->CurrentFrame->GetTeamByController(game->CurrentFrame->CurrentPlayer);
}

void UISpellButtonControl::OnScreenPositionClick(const glm::vec2& point) {
    if (const auto index = TryGetTouchedHeroIndex(point)) {
        const auto config = game->CurrentFrame->GetConfig(GetSquad()[*index]);
        // A tap on a hero other than the exclusive one ends here without a cast, and it doesn't
        // count as a miss either.
        if (exclusiveHero.empty() || config->GetName() == exclusiveHero) SpellCast(*index, point);
        return;
    }
    ClickInfo.counterMiss++;
    Play(missClickClip);
    events->missClick();
    eventMissClick();
}

std::optional<int32_t> UISpellButtonControl::TryGetTouchedHeroIndex(const glm::vec2& point) const {
    using namespace presentation::WorldPositionUtils;
    battle::GameFrame& frame = *game->CurrentFrame;
    const auto& squad = GetSquad();
    // A hit on a body wins over closeness on the ground, even if the touched hero is found only in
    // the second pass and a ready one stands nearby. Whether a hero can cast sets the order only
    // within each of the two searches.
    for (const bool canCast : {true, false})
        if (const auto index = TryGetTouchedHeroIndexByRaycast(*cameraManager, frame, point, squad, canCast))
            return index;
    const auto ground = cameraManager->TryGetWorldClickPosition(point);
    // A tap that meets neither a body nor the ground counts as a miss for the caller.
    if (!ground) return std::nullopt;
    const auto ready = TryGetHeroIndexByDistance(frame, *ground, squad, true);
    return ready ? ready : TryGetHeroIndexByDistance(frame, *ground, squad, false);
}

bool UISpellButtonControl::SpellCast(int32_t index, const glm::vec2& point) {
    CastProblemType problem{};
    if (!spellCastSystem->CanCast(index, problem)) {
        Refuse(problem, point);
        return false;
    }
    ClickInfo.counterSuccess++;
    Play(useAbilityClip);
    spellCastSystem->UseAbility(index);
    eventAbilityUsed();
    return true;
}

void UISpellButtonControl::Refuse(CastProblemType problem, const glm::vec2& point) {
    struct Refusal {
        CastProblemType problem;
        int32_t DataClick::*counter;
        engine::Ref<foundation::ClipPreset> UISpellButtonControl::*clip;
        const char* hint;
    };
    // Each row ties a problem to its counter, sound and hint through pointers to members, so
    // another refusal takes just one more row. Cooldown and stun share a sound but are counted
    // apart.
    static constexpr Refusal refusals[] = {
        {CastProblemType::NoMana, &DataClick::counterNoMana, &UISpellButtonControl::noManaClip,
         FlowTooltip::NO_MANA_CLICK_HINT},
        {CastProblemType::Cooldown, &DataClick::counterCooldown, &UISpellButtonControl::cdAbilityClip,
         FlowTooltip::COOLDOWN_CLICK_HINT},
        {CastProblemType::Stun, &DataClick::counterStunned, &UISpellButtonControl::cdAbilityClip,
         FlowTooltip::STUNNED_CLICK_HINT},
    };
    // Frozen and knocked-back heroes need no hint, because players can see why they don't cast.
    const auto* refusal = std::ranges::find(refusals, problem, &Refusal::problem);
    // A problem without a row also skips the counter, the sound and eventAbilityNoUsed, so
    // listeners don't hear of every failed cast.
    if (refusal == std::end(refusals)) return;
    (ClickInfo.*refusal->counter)++;
    Play(this->*refusal->clip);
    FlowTooltip::ShowHint(refusal->hint, point);
    eventAbilityNoUsed();
}

int32_t UISpellButtonControl::GetSpellCastHeroIndex(battle::HeroEnum heroType) const {
    const auto& squad = GetSquad();
    for (int32_t i = 0; i < squad.Count(); i++) {
        const auto config = game->CurrentFrame->GetConfig(squad[i]);
        // Heroes without a config are passed over but still counted, so i stays the position in
        // the whole squad. If two heroes have the type, the first is returned.
        if (config && config->HeroType() == heroType) return i;
    }
    return -1;
}

// A key has no point of its own, so a hint appears in the middle of the screen, at (960, 540) for
// 1920 x 1080. The index -1 from GetSpellCastHeroIndex() does nothing.
void UISpellButtonControl::SpellCastHero(int32_t index) {
    const engine::Screen& screen = engine::Engine::Get().GetScreen();
    // Dialogs over a paused battle block touches, but not keys.
    if (index >= 0 && !game->IsPaused()) SpellCast(index, glm::vec2(screen.width, screen.height) * 0.5f);
}

// Takes the way of a real tap, including the search by point and the check of exclusiveHero, so
// another hero in front of the body may be hit instead. Without a visual body nothing happens, and
// no miss is counted.
void UISpellButtonControl::OnHeroClick(const EntityRef& hero) {
    const auto factory = game->GetSystem<presentation::VisualFactorySystem>();
    const auto visual = factory ? factory->GetVisual(hero) : nullptr;
    const engine::SceneObject* body = visual ? visual->GetVisualBody() : nullptr;
    if (body) OnScreenPositionClick(cameraManager->GetScreenPoint(body->GetTransform().GetPosition()));
}

// Searches all heroes of the current frame, not just the player's squad, and returns the first
// match.
template <class Match>
EntityRef UISpellButtonControl::FindHero(const Match& match) const {
    for (const EntityRef& hero : game->CurrentFrame->Heroes) {
        const auto config = game->CurrentFrame->GetConfig(hero);
        if (config && match(*config)) return hero;
    }
    return {};
}

EntityRef UISpellButtonControl::GetEntityRefHero(std::string_view name) const {
    return FindHero([name](const battle::EntityConfig& config) { return config.GetName() == name; });
}

EntityRef UISpellButtonControl::GetEntityRefHero(battle::HeroEnum heroType) const {
    return FindHero([heroType](const battle::EntityConfig& config) { return config.HeroType() == heroType; });
}

}  // namespace battle_ui
