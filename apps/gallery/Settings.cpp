/*
 * Connects controls to stored settings, and to values that live only in the controls themselves.
 * OnStart binds them, and events do the rest: the chest's timer raises the notification mark,
 * OpenChest clears it, pays through Earn and starts the timer again, and updates of the gold
 * counter rewrite its text.
 */
#include "Settings.h"

#include <algorithm>
#include <map>

#include "engine/Engine.h"
#include "engine/types/DefineType.h"
#include "foundation/audio/SoundManager.h"
#include "foundation/formatting/Utils.h"
#include "foundation/settings/ApplicationSettings.h"
#include "foundation/settings/StoredValues.h"
#include "ui/controls/NameValidators.h"

using namespace std::chrono_literals;
using foundation::SoundManager;

ENGINE_TYPE(Settings);

namespace {

constexpr char nameKey[] = "PlayerName";
constexpr int64_t levelUp = 100;

}  // namespace

void Settings::OnStart() {
    BindSounds();
    BindName();
    damage->SetData(&foundation::ApplicationSettings::IsDamageTextActive);
    speed->SetData(&foundation::ApplicationSettings::PlaySpeedCampaign);
    league->SetTargetTime(foundation::Now() + 76h);
    chest->Completed.Add(this, [this] { news->Set(news->GetCount() + 1); });
    FillChest();
    // Attached before the first value is set, so that an update raised by it already reaches the
    // text.
    gold->eventUpdate.Add<&Settings::Count>(this);
    gold->SetValue(1200, false);
    experience->Init(40, levelUp);
    ShowBosses();
    PlayMusic("Menu");
}

void Settings::BindSounds() {
    SoundManager& manager = *SoundManager::GetInstance();
    // The toggle takes the current state before its handler is attached, so this first change
    // isn't sent back to the manager.
    music->SetIsOn(manager.MusicActive());
    music->Changed.Add(this, [&manager](bool isOn) { manager.SetMusicActive(isOn); });
    sounds->SetIsOn(manager.SFXActive());
    sounds->Changed.Add(this, [&manager](bool isOn) { manager.SetSFXActive(isOn); });
}

void Settings::BindName() {
    name->SetValidator(ui::NameValidator);
    name->SetText(foundation::GetPreferences().GetString(nameKey, "Ariadna"));
    name->ended.Add(this,
                    [](const std::string& text) { foundation::GetPreferences().SetString(nameKey, text); });
}

void Settings::PlayMusic(const std::string& occasion) {
    // An occasion that isn't in this table makes at() throw std::out_of_range.
    static const std::map<std::string_view, void (SoundManager::*)()> known{
        {"Menu", &SoundManager::PlayMenuMusic},
        {"Battle", &SoundManager::PlayBattleMusic},
        {"Victory", &SoundManager::PlayGameWinMusic}};
    (SoundManager::GetInstance()->*known.at(occasion))();
}

void Settings::Strike() { SoundManager::PlayGamePlaySound(blow.Get(), foundation::Priority::HIGH_PRIORITY); }

void Settings::Earn() {
    // Adds to the target, not to the number on display, so a second call during the animation
    // loses nothing: 1200 leads to 1450, then to 1700.
    gold->SetValue(gold->GetTargetValue() + 250, true);
    const int64_t earned = experience->GetCurrentValue() + 30;
    // Stops at the full bar: 40 grows to 70, then to 100, and stays there.
    experience->SetValue(std::min(earned, levelUp), true);
}

void Settings::FillChest() { chest->SetTargetTime(foundation::Now() + 4s); }

void Settings::OpenChest() {
    // Without a mark the timer hasn't finished, so there is nothing to pay yet.
    if (news->GetCount() == 0) return;
    news->Set(0);
    Earn();
    FillChest();
    ShowBosses();
}

void Settings::Count() {
    goldText->SetText(foundation::Utils::FormatShortValue(gold->GetCurrentValue(), 100'000));
}

void Settings::Freeze() {
    float& scale = engine::Engine::Get().time.scale;
    // Any positive scale becomes 0, and the next call sets 1, whatever the scale was before.
    scale = scale > 0 ? 0 : 1;
}

void Settings::ShowBosses() {
    // Moves the first name to the end at each call, also at the one from OnStart: A, B, C appears
    // first as B, C, A.
    std::ranges::rotate(bossNames, bossNames.begin() + 1);
    std::vector<ui::BossThumbnailModel> models;
    for (const std::string& one : bossNames) models.push_back({one});
    bosses->Sync(*boss, models, engine::Parent(bossRow.Get()));
}
