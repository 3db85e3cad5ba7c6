#pragma once

#include <optional>

#include "engine/canvas/CanvasGroup.h"
#include "engine/scroll/ScrollView.h"
#include "engine/tweens/Tween.h"

namespace widgets {

// The shadow at an edge of a list, seen as long as there is more behind it.
class ScrollLine : public engine::RectComponent {
public:
    // For lists that know it by themselves.
    void SetShowHide(bool isShown);

    // What SetShowHide was last told.
    bool IsShow = false;

    void OnLateUpdate() override;
    // Whoever comes back finds it as it was meant.
    void OnDisabled() override { topLineTween.Complete(); }

protected:
    // None leaves it as it is.
    virtual std::optional<bool> HasMore(const engine::ScrollView& list) const = 0;

private:
    void Fade(bool isShown);

    engine::Ref<engine::CanvasGroup> topLine;
    engine::Ref<engine::ScrollView> list;  // that it follows, if any
    engine::Tween topLineTween;
    bool topScrollDone = false;  // it is shown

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
