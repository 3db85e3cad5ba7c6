#pragma once

#include <vector>

#include "battle/stepping/QuestGame.h"
#include "battle_ui/HubSubscriptions.h"
#include "engine/canvas/RectComponent.h"
#include "engine/tweens/Tween.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/injection/IoCContainer.h"

namespace battle_ui {

// Shows the spells that one side of the battle casts. Each cast has a child object, which soon disappears.
class CastPanel : public engine::RectComponent {
public:
    void Clear();

    void OnStart() override;
    void OnDestroyed() override { hub.Clear(); }

protected:
    // Creates a child object for the cast and returns its animation, which is empty if nothing is shown.
    virtual engine::Tween ShowCast(const battle::EntityConfig& caster) = 0;

private:
    void OnAbilityUsed(uint8_t side, battle::EntityRef hero);
    void Pause(bool paused);

    int playerIndx = 0;
    std::vector<engine::Tween> allTweens;
    HubSubscriptions hub;

    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    std::shared_ptr<battle::QuestGame> game;
    INJECTED(globalEvents, game)

    ENGINE_CLASS(CastPanel, (engine::RectComponent), (playerIndx))
};

}  // namespace battle_ui
