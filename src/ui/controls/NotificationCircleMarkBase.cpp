#include "ui/controls/NotificationCircleMarkBase.h"

#include "engine/core/Random.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"

namespace ui {

ENGINE_TYPE(NotificationCircleMarkBase);

void NotificationCircleMarkBase::Set(int unreadCount) {
    count = unreadCount;
    UpdateView();
}

void NotificationCircleMarkBase::UpdateView() {
    if (content) DefaultUpdateView();
}

void NotificationCircleMarkBase::DefaultUpdateView() {
    WriteCount();
    count == 0 ? Deactivate() : SetVisibleContent(true);
}

void NotificationCircleMarkBase::WriteCount() {
    if (textPro) textPro->SetText(count < 1 ? "!" : std::to_string(count));
}

void NotificationCircleMarkBase::Deactivate() {
    SetVisibleContent(false);
    KillTween();
}

void NotificationCircleMarkBase::SetVisibleContent(bool value) {
    foundation::SetActiveIfNot(content.Get(), value);
    if (value) StartAnimation();
    foundation::SetActiveIfNot(additionalContentToShow.Get(), value);
}

void NotificationCircleMarkBase::StartAnimation() {
    if (tween.IsActive() || !animated || !GetSceneObject().IsActiveInHierarchy()) return;
    content->GetTransform().SetLocalScale(glm::vec3(1));
    // A random delay, so that badges that appear together don't pulse together.
    tween =
        engine::CallLater(this, animationWaitInterval * engine::RandomFloat(), [this] { tween = Pulse(); });
}

engine::Tween NotificationCircleMarkBase::Pulse() {
    const engine::Ref target(&content->GetTransform());
    return engine::MakeSequence()
        .Append(engine::TweenScale(target, 1.3f, 0.5f).SetEase(engine::Ease::InBounce))
        .Append(engine::TweenScale(target, 1, 0.3f).SetEase(engine::Ease::OutCirc))
        .AppendInterval(animationWaitInterval)
        .SetLoops(-1);
}

}  // namespace ui
