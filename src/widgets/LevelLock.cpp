/*
 * Builds the messages about locked features by filling a level into a translated term.
 */
#include "widgets/LevelLock.h"

#include "foundation/formatting/Terms.h"
#include "ui/controls/FlowTooltip.h"

using ui::FlowTooltip;

namespace widgets::LevelLock {

namespace {

std::optional<std::string> Translate(const char* term, int32_t level) {
    // Levels count from 0 but are shown from 1, so level 4 replaces "{level}" with "5".
    return foundation::Terms::Translate(term, "{level}", std::to_string(level + 1));
}

}  // namespace

std::optional<std::string> Describe(int32_t level) { return Translate("PLAY_MODE/LOCK_BY_LEVEL", level); }

void ShowHint(int32_t level) {
    // Without a translation, no tooltip appears.
    if (const auto text = Translate(FlowTooltip::HINT_LOCK_BY_LEVEL, level))
        FlowTooltip::ShowHint(*text, {}, false);
}

}  // namespace widgets::LevelLock
