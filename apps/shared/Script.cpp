#include "Script.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <map>
#include <optional>

#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/input/EventSystem.h"
#include "engine/input/Input.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Scene.h"

using engine::WindowEvent;

namespace {

std::string_view Trim(std::string_view text) {
    const size_t first = text.find_first_not_of(" \t\r");
    return first == text.npos ? "" : text.substr(first, text.find_last_not_of(" \t\r") + 1 - first);
}

// The text before the separator; it and the separator are cut off.
std::string_view Cut(std::string_view& text, std::string_view separator) {
    const size_t end = std::min(text.find(separator), text.size());
    const std::string_view first = text.substr(0, end);
    text.remove_prefix(std::min(end + separator.size(), text.size()));
    return Trim(first);
}

std::optional<double> ReadNumber(std::string_view text) {
    double number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size() || !(number >= 0 && number < 1e6)) return {};
    return number;
}

[[noreturn]] void Refuse(int line, std::string_view text, std::string_view why) {
    throw ScriptError(line, fmt::format("\"{}\" {}", text, why));
}

double ReadSeconds(std::string_view text, double otherwise, int line) {
    if (text.empty()) return otherwise;
    const auto seconds = ReadNumber(text);
    if (!seconds) Refuse(line, text, "is no number of seconds");
    return *seconds;
}

std::optional<int> ReadKey(std::string_view text) {
    static const std::map<std::string_view, int> names{
        {"escape", 27}, {"enter", 13}, {"tab", 9}, {"backspace", 8}, {"space", 32}};
    if (const auto found = names.find(text); found != names.end()) return found->second;
    if (text.size() == 1) return text[0];
    const auto number = ReadNumber(text);
    return number ? std::optional(static_cast<int>(*number)) : std::nullopt;
}

engine::SceneObject* FindObject(const engine::SceneObject::Owned& objects, const std::string& path) {
    for (const auto& object : objects) {
        if (!object->IsActiveInHierarchy()) continue;
        if (object->name == path) return object.get();
        if (auto* found = object->FindChild(path)) return found;
        if (auto* found = FindObject(object->GetChildren(), path)) return found;
    }
    return nullptr;
}

glm::vec2 FindMiddle(const engine::SceneObject& object) {
    const engine::Transform& transform = object.GetTransform();
    const auto* rect = engine::As<engine::RectTransform>(&object.GetTransform());
    const glm::vec3 middle = rect ? rect->ToWorld({rect->GetRect().GetCenter(), 0}) : transform.GetPosition();
    const auto* canvas = object.FindComponentAbove<engine::Canvas>();
    const engine::Camera* camera = engine::Camera::GetMain();
    if (canvas && canvas->IsOverlay()) return middle;
    if (canvas && canvas->GetWorldCamera()) camera = canvas->GetWorldCamera();
    return camera ? glm::vec2(camera->GetView().WorldToScreen(middle)) : glm::vec2(middle);
}

// In the scene that was loaded last, or below it.
engine::SceneObject* FindObject(const std::string& path) {
    const auto& scenes = engine::Engine::Get().scenes.GetAll();
    for (auto scene = scenes.rbegin(); scene != scenes.rend(); ++scene)
        if (auto* object = FindObject((*scene)->GetRoots(), path)) return object;
    return nullptr;
}

// Nothing lies over it, as a loading screen would.
bool CanBeTouched(const engine::SceneObject& object) {
    engine::PointerEvent event;
    event.position = FindMiddle(object);
    const auto hits = engine::Engine::Get().eventSystem.RaycastAll(event);
    return !hits.empty() && (hits.front().object == &object || hits.front().object->IsBelow(object));
}

// Pixels of the screen.
glm::vec2 FindPlace(const std::string& text, int line) {
    std::string_view rest = text;
    const auto x = ReadNumber(Cut(rest, " "));
    const auto y = ReadNumber(rest);
    const engine::Engine& engine = engine::Engine::Get();
    if (x && y) {
        const glm::vec2 screen(engine.GetScreen().width, engine.GetScreen().height);
        const glm::vec2 factors = screen / engine.referenceSize;
        return glm::vec2(*x, *y) * std::min(factors.x, factors.y);
    }
    if (const auto* object = FindObject(text)) return FindMiddle(*object);
    throw ScriptError(line, fmt::format("There is no {} now", text));
}

}  // namespace

Script::Script(std::string_view text) {
    for (int line = 1; !text.empty(); ++line) {
        std::string_view content = Cut(text, "\n");
        content = Cut(content, "#");
        if (content.empty()) continue;
        steps.push_back(ReadStep(content, line));
        if (steps.size() > 1 && steps.back().time < steps[steps.size() - 2].time)
            throw ScriptError(line, "This comes before the line above");
    }
}

Script::Step Script::ReadStep(std::string_view text, int line) {
    static const std::map<std::string_view, Kind> kinds{
        {"touch", Kind::Touch},     {"drag", Kind::Drag}, {"key", Kind::Key},     {"type", Kind::Type},
        {"picture", Kind::Picture}, {"wait", Kind::Wait}, {"pause", Kind::Pause}, {"resume", Kind::Resume}};
    Step step{.line = line, .time = ReadSeconds(Cut(text, " "), 0, line)};
    const std::string_view word = Cut(text, " ");
    const auto kind = kinds.find(word);
    if (kind == kinds.end())
        Refuse(line, word, "is nothing to do: touch, drag, key, type, picture, wait, pause or resume");
    step.kind = kind->second;
    text = Trim(text);
    if (step.kind == Kind::Pause || step.kind == Kind::Resume) return step;
    if (text.empty()) Refuse(line, word, "needs something more");
    ReadWhat(text, step);
    return step;
}

void Script::ReadWhat(std::string_view text, Step& step) {
    step.what = text;
    if (step.kind == Kind::Touch) {
        step.what = step.target = Cut(text, " for ");
        step.duration = ReadSeconds(Trim(text), 0, step.line);
    } else if (step.kind == Kind::Drag) {
        step.what = Cut(text, " to ");
        step.target = Cut(text, " in ");
        step.duration = ReadSeconds(Trim(text), 0.3, step.line);
        if (step.target.empty()) Refuse(step.line, step.what, "is dragged nowhere: say \"to\" and a place");
    } else if (step.kind == Kind::Key) {
        const auto key = ReadKey(text);
        if (!key) Refuse(step.line, text, "is no key");
        step.key = *key;
    } else if (step.kind == Kind::Picture) {
        // It becomes the name of a file.
        const auto fits = [](unsigned char c) { return std::isalnum(c) || c == '_' || c == '-'; };
        if (!std::ranges::all_of(text, fits)) Refuse(step.line, text, "is no name: letters, digits, _ and -");
    }
}

bool Script::HasPicture(double seconds) const {
    for (size_t i = next; i < steps.size() && steps[i].time <= seconds - waited; ++i)
        if (steps[i].kind == Kind::Picture) return true;
    return false;
}

std::vector<std::string> Script::Play(double seconds) {
    engine::Input& input = engine::Engine::Get().input;
    std::vector<std::string> pictures;
    Move(seconds);
    for (; next < steps.size() && steps[next].time <= seconds - waited; ++next) {
        const Step& step = steps[next];
        switch (step.kind) {
            case Kind::Touch:
            case Kind::Drag:
                Press(step, seconds);
                break;
            case Kind::Key:
                input.Add({.kind = WindowEvent::Kind::KeyDown, .key = step.key});
                input.Add({.kind = WindowEvent::Kind::KeyUp, .key = step.key});
                break;
            case Kind::Type:
                input.Add({.kind = WindowEvent::Kind::Text, .text = step.what});
                break;
            case Kind::Picture:
                pictures.push_back(step.what);
                break;
            case Kind::Wait:
                if (!IsThere(step, seconds)) return pictures;
                break;
            case Kind::Pause:
            case Kind::Resume:
                engine::Engine::Get().SetPaused(step.kind == Kind::Pause);
                break;
        }
    }
    return pictures;
}

bool Script::IsThere(const Step& step, double seconds) {
    constexpr double longest = 120;
    const double since = seconds - waited - step.time;
    const auto* object = FindObject(step.what);
    if (!object || !CanBeTouched(*object)) {
        if (since > longest) Refuse(step.line, step.what, "can't be touched");
        return false;
    }
    waited += since;
    return true;
}

void Script::Press(const Step& step, double now) {
    int finger = 0;
    while (std::ranges::count(strokes, finger, &Stroke::finger)) ++finger;
    strokes.push_back(
        {finger, FindPlace(step.what, step.line), FindPlace(step.target, step.line), now, step.duration});
    engine::Engine::Get().input.Add(
        {.kind = WindowEvent::Kind::PointerDown, .pointer = finger, .position = strokes.back().from});
}

void Script::Move(double now) {
    engine::Input& input = engine::Engine::Get().input;
    for (const Stroke& stroke : strokes) {
        const double way = stroke.duration > 0 ? std::min((now - stroke.start) / stroke.duration, 1.0) : 1;
        const glm::vec2 place = glm::mix(stroke.from, stroke.to, static_cast<float>(way));
        if (stroke.from != stroke.to)
            input.Add({.kind = WindowEvent::Kind::PointerMoved, .pointer = stroke.finger, .position = place});
        if (way >= 1)
            input.Add({.kind = WindowEvent::Kind::PointerUp, .pointer = stroke.finger, .position = place});
    }
    std::erase_if(strokes, [now](const Stroke& stroke) { return now - stroke.start >= stroke.duration; });
}
