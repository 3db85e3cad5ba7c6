#pragma once

#include "engine/layout/LinearLayoutGroup.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UIGroupTextSize.h"
#include "ui/graphics/BubbleFrame.h"
#include "ui/graphics/UILockScreenEx.h"

namespace ui {

// A speech bubble that points at something. There is one at a time. Callers create it, fill it, call SetSize,
// SetBubble and Show; a touch closes it. Its template, "UIBubble/" + the class's name, is a canvas with the
// frame right below.
class BubbleBase : public engine::RectComponent, public engine::IPointerDownHandler {
public:
    enum class Axis { Horizontal, Vertical };
    using Edge = RectTransformExtension::Edge;
    using RectOffset = RectTransformExtension::RectOffset;

    // Where the bubble goes.
    struct Settings {
        enum class Preset { None, AligmentByCenter, Base, ByEdge, ByEdgeAndCenterView };

        Settings() = default;
        Settings(Preset preset, engine::RectTransform* area, engine::RectTransform* target,
                 bool isAnyTouchSkipEnabled);

        engine::Ref<engine::RectTransform> target;
        engine::Ref<engine::RectTransform> area;       // none: the safe part of the screen
        Axis axis = Axis::Vertical;                    // above or below the target, or beside it
        bool isAttachToCenterTarget = true;            // or to the middle of an edge
        Edge preferEdgeAttach = Edge::Bottom;          // of the target, when the bubble fits there
        RectOffset areaPadding, targetPadding;         // pixels
        bool isTryAligmentBubbleByCenterView = false;  // the arrow slides in place of the bubble
        bool isFillingArea = false;                    // the bubble is as long as the area
        bool isAnyTouchSkipEnabled = false;
        float arrowOffset = 48;  // units between the arrow and the bubble's ends
    };

    template <class T>
    static T* Load(std::string_view prefix = {}) {
        return engine::Engine::Get().resources.Load<T>("UIBubble/" + std::string(T::StaticType().name) +
                                                       std::string(prefix));
    }
    template <class T>
    static T& Create(const Settings& settings) {
        T& bubble = engine::Instantiate(Load<T>());
        bubble.settings = settings;
        bubble.Init(false);
        return bubble;
    }
    // Ends the present bubble without a word.
    static void Clear();

    void PushContent(engine::SceneObject& content) { content.SetParent(bubbleContainer, false); }
    // Fits the frame to its content.
    virtual void SetSize();
    // Puts it where it fits, its arrow on the target.
    void SetBubble();
    void Show() { uiControl->Show(); }
    void CloseHint();

    // It has closed itself.
    engine::Event<> BubbleHideEvent;
    // A touch on the bubble doesn't close it.
    bool blockHide = false;
    float WidthButton = 270;

    void OnPointerDown(engine::PointerEvent& event) override;
    void OnUpdate() override;

protected:
    // With the flag any touch anywhere closes it.
    virtual void Init(bool isAnyTouchSkipEnabled);
    virtual void ShowCompleteHandler(UIControl& control);

    engine::RectTransform& GetFrame() const { return rt ? *rt : tooltipImage->GetRect(); }

    Settings settings;
    engine::Ref<UILockScreenEx> lockScreen;

private:
    engine::Rect FindArea() const;
    std::vector<Edge> SearchEdgeToAttach() const;
    glm::vec2 ClampPointTargetInScreen() const;
    void SetViewBubbleAndAttachToPivot(const glm::vec2& point, BubbleFrame::Direction direction);
    // Where along its side the arrow sits, from 0 to 1.
    float Calculate(int along) const;

    static inline engine::Ref<BubbleBase> currentBubble;

    engine::Ref<UIControl> uiControl;
    engine::Ref<BubbleImage> tooltipImage;
    engine::Ref<engine::RectTransform> rt;  // the frame; none: the image
    engine::Ref<engine::RectTransform> bubbleContainer;
    engine::Ref<engine::SceneObject> hitBox;
    engine::Ref<engine::LinearLayoutGroup> group;
    engine::Ref<UIGroupTextSize> groupText;
    bool isAnyTouchSkipEnabled = false;
    bool isAllowedToHide = false;  // it has appeared

    ENGINE_CLASS(BubbleBase, (engine::RectComponent, engine::IPointerDownHandler),
                 (uiControl, tooltipImage, rt, bubbleContainer, hitBox, group, groupText, lockScreen,
                  blockHide, WidthButton, CloseHint))
};

}  // namespace ui
