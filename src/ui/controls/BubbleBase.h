#pragma once

#include "engine/layout/LinearLayoutGroup.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UIGroupTextSize.h"
#include "ui/graphics/BubbleFrame.h"
#include "ui/graphics/UILockScreenEx.h"

namespace ui {

// A speech bubble that points at a target. Only one exists at a time, and a tap closes it. Callers use
// Create(), fill the bubble, and call SetSize(), SetBubble() and Show(). The template, "UIBubble/" + the
// class's name, is a canvas with the frame as a direct child.
class BubbleBase : public engine::RectComponent, public engine::IPointerDownHandler {
public:
    enum class Axis { Horizontal, Vertical };
    using Edge = RectTransformExtension::Edge;
    using RectOffset = RectTransformExtension::RectOffset;

    // The placement of a bubble.
    struct Settings {
        enum class Preset { None, AligmentByCenter, Base, ByEdge, ByEdgeAndCenterView };

        Settings() = default;
        Settings(Preset preset, engine::RectTransform* area, engine::RectTransform* target,
                 bool isAnyTouchSkipEnabled);

        engine::Ref<engine::RectTransform> target;
        engine::Ref<engine::RectTransform> area;       // where the bubble may be; null: the safe area
        Axis axis = Axis::Vertical;                    // Vertical: above or below the target
        bool isAttachToCenterTarget = true;            // false: the arrow points at the target's edge
        Edge preferEdgeAttach = Edge::Bottom;          // used if the bubble fits there
        RectOffset areaPadding, targetPadding;         // in pixels
        bool isTryAligmentBubbleByCenterView = false;  // puts the bubble in the middle of the area
        bool isFillingArea = false;                    // the bubble spans the whole area
        bool isAnyTouchSkipEnabled = false;
        float arrowOffset = 48;  // minimum distance of the arrow from the corners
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
    // Destroys the current bubble without raising BubbleHideEvent.
    static void Clear();

    void PushContent(engine::SceneObject& content) { content.SetParent(bubbleContainer, false); }
    // Fits the frame to its content.
    virtual void SetSize();
    // Places the bubble where it fits, with its arrow on the target.
    void SetBubble();
    void Show() { uiControl->Show(); }
    void CloseHint();

    // Raised when the bubble is closed, but not by Clear().
    engine::Event<> BubbleHideEvent;
    // If set, a tap on the bubble or its hit box doesn't close it.
    bool blockHide = false;
    float WidthButton = 270;

    void OnPointerDown(engine::PointerEvent& event) override;
    void OnUpdate() override;

protected:
    // If isAnyTouchSkipEnabled is set, any touch closes the bubble, and still reaches what lies below.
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
    // Returns where the arrow is, as a fraction of the bubble. "along" selects the axis: 0 is x, 1 is y.
    float Calculate(int along) const;

    static inline engine::Ref<BubbleBase> currentBubble;

    engine::Ref<UIControl> uiControl;
    engine::Ref<BubbleImage> tooltipImage;
    engine::Ref<engine::RectTransform> rt;  // the frame; if null, tooltipImage is the frame
    engine::Ref<engine::RectTransform> bubbleContainer;
    engine::Ref<engine::SceneObject> hitBox;
    engine::Ref<engine::LinearLayoutGroup> group;
    engine::Ref<UIGroupTextSize> groupText;
    bool isAnyTouchSkipEnabled = false;
    bool isAllowedToHide = false;  // true once the bubble is fully shown

    ENGINE_CLASS(BubbleBase, (engine::RectComponent, engine::IPointerDownHandler),
                 (uiControl, tooltipImage, rt, bubbleContainer, hitBox, group, groupText, lockScreen,
                  blockHide, WidthButton, CloseHint))
};

}  // namespace ui
