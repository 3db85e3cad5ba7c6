/*
 * Sizes the strip, spreads the cups evenly along it and then scrolls to the last campaign cup,
 * which the layout starts only once. Enabling and size changes just set a flag, so several of them
 * in a frame cost one pass in the late update.
 */
#include "meta/barrack/InventoryCupLayout.h"

#include <algorithm>
#include <cmath>

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/cups/CupManager.h"

namespace meta {

ENGINE_TYPE(InventoryCupLayout);

namespace {

constexpr float HEIGHT = 344, ASPECT = 3.61f, MAX_SCALE = 1.3f, MAX_SCALE_WIDE = 1.17f, PADDING = 20;

bool IsSameRatio(float a, float b) {
    return std::abs(a - b) <= 0.000001f * std::max(std::abs(a), std::abs(b));
}

}  // namespace

void InventoryCupLayout::OnLateUpdate() {
    if (std::exchange(needsLayout, false)) Layout();
}

float InventoryCupLayout::FitStrip() {
    constexpr float mostWidth = 1242 * MAX_SCALE;
    const glm::vec2 room = GetRect().GetParentRect()->GetSize();
    // A parent of 1000 x 400 has a ratio of 2.5, so the strip becomes 1444 wide and scrolls; a
    // wider parent is simply filled.
    const bool isNarrow = room.x / room.y < ASPECT;
    GetRect().SetSize(0, isNarrow ? std::clamp(room.y * ASPECT, 1.0f, mostWidth) : room.x);
    GetRect().SetSize(1, isNarrow ? std::clamp(room.y, HEIGHT, mostWidth / ASPECT) : room.y);
    return isNarrow ? MAX_SCALE : MAX_SCALE_WIDE;
}

void InventoryCupLayout::Layout() {
    const float maxScale = FitStrip();
    // Cleared after FitStrip(), because resizing the strip may set the flag again through
    // OnRectSizeChanged().
    needsLayout = false;
    const glm::vec2 size = GetRect().GetSize();
    // The old aspect starts at 0, so the first layout also resets the scroll position.
    if (!IsSameRatio(size.x / size.y, oldAspect)) {
        GetRect().SetAnchoredPosition({0, GetRect().GetAnchoredPosition().y});
        scroller->StopMovement();
        oldAspect = size.x / size.y;
    }
    if (cups.empty()) return;
    // In a strip of 1040, four cups get 250 each, and the first is centered at 145.
    const float width = (size.x - 2 * PADDING) / static_cast<float>(cups.size());
    for (size_t i = 0; i < cups.size(); i++) {
        cups[i]->SetPosition(PADDING + width * (static_cast<float>(i) + 0.5f));
        cups[i]->Layout(width, maxScale);
    }
    if (net::Account::Instance && !isCupShowed) GotoActiveCup();
}

void InventoryCupLayout::GotoActiveCup() {
    constexpr float seconds = 0.8f;
    isCupShowed = true;
    net::CupManager& manager = *net::Account::Instance->cupManager;
    const int32_t index = manager.GetCampaignCupIndex(manager.GetLastCampaignCup().CupName);
    if (index >= std::ssize(cups)) return;
    const float room = GetRect().GetParentRect()->GetSize().x;
    const float way = cups[static_cast<size_t>(index)]->GetPosition() - room / 2;
    const float rest = GetRect().GetSize().x - room;
    // With a room of 1000, a strip of 1444 and a cup at 700, this gives 200 / 444 = 0.45. The
    // division is reached only if the rest is positive.
    const float target = way <= 0 ? 0 : way < rest ? way / rest : 1;
    const float before = scroller->GetNormalizedPosition();
    scroller->SetNormalizedPosition(target);
    // Read the position back, because the scroll view may have clamped it.
    const float end = scroller->GetNormalizedPosition();
    if (IsSameRatio(before, end)) return;
    // Go back to the start, so that trying out the target doesn't show as a jump before the tween.
    scroller->SetNormalizedPosition(before);
    tweener.Kill();
    tweener = engine::TweenValue(this, before, end, seconds,
                                 [this](float value) { scroller->SetNormalizedPosition(value); });
}

}  // namespace meta
