/*
 * Switches a list of scene objects on or off with the ultra quality setting, once at the start and
 * again at each change.
 */
#include "widgets/HighQualityObject.h"

#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "foundation/settings/ApplicationSettings.h"

using foundation::ApplicationSettings::IsUltraQuality;

namespace widgets {

ENGINE_TYPE(HighQualityObject);

void HighQualityObject::OnStart() {
    IsUltraQuality.EventValueChanged.Add<&HighQualityObject::HandleEventChanged>(this);
    // The event tells of later changes only, so the current value is applied by hand.
    HandleEventChanged(IsUltraQuality.Value());
}

void HighQualityObject::HandleEventChanged(bool enabled) {
    for (const auto& target : targets) foundation::SetActiveIfNot(target.Get(), enabled);
}

}  // namespace widgets
