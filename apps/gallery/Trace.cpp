/*
 * Listens to four sources from construction on and gathers their events as text in memory, which
 * Save writes to a file. The handlers differ in how they name an event, but they share Note, which
 * adds the time and drops repeats.
 */
#include "Trace.h"

#include <fmt/format.h>

#include <boost/core/demangle.hpp>
#include <utility>

#include "Brokers.h"
#include "base/files/Files.h"
#include "base/text/EnumNames.h"
#include "engine/Engine.h"
#include "engine/input/EventSystem.h"

Trace::Trace() {
    engine::Engine::Get().eventSystem.called.Add<&Trace::NoteCall>(this);
    ui::UIControl::passed.Add<&Trace::NoteScreen>(this);
    foundation::presetPlayed.Add<&Trace::NoteSound>(this);
    Brokers::asked.Add<&Trace::NoteAsked>(this);
}

void Trace::Save(const std::string& path) const { base::WriteFile(path, text); }

void Trace::NoteCall(const std::type_info& handler, const engine::SceneObject& object) {
    // engine::IPointerClickHandler is a PointerClick.
    std::string kind = boost::core::demangle(handler.name());
    // Skips the last colon and the "I" after it; the next line then cuts the seven letters of
    // "Handler".
    kind = kind.substr(kind.rfind(':') + 2);
    kind.resize(kind.size() - std::string_view("Handler").size());
    Note(kind, object.GetPath());
}

void Trace::NoteScreen(const ui::UIControl& control, ui::UIControl::Moment moment) {
    Note(base::EnumName(moment), control.GetSceneObject().GetPath());
}

void Trace::Note(std::string_view what, std::string_view about) {
    const std::string line = fmt::format("{} {}", what, about);
    // Compares without the time, so a run of equal lines keeps the time of its first.
    if (std::exchange(last, line) != line)
        text += fmt::format("{:.2f} {}\n", engine::Engine::Get().time.realSeconds, line);
}
