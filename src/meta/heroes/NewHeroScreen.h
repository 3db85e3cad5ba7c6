#pragma once

#include "meta/heroes/HeroView3D.h"
#include "ui/controls/UIControl.h"

namespace meta {

// Presents a hero that the player has just received.
class NewHeroScreen : public ui::UIControl {
public:
    // Whether the player has closed the screen with its button.
    bool ResultSuccess = false;

    void Init(const battle::Hero& hero);
    void ClickOk();

    void OnEnabled() override { ResultSuccess = false; }
    void OnStart() override;
    void OnDestroyed() override;
    void SetActiveCameras(bool active) override;

protected:
    void OnShowComplete() override;

private:
    engine::Ref<foundation::UISoundPlayer> effectPlayer;
    engine::Ref<foundation::ClipPreset> unlockClip;
    engine::Ref<presentation::FXEntity> clickUpgrade;
    engine::Ref<HeroStage> stageTemplate;
    engine::Ref<engine::RectTransform> place;  // where the hero is shown

    engine::Ref<HeroStage> scene3D;
    engine::Ref<StoreSkinResourseHelper> storeSkinResourse;
    std::unique_ptr<engine::Material> material;

    ENGINE_CLASS(NewHeroScreen, (ui::UIControl),
                 (effectPlayer, unlockClip, clickUpgrade, stageTemplate, place, ClickOk))
};

}  // namespace meta
