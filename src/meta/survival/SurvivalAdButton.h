#pragma once

#include "ui/controls/UIButton.h"
#include "ui/controls/UITween.h"

namespace meta {

// Gives a life for an advertisement, to who has none left.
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
    // The server has been asked for the life.
    bool isAsking = false;

    ENGINE_CLASS(SurvivalAdButton, (engine::RectComponent), (adButtonTweener, button, ClickAddLife))
};

}  // namespace meta
