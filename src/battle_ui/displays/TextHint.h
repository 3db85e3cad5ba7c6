#pragma once

#include "ui/controls/BubbleBase.h"
#include "ui/controls/TextAnimator.h"

namespace battle_ui {

// A speech bubble that explains something. Whoever opens it fills it, and then calls Open.
class TextHint : public ui::BubbleBase {
public:
    // Above the target if there is room in the area.
    static TextHint& Create(engine::RectTransform* target, engine::RectTransform* area);
    void Open();

    // Animated, it is typed.
    void Set(const std::string& message, bool isAnimated);
    // Their pictures, below the text.
    void ShowBoosters() { boostersContainer->SetActive(true); }
    ui::UILockScreenEx& GetLock() const { return *lockScreen; }

    // The text is typed whole.
    engine::Event<> TextShowed;

private:
    engine::Ref<engine::Text> text;
    engine::Ref<ui::TextAnimator> textAnimator;
    engine::Ref<engine::SceneObject> boostersContainer;

    ENGINE_CLASS(TextHint, (ui::BubbleBase), (text, textAnimator, boostersContainer))
};

}  // namespace battle_ui
