#include "shell/main/MetaLoop.h"

#include "engine/types/DefineType.h"
#include "shell/main/MainController.h"
#include "ui/dialogs/ScreenLoad.h"

using ui::UIControlStack;

namespace shell {

ENGINE_TYPE(MetaLoop);

namespace {

// What a step waits for.
enum Gate : unsigned {
    Unlocked = 1,
    // No battle is in front.
    Main = 2,
    NoDialog = 4,
    // No chest is being opened.
    NoChest = 8,
};

bool IsOpen(Gate gate) {
    const UIControlStack& stack = *UIControlStack::GetActive();
    switch (gate) {
        case Unlocked:
            return !stack.IsInterfaceLocked();
        case Main:
            return MainController::Instance->IsMainWindowActive();
        case NoDialog:
            return stack.IsEmpty();
        case NoChest:
            return !stack.HasControl("UIOpenChestControl");
    }
    return true;
}

bool AreOpen(unsigned gates) {
    for (const Gate gate : {Unlocked, Main, NoDialog, NoChest})
        if ((gates & gate) && !IsOpen(gate)) return false;
    return true;
}

}  // namespace

struct MetaLoop::Step {
    unsigned gates;
    // Opens something, if there is anything to open.
    void (MetaLoop::*run)();
};

// The gates are asked anew for each, since a dialog that one opens holds back the others.
const MetaLoop::Step MetaLoop::steps[] = {
    {Unlocked | Main | NoChest, &MetaLoop::OpenNextDialog},
};

void MetaLoop::OnUpdate() {
    if (ui::ScreenLoad::IsActive()) return;
    for (const Step& step : steps)
        if (AreOpen(step.gates)) (this->*step.run)();
}

void MetaLoop::OpenNextDialog() {
    if (!dialogs.IsEmpty()) dialogs.OpenNext();
}

}  // namespace shell
