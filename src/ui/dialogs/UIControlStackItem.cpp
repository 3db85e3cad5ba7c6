#include "ui/dialogs/UIControlStackItem.h"

#include <fmt/format.h>

#include "engine/core/Log.h"
#include "engine/types/DefineType.h"
#include "ui/dialogs/ManagerScreenback.h"
#include "ui/dialogs/UIControlStack.h"

namespace ui {

ENGINE_TYPE(UIControlStackItem);

namespace {

// Whether the resource panel stays where it is until the dialog has gone. After a battle, the panel may lie
// over the back screen of a hint.
bool KeepsPanel(const DialogSettings& settings) {
    return settings.HasResources() || settings.Mode == DialogMode::Backscreen;
}

}  // namespace

void UIControlStackItem::Init(UIControlStack& controlsStack, const DialogSettings& settings, float depth) {
    foundation::ObjectExtensions::Inject(*this);
    Settings = settings;
    uiCamera->depth = depth;
    ControlsStack = &controlsStack;
    // Dialogs are placed far from each other, so that no camera draws the particles of another dialog. They
    // are moved along z, because text would blur at large x or y coordinates.
    constexpr float distance = 500;
    GetTransform().SetPosition({0, 0, -distance * depth});
}

void UIControlStackItem::IntegrateInStack(UIControlStackItem* previous, UIControl& control) {
    Previous = previous;
    if (previous) previous->Next = this;
    Owner = &control;
    control.HideCompleteSystemEvent.Add<&UIControlStackItem::HideCompleteHandler>(this);
    control.HideBeginSystemEvent.Add<&UIControlStackItem::HideBeginHandler>(this);
    control.ShowBeginSystemEvent.Add<&UIControlStackItem::ShowBeginHandler>(this);
    control.ShowCompleteSystemEvent.Add<&UIControlStackItem::ShowCompleteHandler>(this);
}

void UIControlStackItem::Forsake() {
    if (!Owner) return;
    Owner->HideCompleteSystemEvent.Remove<&UIControlStackItem::HideCompleteHandler>(this);
    Owner->HideBeginSystemEvent.Remove<&UIControlStackItem::HideBeginHandler>(this);
    Owner->ShowBeginSystemEvent.Remove<&UIControlStackItem::ShowBeginHandler>(this);
    Owner->ShowCompleteSystemEvent.Remove<&UIControlStackItem::ShowCompleteHandler>(this);
}

void UIControlStackItem::Hide(bool animated) {
    if (Owner) Owner->Hide(animated);
}

void UIControlStackItem::SetDrawn(bool value) {
    isEnable = value;
    if (uiCamera) uiCamera->SetEnabled(value);
    if (canvas) canvas->SetEnabled(value);
    if (Owner) Owner->SetActiveCameras(value);
}

void UIControlStackItem::AdjustResourcePanel() {
    if (uiBroker) uiBroker->AdjustResourcePanel(*uiCamera, Settings);
}

void UIControlStackItem::AdjustChestPanel() {
    if (uiBroker) uiBroker->AdjustChestPanel(Settings);
}

void UIControlStackItem::SetActualState() {
    ControlsStack->StartShowBackAndPanel(*this, false);
    CompleteShow();
}

void UIControlStackItem::ShowBeginHandler(UIControl&, bool animated) {
    ControlsStack->StartShowBackAndPanel(*this, animated);
}

void UIControlStackItem::ShowCompleteHandler(UIControl&, bool) { CompleteShow(); }

void UIControlStackItem::CompleteShow() {
    if (Settings.IsTransparent()) return;
    uiCamera->clearMode = engine::ClearMode::DepthOnly;
    ControlsStack->AdjustBackgroundControls(Previous.Get(), false);
    // Hides the resource panel, unless this dialog or one that has opened above it meanwhile shows the panel.
    const UIControlStackItem* owner = this;
    while (owner && !owner->Settings.HasResources()) owner = owner->Next.Get();
    if (!owner) AdjustResourcePanel();
}

void UIControlStackItem::HideBeginHandler(UIControl& control, bool animated) {
    if (!control.HideEvent)
        engine::LogWarning(fmt::format("{} has no fader that could hide it", control.GetType().name));
    UIControlStack& stack = *ControlsStack;
    stack.SetHidingContol(control);
    const bool isReached = stack.Reaches(*this);
    if (isReached && stack.GetLastItem() != this) return HideUnderOthers(animated);
    // A dialog that was shown again while it was hiding isn't linked into the stack: treat it as the top one.
    if (!isReached) Previous = stack.GetLastItem();
    stack.AdjustBackgroundControls(Previous.Get(), true);
    if (!KeepsPanel(Settings))
        stack.AdjustResourcePanel(SearchInDeaphStackItemWithVisibleResourcePanel(Previous.Get()), animated);
    if (Settings.HasBack())
        stack.GetManagerScreenback().ShowBack(SearchInDeaphStackItemWithBack(Previous.Get()),
                                              animated && Settings.IsTransparent());
    stack.SetLastItem(Previous.Get());
}

void UIControlStackItem::HideUnderOthers(bool animated) {
    UIControlStack& stack = *ControlsStack;
    // If an opaque dialog covers this one, what is below has to stay hidden.
    stack.AdjustBackgroundControls(Previous.Get(), isEnable);
    bool isDarkForOthers = false;
    for (const auto* item = Next.Get(); item; item = item->Next.Get())
        isDarkForOthers |= item->Settings.HasBack();
    stack.Unlink(*this);
    if (Settings.HasBack() && !isDarkForOthers)
        stack.GetManagerScreenback().ShowBack(SearchInDeaphStackItemWithBack(Previous.Get()), animated);
}

void UIControlStackItem::HideCompleteHandler(UIControl& control, bool animated) {
    ControlsStack->ForgetHidingContol();
    UIControlStackItem* const next =
        SearchInDeaphStackItemWithVisibleResourcePanel(ControlsStack->GetLastItem());
    if (KeepsPanel(Settings)) ControlsStack->AdjustResourcePanel(next, animated);
    if (!Settings.HasResources()) ControlsStack->AdjustChestPanel(next);
    control.BeforeDestroy();
    engine::Destroy(&GetSceneObject());
}

UIControlStackItem* UIControlStackItem::SearchInDeaphStackItemWithVisibleResourcePanel(
    UIControlStackItem* item) {
    while (item && !item->Settings.HasResources()) item = item->Previous.Get();
    return item;
}

UIControlStackItem* UIControlStackItem::SearchInDeaphStackItemWithBack(UIControlStackItem* item) {
    while (item && !item->Settings.HasBack()) item = item->Previous.Get();
    return item;
}

}  // namespace ui
