/*
 * Shows one ranking at a time and requests it anew whenever its tab is opened. Both the slider's
 * event and SetViewMode end in Switch.
 */
#include "meta/rankings/LeaderboardDialog.h"

#include <algorithm>

#include "engine/layout/LayoutRebuilder.h"
#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(LeaderboardDialog);

void LeaderboardDialog::OnStart() {
    tabs->OnValueChanged.Add<&LeaderboardDialog::Switch>(this);
    // Keeps a tab that was already chosen through SetViewMode.
    if (currentMode < 0) SetViewMode(0, false);
}

void LeaderboardDialog::SetViewMode(int mode, bool animate) {
    engine::RebuildLayoutNow(GetRect());
    for (const auto& view : views) view->Init();
    Switch(mode);
    // Uses currentMode, because Switch may have lowered the index.
    tabs->SetSlider(currentMode, animate, false);
}

void LeaderboardDialog::Switch(int mode) {
    currentMode = std::min(mode, static_cast<int>(views.size()) - 1);
    for (size_t i = 0; i < views.size(); i++)
        views[i]->GetSceneObject().SetActive(static_cast<int>(i) == currentMode);
    views[static_cast<size_t>(currentMode)]->ShowContent();
}

}  // namespace meta
