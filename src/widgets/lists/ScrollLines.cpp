/*
 * Fades a shadow in or out when a list starts or stops continuing beyond an edge. Each late update
 * compares the subclass's HasMore() with topScrollDone, the state that the last completed fade
 * reached. SetShowHide() starts the same fade without a list.
 */
#include "widgets/lists/ScrollLines.h"

#include "engine/scroll/RecyclingList.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace widgets {

ENGINE_TYPE(ScrollLine);
ENGINE_TYPE(ScrollTopLine);
ENGINE_TYPE(ScrollBotLine);

namespace {

// Whether a RecyclingList continues beyond this end, which the size of its content doesn't tell. Returns
// nothing for other lists.
std::optional<bool> HasMoreRows(const engine::ScrollView& list, engine::ListEnd end) {
    const auto* const rows = dynamic_cast<const engine::RecyclingList*>(&list);
    return rows ? std::optional(rows->GetContentInset(end) <= -1) : std::nullopt;
}

}  // namespace

void ScrollLine::SetShowHide(bool isShown) {
    IsShow = isShown;
    Fade(isShown);
}

void ScrollLine::OnLateUpdate() {
    // topScrollDone changes only when a fade completes, so without this wait the fade would start
    // afresh in each frame.
    if (!list || topLineTween.IsActive()) return;
    const auto hasMore = HasMore(*list);
    if (hasMore && *hasMore != topScrollDone) Fade(*hasMore);
}

void ScrollLine::Fade(bool isShown) {
    topLineTween.Kill();
    topLine->SetAlpha(isShown ? 0 : 1);
    topLineTween = engine::TweenAlpha(topLine, isShown ? 1 : 0, 0.35f).OnComplete(this, [this, isShown] {
        topScrollDone = isShown;
    });
}

std::optional<bool> ScrollTopLine::HasMore(const engine::ScrollView& list) const {
    if (const auto hasMore = HasMoreRows(list, engine::ListEnd::Start)) return hasMore;
    const float way = list.GetContent()->GetAnchoredPosition().y;
    // Between 1 and 2 there is no answer, which keeps the shadow from flickering when the list
    // rests near the limit.
    if (way > 2) return true;
    if (way <= 1) return false;
    return {};
}

std::optional<bool> ScrollBotLine::HasMore(const engine::ScrollView& list) const {
    if (const auto hasMore = HasMoreRows(list, engine::ListEnd::Finish)) return hasMore;
    const engine::RectTransform& content = *list.GetContent();
    // With a viewport of 500 and a content of 800, a position of 100 leaves 700, so there is more;
    // at 300 exactly 500 is left, and the end is reached.
    return list.GetViewport().GetSize().y < content.GetSize().y - content.GetAnchoredPosition().y;
}

}  // namespace widgets
