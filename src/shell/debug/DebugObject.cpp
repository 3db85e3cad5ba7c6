/*
 * Ties scene objects to the debug setting, either for as long as they live or only once at the
 * start.
 */
#include "shell/debug/DebugObject.h"

#include "engine/types/DefineType.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/requests/AdministrativeRequests.h"

using foundation::ApplicationSettings::IsDebugActive;

namespace shell {

ENGINE_TYPE(DebugObject);
ENGINE_TYPE(UIDebugGO);

void DebugObject::OnStart() {
    IsDebugActive.EventValueChanged.Add<&DebugObject::HandleEventChanged>(this);
    // The event reports later changes only, so the current value is applied here.
    HandleEventChanged(IsDebugActive.Value());
}

void DebugObject::HandleEventChanged(bool isActive) {
    for (const auto& target : targets)
        if (target) target->SetActive(isActive);
}

// The time is in seconds: 24 * 3600 = 86400.
void DebugObject::ClickAddOneDay() { net::ServerRequest::GoToTheFuture(86400); }

void UIDebugGO::OnStart() { GetSceneObject().SetActive(IsDebugActive.Value()); }

}  // namespace shell
