/*
 * Turns event calls, screen changes and sounds into lines of a kind and a subject, which go both
 * to a file and to a list in memory. All of them pass through Note(), which drops repeats, while
 * Next() walks the list with a position that only moves forward. The same subjects also feed a
 * list of opened screens, if an environment variable names a file for it.
 */
#include "Trace.h"

#include <fmt/format.h>

#include <algorithm>
#include <boost/core/demangle.hpp>
#include <cstdlib>

#include "base/text/EnumNames.h"
#include "base/text/Words.h"
#include "engine/Engine.h"
#include "engine/input/EventSystem.h"
#include "engine/resources/Resources.h"

Trace::Trace() {
    engine::Engine::Get().eventSystem.called.Add<&Trace::NoteCall>(this);
    ui::UIControl::passed.Add<&Trace::NoteScreen>(this);
    foundation::presetPlayed.Add<&Trace::NoteSound>(this);
}

void Trace::NoteCall(const std::type_info& handler, const engine::SceneObject& object) {
    // Shortens engine::IPointerClickHandler to PointerClick.
    std::string kind = boost::core::demangle(handler.name());
    kind = kind.substr(kind.rfind(':') + 2);
    kind.resize(kind.size() - std::string_view("Handler").size());
    Note(kind, object.GetPath());
}

void Trace::NoteScreen(const ui::UIControl& control, ui::UIControl::Moment moment) {
    Note(base::EnumName(moment), control.GetSceneObject().GetPath());
}

void Trace::NoteOpened(std::string_view path) {
    // The test every_screen reads this list, and fails if some screen wasn't opened by any test.
    static const char* const list = std::getenv("ZELVAN_OPENED");
    while (list && !path.empty()) {
        std::string name(base::Cut(path, '/'));
        // Has() is asked first, so that parts of a path that aren't controls never enter the set.
        if (engine::Engine::Get().resources.Has("UIControls/" + name) && opened.insert(name).second)
            std::ofstream(list, std::ios::app) << name + '\n';
    }
}

void Trace::Note(std::string_view kind, std::string_view about) {
    NoteOpened(about);
    std::string line = fmt::format("{} {}", kind, about);
    // Only the previous line counts: A, A, B, A is kept as A, B, A. The time is left out of the
    // comparison, as it would make repeats differ.
    if (!lines.empty() && lines.back() == line) return;
    file << fmt::format("{:.2f} {}\n", engine::Engine::Get().time.realSeconds, line);
    lines.push_back(std::move(line));
}

// Lines of other kinds are passed for good, even for later calls that ask for them. The pointer is
// valid only until the next Note(), which may move the strings.
const std::string* Trace::Next(std::span<const std::string> kinds) {
    while (told < lines.size()) {
        const std::string& line = lines[told++];
        if (std::ranges::count(kinds, line.substr(0, line.find(' ')))) return &line;
    }
    return nullptr;
}
