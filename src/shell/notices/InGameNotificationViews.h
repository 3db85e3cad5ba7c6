/*
 * Provides the common life cycle of notices and a view for each kind of notification.
 * SlidingNotice owns the motion and the routine, while the template below adds a typed copy of the
 * notification. Init() is the entry point: it stores the data, fills the controls and starts the
 * animation. Views adapt this by overriding Populate() and Play().
 */
#pragma once

#include <optional>

#include "engine/canvas/Image.h"
#include "engine/input/PointerHandlers.h"
#include "engine/routines/Routine.h"
#include "engine/text/Text.h"
#include "foundation/tables/NamedTables.h"
#include "meta/store/PiggyBank.h"
#include "shell/notices/InGameNotification.h"
#include "ui/controls/UIProgressBar.h"
#include "ui/controls/UITweens.h"
#include "ui/controls/WrittenText.h"
#include "ui/figures/AvatarImage.h"

namespace shell {

// A notification that slides in, stays for a while and slides out. A swipe to the left removes it earlier.
// Destroyed at the end, or when it is disabled.
class SlidingNotice : public engine::RectComponent, public engine::IDragHandler {
public:
    void OnDrag(engine::PointerEvent& event) override;

    void OnCreated() override;
    void OnDisabled() override;

protected:
    // Starts the virtual Play(), so a derived view's own animation runs. Comes last in Init(),
    // because Play() may read Data.
    void Begin();
    void SlideIn() { positionTween->Show(true); }
    // Also stops the routine, so click handlers can call it at any time to end the notice early.
    void SlideOut();
    // The whole animation, from sliding in to sliding out.
    virtual engine::Routine Play();

private:
    // Its finished hide motion triggers the destruction, so a notice has to leave through this
    // tween unless it is disabled.
    engine::Ref<ui::PositionTween> positionTween;
    // Kept so that SlideOut() and OnDisabled() can stop the animation midway.
    engine::Routine playing;

    ENGINE_CLASS(SlidingNotice, (engine::RectComponent, engine::IDragHandler), (positionTween))
};

template <class T>
class InGameNotificationView : public SlidingNotice {
public:
    // The order matters: Populate() and Play() dereference Data without a check. The view keeps a
    // copy, so the caller's notification object may be gone while the notice is playing.
    void Init(const T& notification) {
        Data.emplace(notification);
        Populate();
        Begin();
    }

protected:
    virtual void Populate() {}

    // Empty until Init() has run.
    std::optional<T> Data;

    ENGINE_CLASS(InGameNotificationView, (SlidingNotice))
};

class InGameNotificationTaskView : public InGameNotificationView<InGameNotificationTask> {
public:
    void UIClick();

protected:
    void Populate() override;
    engine::Routine Play() override;

private:
    engine::Ref<foundation::NamedSprites> sprites;
    engine::Ref<engine::Text> label;
    engine::Ref<engine::Image> icon;
    engine::Ref<ui::UIProgressBar> progressBar;
    engine::Ref<ui::UITween> highlight;  // shown when the task is completed

    ENGINE_CLASS(InGameNotificationTaskView, (InGameNotificationView<InGameNotificationTask>),
                 (sprites, label, icon, progressBar, highlight, UIClick))
};

class InGameNotificationOnlineView : public InGameNotificationView<InGameNotificationOnline> {
protected:
    void Populate() override;

private:
    engine::Ref<ui::AvatarImage> avatar;
    ui::WrittenText nameText;
    engine::Ref<engine::Text> levelText;
    // Populate() activates exactly one of the two, depending on the profile's online flag.
    engine::Ref<engine::SceneObject> onlineMarker, offlineMarker;

    ENGINE_CLASS(InGameNotificationOnlineView, (InGameNotificationView<InGameNotificationOnline>),
                 (avatar, nameText, levelText, onlineMarker, offlineMarker))
};

// Overrides neither Populate() nor Play(), so it shows fixed content for the default time.
class InGameNotificationClanMessageView : public InGameNotificationView<InGameNotificationClanMessage> {
public:
    void OnClick();

private:
    ENGINE_CLASS(InGameNotificationClanMessageView, (InGameNotificationView<InGameNotificationClanMessage>),
                 (OnClick))
};

class InGameNotificationPiggyBankView : public InGameNotificationView<InGameNotificationPiggyBank> {
public:
    void OnClick();

protected:
    // Begins with the previous value, from which Play() animates to the current one: for a change
    // from 100 to 150, the bank first shows 100.
    void Populate() override { piggyBank->Init(Data->PreviousValue, Data->MaxValue); }
    engine::Routine Play() override;

private:
    engine::Ref<meta::PiggyBankView> piggyBank;

    ENGINE_CLASS(InGameNotificationPiggyBankView, (InGameNotificationView<InGameNotificationPiggyBank>),
                 (piggyBank, OnClick))
};

}  // namespace shell
