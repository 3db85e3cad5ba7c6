#pragma once

#include <optional>

#include "engine/canvas/CanvasGroup.h"
#include "engine/scroll/ScrollView.h"
#include "engine/tweens/Tween.h"

namespace widgets {

// The shadow at an edge of a list, shown as long as the list continues there.
class ScrollLine : public engine::RectComponent {
public:
    // Shows or hides the shadow directly. Only needed if "list" isn't set.
    void SetShowHide(bool isShown);

    // The most recent argument of SetShowHide().
    bool IsShow = false;

    void OnLateUpdate() override;
    // Completes a fade, so that the shadow isn't half faded when the list is shown again.
    void OnDisabled() override { topLineTween.Complete(); }

protected:
    // Whether the list continues at this edge. Without a value the shadow stays as it is.
    virtual std::optional<bool> HasMore(const engine::ScrollView& list) const = 0;

private:
    void Fade(bool isShown);

    engine::Ref<engine::CanvasGroup> topLine;
    engine::Ref<engine::ScrollView> list;  // the list to follow, if any
    engine::Tween topLineTween;
    bool topScrollDone = false;  // whether the shadow is shown

    ENGINE_CLASS(ScrollLine, (engine::RectComponent), (topLine, list, SetShowHide))
};

class ScrollTopLine : public ScrollLine {
private:
    std::optional<bool> HasMore(const engine::ScrollView& list) const override;

    ENGINE_CLASS(ScrollTopLine, (ScrollLine))
};

class ScrollBotLine : public ScrollLine {
private:
    std::optional<bool> HasMore(const engine::ScrollView& list) const override;

    ENGINE_CLASS(ScrollBotLine, (ScrollLine))
};

}  // namespace widgets
