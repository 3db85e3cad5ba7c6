#include "widgets/lists/ScrollLines.h"

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace widgets {

ENGINE_TYPE(ScrollLine);
ENGINE_TYPE(ScrollTopLine);
ENGINE_TYPE(ScrollBotLine);

void ScrollLine::SetShowHide(bool isShown) {
    IsShow = isShown;
    Fade(isShown);
}

void ScrollLine::OnLateUpdate() {
    if (!list || topLineTween.IsActive()) return;
    const auto hasMore = HasMore(*list->GetContent(), list->GetViewport().GetSize().y);
    if (hasMore && *hasMore != topScrollDone) Fade(*hasMore);
}

void ScrollLine::Fade(bool isShown) {
    topLineTween.Kill();
    topLine->SetAlpha(isShown ? 0 : 1);
    topLineTween = engine::TweenAlpha(topLine, isShown ? 1 : 0, 0.35f).OnComplete(this, [this, isShown] {
        topScrollDone = isShown;
    });
}

std::optional<bool> ScrollTopLine::HasMore(const engine::RectTransform& content, float) const {
    const float way = content.GetAnchoredPosition().y;
    if (way > 2) return true;
    if (way <= 1) return false;
    return {};
}

std::optional<bool> ScrollBotLine::HasMore(const engine::RectTransform& content, float viewHeight) const {
    return viewHeight < content.GetSize().y - content.GetAnchoredPosition().y;
}

}  // namespace widgets
