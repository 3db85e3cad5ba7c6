#pragma once

#include "meta/clans/CreateView.h"
#include "meta/clans/OpenClansView.h"
#include "ui/controls/UIToggleSlider.h"

namespace meta {

// The page for players without a clan, who can join one or found their own.
class StartView : public ui::UIControl {
public:
    void ClickJoinClans();
    void ClickCreateClan();
    void UpdateItems() { openClansView->UpdateItems(); }

    void OnEnabled() override;

private:
    engine::Ref<OpenClansView> openClansView;
    engine::Ref<CreateView> createView;
    engine::Ref<ui::UIToggleSlider> toggleSlider;

    ENGINE_CLASS(StartView, (ui::UIControl),
                 (openClansView, createView, toggleSlider, ClickJoinClans, ClickCreateClan))
};

}  // namespace meta
