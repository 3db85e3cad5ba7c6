/*
 * Hooks into the log, passes each line on to the earlier sink and keeps the latest ones for the
 * panel. Writers only append under a lock, and OnUpdate() builds the text while the panel is open.
 */
#include "ui/dialogs/LogConsole.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"

namespace ui {

ENGINE_TYPE(LogConsole);

void LogConsole::OnCreated() {
    before = engine::SetLogSink({});
    // The sink shares the buffer and doesn't capture this, so the lines stay valid for as long as
    // the sink exists.
    engine::SetLogSink([lines = lines, next = before](engine::LogLevel level, std::string_view line) {
        if (next) next(level, line);
        const std::lock_guard guard(lines->lock);
        lines->texts.emplace_back(line);
        if (lines->texts.size() > lineCount) lines->texts.pop_front();
        lines->areNew = true;
    });
}

void LogConsole::OnDestroyed() { engine::SetLogSink(before); }

void LogConsole::OnUpdate() {
    if (!panel->IsActive()) return;
    const std::lock_guard guard(lines->lock);
    if (std::exchange(lines->areNew, false)) text->SetText(fmt::format("{}", fmt::join(lines->texts, "\n")));
}

void LogConsole::ShowPopup(bool value) { foundation::SetActiveIfNot(panel.Get(), value); }

void LogConsole::Toggle() { ShowPopup(!panel->IsActive()); }

}  // namespace ui
