/*
 * Shows the distance of the run in a text whose width depends on the number of characters, not on
 * which digits they are. DistanceChanged refreshes the distance, CheckpointChanged the gains of
 * the enemies. OnStart measures the characters that the width is computed from.
 */
#include "battle_ui/displays/DistancePanel.h"

#include <fmt/format.h>

#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(DistancePanel);

void DistancePanel::OnCreated() {
    foundation::ObjectExtensions::Inject(*this);
    distanceSystem = game->GetSystem<battle::SurvivalDistanceSystem>();
}

void DistancePanel::OnEnabled() {
    hub.Add<&DistancePanel::OnDistanceChanged>(globalEvents->DistanceChanged, this);
    hub.Add<&DistancePanel::OnCheckpointChanged>(globalEvents->CheckpointChanged, this);
    textGainDebug->GetSceneObject().SetActive(settingsBroker->IsDebugActive());
    OnCheckpointChanged();
}

void DistancePanel::OnStart() {
    const auto measure = [this](const char* letter) {
        textDistance->SetText(letter);
        return textDistance->GetPreferredSize(0);
    };
    // Measuring overwrites the label, so OnDistanceChanged() has to come last to put the real
    // distance back.
    charAvarageWidth = measure("9");
    charDelemiterWidth = measure(".");
    OnDistanceChanged();
}

void DistancePanel::OnDistanceChanged() {
    const std::string distance = fmt::format("{:.1f}m", distanceSystem->CurrentDistanceFloat());
    // "12.3m" has 5 characters: one dot and 4 others, with the "m" counted as a digit.
    const auto digits = static_cast<float>(distance.size() - 1);
    textDistance->GetRect().SetSize(0, charDelemiterWidth + charAvarageWidth * digits);
    textDistance->SetText(distance);
}

void DistancePanel::OnCheckpointChanged() {
    const auto [health, damage] = distanceSystem->Gain();
    textGainDebug->SetText(fmt::format("Health Gain: {}%\nDamage Gain: {}%", health, damage));
}

}  // namespace battle_ui
