#pragma once

#include "foundation/settings/BaseParam.h"

namespace foundation::ApplicationSettings {

// For developers: more log lines.
inline BoolParam IsDebugActive("DebugActiveKey", false);
// Lets the server check finished battles even then.
inline BoolParam IsDebugQuestCheck("DebugQuestCheck", true);

}  // namespace foundation::ApplicationSettings
