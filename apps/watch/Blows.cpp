/*
 * Counts hits in a battle by the name of the attacker's config, and how many of them came while
 * its body showed no blow. Two events feed the counts: shots mark a kind as shooting, and hits are
 * added if the source has an attack to show. Shooting kinds are left out only in the report, so it
 * doesn't matter whether a shot or a hit comes first. The counts go on when the game changes.
 */
#include "Blows.h"

#include <fmt/format.h>

#include "battle/characters/HeroUtils.h"
#include "engine/animation/Animator.h"
#include "presentation/bodies/AnimatorComponent.h"
#include "presentation/bodies/VisualFactorySystem.h"

void Blows::Follow(battle::QuestGame& newGame) {
    // Without this the subscriptions would be made anew in each frame.
    if (game == &newGame) return;
    game = &newGame;
    // Drops those of the previous game, so that only the current one is counted.
    subscriptions.Clear();
    subscriptions.AddView<&Blows::OnShot>(game->Mediator(), this);
    subscriptions.AddView<&Blows::OnHit>(game->Mediator(), this);
}

void Blows::OnShot(const battle::VisualProjectileData& shot) {
    if (const auto config = game->CurrentFrame->GetConfig(shot.entityRef))
        kinds[std::string(config->GetName())].shoots = true;
}

void Blows::OnHit(const battle::DamageSentEvent& event) {
    const battle::DamageBlock& damage = event.damageBlock;
    // Burning units are the source of their own damage, which isn't a blow.
    if (damage.sourceRef == damage.targetRef || damage.GetDamageType() == battle::DamageType::Special ||
        damage.GrabDamage() <= 0)
        return;
    const auto config = game->CurrentFrame->GetConfig(damage.sourceRef);
    const auto factory = game->GetSystem<presentation::VisualFactorySystem>();
    // Each of these steps passes a null on to the next, so the test of moves below also covers a
    // missing config, visual or body.
    const auto visual = config ? factory->GetVisual(damage.sourceRef) : nullptr;
    const engine::SceneObject* const body = visual ? visual->GetVisualBody() : nullptr;
    const auto* const moves = body ? body->FindComponent<presentation::AnimatorComponent>() : nullptr;
    // Fires and walls deal damage, but have no attack to show.
    if (!moves || !body->FindComponent<engine::Animator>()->Has(engine::GetNameId("Attack"))) return;
    Kind& kind = kinds[std::string(config->GetName())];
    kind.isHero = battle::HeroUtils::IsHero(*config);
    kind.hits++;
    // Adds 1 if the tag is empty, and otherwise 0.
    kind.unseen += moves->GetBlow().tag.empty();
}

void Blows::Report() const {
    for (const auto& [name, kind] : kinds)
        if (kind.hits > 0 && !kind.shoots)
            fmt::print("{:<16} {:<5} {:>5} {:>5}\n", name, kind.isHero ? "hero" : "mob", kind.hits,
                       kind.unseen);
}
