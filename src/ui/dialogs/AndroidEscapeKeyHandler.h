#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "foundation/battle/ISettingsBroker.h"
#include "foundation/injection/IoCContainer.h"

namespace ui {

class UIControlStackItem;

// Whether the back key is for what lies below all dialogs: none is open, and nothing loads or holds the
// interface.
bool IsBackKeyFree();
// Whether it is for this dialog: the top one, while nothing loads. Only a dialog below it may hold the
// interface.
bool IsBackKeyFor(const UIControlStackItem& dialog);

// Lets the back key close the dialog on its object, when that is the top one or lies over the loading screen.
// What lies below never hears the key.
class AndroidEscapeKeyHandler : public engine::Component {
public:
    // Not while the player has to wait there. Whoever switched the component off and on instead would put it
    // behind those of the dialogs above, and one press would close both.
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
