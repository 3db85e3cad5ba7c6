#pragma once

#include "widgets/progress/UIProgressBarWithLevel.h"

namespace widgets {

// The player's level, and how far the next one is.
class ExpProgressBarResources : public UIProgressBarWithLevel {
public:
    // Experience is on its way, or being counted: no new level is celebrated meanwhile.
    static inline bool IsProcess = false;

    // What the account says now.
    void SimpleUpdateExp(bool animated);
    void Animate(const Data& from, const Data& to, bool inverse) override;

    // Where experience flies to.
    engine::RectTransform& ExpStarIcon() const { return *expStarIcon; }

    void OnCreated() override;
    void OnDisabled() override;

private:
    void ShowLevel();
    void ShowTopLevel(bool animated);
    void ShowWithoutAnimation();

    engine::Ref<ui::IntAnimatedCounter> levelAnimatedCounter;
    engine::Ref<engine::Text> levelText;
    engine::Ref<engine::RectTransform> expStarIcon;
    engine::Ref<engine::SceneObject> epxMessageObject;  // in place of the number at the top level

    ENGINE_CLASS(ExpProgressBarResources, (UIProgressBarWithLevel),
                 (levelAnimatedCounter, levelText, expStarIcon, epxMessageObject))
};

}  // namespace widgets
