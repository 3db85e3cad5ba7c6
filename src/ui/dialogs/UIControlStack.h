#pragma once

#include <string_view>
#include <vector>

#include "base/FunctionRef.h"
#include "ui/dialogs/UIControlStackItem.h"

namespace ui {

class ManagerScreenback;

// The screen below all dialogs of a stack.
class UIControlStackBaseItem : public engine::Component {
public:
    virtual void OnEnableInStack() {}
    virtual void OnDisableInStack() {}
    virtual void AdjustResourcePanel(bool /*animated*/) {}
    virtual void AdjustChestPanel() {}

    ENGINE_CLASS(UIControlStackBaseItem, (engine::Component))
};

// Opens dialogs on top of each other: darkens what is below, moves the resource panel, assigns the focus, and
// stops drawing what is covered. Destroys dialogs after their hide. Show() and Hide() may complete inside the
// call, and so re-enter the stack.
class UIControlStack : public engine::Component {
public:
    // The stack on which dialogs are opened. ChangeActive() disables all other stacks.
    static engine::Ref<UIControlStack> GetActive() { return active; }
    static void ChangeActive(UIControlStack* stack, bool isAnimation);

    // Opens a dialog, calls fill(dialog), and shows the dialog unless "fill" has hidden it. After an error,
    // removes the dialog and returns null; see Attempt().
    template <class T>
    T* Show(const DialogSettings& settings, base::FunctionRef<void(T&)> fill, bool isAnimation = true) {
        return Fill<T>(settings, [&](T& dialog) {
            fill(dialog);
            Present(dialog, isAnimation);
        });
    }
    // Like Show(), but leaves it to the caller to show the dialog later.
    template <class T>
    T* Fill(const DialogSettings& settings, base::FunctionRef<void(T&)> fill,
            std::string_view name = T::StaticType().name) {
        return static_cast<T*>(Fill(name, UIControl::LoadByName<T>(name), settings,
                                    [&](UIControl& dialog) { fill(static_cast<T&>(dialog)); }));
    }
    // Runs an action on an open dialog. If it throws, logs the error, removes the dialog and its lock, and
    // returns false. The dialog's events aren't raised then: the caller has to do what their handlers do.
    static bool Attempt(UIControl& dialog, base::FunctionRef<void()> action);

    // Opens the template "UIControls/" + the class's name. It becomes the top dialog even before it is shown.
    template <class T>
    T& Create(const DialogSettings& dialogSettings, bool isShow = true, bool isAnimation = true) {
        const T* original = UIControl::Load<T>();
        if (!original) FailMissing(T::StaticType().name);
        return static_cast<T&>(Open(*original, dialogSettings, isShow, isAnimation));
    }

    // Like Create(), for any template.
    UIControl& Open(const UIControl& original, const DialogSettings& settings, bool isShow = true,
                    bool isAnimation = true);

    // Returns the topmost dialog that is a T, or null.
    template <class T>
    T* GetControl() const {
        for (const auto& item : GetStack(true))
            if (T* found = engine::As<T>(item->Owner.Get())) return found;
        return nullptr;
    }
    // Whether a dialog of exactly this type is open. Derived types don't count.
    template <class T>
    bool HasControl() const {
        return HasControl(T::StaticType().name);
    }
    // Like HasControl<T>(), for code that can't include the class.
    bool HasControl(std::string_view typeName) const;
    // Returns the open dialogs, from the top down if toDepth is set, otherwise from the bottom up.
    std::vector<engine::Ref<UIControlStackItem>> GetStack(bool toDepth) const;
    bool IsEmpty() const { return !LastItem; }
    // Whether a closed dialog is still fading out. It doesn't count as open any more.
    bool IsHiding() const { return HidingContol && HidingContol->IsHidden(); }
    UIControlStackItem* GetLastItem() const { return LastItem.Get(); }
    UIControlStackItem* GetFirstItem() const { return FirstItem.Get(); }
    float GetLastCanvasDepth() const;

    void HideAll(bool isAnimation);
    // Destroys all dialogs of exactly these types, without hiding them. isRebuild updates the back screen and
    // the resource panel for the remaining dialogs.
    void RemoveFromHierarchy(bool isRebuild, const std::vector<const engine::Type*>& types);

    // While the interface is locked, ShowHint() does nothing, and the back key closes only dialogs above the
    // one that holds the lock. Locks aren't counted: one unlock ends them all.
    void LockInterface() { isInterfaceLocked = true; }
    void UnlockInterface() { isInterfaceLocked = false; }
    bool IsInterfaceLocked() const { return isInterfaceLocked; }
    // Locks the interface until the dialog has hidden, which calls the events, or until it is destroyed.
    void LockInterfaceAuto(UIControl& control, engine::Event<> beforeUnlock = {},
                           engine::Event<> afterUnlock = {});

    // Darkens everything except rtHole until the player taps it.
    void ShowHint(engine::RectTransform& rtHole);
    void HideHint();

    UIControlStackBaseItem* GetRootItem() const { return rootItem.Get(); }
    ManagerScreenback& GetManagerScreenback() const { return *managerScreenback; }

    // Mainly called by UIControlStackItem. A null item stands for rootItem.
    void StartShowBackAndPanel(UIControlStackItem& controlStackItem, bool animate);
    void AdjustResourcePanel(UIControlStackItem* item, bool animated);
    void AdjustChestPanel(UIControlStackItem* item);
    // Starts or stops drawing this item and those below it, down to the first opaque one.
    void AdjustBackgroundControls(UIControlStackItem* item, bool isOnEnable);
    void SetLastItem(UIControlStackItem* stackItem);
    bool Reaches(const UIControlStackItem& searched) const;
    void Unlink(UIControlStackItem& item);
    // Remembers which dialog is hiding. If another one is still hiding, completes its hide first.
    void SetHidingContol(UIControl& control);
    void ForgetHidingContol() { HidingContol = nullptr; }
    void CompleteForceHidingControl();
    // Completes a running hide and the fades of the back screens.
    void CompleteForceProcess();

    void OnCreated() override { stacks.emplace_back(this); }
    void OnDestroyed() override;

private:
    // Throws an error that says whether the template is missing or lacks its class.
    [[noreturn]] static void FailMissing(std::string_view control);
    UIControl* Fill(std::string_view name, const UIControl* original, const DialogSettings& settings,
                    base::FunctionRef<void(UIControl&)> fill);
    static void Present(UIControl& dialog, bool isAnimation);
    void Remove(UIControlStackItem& item);
    void Push(UIControlStackItem& item, UIControl& control, bool isShow, bool isAnimation);
    void Rebuild();

    static inline std::vector<engine::Ref<UIControlStack>> stacks;
    static inline engine::Ref<UIControlStack> active;
    static inline engine::Ref<UIControl> backscreenDialog;  // opened by the last ShowHint()

    std::shared_ptr<IUIBroker> uiBroker;
    INJECTED(uiBroker)

    engine::Ref<UIControlStackItem> stackItemTemplate;
    engine::Ref<ManagerScreenback> managerScreenback;
    float firstCanvasDepth = 0;
    engine::Ref<UIControlStackBaseItem> rootItem;
    engine::Ref<UIControlStackItem> LastItem, FirstItem;
    engine::Ref<UIControl> HidingContol;
    bool isInterfaceLocked = false;

    ENGINE_CLASS(UIControlStack, (engine::Component),
                 (stackItemTemplate, managerScreenback, firstCanvasDepth, rootItem, HideHint))
};

// An empty dialog for the back screen of ShowHint(). Removes the screen lock when hidden or destroyed.
class BackscreenDialog : public UIControl {
public:
    engine::Ref<ManagerScreenback> locked;

    void OnDestroyed() override;

protected:
    void OnHide(bool animated) override;

private:
    void Unlock();

    ENGINE_CLASS(BackscreenDialog, (UIControl))
};

}  // namespace ui
