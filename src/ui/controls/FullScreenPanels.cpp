#include "ui/controls/FullScreenPanels.h"

#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(SafeAreaRect);
ENGINE_TYPE(UITopPanel);
ENGINE_TYPE(Layout3Slice);
ENGINE_TYPE(UIBottomPanel);
ENGINE_TYPE(UIContentPanel);
ENGINE_TYPE(UIBackground);
ENGINE_TYPE(ApplyCanvasScale);

namespace {

const engine::Screen& GetScreen() { return engine::Engine::Get().GetScreen(); }

// The heights of the screen above and below the safe area, in units of the canvas.
struct HiddenBands {
    explicit HiddenBands(const engine::SceneObject& object) {
        const auto* canvas = object.FindComponentAbove<engine::Canvas>(engine::Look::InactiveToo);
        if (!canvas) return;
        const float height = canvas->GetRect().GetSize().y;
        top = height * (1 - SafeAreaRect::TopShiftCorner());
        bottom = height * SafeAreaRect::BottomShiftCorner();
    }

    float top = 0;
    float bottom = 0;
};

void Grow(engine::RectTransform& rect, float height) { rect.SetSize(1, rect.GetSizeDelta().y + height); }

}  // namespace

float SafeAreaRect::TopOffset() {
    return static_cast<float>(GetScreen().safeBottom + GetScreen().safeHeight);
}
float SafeAreaRect::BottomOffset() { return static_cast<float>(GetScreen().safeBottom); }
float SafeAreaRect::TopShiftCorner() { return TopOffset() / static_cast<float>(GetScreen().height); }
float SafeAreaRect::BottomShiftCorner() { return BottomOffset() / static_cast<float>(GetScreen().height); }

void SafeAreaRect::OnStart() {
    const engine::Screen& screen = GetScreen();
    const float width = static_cast<float>(screen.width);
    GetRect().SetAnchorMin({static_cast<float>(screen.safeLeft) / width, BottomShiftCorner()});
    GetRect().SetAnchorMax(
        {static_cast<float>(screen.safeLeft + screen.safeWidth) / width, TopShiftCorner()});
}

void UITopPanel::OnCreated() { Grow(GetRect(), HiddenBands(GetSceneObject()).top); }

void UIBottomPanel::OnCreated() { Grow(GetRect(), HiddenBands(GetSceneObject()).bottom); }

void UIContentPanel::OnCreated() {
    const HiddenBands hidden(GetSceneObject());
    GetRect().SetOffsetMax(GetRect().GetOffsetMax() - glm::vec2(0, hidden.top));
    GetRect().SetOffsetMin(GetRect().GetOffsetMin() + glm::vec2(0, hidden.bottom));
}

void UIBackground::Refresh(float topOffset, float bottomOffset) {
    GetRect().SetOffsetMax({GetRect().GetOffsetMax().x, topOffset});
    GetRect().SetOffsetMin({GetRect().GetOffsetMin().x, bottomOffset});
}

void ApplyCanvasScale::OnRectSizeChanged() {
    if (const auto* canvas = GetSceneObject().FindComponentAbove<engine::Canvas>())
        GetRect().SetLocalScale(glm::vec3(canvas->GetScaleFactor()));
}

}  // namespace ui
