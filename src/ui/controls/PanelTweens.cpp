#include "ui/controls/PanelTweens.h"

#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/input/ScreenPoints.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "ui/controls/FullScreenPanels.h"
#include "ui/controls/RectTransformExtension.h"

namespace ui {

ENGINE_TYPE(AlphaTweenChestButton);
ENGINE_TYPE(BoosterPanelTween);

using engine::Ease;

float AlphaTweenChestButton::GetSafeOffset() const {
    const engine::Canvas* canvas = GetCanvas();
    return useSafeOffset && canvas ? canvas->GetRect().GetSize().y * (1 - SafeAreaRect::TopShiftCorner()) : 0;
}

// Returns the y coordinate of the top of the screen, as an anchored position of the button.
float AlphaTweenChestButton::GetScreenTop() const {
    const engine::RectTransform& parent = *GetRect().GetParentRect();
    const auto* camera = RectTransformExtension::FindCamera(GetSceneObject());
    const glm::vec2 corner(0, engine::Engine::Get().GetScreen().height);
    const float top = engine::ScreenPointToLocal(parent, corner, camera).value_or(glm::vec2(0)).y;
    return top - parent.GetSize().y / 2;
}

void AlphaTweenChestButton::FindPlaces() {
    const glm::vec2 present = GetRect().GetAnchoredPosition();
    if (!targetPosition) targetPosition = present - glm::vec2(0, GetSafeOffset());
    if (preparePosition) return;
    const float base = toAnimateFromScreenTop ? GetScreenTop() : targetPosition->y;
    preparePosition = {present.x, base + GetRect().GetSize().y};
}

void AlphaTweenChestButton::Show(bool isAnimation) {
    if (IsShowing()) return;
    Kill(false);
    foundation::SetActiveIfNot(&GetSceneObject(), true);
    FindPlaces();
    if (!isAnimation) {
        GetRect().SetAnchoredPosition(*targetPosition);
        alphaGroup->SetAlpha(1);
        EndShow();
        return;
    }
    GetRect().SetAnchoredPosition(*preparePosition);
    alphaGroup->SetAlpha(0);
    showTween =
        engine::MakeSequence()
            .AppendInterval(showDelay)
            .Append(engine::TweenAlpha(alphaGroup, 1, duration))
            .Join(
                engine::TweenAnchoredPosition(&GetRect(), *targetPosition, duration).SetEase(Ease::OutBounce))
            .OnComplete(this, [this] { EndShow(); });
}

void AlphaTweenChestButton::Hide(bool isAnimation) {
    if (!IsActiveAndNotHidding()) return;
    Kill(false);
    if (isAnimation) {
        hideTween = engine::TweenAlpha(alphaGroup, 0, duration).SetDelay(hideDelay).OnComplete(this, [this] {
            EndHide(true);
        });
    } else {
        alphaGroup->SetAlpha(0);
        EndHide(true);
    }
}

void BoosterPanelTween::OnCreated() { safeParent = planeRect->GetSceneObject().GetParent(); }

void BoosterPanelTween::Place(float x) {
    planeRect->SetAnchoredPosition({x, planeRect->GetAnchoredPosition().y});
}

void BoosterPanelTween::Mask() {
    planeRect->GetSceneObject().SetParent(maskRect);
    maskRect->GetSceneObject().SetActive(true);
}

void BoosterPanelTween::Unmask() {
    planeRect->GetSceneObject().SetParent(safeParent);
    planeRect->GetSceneObject().SetSiblingIndex(0);
    maskRect->GetSceneObject().SetActive(false);
}

void BoosterPanelTween::Show(bool isAnimation) {
    Kill(false);
    GetSceneObject().SetActive(true);
    if (!isAnimation) {
        Place(0);
        return;
    }
    Mask();
    Place(-planeRect->GetSize().x);
    showTween = engine::TweenAnchoredPosition(planeRect, 0, 0, 0.35f)
                    .SetEase(Ease::OutBounce)
                    .OnComplete(this, [this] {
                        showTween = {};
                        Unmask();
                        Place(0);
                    });
}

void BoosterPanelTween::Hide(bool isAnimation) {
    if (isAnimation && !IsActiveAndNotHidding()) return;
    Kill(false);
    const float hidden = -planeRect->GetSize().x;
    if (!isAnimation) {
        GetSceneObject().SetActive(false);
        Place(hidden);
        return;
    }
    Mask();
    hideTween = engine::TweenAnchoredPosition(planeRect, 0, hidden, 0.35f)
                    .SetEase(Ease::Linear)
                    .OnComplete(this, [this, hidden] {
                        hideTween = {};
                        Unmask();
                        Place(hidden);
                        GetSceneObject().SetActive(false);
                    });
}

}  // namespace ui
