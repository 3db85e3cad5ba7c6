#pragma once

#include <string_view>
#include <vector>

#include "ui/dialogs/UIControlStackItem.h"

namespace ui {

class ManagerScreenback;

// The screen that a stack covers.
class UIControlStackBaseItem : public engine::Component {
public:
    virtual void OnEnableInStack() {}
    virtual void OnDisableInStack() {}
    virtual void AdjustResourcePanel(bool /*animated*/) {}
    virtual void AdjustChestPanel() {}

    ENGINE_CLASS(UIControlStackBaseItem, (engine::Component))
};

// Opens dialogs over each other: darkens what lies below, moves the resource panel, tells who has the focus,
// and stops drawing what can't be seen. A dialog ends with its hide. Show and hide may complete inside the
// call, and so enter the stack again.
class UIControlStack : public engine::Component {
public:
    // On which dialogs are opened. The others are switched off when it changes.
    static engine::Ref<UIControlStack> GetActive() { return active; }
    static void ChangeActive(UIControlStack* stack, bool isAnimation);

    // Opens the template "UIControls/" + the class's name. A dialog that isn't shown yet is the top already.
    template <class T>
    T& Create(const DialogSettings& dialogSettings, bool isShow = true, bool isAnimation = true) {
        const T* original = UIControl::Load<T>();
        if (!original) FailMissing(T::StaticType().name);
        return static_cast<T&>(Open(*original, dialogSettings, isShow, isAnimation));
    }

    // The same for any template.
    UIControl& Open(const UIControl& original, const DialogSettings& settings, bool isShow = true,
                    bool isAnimation = true);

    // The topmost dialog that is a T.
    template <class T>
    T* GetControl() const {
        for (const auto& item : GetStack(true))
            if (T* found = engine::As<T>(item->Owner.Get())) return found;
        return nullptr;
    }
    // Whether there is exactly a T, and not one derived from it.
    template <class T>
    bool HasControl() const {
        return HasControl(T::StaticType().name);
    }
    // The same for those who can't see the class.
    bool HasControl(std::string_view typeName) const;
    // From the top down, or from the bottom up.
    std::vector<engine::Ref<UIControlStackItem>> GetStack(bool toDepth) const;
    bool IsEmpty() const { return !LastItem; }
    UIControlStackItem* GetLastItem() const { return LastItem.Get(); }
    UIControlStackItem* GetFirstItem() const { return FirstItem.Get(); }
    float GetLastCanvasDepth() const;

    void HideAll(bool isAnimation);
    // Ends dialogs of exactly these types without a word. Rebuilding makes what remains fit together.
    void RemoveFromHierarchy(bool isRebuild, const std::vector<const engine::Type*>& types);

    // While it is locked, neither the back key nor a hint does anything. One unlock ends all locks.
    void LockInterface() { isInterfaceLocked = true; }
    void UnlockInterface() { isInterfaceLocked = false; }
    bool IsInterfaceLocked() const { return isInterfaceLocked; }
    // Until the dialog has hidden, or was destroyed, which runs no actions.
    void LockInterfaceAuto(UIControl& control, engine::Event<> beforeUnlock = {},
                           engine::Event<> afterUnlock = {});

    // Darkens everything but a target, until that is tapped.
    void ShowHint(engine::RectTransform& rtHole);
    void HideHint();

    UIControlStackBaseItem* GetRootItem() const { return rootItem.Get(); }
    ManagerScreenback& GetManagerScreenback() const { return *managerScreenback; }

    // For its items. None stands for the root item.
    void StartShowBackAndPanel(UIControlStackItem& controlStackItem, bool animate);
    void AdjustResourcePanel(UIControlStackItem* item, bool animated);
    void AdjustChestPanel(UIControlStackItem* item);
    // Switches on or off what is seen from there down, to the next opaque dialog.
    void AdjustBackgroundControls(UIControlStackItem* item, bool isOnEnable);
    void SetLastItem(UIControlStackItem* stackItem);
    bool Reaches(const UIControlStackItem& searched) const;
    // What lies over it lies on what was below it from now on.
    void Unlink(UIControlStackItem& item);
    // Makes another one that is still hiding end at once.
    void SetHidingContol(UIControl& control);
    void ForgetHidingContol() { HidingContol = nullptr; }
    void CompleteForceHidingControl();
    // The same, and what the back screens are doing.
    void CompleteForceProcess();

    void OnCreated() override { stacks.emplace_back(this); }
    void OnDestroyed() override;

private:
    // Throws: there is no such template, or it lacks its class.
    [[noreturn]] static void FailMissing(std::string_view control);
    void Push(UIControlStackItem& item, UIControl& control, bool isShow, bool isAnimation);
    void Rebuild();

    static inline std::vector<engine::Ref<UIControlStack>> stacks;
    static inline engine::Ref<UIControlStack> active;
    static inline engine::Ref<UIControl> backscreenDialog;  // of the last hint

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

// Has no looks of its own: a hint opens it for the back screen. However it ends, touches are free again.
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
