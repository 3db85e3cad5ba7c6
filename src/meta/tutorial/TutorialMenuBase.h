#pragma once

#include <string_view>
#include <vector>

#include "battle_ui/displays/TutorialHand.h"
#include "engine/canvas/CanvasGroup.h"
#include "meta/tutorial/TutorialMessage.h"
#include "ui/graphics/BackWithHole.h"
#include "ui/graphics/UILockScreenEx.h"

namespace meta {

// An overlay that leads a new player: a hand that points, messages, a lock that lets touches through to one
// target only, and a darkness around it that comes with the first wrong one. Its template extends
// "Tutorial/Overlay".
class TutorialMenuBase : public engine::RectComponent {
public:
    // The template "Prefabs/" + the class's name: over everything, or as the last child of a screen. Whoever
    // makes it destroys it.
    template <class T>
    static T& Make(engine::Parent parent = {}) {
        return static_cast<T&>(MakeByName(T::StaticType().name, parent));
    }

    // The hand stays on the target while that moves. The delay is in seconds, here and below.
    void ShowHandOnTransform(engine::RectTransform& target, float delay);
    void UpdateHandPosition();
    void HideHand();

    // Touches on a rectangle go to the target, with the actions after and before its own. With
    // hasTouchLockWaitingForMessage it gets none until the message on the screen is typed.
    void EnableLock(engine::SceneObject* target, engine::RectTransform& button, engine::Event<> action,
                    bool hasTouchLockWaitingForMessage, engine::Event<> predAction = {});
    // Any touch runs the actions.
    void EnableLock(engine::Event<> action, bool hasTouchLockWaitingForMessage,
                    engine::Event<> predAction = {});
    // No touch does anything.
    void EnableLock();
    // Touches don't go everywhere.
    bool IsLocked() const { return lockScreen->GetSceneObject().IsActive(); }

    // Where the darkness, once it comes, has its hole.
    void PrepareBack(engine::RectTransform& source, float delay, bool isSquare);
    void ShowBack(float delay, bool animated, bool isShowMissClick);
    void HideBack(bool animated);

    // By the name of its object. isWithLock keeps the target from touches until it is typed.
    void ShowMessage(std::string_view name, float delay, bool isWithLock);
    virtual void ShowMessage(int index, float delay, bool autoUnlockTouchAfter);
    void HideMessages();

    // The next touch anywhere runs the action, once the message on the screen is typed. Whatever lies below
    // is touched as well.
    void HookTouch(engine::Event<> action);
    void UnlockTouchRedirectAfterMessageShown(TutorialMessage& message);

    // The action runs when the chest has been opened.
    void ShowHandOnChest(engine::Event<> action, float delay, bool hasTouchLockWaitingForMessage);
    // Who can't pay for the tutorial's chest has it skipped.
    bool CheckChest();

    virtual void HideAll();
    // The player has done a step.
    virtual void OnTutorialStateChanged() {}

    void OnStart() override;
    void OnEnabled() override;
    void OnUpdate() override;
    void OnDisabled() override;
    void OnDestroyed() override { backTween.Kill(); }

protected:
    void ShowHand(float delay);
    // On a pixel of the screen, or so many to its right, and below or above it, where it hides less.
    void PlaceHand(const glm::vec2& screenPoint, const glm::vec2& beside = {});
    // Around the same middle.
    static engine::Rect MakeSquare(const engine::Rect& rect);
    // Shows a message; none when it has no text to wait for.
    static TutorialMessage* Present(engine::SceneObject& message, float delay);

    // Runs when a touch misses the target.
    engine::Event<> actionMissClick;
    engine::Ref<ui::BackWithHole> backWithHole;
    engine::Ref<engine::CanvasGroup> backCanvasGroup;
    engine::Ref<battle_ui::TutorialHand> handControl;
    std::vector<engine::Ref<engine::SceneObject>> messages;
    engine::Ref<ui::UILockScreenEx> lockScreen;
    // What has to stay above the screen's rounded corners.
    engine::Ref<engine::RectTransform> bottomShiftedContainer;

    engine::Event<> hookTouchAction;
    bool hookIsLocked = false;

private:
    static TutorialMenuBase& MakeByName(std::string_view name, engine::Parent parent);
    void HandleMissClick() { ShowBack(0, true, true); }

    engine::Tween backTween;
    engine::Ref<engine::RectTransform> handTargetTransform;
    engine::Subscription chestOpened;

    ENGINE_CLASS(TutorialMenuBase, (engine::RectComponent),
                 (backWithHole, backCanvasGroup, handControl, messages, lockScreen, bottomShiftedContainer))
};

}  // namespace meta
