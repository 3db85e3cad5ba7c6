/*
 * Answers the questions about navigation that depend on the scene. The play tab is searched for
 * anew in each call, so no pointer to it outlives a change of scene.
 */
#include "Places.h"

#include "engine/scene/Scene.h"
#include "meta/barrack/UIInventoryWindow.h"
#include "meta/map/MapExpander.h"
#include "shell/main/ModeWindow.h"

using shell::ModeWindow;

namespace {

// Searches the roots of the last scene in order and returns the first match, or null.
ModeWindow* FindPlayTab() {
    for (const auto& root : engine::Engine::Get().scenes.GetLast().GetRoots())
        if (auto* const found = root->FindComponentBelow<ModeWindow>()) return found;
    return nullptr;
}

}  // namespace

void Places::GoToMapWindow() {
    Brokers::asked("GoToMapWindow");
    if (auto* const tab = FindPlayTab()) tab->ShowCampaign();
}

bool Places::IsInCampaign() const {
    auto* const tab = FindPlayTab();
    // Without a play tab, the existence of a map decides.
    return tab ? tab->GetMode() == ModeWindow::ScreenMode::CAMPAIGN : meta::MapExpander::Instance != nullptr;
}

bool Places::IsInBarrack() const {
    const auto& barrack = meta::UIInventoryWindow::Instance;
    // The window may exist while it or a parent is hidden, so existence isn't enough.
    return barrack && barrack->GetSceneObject().IsActiveInHierarchy();
}

engine::SceneObject* Places::GetCampaignButton() const {
    const auto* const tab = FindPlayTab();
    return tab ? &tab->CampaignButton() : nullptr;
}

void Places::ShowMage(bool isShown) {
    Brokers::asked("ShowMage");
    if (const auto* const tab = FindPlayTab()) tab->Mage().SetActive(isShown);
}
