#pragma once

#include <map>
#include <string>
#include <string_view>

#include "battle/stepping/EcsRoles.h"
#include "presentation/effects/ResourcesStorage.h"

namespace presentation {

// Finds the effect of a hit by the attacker's skin or name.
class HitSystem : public battle::IEcsSystem, public battle::IEcsDeactivateSystem {
public:
    static constexpr std::string_view DefaultKey = "Default";

    HitSystem();

    int32_t GetPriority() const override { return Priority(battle::SystemPriority::Low); }
    void Deactivate() override;

    // These return null if there is no such effect.
    const FXEntity* GetHit(std::string_view heroSkin, std::string_view heroName) const;
    const FXEntity* GetSpellHit(std::string_view heroSkin, std::string_view heroName) const;
    const FXEntity* GetHealFx() const { return resourcesStorage ? resourcesStorage->fxHeal.Get() : nullptr; }
    const FXEntity* GetStunFx() const { return resourcesStorage ? resourcesStorage->fxStun.Get() : nullptr; }
    // An index past the end returns the last effect.
    const FXEntity* GetSpellReadyFX(int32_t index) const;

private:
    using Hits = std::map<std::string, engine::Ref<FXEntity>, std::less<>>;

    Hits hits;
    Hits spellHits;
    engine::Ref<ResourcesStorage> resourcesStorage;
};

}  // namespace presentation
