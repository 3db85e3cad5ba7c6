#include "battle_ui/boosters/BoosterButtonDrag.h"

#include <cmath>

#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/input/ScreenPoints.h"
#include "engine/storage/Preferences.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/settings/StoredValues.h"
#include "ui/controls/RectTransformExtension.h"

using ui::RectTransformExtension::GetScreenRectWithPadding;

namespace battle_ui {

ENGINE_TYPE(BoosterButtonDrag);

namespace {

constexpr auto KeyX = "BoosterButtonXGlobal";
constexpr auto KeyY = "BoosterButtonYGlobal";
constexpr glm::vec2 defaultPosition(470, 653);
constexpr float ArrowsFullDuration = 1;
constexpr float ArrowsAlpha = 0.5f;
constexpr float ArrowsScale = 0.9f;
constexpr float hiddenArrowsScale = 0.5f;
constexpr float secondsBeforeArrows = 3;

glm::vec2 ReadSafePosition() {
    engine::Preferences& stored = foundation::GetPreferences();
    return {stored.GetFloat(KeyX, defaultPosition.x), stored.GetFloat(KeyY, defaultPosition.y)};
}

void WriteSafePosition(const glm::vec2& value) {
    foundation::GetPreferences().SetFloat(KeyX, value.x);
    foundation::GetPreferences().SetFloat(KeyY, value.y);
}

}  // namespace

const engine::Canvas& BoosterButtonDrag::RootCanvas() const {
    return GetSceneObject().FindComponentAbove<engine::Canvas>()->GetRootCanvas();
}

void BoosterButtonDrag::OnEnabled() {
    // OnStart() checks the place of a new button, because the screen isn't laid out before.
    isPlaced ? FitToScreen() : GetRect().SetAnchoredPosition(ReadSafePosition());
    arrowsPulse = arrowsAnimation->Play(true);
}

// Resets the saved position if it is outside the screen, whose size may have changed.
void BoosterButtonDrag::OnStart() {
    engine::Engine::Get().screenChanged.Add<&BoosterButtonDrag::FitToScreen>(this);
    isPlaced = true;
    const glm::vec2 place = GetScreenRectWithPadding(GetRect()).GetCenter();
    if (GetScreenRectWithPadding(RootCanvas().GetRect()).Contains(place)) return;
    WriteSafePosition(defaultPosition);
    GetRect().SetAnchoredPosition(defaultPosition);
}

void BoosterButtonDrag::OnDestroyed() {
    engine::Engine::Get().screenChanged.Remove<&BoosterButtonDrag::FitToScreen>(this);
}

// The stored place stays, so that the button returns to it when the device is unfolded.
void BoosterButtonDrag::FitToScreen() {
    moveTween.Kill();
    GetRect().SetAnchoredPosition(ReadSafePosition());
    GetRect().SetAnchoredPosition(ReadSafePosition() + FindCorrection());
}

void BoosterButtonDrag::OnDrag(engine::PointerEvent& event) {
    // A drag mustn't count as a tap, which would end the automatic use of boosters.
    event.isEligibleForClick = false;
    const auto* camera = ui::RectTransformExtension::FindCamera(GetSceneObject());
    const auto place = engine::ScreenPointToLocal(RootCanvas().GetRect(), event.position, camera);
    moveTween.Kill();
    if (place) GetRect().SetLocalPosition({*place, 0});
}

void BoosterButtonDrag::OnEndDrag(engine::PointerEvent&) {
    const glm::vec2 correction = FindCorrection();
    const glm::vec2 place = GetRect().GetAnchoredPosition() + correction;
    WriteSafePosition(place);
    if (correction != glm::vec2(0))
        moveTween = engine::TweenAnchoredPosition(&GetRect(), place, 0.35f).SetEase(engine::Ease::OutBack);
}

glm::vec2 BoosterButtonDrag::FindCorrection() const {
    // All in pixels. Uses the unscaled size, because a pressed button is scaled down.
    const float unit = RootCanvas().GetScaleFactor();
    const glm::vec2 size = GetRect().GetSize() * unit;
    const glm::vec2 low = GetScreenRectWithPadding(GetRect()).GetCenter() - size / 2.0f;
    const engine::Rect own{low.x, low.y, size.x, size.y};
    const engine::Rect screen = GetScreenRectWithPadding(RootCanvas().GetRect());
    const glm::vec2 pause = GetScreenRectWithPadding(*pauseButton).GetPosition();
    const glm::vec2 middle = screen.GetCenter();
    const bool isLeft = own.GetCenter().x < middle.x, isLow = own.GetCenter().y < middle.y;
    // Only check the corner that is farthest from the middle of the screen, because it crosses an edge first.
    const glm::vec2 corner(isLeft ? own.x : own.GetRight(), isLow ? own.y : own.GetTop());
    const bool isAtPause = corner.x > pause.x && corner.y > pause.y;
    if (!isAtPause && screen.Contains(corner)) return glm::vec2(0);
    const glm::vec2 target =
        isAtPause ? pause
                  : glm::vec2(isLeft ? screen.x : screen.GetRight(), isLow ? screen.y : screen.GetTop());
    // Leave the pause button horizontally or vertically, whichever way is shorter relative to the screen.
    const glm::vec2 way = (pause - corner) / screen.GetSize();
    const float slope = way.x - way.y;
    const bool movesX = (isAtPause && slope > -0.065f) || corner.x < screen.x || corner.x > screen.GetRight();
    const bool movesY = (isAtPause && slope < -0.05f) || corner.y < screen.y || corner.y > screen.GetTop();
    return glm::vec2(movesX, movesY) * (target - corner) / unit;
}

void BoosterButtonDrag::FadeArrows(float alpha, float scale, float seconds) {
    arrowsTween.Kill();
    arrowsTween = engine::MakeSequence()
                      .Append(engine::TweenAlpha(arrowsGroup, alpha, seconds))
                      .Join(engine::TweenScale(arrowsRect, scale, seconds));
}

// Fades out the arrows, in the time that was left of their current pulse.
void BoosterButtonDrag::OnPointerDown(engine::PointerEvent&) {
    arrowsReturn.Kill();
    const float pulse = arrowsPulse.GetDuration(false);
    const float share = pulse > 0 ? std::fmod(arrowsPulse.GetElapsed(), pulse) / pulse : 0;
    FadeArrows(0, hiddenArrowsScale, ArrowsFullDuration * (1 - share));
    arrowsPulse.Pause();
}

void BoosterButtonDrag::OnPointerUp(engine::PointerEvent&) {
    arrowsReturn = engine::CallLater(this, secondsBeforeArrows, [this] { ShowArrows(); });
}

void BoosterButtonDrag::ShowArrows() {
    FadeArrows(ArrowsAlpha, ArrowsScale, ArrowsFullDuration);
    arrowsPulse.Restart();
}

}  // namespace battle_ui
