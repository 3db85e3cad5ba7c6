#pragma once

#include <string>
#include <vector>

#include "battle/stepping/QuestGame.h"
#include "battle_host/GamePlayer.h"
#include "engine/canvas/RectTransform.h"

// Plays a battle, and shows a screen over it as soon as the battle exists.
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

    // The name of a level in assets/levels, and the heroes with their positions, such as "Knight:0:2".
    std::string level;
    std::vector<std::string> heroes;
    int heroLevel = 0;
    // The checkpoint at which a survival run begins.
    int checkpoint = 0;
    // The power of the heroes' spells, in percent.
    int abilityPower = 100;
    engine::Ref<presentation::VirtualCameraManager> camera;
    engine::Ref<engine::SceneObject> screen;
    engine::Ref<engine::RectTransform> canvas;

    engine::Ref<battle_host::GamePlayer> player;
    std::shared_ptr<foundation::IoCContainer> services;

    ENGINE_CLASS(LiveBattle, (engine::Component),
                 (level, heroes, heroLevel, checkpoint, abilityPower, camera, screen, canvas, Pause, Restart))
};
