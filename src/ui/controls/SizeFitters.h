#pragma once

#include "engine/canvas/Image.h"
#include "engine/layout/AspectRatioFitter.h"
#include "engine/layout/ContentSizeFitter.h"
#include "engine/text/Text.h"

namespace ui {

// Resizes its object to its content, within limits. A maximum of 0 isn't "unlimited", but 0.
class ContentSizeFitterClamped : public engine::ContentSizeFitter {
public:
    void SetMinWidth(int value) { Change(minWidth, value); }
    void SetMaxWidth(int value) { Change(maxWidth, value); }
    void SetMinHeight(int value) { Change(minHeight, value); }
    void SetMaxHeight(int value) { Change(maxHeight, value); }

    void SetLayout(int axis) override;

private:
    int minWidth = 0, maxWidth = 0, minHeight = 0, maxHeight = 0;

    ENGINE_CLASS(ContentSizeFitterClamped, (engine::ContentSizeFitter),
                 (minWidth, maxWidth, minHeight, maxHeight))
};

// Scales a child so that it fills this rectangle.
class UIChildContentScaler : public engine::RectComponent {
public:
    void OnStart() override { Scale(); }
    void OnRectSizeChanged() override { Scale(); }

private:
    void Scale();

    engine::Ref<engine::RectTransform> child;

    ENGINE_CLASS(UIChildContentScaler, (engine::RectComponent), (child))
};

// Sets the aspect ratio of a fitter to that of an image's sprite.
class UIImageAspectFitter : public engine::Component {
public:
    void CalculateAspect();

    void OnCreated() override { CalculateAspect(); }

private:
    engine::Ref<engine::Image> image;
    engine::Ref<engine::AspectRatioFitter> fitter;

    ENGINE_CLASS(UIImageAspectFitter, (engine::Component), (image, fitter, CalculateAspect))
};

// Makes its object as wide as the screen, plus margins. The parent has to be in the middle of the screen.
class UIScreenWidthFitter : public engine::RectComponent {
public:
    void OnEnabled() override { Fit(); }
    // Checked in each frame, because the parent may keep its size when the screen changes.
    void OnUpdate() override { Fit(); }

private:
    void Fit();

    float margin = 0;

    ENGINE_CLASS(UIScreenWidthFitter, (engine::RectComponent), (margin))
};

// Gives all children the same text.
class TextGroupLocalization : public engine::Component {
public:
    void OnStart() override;

private:
    std::string Term;

    ENGINE_CLASS(TextGroupLocalization, (engine::Component), (Term))
};

namespace TextHelper {

// Immediately resizes the rectangle of the text to its content.
void FitSizeToContent(engine::Text& text);

}  // namespace TextHelper

}  // namespace ui
