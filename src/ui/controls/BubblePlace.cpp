/*
 * Finds the place of a bubble that points at something. PlaceBubble() keeps the bubble inside the
 * room that GetBubbleRoom() derives from the safe screen, and moves the arrow along the bubble to
 * make up for the shift.
 */
#include "ui/controls/BubblePlace.h"

#include "engine/Engine.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/controls/RectUtils.h"
#include "ui/dialogs/UIControlStack.h"

namespace ui {

namespace {

// Like std::clamp(), but low may be greater than high, and is returned then.
float Keep(float value, float low, float high) { return std::max(std::min(value, high), low); }

}  // namespace

engine::Handle GetPage() {
    const auto stack = UIControlStack::GetActive();
    return stack && !stack->IsEmpty() ? stack->GetLastItem()->GetHandle() : stack.GetHandle();
}

engine::Rect GetSafeScreen() {
    const engine::Screen& screen = engine::Engine::Get().GetScreen();
    return {static_cast<float>(screen.safeLeft), static_cast<float>(screen.safeBottom),
            static_cast<float>(screen.safeWidth), static_cast<float>(screen.safeHeight)};
}

engine::Rect GetBubbleRoom(const engine::RectTransform& canvas) {
    constexpr float border = 10;
    const auto* const camera = RectTransformExtension::FindCamera(canvas.GetSceneObject());
    const engine::Rect room = RectUtils::ScreenRect2LocalRect(canvas, GetSafeScreen(), camera);
    return {room.x + border, room.y + border, room.width - 2 * border, room.height - 2 * border};
}

glm::vec2 PlaceBubble(const engine::RectTransform& canvas, engine::RectTransform& bubble,
                      const glm::vec2& point, glm::vec2 arrow, int along, float arrowOffset) {
    const engine::Rect room = GetBubbleRoom(canvas);
    const glm::vec2 size = bubble.GetSize();
    // The limit as a fraction: an offset of 48 on a bubble 400 wide keeps the arrow between 0.12
    // and 0.88.
    const float least = arrowOffset / size[along];
    arrow[along] = Keep(arrow[along], least, 1 - least);
    const glm::vec2 most = room.GetPosition() + room.GetSize() - size;
    // If the bubble is larger than the room, its lower left corner stays inside and the rest
    // sticks out.
    const glm::vec2 low = glm::max(glm::min(point - arrow * size, most), room.GetPosition());
    // In a room from -500 to 500, a bubble 400 wide with its arrow at 0.5 and a point at 450 would
    // start at 250. It is moved to 100, and the arrow to (450 - 100) / 400 = 0.875.
    arrow[along] = Keep((point[along] - low[along]) / size[along], least, 1 - least);
    // With the pivot at the arrow, the local position is the arrow's tip: 100 + 0.875 * 400 = 450.
    bubble.SetPivot(arrow);
    bubble.SetLocalPosition({low + arrow * size, 0});
    return arrow;
}

}  // namespace ui
