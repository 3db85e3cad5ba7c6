#pragma once

#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "ui/controls/MarkType.h"

namespace ui {

// A pulsing notification badge with a count. Hidden for 0; negative counts are shown as "!".
class NotificationCircleMarkBase : public engine::Component {
public:
    void Set(int unreadCount);
    int GetCount() const { return count; }
    MarkType GetMarkType() const { return markType; }

    virtual void UpdateView();
    virtual void SetVisibleContent(bool value);
    void StartAnimation();
    void KillTween() { tween.Kill(); }

    void OnEnabled() override { UpdateView(); }
    void OnDestroyed() override { KillTween(); }

protected:
    void DefaultUpdateView();
    void WriteCount();
    virtual void Deactivate();

    engine::Ref<engine::SceneObject> content;

private:
    engine::Tween Pulse();

    MarkType markType = MarkType::Heroes;
    engine::Ref<engine::SceneObject> additionalContentToShow;
    engine::Ref<engine::Text> textPro;
    float animationWaitInterval = 5;  // seconds between two pulses
    bool animated = true;
    engine::Tween tween;
    int count = 0;

    ENGINE_CLASS(NotificationCircleMarkBase, (engine::Component),
                 (markType, content, additionalContentToShow, textPro, animationWaitInterval, animated, Set))
};

}  // namespace ui
