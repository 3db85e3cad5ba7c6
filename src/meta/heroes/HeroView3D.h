#pragma once

#include <memory>
#include <vector>

#include "battle/characters/Hero.h"
#include "engine/canvas/Canvas.h"
#include "engine/tweens/Tween.h"
#include "meta/heroes/HeroStage.h"

namespace meta {

// Shows a hero in the area of this rectangle, over its window but below windows that open later. A new skin
// burns through the old one.
class HeroView3D : public engine::RectComponent {
public:
    static constexpr float ChangeSkinTime = 2;

    // Must be called before all other functions.
    void Initialize(std::shared_ptr<battle::Hero> hero, engine::Canvas& window, bool setSkinIndex);
    // Shows another hero in the chosen skin or, by default, in that of the hero's level.
    void ChangeHero(std::shared_ptr<battle::Hero> hero);

    void ChangeSkin(float effectTime) { ChangeSkin(modelSkinIndex, effectTime); }
    void ChangeSkin(int32_t index, float effectTime);
    // Shows the next skin, or the first after the last. With afterCancelPreview, shows the hero's own skin.
    void ShowNextSkin(bool afterCancelPreview);
    void ShowSkinAtIndex(int32_t index);
    // Animates an upgrade. Returns whether the new level brings another skin, which isn't shown yet.
    bool Upgrade();
    void Unlock();

    void AnimateHeroVisibility(bool isShown);
    void EnableHeroe() { SetModelActive(true); }
    void DisableHero() { SetModelActive(false); }
    // Called with false while another window covers this one.
    void SetActiveCameras(bool active);
    void KillTweens();

    bool IsAnimating() const { return changeMaterialTween.IsActive() || fadeTweener.IsActive(); }
    int32_t CurrentSkinIndex() const { return currentSkinIndex; }
    engine::SceneObject* ModelPoint() const;

    void OnEnabled() override;
    void OnLateUpdate() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    void OnRectSizeChanged() override { isFirstUpdate = true; }

private:
    void BuildModel();
    StoreSkinResourseHelper& Make(const engine::SceneObject* original) const;
    const engine::SceneObject* FindTemplate() const;
    void RemoveModel();
    void OnSkinChanged(battle::Hero& hero);
    void SetModelActive(bool active);

    void StartSecondCamera();
    void Burn(StoreSkinResourseHelper& next, float seconds);
    void EndSkinChange();
    void SetVisibility(float value);

    void PlaceFlames();

    engine::Ref<HeroStage> stageTemplate;
    // Where flames burn in the interface beside the hero.
    std::vector<engine::Ref<engine::RectTransform>> pivots;
    engine::Ref<engine::RectTransform> backCanvas;
    // Draws a locked hero that the player can unlock now.
    engine::Ref<engine::Shader> shader;

    engine::Ref<HeroStage> content3D;
    engine::Ref<engine::Canvas> windowCanvas;
    std::shared_ptr<battle::Hero> heroData;
    engine::Ref<StoreSkinResourseHelper> currentHelper;
    engine::Ref<StoreSkinResourseHelper> leavingHelper;  // the old skin while a new one burns through it
    presentation::Fetched<presentation::FXEntity> burst;
    engine::Tween changeMaterialTween, fadeTweener;
    int32_t currentSkinIndex = 0;
    int32_t modelSkinIndex = 0;
    bool isFirstUpdate = true;
    bool isSeen = true;

    ENGINE_CLASS(HeroView3D, (engine::RectComponent), (stageTemplate, pivots, backCanvas, shader))
};

}  // namespace meta
