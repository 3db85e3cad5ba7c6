/*
 * Reads a script of timed commands and plays it on the running engine, largely through input
 * events like those of a player. The constructor turns each command into a step and refuses those
 * it can't read before anything is played. Play is then called again and again with the current
 * time: it moves the fingers that are down and runs the steps that are due, in order. A step that
 * returns false is tried again at the next call and holds up those behind it. CheckEnd gives the
 * verdicts that need the whole run.
 */
#include "Script.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <optional>

#include "base/text/ParseNumber.h"
#include "base/text/Words.h"
#include "engine/Display.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/input/EventSystem.h"
#include "engine/input/Input.h"
#include "engine/input/Raycasters.h"
#include "engine/input/ScreenPoints.h"
#include "engine/scene/Camera.h"
#include "engine/scene/ComponentLists.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

using base::Trim;
using engine::WindowEvent;

namespace {

// In seconds: the longest time that a script waits for something, and the duration of a drag.
constexpr double longest = 120, dragTime = 0.3;

// Returns the text before the separator, and removes both from "text".
std::string_view Cut(std::string_view& text, std::string_view separator) {
    // Without a separator, the whole text is returned and nothing remains: "Play for 2" cut at "
    // for " gives "Play" and leaves "2", while "Play" leaves an empty text.
    const size_t end = std::min(text.find(separator), text.size());
    const std::string_view first = text.substr(0, end);
    text.remove_prefix(std::min(end + separator.size(), text.size()));
    return Trim(first);
}

// Refuses negative numbers, NaN and anything from a million up, so that the results also fit into
// an int.
std::optional<double> ReadNumber(std::string_view text) {
    const auto number = base::ParseNumber<double>(text);
    return number && *number >= 0 && *number < 1e6 ? number : std::nullopt;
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

std::optional<int> FindKey(std::string_view text) {
    static const std::map<std::string_view, int> names{
        {"escape", 27}, {"enter", 13}, {"tab", 9}, {"backspace", 8}, {"space", 32}};
    if (const auto found = names.find(text); found != names.end()) return found->second;
    // Comes before the number, so "5" is the key with the code of that character, 53, and not key
    // 5. Longer numbers such as "13" are codes themselves.
    if (text.size() == 1) return text[0];
    const auto number = ReadNumber(text);
    return number ? std::optional(static_cast<int>(*number)) : std::nullopt;
}

engine::SceneObject* FindObject(const engine::SceneObject::Owned& objects, const std::string& path) {
    for (const auto& object : objects) {
        if (!object->IsActiveInHierarchy()) continue;
        if (object->name == path) return object.get();
        // If FindChild gives an inactive object, the search goes on among the children, where an
        // active one may fit too.
        if (auto* found = object->FindChild(path); found && found->IsActiveInHierarchy()) return found;
        if (auto* found = FindObject(object->GetChildren(), path)) return found;
    }
    return nullptr;
}

// Returns the camera through which taps find objects in the world.
const engine::Camera* FindWorldCamera() {
    const auto raycasters = engine::Engine::Get().components.Find<engine::WorldRaycaster>();
    return raycasters.empty() ? engine::Camera::GetMain()
                              : raycasters.front()->GetSceneObject().FindComponent<engine::Camera>();
}

glm::vec2 FindMiddle(const engine::SceneObject& object) {
    const engine::Transform& transform = object.GetTransform();
    const auto* rect = engine::As<engine::RectTransform>(&object.GetTransform());
    // The position of a rectangle needn't be its middle, so its centre is converted instead.
    const glm::vec3 middle = rect ? rect->ToWorld({rect->GetRect().GetCenter(), 0}) : transform.GetPosition();
    const auto* canvas = object.FindComponentAbove<engine::Canvas>();
    const engine::Camera* camera = FindWorldCamera();
    // Points of an overlay canvas are already in pixels, so no camera may convert them.
    if (canvas && canvas->IsOverlay()) return middle;
    if (canvas && canvas->GetWorldCamera()) camera = canvas->GetWorldCamera();
    return camera ? glm::vec2(camera->GetView().WorldToScreen(middle)) : glm::vec2(middle);
}

// Searches the scene that was loaded last, then those below it, and then the objects that outlive all scenes.
engine::SceneObject* FindObject(const std::string& path) {
    const engine::Scenes& scenes = engine::Engine::Get().scenes;
    for (auto scene = scenes.GetAll().rbegin(); scene != scenes.GetAll().rend(); ++scene)
        if (auto* object = FindObject((*scene)->GetRoots(), path)) return object;
    return FindObject(scenes.GetKept().GetRoots(), path);
}

// Converts the name of an object, or two numbers in canvas units, to a position in pixels of the screen.
glm::vec2 FindPlace(const std::string& text, int line) {
    std::string_view rest = text;
    // Cuts a copy, since a name may contain spaces too and is searched for as a whole. Two numbers
    // take precedence: "100 200" at 2 pixels per unit is the pixel (200, 400).
    const auto x = ReadNumber(Cut(rest, " "));
    const auto y = ReadNumber(rest);
    if (x && y) return glm::vec2(*x, *y) * engine::GetPixelsPerUnit();
    if (const auto* object = FindObject(text)) return FindMiddle(*object);
    throw ScriptError(line, fmt::format("There is no {} now", text));
}

void Strike(int key) {
    for (const auto kind : {WindowEvent::Kind::KeyDown, WindowEvent::Kind::KeyUp})
        engine::Engine::Get().input.Add({.kind = kind, .key = key});
}

// A part of the text is enough, so "Vic" finds "Victory". Transparent texts and those whose middle
// is off the screen don't count.
bool CanBeRead(const std::string& wanted) {
    const engine::Engine& engine = engine::Engine::Get();
    const engine::Rect screen{0, 0, static_cast<float>(engine.GetScreen().width),
                              static_cast<float>(engine.GetScreen().height)};
    return std::ranges::any_of(engine.components.Find<engine::Text>(), [&](const engine::Text* text) {
        return text->GetText().find(wanted) != std::string::npos && text->GetAlpha() > 0 &&
               screen.Contains(FindMiddle(text->GetSceneObject()));
    });
}

}  // namespace

// Each command has a function that reads its argument in the constructor, and one that plays it
// later. Where the first is null, the command takes no argument. The second also identifies a
// step: the constructor looks for Expect, and IsWaitingForOthers for See.
const Script::Word Script::words[] = {
    {"touch", ReadTouch, &Script::Press},
    {"drag", ReadDrag, &Script::Press},
    {"key", ReadKey, &Script::StrikeKey},
    {"type", ReadText, &Script::Type},
    {"picture", ReadPicture, &Script::TakePicture},
    {"wait", ReadText, &Script::Wait},
    {"see", ReadText, &Script::See},
    {"reach", ReadText, &Script::Reach},
    {"follow", ReadFollow, &Script::Follow},
    {"seed", ReadSeed, &Script::SetSeed},
    {"pause", nullptr, &Script::Pause},
    {"resume", nullptr, &Script::Resume},
    {"memory", nullptr, &Script::RunLow},
    {"keyboard", ReadKeyboard, &Script::RaiseKeyboard},
    {"expect", ReadText, &Script::Expect},
    {"steady", ReadText, &Script::Watch},
};
// Stands outside the table, so that ReadStep doesn't find it by name but sets it for incidents. As
// it has a reader, incidents need an argument.
const Script::Word Script::incidentWord{"", ReadText, &Script::LetHappen};

Script::Script(std::string_view text, Trace& trace, std::span<const Way> ways, IGuide* guide,
               std::span<const Incident> incidents)
    : trace(trace), ways(ways), guide(guide), incidents(incidents) {
    for (int line = 1; !text.empty(); ++line) {
        std::string_view content = Cut(text, "\n");
        content = Cut(content, "#");
        if (content.empty()) continue;
        steps.push_back(ReadStep(content, line));
        const Step& step = steps.back();
        // Play stops at the first step that isn't due, so times have to rise. Equal ones are
        // allowed and run in the order of the lines.
        if (steps.size() > 1 && step.time < steps[steps.size() - 2].time)
            throw ScriptError(line, "The time is earlier than in the line above");
        // The first word of an expected line is its kind: "win 3" gives "win". Expect and CheckEnd
        // pass all kinds to the trace.
        if (step.word->play == &Script::Expect) kinds.push_back(step.what.substr(0, step.what.find(' ')));
    }
}

Script::Step Script::ReadStep(std::string_view text, int line) const {
    Step step{.line = line, .time = ReadSeconds(Cut(text, " "), 0, line)};
    const std::string_view name = Cut(text, " ");
    // May be the end of the table until the branches below replace it or refuse the name. An
    // incident wins over a command of the same name.
    step.word = std::ranges::find(words, name, &Word::name);
    const auto incident = std::ranges::find(incidents, name, &Incident::name);
    if (incident != incidents.end()) {
        step.incident = &*incident;
        step.word = &incidentWord;
    } else if (step.word == std::end(words)) {
        std::vector<std::string_view> names;
        for (const Word& word : words) names.push_back(word.name);
        for (const Incident& known : incidents) names.push_back(known.name);
        Refuse(line, name, fmt::format("is no command. There are: {}", fmt::join(names, ", ")));
    }
    text = Trim(text);
    if (!step.word->read) return step;
    if (text.empty()) Refuse(line, name, "needs an argument");
    step.word->read(text, step);
    return step;
}

void Script::ReadTouch(std::string_view text, Step& step) {
    // As start and target are the same, the finger stays in place: "Play for 2" holds it down for
    // 2 seconds.
    step.what = step.target = Cut(text, " for ");
    step.duration = ReadSeconds(Trim(text), 0, step.line);
}

// "Shop astray 5" sets 5 seconds as the least time between stray gestures. Without "astray" the
// duration is 0, and Follow makes none.
void Script::ReadFollow(std::string_view text, Step& step) {
    step.what = Cut(text, " astray ");
    step.duration = ReadSeconds(Trim(text), 0, step.line);
}

void Script::ReadSeed(std::string_view text, Step& step) {
    const auto seed = ReadNumber(text);
    if (!seed) Refuse(step.line, text, "is no number");
    step.key = static_cast<int>(*seed);
}

// In "A to B in 2" the finger takes 2 seconds for the way. Without " to " everything lands in
// "what", and the empty target is refused.
void Script::ReadDrag(std::string_view text, Step& step) {
    step.what = Cut(text, " to ");
    step.target = Cut(text, " in ");
    step.duration = ReadSeconds(Trim(text), dragTime, step.line);
    if (step.target.empty()) Refuse(step.line, step.what, "needs a target: drag OBJECT to TARGET");
}

void Script::ReadKey(std::string_view text, Step& step) {
    const auto key = FindKey(text);
    if (!key) Refuse(step.line, text, "is no key");
    step.key = *key;
}

void Script::ReadKeyboard(std::string_view text, Step& step) {
    const auto height = ReadNumber(text);
    if (!height) Refuse(step.line, text, "is no number of pixels");
    // The height travels in the field for the duration, where RaiseKeyboard reads it.
    step.duration = *height;
}

void Script::ReadPicture(std::string_view text, Step& step) {
    step.what = Cut(text, " ");
    const std::string_view relation = Cut(text, " ");
    step.target = Trim(text);
    step.isSame = relation == "like";
    if (!relation.empty() && (step.target.empty() || (!step.isSame && relation != "unlike")))
        Refuse(step.line, relation, "needs the form: picture NAME like|unlike EARLIER");
    // Both names are used as file names.
    const auto fits = [](unsigned char c) { return std::isalnum(c) || c == '_' || c == '-'; };
    // An empty target, of a picture without a relation, passes, because all_of is true for an
    // empty string.
    for (const std::string& name : {step.what, step.target})
        if (!std::ranges::all_of(name, fits))
            Refuse(step.line, name, "is no name: only letters, digits, _ and - are allowed");
}

void Script::Play(double seconds) {
    for (auto& [line, list] : watched) list.Look();
    // Comes before the steps, so a finger that a step puts down now is moved or lifted at the next
    // call at the earliest. Even a tap of duration 0 thus lasts from one call to the next.
    Move(seconds);
    // "waited" is read anew for each step, because the one before may have changed it. Returning
    // early leaves "next" as it is, so the same step is played again.
    for (; next < steps.size() && steps[next].time <= seconds - waited; ++next)
        if (!(this->*steps[next].word->play)(steps[next], seconds)) return;
}

bool Script::StrikeKey(const Step& step, double) {
    Strike(step.key);
    return true;
}

bool Script::Type(const Step& step, double) {
    engine::Engine::Get().input.Add({.kind = WindowEvent::Kind::Text, .text = step.what});
    return true;
}

bool Script::TakePicture(const Step& step, double) {
    // Looks through all steps, since the picture to be compared with this one may come later in
    // the script.
    const bool isWanted = std::ranges::find(steps, step.what, &Step::target) != steps.end();
    shots.push_back({step.what, step.target, step.isSame, isWanted, step.line});
    return true;
}

bool Script::Pause(const Step&, double) {
    engine::Engine::Get().SetPaused(true);
    return true;
}

bool Script::Resume(const Step&, double) {
    engine::Engine::Get().SetPaused(false);
    return true;
}

bool Script::LetHappen(const Step& step, double) {
    try {
        step.incident->happen(step.what);
    } catch (const std::invalid_argument& error) {
        throw ScriptError(step.line, error.what());
    }
    return true;
}

bool Script::RunLow(const Step&, double) {
    engine::Engine::Get().display.memoryIsLow();
    return true;
}

bool Script::RaiseKeyboard(const Step& step, double) {
    engine::Engine::Get().display.SetKeyboard(static_cast<float>(step.duration));
    return true;
}

// Whether a tap reaches the object: nothing covers it, and its dialog has opened completely.
bool Script::CanBeTouched(const engine::SceneObject& object) const {
    if (!engine::GetGroupState(object).interactable) return false;
    if (guide && guide->LetsThrough(object)) return true;
    engine::PointerEvent event;
    event.position = FindMiddle(object);
    const auto hits = engine::Engine::Get().eventSystem.RaycastAll(event);
    // Only the front hit counts. It may be a part of the object, such as the label of a button.
    return !hits.empty() && (hits.front().object == &object || hits.front().object->IsBelow(object));
}

bool Script::EndWait(const Step& step, double now) {
    const auto* object = FindObject(step.what);
    if (!object || !CanBeTouched(*object)) return false;
    // This is the total delay, not an addition to it: if a step for second 10 ends at 13, a step
    // for 20 is due at 23, and if that ends at 25, the delay becomes 5.
    waited = now - step.time;
    return true;
}

bool Script::Wait(const Step& step, double now) {
    if (EndWait(step, now)) return true;
    return GoOnWaiting(step, now, "can't be touched");
}

bool Script::GoOnWaiting(const Step& step, double now, std::string_view otherwise) const {
    // Earlier delays are taken off: with a delay of 3, a step for second 10 gives up after 133,
    // when it has waited 120 seconds itself.
    if (now - waited - step.time > longest) Refuse(step.line, step.what, otherwise);
    return false;
}

bool Script::See(const Step& step, double now) {
    if (!CanBeRead(step.what)) return GoOnWaiting(step, now, "can't be read");
    waited = now - step.time;
    return true;
}

bool Script::IsWaitingForOthers(double seconds) const {
    return next < steps.size() && steps[next].word->play == &Script::See &&
           steps[next].time <= seconds - waited;
}

bool Script::MayGoOn(double now) const {
    constexpr double pause = 0.6;
    // Without the pause, Reach and Follow could tap at every call, before the game has reacted to
    // the last tap.
    return now - lastLed >= pause;
}

void Script::Lead(std::string_view wanted, double now) {
    // The first way that fits and whose objects can be touched wins, so their order is their
    // priority. A way with an empty "wanted" fits everything, and only such ways fit the empty
    // text from Follow.
    for (const Way& way : ways) {
        if (!wanted.starts_with(way.wanted)) continue;
        const auto* const object = FindObject(std::string(way.object));
        const auto* const where = way.where.empty() ? object : FindObject(std::string(way.where));
        if (!object || !where || !CanBeTouched(*object) || !CanBeTouched(*where)) continue;
        lastLed = now;
        const glm::vec2 place = FindMiddle(*object);
        return Press({place, place}, 0, now);
    }
}

bool Script::Reach(const Step& step, double now) {
    // Wait also gives up after the longest time, counted from the step and not from the last tap
    // as in Follow.
    if (Wait(step, now)) return true;
    if (MayGoOn(now)) Lead(step.what, now);
    return false;
}

bool Script::SetSeed(const Step& step, double) {
    // Otherwise neighbouring seeds would begin with similar numbers.
    random.seed(static_cast<unsigned>(step.key) * 7919 + 1);
    return true;
}

void Script::Stray(double now) {
    constexpr float keys = 0.01f, looksAway = 0.02f, rests = 0.1f;
    constexpr double longRest = 2;
    lastStray = now;
    engine::Engine& engine = engine::Engine::Get();
    const engine::Screen& screen = engine.GetScreen();
    std::uniform_real_distribution<float> share;
    const float kind = share(random);
    if (kind < keys) return Strike(*FindKey("escape"));
    if (kind < keys + looksAway) {
        engine.SetPaused(true);
        return engine.SetPaused(false);
    }
    const auto anywhere = [&] {
        // Two declarations fix the order of the draws. As arguments of one call they could be
        // evaluated in either order, and the same seed could give other places with another
        // compiler.
        const float x = share(random), y = share(random);
        return glm::vec2(x, y) * glm::vec2(screen.width, screen.height);
    };
    const glm::vec2 from = anywhere();
    const bool isDrag = share(random) < 0.5f;
    // A finger may also rest on the screen, while others go on tapping.
    const double duration = share(random) < rests ? longRest : isDrag ? dragTime : 0;
    Press({from, isDrag ? anywhere() : from}, duration, now);
}

bool Script::Follow(const Step& step, double now) {
    if (EndWait(step, now)) return true;
    // Stray gestures ignore the pause between led taps and leave lastLed alone, so they don't put
    // off the limit below.
    if (step.duration > 0 && now - lastStray >= step.duration) Stray(now);
    // Each led tap starts the time anew: with a step due at 10 and the last tap at 100, it gives
    // up after 220. A long way may thus take more than 120 seconds in all.
    if (now - std::max(waited + step.time, lastLed) > longest)
        Refuse(step.line, step.what, "can't be tapped, and nothing else leads there");
    const auto shown = guide ? guide->Look() : std::nullopt;
    if (!MayGoOn(now)) return false;
    if (!shown) {
        Lead("", now);
        return false;
    }
    lastLed = now;
    Press(*shown, shown->from == shown->to ? 0 : dragTime, now);
    return false;
}

bool Script::Expect(const Step& step, double) {
    const std::string* const line = trace.Next(kinds);
    if (!line) Refuse(step.line, step.what, "isn't in the trace");
    // The beginning is enough, so "win" accepts "win 3". Unlike Wait, this step doesn't wait for a
    // line that is still to come.
    if (!line->starts_with(step.what))
        Refuse(step.line, step.what, fmt::format("was expected, not \"{}\"", *line));
    return true;
}

bool Script::Watch(const Step& step, double) {
    const auto* const object = FindObject(step.what);
    auto* const list = object ? object->FindComponent<engine::RecyclingList>() : nullptr;
    if (!list) Refuse(step.line, step.what, "is no list that recycles its rows");
    watched.emplace_back(step.line, Steadiness(*list));
    return true;
}

void Script::CheckEnd() {
    for (const auto& [line, list] : watched)
        if (const std::string fault = list.Judge(); !fault.empty()) throw ScriptError(line, fault);
    // A line left over belongs to no step, so the line of the last step is named.
    if (const std::string* const line = trace.Next(kinds))
        Refuse(steps.back().line, *line, "wasn't expected");
}

bool Script::Press(const Step& step, double now) {
    Press({FindPlace(step.what, step.line), FindPlace(step.target, step.line)}, step.duration, now);
    return true;
}

void Script::Press(const IGuide::Gesture& gesture, double duration, double now) {
    // Takes the lowest free number: with fingers 0 and 2 down, it is 1. A resting finger keeps its
    // number while others tap.
    int finger = 0;
    while (std::ranges::count(strokes, finger, &Stroke::finger)) ++finger;
    strokes.push_back({finger, gesture.from, gesture.to, now, duration});
    engine::Engine::Get().input.Add(
        {.kind = WindowEvent::Kind::PointerDown, .pointer = finger, .position = gesture.from});
}

void Script::Move(double now) {
    engine::Input& input = engine::Engine::Get().input;
    for (const Stroke& stroke : strokes) {
        // Capped at 1, so a late call still ends at the target. A drag of 0.3 seconds is half way
        // after 0.15.
        const double way = stroke.duration > 0 ? std::min((now - stroke.start) / stroke.duration, 1.0) : 1;
        const glm::vec2 place = glm::mix(stroke.from, stroke.to, static_cast<float>(way));
        if (stroke.from != stroke.to)
            input.Add({.kind = WindowEvent::Kind::PointerMoved, .pointer = stroke.finger, .position = place});
        if (way >= 1)
            input.Add({.kind = WindowEvent::Kind::PointerUp, .pointer = stroke.finger, .position = place});
    }
    // Has to match "way >= 1" above: otherwise a finger would be lifted twice, or vanish without
    // being lifted.
    std::erase_if(strokes, [now](const Stroke& stroke) { return now - stroke.start >= stroke.duration; });
}
