#pragma once

#include <string>
#include <vector>

#include "battle/stepping/QuestGame.h"
#include "battle_host/GamePlayer.h"
#include "engine/canvas/RectTransform.h"

// Fights a level, with a screen over it that is switched on as soon as there is a battle.
class LiveBattle : public engine::Component {
public:
    void Pause(bool value) { player->GetGame()->SetPaused(value); }
    void Restart() { player->Restart(); }

    void OnCreated() override;
    void OnStart() override;
    void OnDestroyed() override;

private:
    void OpenScreen();
    void Play();

    // One of assets/levels, and "Knight:0:2": who stands where.
    std::string level;
    std::vector<std::string> heroes;
    int heroLevel = 0;
    // Where a survival run begins.
    int checkpoint = 0;
    // Of their spells, in percent.
    int abilityPower = 100;
    engine::Ref<presentation::VirtualCameraManager> camera;
    engine::Ref<engine::SceneObject> screen;
    engine::Ref<engine::RectTransform> canvas;

    engine::Ref<battle_host::GamePlayer> player;
    std::shared_ptr<foundation::IoCContainer> services;

    ENGINE_CLASS(LiveBattle, (engine::Component),
                 (level, heroes, heroLevel, checkpoint, abilityPower, camera, screen, canvas, Pause, Restart))
};
