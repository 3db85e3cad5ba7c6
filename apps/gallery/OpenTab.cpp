/*
 * Selects the tab at the start, by its index from the scene.
 */
#include "OpenTab.h"

#include "engine/types/DefineType.h"
#include "widgets/UITabsWindow.h"

ENGINE_TYPE(OpenTab);

void OpenTab::OnStart() {
    GetSceneObject().FindComponentBelow<widgets::UITabsWindow>()->SetActiveTab(tab, false);
}
