#pragma once

#include <memory>

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/battle/IGamePlayer.h"
#include "foundation/battle/ISettingsBroker.h"
#include "foundation/injection/IoCContainer.h"

namespace presentation {

// Switches shadows, effects and animations of battles on and off, as set in CommonConstants. One instance for
// the whole client.
class QualityManager : public engine::Object {
public:
    QualityManager();
    void Destroy();

    // Switches everything on, but environment effects and real shadows only if isUltra is set.
    void UpdateAndResetQuality(bool isUltra);
    // Applies the current switches.
    void UpdateQuality();

    // To be raised after a switch was changed.
    static inline engine::Event<> eventQualityChanged;

private:
    void SwitchEnvironmentEffects() const;
    void SwitchEnvironment();
    void SwitchShadows() const;
    void SwitchAnimators() const;
    // Null without a battle.
    engine::SceneObject* FindEnvironment() const;

    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    std::shared_ptr<foundation::IGamePlayer> gamePlayer;
    std::shared_ptr<foundation::ISettingsBroker> settingsBroker;
    // Kept because it can't be found any more once it is inactive.
    engine::Ref<engine::SceneObject> lastEnvironment;

    INJECTED(globalEvents, gamePlayer, settingsBroker)
};

}  // namespace presentation
