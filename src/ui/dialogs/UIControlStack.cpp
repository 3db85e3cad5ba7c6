/*
 * Keeps the open dialogs as a linked list from FirstItem at the bottom to LastItem at the top, and
 * switches between stacks, one of which is active. Fill() opens a dialog unseen through Open() and
 * Push() and lets the caller fill it, and Present() then shows it. If an action run by Attempt()
 * fails, the dialog is removed and the others stay. After a removal, Rebuild() and SetLastItem()
 * bring covering, back screen and focus in line with the new top.
 */
#include "ui/dialogs/UIControlStack.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/resources/Resources.h"
#include "engine/scene/ComponentLists.h"
#include "engine/types/DefineType.h"
#include "ui/controls/ControlFaderBase.h"
#include "ui/dialogs/InterfaceLock.h"
#include "ui/dialogs/ManagerScreenback.h"

namespace ui {

ENGINE_TYPE(UIControlStackBaseItem);
ENGINE_TYPE(UIControlStack);
ENGINE_TYPE(BackscreenDialog);

void UIControlStack::OnDestroyed() { std::erase(stacks, this); }

void UIControlStack::ChangeActive(UIControlStack* stack, bool isAnimation) {
    if (!stack) return;
    // Loops over a copy, because OnDestroyed() erases from the list and would break the loop if a
    // deactivation led to it.
    for (const auto& other : std::vector(stacks))
        if (other && other != stack) other->GetSceneObject().SetActive(false);
    if (active) {
        active->managerScreenback->Complete();
        active->managerScreenback->HideAll(isAnimation);
    }
    // Set before the activation, so that code run by it already finds the new stack.
    active = stack;
    stack->GetSceneObject().SetActive(true);
    if (stack->LastItem) {
        // While another stack was active, the back screen was hidden, and dialogs may have been shown.
        stack->Rebuild();
    } else if (stack->rootItem) {
        stack->rootItem->OnEnableInStack();
        stack->rootItem->AdjustResourcePanel(isAnimation);
    }
}

// Open() asks for 2 more than this. If firstCanvasDepth were 10, the first dialog would get 12 and
// the next 14.
float UIControlStack::GetLastCanvasDepth() const {
    return LastItem && LastItem->GetUiCamera() ? LastItem->GetUiCamera()->depth : firstCanvasDepth;
}

void UIControlStack::FailMissing(std::string_view control) {
    const std::string name = fmt::format("UIControls/{}", control);
    throw std::runtime_error(engine::Engine::Get().resources.Has(name)
                                 ? fmt::format("{} can't be read, or lacks the class {}", name, control)
                                 : fmt::format("There is no template {}", name));
}

UIControl& UIControlStack::Open(const UIControl& original, const DialogSettings& settings, bool isShow,
                                bool isAnimation) {
    foundation::ObjectExtensions::Inject(*this);
    // Complete a running hide first: a dialog that its handlers open belongs below the new one.
    CompleteForceProcess();
    auto& item = engine::Instantiate(stackItemTemplate, this);
    try {
        item.Init(*this, settings, GetLastCanvasDepth() + 2);
        auto& control = engine::Instantiate(&original, item.GetCanvas());
        Push(item, control, isShow, isAnimation);
        return control;
    } catch (...) {
        // The item may have failed before Push() linked it. Unlink() then changes nothing, and
        // Remove() still destroys the object.
        Remove(item);
        throw;
    }
}

namespace {

// The result holds only a view of the name, which must live until Guard() returns. Attempt()
// therefore destroys the dialog only after the report.
auto ReportRemoval(std::string_view dialog) {
    return [dialog](const char* error) {
        engine::LogError(fmt::format("The dialog {} has failed, and was removed: {}", dialog, error));
    };
}

}  // namespace

UIControl* UIControlStack::Fill(std::string_view name, const UIControl* original,
                                const DialogSettings& settings, base::FunctionRef<void(UIControl&)> fill) {
    UIControl* dialog = nullptr;
    const auto open = [&] {
        if (!original) FailMissing(name);
        // Not shown yet, so that the player never sees a dialog that isn't filled.
        dialog = &Open(*original, settings, false);
    };
    // If opening fails, Open() has cleaned up and dialog isn't dereferenced. If filling fails,
    // Attempt() removes the dialog. Both cases return null.
    return engine::Guard(open, ReportRemoval(name)) && Attempt(*dialog, [&] { fill(*dialog); }) ? dialog
                                                                                                : nullptr;
}

// Calls OnStart() now, because many dialogs fill themselves there, and an error then removes the dialog.
void UIControlStack::Present(UIControl& dialog, bool isAnimation) {
    // The code that filled the dialog may have closed it already.
    if (dialog.IsHidden()) return;
    dialog.Show(isAnimation);
    engine::ComponentLists::Start(dialog);
}

bool UIControlStack::Attempt(UIControl& dialog, base::FunctionRef<void()> action) {
    const engine::Ref place =
        dialog.GetSceneObject().FindComponentAbove<UIControlStackItem>(engine::Look::InactiveToo);
    if (engine::Guard(action, ReportRemoval(dialog.GetSceneObject().name))) return true;
    // A dialog outside a stack has no neighbours to link, so destroying its object is enough.
    if (place && place->ControlsStack)
        place->ControlsStack->Remove(*place);
    else
        engine::DestroyNow(&dialog.GetSceneObject());
    return false;
}

// Destroys the dialog immediately. Any later, its InterfaceLock would release the lock of the next dialog.
void UIControlStack::Remove(UIControlStackItem& item) {
    // Has to be determined before Unlink(), which moves LastItem.
    const bool isTop = LastItem == &item;
    Unlink(item);
    item.Forsake();
    engine::DestroyNow(&item.GetSceneObject());
    const auto showRest = [&] {
        Rebuild();
        AdjustResourcePanel(LastItem.Get(), false);
        if (isTop) SetLastItem(LastItem.Get());
    };
    // An error in the remaining dialogs is logged and not thrown, so it can't replace the one that
    // Open() passes on.
    engine::Guard(showRest, engine::LogError);
}

void UIControlStack::Push(UIControlStackItem& item, UIControl& control, bool isShow, bool isAnimation) {
    // Held by reference, because handlers run by Show() may destroy the dialog below.
    const engine::Ref below = LastItem;
    item.IntegrateInStack(below.Get(), control);
    control.UpdateDepthCameras(item.GetUiCamera()->depth);
    // Set before Show(), so that a dialog opened by Show() lies on top of this one.
    LastItem = &item;
    if (!below) FirstItem = &item;
    if (isShow) control.Show(isAnimation);
    if (control.IsHidden()) return;  // an event handler has closed the dialog again
    if (below && below->Owner) {
        below->Owner->OnCoverOtherScreen(!item.Settings.IsTransparent());
        below->Owner->OnFocusChanged(false);
    }
    // A dialog opened by Show() has already taken the focus in its own Push(), and keeps it.
    if (LastItem == &item) control.OnFocusChanged(true);
}

// Returns a snapshot, from the top down if toDepth is true. Callers may change the stack while
// they loop, but have to check for items that were destroyed meanwhile.
std::vector<engine::Ref<UIControlStackItem>> UIControlStack::GetStack(bool toDepth) const {
    std::vector<engine::Ref<UIControlStackItem>> items;
    for (auto item = toDepth ? LastItem : FirstItem; item; item = toDepth ? item->Previous : item->Next)
        items.push_back(item);
    return items;
}

bool UIControlStack::HasControl(std::string_view typeName) const {
    return std::ranges::any_of(GetStack(true), [&](const auto& item) {
        return item->Owner && item->Owner->GetType().name == typeName;
    });
}

bool UIControlStack::Reaches(const UIControlStackItem& searched) const {
    return std::ranges::any_of(GetStack(true), [&](const auto& item) { return item == &searched; });
}

void UIControlStack::HideAll(bool isAnimation) {
    managerScreenback->Complete();
    managerScreenback->HideAll(isAnimation);
    for (const auto& item : GetStack(true)) {
        if (!item) continue;
        // Hides without animation, even if isAnimation is true, which applies to the back screen
        // and the panel. The item may be gone afterwards, so it is checked again below.
        item->Hide(false);
        // An item whose dialog has been destroyed can't hide, so it is unlinked here.
        if (item && Reaches(*item)) Unlink(*item);
    }
    // A closing dialog may have opened another one, which stays open.
    if (LastItem || !rootItem) return;
    rootItem->OnEnableInStack();
    rootItem->AdjustResourcePanel(isAnimation);
}

// Compares exact types, so a class derived from a listed one stays. Without isRebuild, the caller
// has to refresh the covered dialogs and the back screen.
void UIControlStack::RemoveFromHierarchy(bool isRebuild, const std::vector<const engine::Type*>& types) {
    const engine::Ref top = LastItem;
    for (const auto& item : GetStack(true))
        if (item->Owner && std::ranges::count(types, &item->Owner->GetType())) {
            // Unlinked before it is destroyed, so that Rebuild() no longer finds it.
            Unlink(*item);
            item->Forsake();
            engine::Destroy(&item->GetSceneObject());
        }
    if (isRebuild) Rebuild();
    if (LastItem != top) SetLastItem(LastItem.Get());
}

// Joins the neighbours: without B, the list A, B, C has A and C pointing to each other. Removing
// the only item leaves both ends null. The item's own links aren't changed.
void UIControlStack::Unlink(UIControlStackItem& item) {
    if (item.Previous) item.Previous->Next = item.Next;
    if (item.Next) item.Next->Previous = item.Previous;
    if (LastItem == &item) LastItem = item.Previous;
    if (FirstItem == &item) FirstItem = item.Next;
}

void UIControlStack::Rebuild() {
    // Shows what only the removed dialogs had covered or darkened.
    AdjustBackgroundControls(LastItem.Get(), true);
    const auto items = GetStack(false);
    // Without this, the back screen of a removed dialog would stay although no remaining dialog
    // needs one.
    if (std::ranges::none_of(items, [](const auto& item) { return item->Settings.HasBack(); }))
        managerScreenback->ShowBack(nullptr, false);
    // Goes from the bottom up, so the topmost dialog sets its state last.
    for (const auto& item : items) item->SetActualState();
}

void UIControlStack::StartShowBackAndPanel(UIControlStackItem& controlStackItem, bool animate) {
    const DialogSettings& settings = controlStackItem.Settings;
    // Opaque dialogs hide the panel only when they cover the screen: see UIControlStackItem::CompleteShow().
    if (settings.IsTransparent() || settings.HasResources()) controlStackItem.AdjustResourcePanel();
    // A dialog without a back screen leaves the present one where it is, under an earlier dialog.
    if (settings.HasBack()) managerScreenback->ShowBack(&controlStackItem, animate);
}

// The given dialog decides about the panel, or else the root item. With neither, the panel is
// hidden through the active stack's broker.
void UIControlStack::AdjustResourcePanel(UIControlStackItem* item, bool animated) {
    if (item)
        item->AdjustResourcePanel();
    else if (rootItem)
        rootItem->AdjustResourcePanel(animated);
    else if (active && active->uiBroker)
        active->uiBroker->HideResourceWindow(false, {}, animated);
}

void UIControlStack::AdjustChestPanel(UIControlStackItem* item) {
    if (item)
        item->AdjustChestPanel();
    else if (rootItem)
        rootItem->AdjustChestPanel();
}

// Goes down from item to the first opaque dialog, including it. If A is transparent and lies over
// a fullscreen B, which lies over C, then A and B are notified, but not C. The root item is
// reached only if all dialogs on the way are transparent.
void UIControlStack::AdjustBackgroundControls(UIControlStackItem* item, bool isOnEnable) {
    for (; item; item = item->Previous.Get()) {
        isOnEnable ? item->OnEnableInStack() : item->OnDisableInStack();
        if (!item->Settings.IsTransparent()) return;
    }
    if (rootItem) isOnEnable ? rootItem->OnEnableInStack() : rootItem->OnDisableInStack();
}

// Makes this item the top and gives it the focus that Push() took away. Null empties the list.
void UIControlStack::SetLastItem(UIControlStackItem* stackItem) {
    LastItem = stackItem;
    if (!stackItem) {
        FirstItem = nullptr;
        return;
    }
    // The dialog above is hiding and no longer part of the stack.
    stackItem->Next = nullptr;
    if (const auto& control = stackItem->Owner) {
        control->OnFocusChanged(true);
        if (control->IsCoverOtherScreen()) control->OnCoverOtherScreen(false);
    }
}

// Lets only one dialog hide at a time: a second one first brings the fade of the other to its end.
void UIControlStack::SetHidingContol(UIControl& control) {
    if (HidingContol != &control) CompleteForceHidingControl();
    HidingContol = &control;
}

void UIControlStack::CompleteForceHidingControl() {
    if (!HidingContol) return;
    if (auto* fader = HidingContol->GetSceneObject().FindComponent<ControlFaderBase>()) fader->FastComplete();
    HidingContol = nullptr;
}

void UIControlStack::CompleteForceProcess() {
    CompleteForceHidingControl();
    managerScreenback->Complete();
}

// The lock ends when the dialog has hidden, and beforeUnlock still runs under it. If the dialog is
// destroyed without hiding, the interface is unlocked but neither event is called.
void UIControlStack::LockInterfaceAuto(UIControl& control, engine::Event<> beforeUnlock,
                                       engine::Event<> afterUnlock) {
    LockInterface();
    control.GetSceneObject().AddComponent<InterfaceLock>().Hold(*this, control, std::move(beforeUnlock),
                                                                std::move(afterUnlock));
}

void UIControlStack::ShowHint(engine::RectTransform& rtHole) {
    if (isInterfaceLocked) return;
    DialogSettings settings(DialogMode::Backscreen);
    settings.Hole = &rtHole;
    auto& dialog = Create<BackscreenDialog>(settings);
    backscreenDialog = &dialog;
    LockInterfaceAuto(dialog);
    // A tap on the hole hides the dialog, whose OnHide() removes this screen lock. The lock of the
    // interface lasts until the hide is complete.
    managerScreenback->SetScreenLock(rtHole, {this, [this] { HideHint(); }}, {});
    // From here on the dialog is responsible for removing the screen lock.
    dialog.locked = managerScreenback;
}

void UIControlStack::HideHint() {
    if (backscreenDialog) backscreenDialog->Hide();
}

void BackscreenDialog::OnHide(bool animated) {
    Unlock();
    UIControl::OnHide(animated);
}

void BackscreenDialog::OnDestroyed() {
    Unlock();
    UIControl::OnDestroyed();
}

// Called by OnHide() and OnDestroyed(). Unlocks only once, because the next hint may have its own lock.
void BackscreenDialog::Unlock() {
    // Empties locked before the call, so the second of the two callers finds null and does
    // nothing.
    if (const auto screens = std::exchange(locked, nullptr)) screens->UnsetScreenLock();
}

}  // namespace ui
