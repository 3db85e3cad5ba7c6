#pragma once

#include <string_view>
#include <vector>

#include "battle_ui/displays/TutorialHand.h"
#include "engine/canvas/CanvasGroup.h"
#include "meta/tutorial/TutorialMessage.h"
#include "ui/graphics/BackWithHole.h"
#include "ui/graphics/UILockScreenEx.h"

namespace meta {

// The base of all tutorial overlays: messages, a pointing hand, and a lock that allows taps only on one
// target. After a wrong tap, a back screen with a hole shows the target. Templates extend "Tutorial/Overlay".
class TutorialMenuBase : public engine::RectComponent {
public:
    // Instantiates the template "Prefabs/" + the class's name: above everything, or as the last child of a
    // screen. The caller has to destroy it.
    template <class T>
    static T& Make(engine::Parent parent = {}) {
        return static_cast<T&>(MakeByName(T::StaticType().name, parent));
    }

    // Shows the hand, which follows the target. All delays in this class are in seconds.
    void ShowHandOnTransform(engine::RectTransform& target, float delay);
    void UpdateHandPosition();
    void HideHand();

    // Only taps on the rectangle of "button" reach the target. predAction runs before the target's own
    // handler, "action" after it. hasTouchLockWaitingForMessage ignores taps until the message is complete.
    void EnableLock(engine::SceneObject* target, engine::RectTransform& button, engine::Event<> action,
                    bool hasTouchLockWaitingForMessage, engine::Event<> predAction = {});
    // A tap anywhere runs the actions.
    void EnableLock(engine::Event<> action, bool hasTouchLockWaitingForMessage,
                    engine::Event<> predAction = {});
    // Blocks all taps.
    void EnableLock();
    // Whether taps are restricted.
    bool IsLocked() const { return lockScreen->GetSceneObject().IsActive(); }

    // Sets the position of the hole in the back screen, which appears later.
    void PrepareBack(engine::RectTransform& source, float delay, bool isSquare);
    void ShowBack(float delay, bool animated, bool isShowMissClick);
    void HideBack(bool animated);

    // Shows a message by the name of its object. With isWithLock, taps are ignored until it is complete.
    void ShowMessage(std::string_view name, float delay, bool isWithLock);
    virtual void ShowMessage(int index, float delay, bool autoUnlockTouchAfter);
    void HideMessages();

    // Once the message is complete, the next touch runs the action, and reaches what lies below as well.
    void HookTouch(engine::Event<> action);
    void UnlockTouchRedirectAfterMessageShown(TutorialMessage& message);

    // Points at the star chest, and runs the action when the chest has been opened.
    void ShowHandOnChest(engine::Event<> action, float delay, bool hasTouchLockWaitingForMessage);
    // Returns whether the player can pay for the tutorial's chest. If not, skips the whole tutorial.
    bool CheckChest();

    virtual void HideAll();
    // Called when the player has completed a step of the tutorial.
    virtual void OnTutorialStateChanged() {}

    void OnStart() override;
    void OnEnabled() override;
    void OnUpdate() override;
    void OnDisabled() override;
    void OnDestroyed() override { backTween.Kill(); }

protected:
    void ShowHand(float delay);
    // Points at a position in screen pixels. "beside" shifts the hand, so that it covers less of the target.
    void PlaceHand(const glm::vec2& screenPoint, const glm::vec2& beside = {});
    // Returns a square with the same center.
    static engine::Rect MakeSquare(const engine::Rect& rect);
    // Shows a message. Returns null if it has no text to wait for.
    static TutorialMessage* Present(engine::SceneObject& message, float delay);

    // Runs when a touch misses the target.
    engine::Event<> actionMissClick;
    engine::Ref<ui::BackWithHole> backWithHole;
    engine::Ref<engine::CanvasGroup> backCanvasGroup;
    engine::Ref<battle_ui::TutorialHand> handControl;
    std::vector<engine::Ref<engine::SceneObject>> messages;
    engine::Ref<ui::UILockScreenEx> lockScreen;
    // Contains everything that has to stay above the rounded corners of the screen.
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
