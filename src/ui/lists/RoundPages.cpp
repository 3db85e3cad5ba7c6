/*
 * Refresh() rebuilds everything in a fixed order: old copies go, new ones are made, then the
 * anchors and dots are set from the resulting children. After that, the list's PageChangedFix
 * drives FollowPage(), which either jumps from a copy to its original or marks the current dot.
 * The list counts the copies as pages, so with copies the first real page is 1, not 0.
 */
#include "ui/lists/RoundPages.h"

#include "engine/types/DefineType.h"
#include "ui/controls/UIButton.h"

namespace ui {

ENGINE_TYPE(RoundPages);

void RoundPages::Refresh() {
    if (!std::exchange(isFollowing, true)) list->PageChangedFix.Add<&RoundPages::FollowPage>(this);
    // Destroyed at once, because the next steps count the children of the content.
    for (const auto& copy : std::exchange(copies, {})) engine::DestroyNow(copy);
    CopyEnds();
    LayOut();
    ShowDots();
    list->SetActiveSwipe(list->GetPagesCount() > 1);
    list->ChangePage(copies.empty() ? 0 : 1, false);
    // ChangePage() raises no event if the page is the same as before, so the dots are updated here
    // in any case.
    FollowPage(list->GetActivePage(), false);
}

void RoundPages::CopyEnds() {
    engine::SceneObject& content = list->GetContent()->GetSceneObject();
    const auto& pages = content.GetChildren();
    if (!goesRound || pages.size() < 2) return;
    // Both ends are looked up before the first copy is added, since "pages" refers to the live
    // list of children.
    const engine::SceneObject* const first = pages.front().get();
    const engine::SceneObject* const last = pages.back().get();
    copies.emplace_back(&engine::Instantiate(first, &content));
    copies.emplace_back(&engine::Instantiate(last, &content));
    copies.back()->SetSiblingIndex(0);
}

void RoundPages::LayOut() {
    engine::RectTransform& content = *list->GetContent();
    const auto& pages = content.GetSceneObject().GetChildren();
    const auto count = static_cast<float>(pages.size());
    // Three pages and two copies make the right anchor 5, and the page at index 1 spans 0.2 to 0.4
    // of the content.
    content.SetAnchorMax({count, 1});
    for (size_t i = 0; i < pages.size(); ++i) {
        auto& page = static_cast<engine::RectTransform&>(pages[i]->GetTransform());
        page.SetAnchorMin({static_cast<float>(i) / count, 0});
        page.SetAnchorMax({static_cast<float>(i + 1) / count, 1});
    }
}

void RoundPages::ShowDots() {
    const size_t pages = list->GetContent()->GetSceneObject().GetChildren().size() - copies.size();
    const size_t count = pages > 1 ? pages : 0;
    while (dots.size() < count) {
        const auto page = static_cast<int>(dots.size());
        dots.emplace_back(&engine::Instantiate(dot, dot->GetSceneObject().GetParent()));
        // The offset is worked out at the click, so a dot stays right if a later Refresh() adds or
        // drops the copies.
        dots.back()->GetSceneObject().FindComponent<UIButton>()->eventClick.Add(
            this, [this, page](UIButton&) { list->ChangePage(page + !copies.empty(), true); });
    }
    // Surplus dots are hidden and kept for a later Refresh() with more pages.
    for (size_t i = 0; i < dots.size(); ++i) dots[i]->GetSceneObject().SetActive(i < count);
}

void RoundPages::FollowPage(int page, bool /*animated*/) {
    const bool hasCopies = !copies.empty();
    // With three pages and two copies, page 0 leads to 3 and page 4 to 1. The rewind raises
    // PageChangedFix again with the real page, and that call sets the dots.
    if (hasCopies && page == 0) return list->RewindToLastNonPhantomElement();
    if (hasCopies && page == list->GetPagesCount() - 1) return list->RewindToFirstNonPhantomElement();
    for (size_t i = 0; i < dots.size(); ++i) dots[i]->SetSprite(static_cast<int>(i) + hasCopies == page);
}

}  // namespace ui
