#pragma once

#include "ui/controls/BubbleBase.h"
#include "ui/controls/TextAnimator.h"

namespace battle_ui {

// A speech bubble that explains something. Call Create(), Set() and then Open().
class TextHint : public ui::BubbleBase {
public:
    // Creates a hint inside "area", above "target" if there is room.
    static TextHint& Create(engine::RectTransform* target, engine::RectTransform* area);
    void Open();

    // With isAnimated, the text is typed letter by letter.
    void Set(const std::string& message, bool isAnimated);
    // Shows the pictures of boosters below the text.
    void ShowBoosters() { boostersContainer->SetActive(true); }
    ui::UILockScreenEx& GetLock() const { return *lockScreen; }

    // Raised when an animated text is complete.
    engine::Event<> TextShowed;

private:
    engine::Ref<engine::Text> text;
    engine::Ref<ui::TextAnimator> textAnimator;
    engine::Ref<engine::SceneObject> boostersContainer;

    ENGINE_CLASS(TextHint, (ui::BubbleBase), (text, textAnimator, boostersContainer))
};

}  // namespace battle_ui
