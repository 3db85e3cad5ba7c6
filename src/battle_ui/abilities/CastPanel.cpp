/*
 * Turns the casts of one side into child objects. OnAbilityUsed() filters the hub's event, lets
 * the derived class build the display, and stores the animation, which Pause() stops and resumes
 * with the game.
 */
#include "battle_ui/abilities/CastPanel.h"

#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(CastPanel);

void CastPanel::OnStart() {
    // Has to come first, because it fills globalEvents, which the next lines use.
    foundation::ObjectExtensions::Inject(*this);
    hub.Add<&CastPanel::OnAbilityUsed>(globalEvents->AbilityUsed, this);
    hub.Add<&CastPanel::Pause>(globalEvents->GamePaused, this);
    hub.Add<&CastPanel::Clear>(globalEvents->gameWillBeDestroyed, this);
}

void CastPanel::Clear() {
    for (const auto& cast : GetSceneObject().GetChildren()) engine::Destroy(cast.get());
}

void CastPanel::OnAbilityUsed(uint8_t side, battle::EntityRef hero) {
    const auto config = game->CurrentFrame->GetConfig(hero);
    if (side != playerIndx || !config) return;
    // Finished animations are dropped at the next cast, so the list doesn't grow throughout a
    // battle.
    std::erase_if(allTweens, [](const engine::Tween& tween) { return !tween.IsActive(); });
    allTweens.push_back(ShowCast(*config));
}

void CastPanel::Pause(bool paused) {
    for (const engine::Tween& tween : allTweens) paused ? tween.Pause() : tween.Play();
}

}  // namespace battle_ui
