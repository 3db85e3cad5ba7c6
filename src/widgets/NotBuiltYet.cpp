/*
 * Logs the name of a screen, shows the player a hint, and calls the closing event before returning
 * to the caller.
 */
#include "widgets/NotBuiltYet.h"

#include <fmt/format.h>

#include "base/diagnostics/Log.h"
#include "ui/controls/FlowTooltip.h"

namespace widgets {

void NotBuiltYet(std::string_view screen, const engine::Event<>& closed) {
    base::LogInfo(fmt::format("{} isn't built yet", screen));
    ui::FlowTooltip::ShowHint("HINTS/NOT_BUILT_YET");
    closed();
}

}  // namespace widgets
