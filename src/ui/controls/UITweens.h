#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Graphic.h"
#include "engine/tweens/Ease.h"
#include "ui/controls/UITween.h"

// The animations that templates choose from.
namespace ui {

class AlphaTween : public TwoWayTween {
public:
    // Whether a running animation is completed when the object is disabled.
    bool completeOnDisable = false;

    void OnDisabled() override {
        if (completeOnDisable) Kill(true);
        TwoWayTween::OnDisabled();
    }

private:
    bool FindParts() override;
    void SetShown() override { canvasGroup->SetAlpha(finishAlpha); }
    void SetHidden() override { canvasGroup->SetAlpha(alpha); }
    engine::Tween AnimateShow() override;
    engine::Tween AnimateHide() override;
    bool IsDisabledWhenHidden() const override { return autoDisable; }

    bool autoDisable = true;
    float duration = 0.35f;
    float alpha = 0;
    float finishAlpha = 1;
    engine::Ease showEase = engine::defaultEase;
    engine::Ease hideEase = engine::defaultEase;
    engine::Ref<engine::CanvasGroup> canvasGroup;

    ENGINE_CLASS(AlphaTween, (TwoWayTween),
                 (completeOnDisable, autoDisable, duration, alpha, finishAlpha, showEase, hideEase))
};

class AlphaScaleTween : public TwoWayTween {
private:
    bool FindParts() override;
    void SetShown() override { SetLook(finishSize, finishAlpha); }
    void SetHidden() override { SetLook(finishSize, alpha); }
    void SetStart() override { SetLook(size, alpha); }
    void SetLook(float scale, float opacity);
    engine::Tween AnimateShow() override;
    engine::Tween AnimateHide() override;

    float duration = 0.35f;
    float size = 0.1f;
    float finishSize = 1;
    engine::Ease sizeEaseShow = engine::Ease::Linear;
    engine::Ease sizeEaseHide = engine::Ease::Linear;
    engine::Ease alphaEaseShow = engine::Ease::Linear;
    engine::Ease alphaEaseHide = engine::Ease::Linear;
    float alpha = 0;
    float finishAlpha = 1;
    engine::Ref<engine::CanvasGroup> canvasGroup;

    ENGINE_CLASS(AlphaScaleTween, (TwoWayTween),
                 (duration, size, finishSize, sizeEaseShow, sizeEaseHide, alphaEaseShow, alphaEaseHide, alpha,
                  finishAlpha))
};

// Shows its object for a moment. Hide() ends that immediately.
class BlinkTween : public UITween {
public:
    void Show(bool isAnimation) override;
    void Hide(bool /*isAnimation*/) override { Kill(false); }
    void Kill(bool complete) override;
    bool IsHiding() const override { return false; }

    void OnCreated() override;
    void OnDisabled() override { Kill(false); }

private:
    float duration = 0.35f;  // seconds for each fade
    float interval = 0.35f;  // between the fades
    engine::Ref<engine::Graphic> image;

    ENGINE_CLASS(BlinkTween, (UITween), (duration, interval, image))
};

enum class Side { FromTop, FromBottom, FromLeft, FromRight };
BOOST_DESCRIBE_ENUM(Side, FromTop, FromBottom, FromLeft, FromRight)

// Slides its object in from one side, by the object's own size.
class PositionTween : public TwoWayTween {
public:
    // Does nothing while the object is already sliding in.
    void Show(bool isAnimation) override;
    // Slides the object to another position, where it is shown from now on.
    virtual void MoveTo(glm::vec2 position, bool isAnimation);
    // Sets the side that the object slides in from and out to.
    void SetSide(Side value) { side = value; }
    // Sets the duration and the ease of hides. The duration also applies to shows.
    void SetHideMotion(float seconds, engine::Ease ease) {
        duration = seconds;
        easeHide = ease;
    }

    void OnDisabled() override { Kill(true); }

private:
    glm::vec2 FindHiddenPosition() const;
    void SetShown() override { GetRect().SetAnchoredPosition(anchoredPosition); }
    void SetHidden() override { GetRect().SetAnchoredPosition(FindHiddenPosition()); }
    engine::Tween AnimateShow() override;
    engine::Tween AnimateHide() override;
    bool IsDisabledWhenHidden() const override { return autoDisable; }

    bool autoDisable = true;
    float duration = 0.35f;
    Side side = Side::FromTop;
    engine::Ease easeShow = engine::Ease::OutBack;
    engine::Ease easeHide = engine::Ease::InBack;
    glm::vec2 anchoredPosition{0};  // where the object is shown

    ENGINE_CLASS(PositionTween, (TwoWayTween),
                 (autoDisable, duration, side, easeShow, easeHide, anchoredPosition))
};

class ScaleTween : public TwoWayTween {
    // Returns the scale of the hidden object. Axes that are switched off keep their size.
    glm::vec3 GetHiddenScale() const { return {xAxis ? size : 1, yAxis ? size : 1, zAxis ? size : 1}; }
    void SetShown() override { GetRect().SetLocalScale(glm::vec3(finishSize)); }
    void SetHidden() override { GetRect().SetLocalScale(GetHiddenScale()); }
    engine::Tween AnimateShow() override;
    engine::Tween AnimateHide() override;

    float duration = 0.35f;
    float size = 0.1f;
    float finishSize = 1;
    bool xAxis = true;
    bool yAxis = true;
    bool zAxis = true;
    engine::Ease easeShow = engine::Ease::Linear;
    engine::Ease easeHide = engine::Ease::Linear;

    ENGINE_CLASS(ScaleTween, (TwoWayTween),
                 (duration, size, finishSize, xAxis, yAxis, zAxis, easeShow, easeHide))
};

}  // namespace ui
