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

void StartView::ClickJoinClans() {
    createView->Hide(true);
    openClansView->Show(true);
}

void StartView::ClickCreateClan() {
    openClansView->Hide(true);
    createView->Show(true);
}

}  // namespace meta
