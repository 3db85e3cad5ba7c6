#pragma once

#include <memory>

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/battle/IGamePlayer.h"
#include "foundation/battle/ISettingsBroker.h"
#include "foundation/injection/IoCContainer.h"

namespace presentation {

// Shows battles as well as the player's device can: it carries out the switches of CommonConstants. There is
// one for the whole client.
class QualityManager : public engine::Object {
public:
    QualityManager();
    void Destroy();

    // Everything on, and what only strong devices can show as the player wishes.
    void UpdateAndResetQuality(bool isUltra);
    // As the switches stand.
    void UpdateQuality();

    // To be raised by whoever changes a switch.
    static inline engine::Event<> eventQualityChanged;

private:
    void SwitchEnvironmentEffects() const;
    void SwitchEnvironment();
    void SwitchShadows() const;
    void SwitchAnimators() const;
    // None without a battle.
    engine::SceneObject* FindEnvironment() const;

    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    std::shared_ptr<foundation::IGamePlayer> gamePlayer;
    std::shared_ptr<foundation::ISettingsBroker> settingsBroker;
    // Once it is switched off nobody else finds it.
    engine::Ref<engine::SceneObject> lastEnvironment;

    INJECTED(globalEvents, gamePlayer, settingsBroker)
};

}  // namespace presentation
