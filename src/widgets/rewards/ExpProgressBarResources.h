#pragma once

#include "widgets/progress/UIProgressBarWithLevel.h"

namespace widgets {

// Shows the player's level, and the progress towards the next one.
class ExpProgressBarResources : public UIProgressBarWithLevel {
public:
    // True while experience flies to the bar or is being counted. No new level is celebrated meanwhile.
    static inline bool IsProcess = false;

    // Shows the account's current level and experience.
    void SimpleUpdateExp(bool animated);
    void Animate(const Data& from, const Data& to, bool inverse) override;

    // The target of flying experience.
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
    engine::Ref<engine::SceneObject> epxMessageObject;  // replaces the number at the highest level

    ENGINE_CLASS(ExpProgressBarResources, (UIProgressBarWithLevel),
                 (levelAnimatedCounter, levelText, expStarIcon, epxMessageObject))
};

}  // namespace widgets
