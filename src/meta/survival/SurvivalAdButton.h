#pragma once

#include "ui/controls/UIButton.h"
#include "ui/controls/UITween.h"

namespace meta {

// The button that gives a player without lives a new one for watching an advertisement.
class SurvivalAdButton : public engine::RectComponent {
public:
    void UpdateData(bool animated);
    void HideButton() { adButtonTweener->Hide(false); }
    void ClickAddLife();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void FollowAds() { UpdateData(true); }
    void TakeLife();

    engine::Ref<ui::UITween> adButtonTweener;
    engine::Ref<ui::UIButton> button;
    // True while the life is requested from the server.
    bool isAsking = false;

    ENGINE_CLASS(SurvivalAdButton, (engine::RectComponent), (adButtonTweener, button, ClickAddLife))
};

}  // namespace meta
