#include "meta/clans/StartView.h"

#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(StartView);

void StartView::OnEnabled() {
    UIControl::OnEnabled();
    toggleSlider->SetSlider(0, false, false);
    createView->Hide(false);
    createView->SetActive(false);
    openClansView->Show(false);
}

// These two leave a view alone that is shown already: showing it again would make it vanish and fade in.
void StartView::ClickJoinClans() {
    createView->Hide(true);
    if (openClansView->IsHidden()) openClansView->Show(true);
}

void StartView::ClickCreateClan() {
    openClansView->Hide(true);
    if (createView->IsHidden()) createView->Show(true);
}

}  // namespace meta
