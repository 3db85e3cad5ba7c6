#pragma once

#include "engine/tweens/Tween.h"
#include "ui/controls/UIButton.h"
#include "ui/lists/ObjectPool.h"
#include "ui/lists/SimpleScrollSnap.h"

namespace shell {

// Pages that turn by themselves, forwards to the last one and back again, with a button for each. A touch
// delays the next turn.
class ButtonsSlider : public engine::Component {
public:
    void SetNextItem();
    void SetPreviousItem();
    void SetActiveItem(int page);
    // Call this after adding, showing or hiding pages.
    void UpdateButtons();

    // The button of the current page, or null if there is only one page.
    ui::UIButton* GetActiveButton() const { return ActiveButton.Get(); }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { sequence.Kill(); }

private:
    std::vector<engine::RectTransform*> GetPages() const;
    void FitPages();
    void MarkButton(int page);
    void Wait();
    void ChangeSlot();

    engine::Ref<engine::RectTransform> itemSizeRect;
    engine::Ref<ui::SimpleScrollSnap> scrollRect;
    engine::Ref<ui::UIButton> buttonPrototype;
    engine::Ref<ui::ObjectPool> buttonsContainerRectTransform;
    std::vector<engine::Ref<ui::UIButton>> buttonsContainers;
    engine::Ref<ui::UIButton> ActiveButton;
    engine::Tween sequence;
    bool rightDirection = true;

    ENGINE_CLASS(ButtonsSlider, (engine::Component),
                 (itemSizeRect, scrollRect, buttonPrototype, buttonsContainerRectTransform))
};

}  // namespace shell
