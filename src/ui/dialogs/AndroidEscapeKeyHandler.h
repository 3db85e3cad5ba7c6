#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "foundation/battle/ISettingsBroker.h"
#include "foundation/injection/IoCContainer.h"

namespace ui {

class UIControlStackItem;

// Whether the screen below all dialogs may handle the back key: nothing is open, locked or loading.
bool IsBackKeyFree();
// Whether this dialog may handle the back key: it is on top, nothing is loading, and the interface is either
// unlocked or locked by a dialog below.
bool IsBackKeyFor(const UIControlStackItem& dialog);

// Closes the dialog on its object when the back key is pressed, if it is the top dialog or lies over the
// loading screen. Handlers of a lower priority don't receive the key.
class AndroidEscapeKeyHandler : public engine::Component {
public:
    // Set this to false while the player must not leave the dialog. Don't disable the component instead: once
    // enabled again, it would be called after the dialogs above, and one key press would close two dialogs.
    bool mayBeLeft = true;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Close();
    bool MayClose() const;

    std::shared_ptr<foundation::ISettingsBroker> settingsBroker;
    INJECTED(settingsBroker)

    unsigned priority = 9;
    bool isHided = false;

    ENGINE_CLASS(AndroidEscapeKeyHandler, (engine::Component), (priority))
};

}  // namespace ui
