#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "foundation/battle/ISettingsBroker.h"
#include "foundation/injection/IoCContainer.h"

namespace ui {

// Lets the back key close the dialog on its object, when that is the top one.
class AndroidEscapeKeyHandler : public engine::Component {
public:
    void OnStart() override;
    void OnDestroyed() override;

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
