#pragma once

#include "engine/text/InputField.h"
#include "ui/controls/NotificationCircleMarkBase.h"
#include "ui/controls/UIProgressBar.h"
#include "ui/controls/UITimer.h"
#include "ui/controls/UIToggle.h"
#include "ui/controls/UIToggleSlider.h"
#include "ui/figures/BossThumbnail.h"
#include "ui/lists/ObjectPool.h"

// Binds the controls of a screen to the player's settings, and to values that its buttons change.
class Settings : public engine::Component {
public:
    // Plays the music for "Menu", "Battle" or "Victory".
    void PlayMusic(const std::string& occasion);
    // Plays the sound of a blow as a battle does, which lowers the music.
    void Strike();
    // Adds experience and gold.
    void Earn();
    // Opens the chest: pays its reward, clears the notification mark, and reorders the bosses.
    void OpenChest();
    // Stops the game's time, or lets it run again.
    void Freeze();

    void OnStart() override;

private:
    void BindSounds();
    void BindName();
    void FillChest();
    void ShowBosses();
    void Count();

    engine::Ref<ui::UIToggle> music, sounds, damage;
    engine::Ref<ui::UIToggleSlider> speed;
    engine::Ref<engine::InputField> name;
    engine::Ref<foundation::ClipPreset> blow;
    engine::Ref<ui::UITimer> chest, league;
    engine::Ref<ui::UIProgressBar> experience;
    engine::Ref<ui::IntAnimatedCounter> gold;
    engine::Ref<engine::Text> goldText;
    engine::Ref<ui::NotificationCircleMarkBase> news;
    engine::Ref<ui::ObjectPool> bosses;
    engine::Ref<ui::BossThumbnail> boss;
    engine::Ref<engine::SceneObject> bossRow;
    std::vector<std::string> bossNames;

    ENGINE_CLASS(Settings, (engine::Component),
                 (music, sounds, damage, speed, name, blow, chest, league, experience, gold, goldText, news,
                  bosses, boss, bossRow, bossNames, PlayMusic, Strike, Earn, OpenChest, Freeze))
};
