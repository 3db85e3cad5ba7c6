/*
 * Runs the layers of a state machine and shows the result on the object. Begin() builds the
 * run-time copy of the machine's parameters and layers and enters the first state of each layer
 * that has one. Step() then lets the behaviours update, follows transitions and advances the clips
 * layer by layer, and finally Show() blends the moved fields and picks one sprite. Behaviours and
 * markers run foreign code in the middle of this, which may enter other states, replace the
 * machine or destroy the animator, so layers are looked up again and checked after such calls.
 */
#include "engine/animation/Animator.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <set>

#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/resources/Resources.h"
#include "engine/types/Copier.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(AnimationEvent);
ENGINE_TYPE(Animator);

namespace {

// Limits the transitions in one step, because they may form a cycle.
constexpr int mostEntries = 50;

void TellMissing(const std::string& clip) {
    // The set is shared by all animators, so a clip that many of them lack is logged once.
    static std::set<std::string> told;
    if (told.insert(clip).second) LogWarning(fmt::format("There is no animation \"{}\"", clip));
}

}  // namespace

void Animator::SetMachine(StateMachine* value) {
    machine = value;
    Begin();
}

void Animator::SetPictures(std::string value) {
    if (std::exchange(pictures, std::move(value)) == pictures) return;
    // Emptied clips are looked up again by ClipOf(). The states and their times stay as they are.
    for (Layer& layer : layers)
        for (Clip& clip : layer.clips) clip = {};
    if (IsCreated()) Show();
}

void Animator::OnFieldsLoaded() {
    if (IsCreated()) Begin();
}

void Animator::OnCreated() {
    seenDeactivations = GetSceneObject().GetDeactivations();
    // A machine set before creation has already begun, and starting it again would undo a state
    // chosen by Play() since then.
    if (layers.empty()) Begin();
    Show();
}

void Animator::OnEnabled() {
    const uint32_t deactivations = GetSceneObject().GetDeactivations();
    // Compares the object's count of deactivations with the one last seen, so that disabling and
    // enabling the component alone doesn't restart the animator.
    const bool wasInactive = std::exchange(seenDeactivations, deactivations) != deactivations;
    if (wasInactive && !keepsState) Begin();
    Show();
}

void Animator::Restart() {
    // Has to come before Begin(), which clears the fields together with their original values.
    fields.Reset();
    Begin();
    if (IsActive()) Show();
}

void Animator::Begin() {
    values.clear();
    layers.clear();
    fields.Clear();
    if (!machine) return;
    for (const auto& parameter : machine->GetParameters()) values.push_back({parameter.start});
    Copier copier;
    for (const auto& described : machine->GetLayers()) {
        Layer& layer = layers.emplace_back();
        layer.weight = described.weight;
        layer.clips.resize(described.states.size());
        for (const auto& state : described.states) {
            auto& own = layer.behaviours.emplace_back();
            // Copied, because a behaviour may keep data of its own, and animators with the same
            // machine would otherwise share it.
            for (const auto& behaviour : state.behaviours)
                own.push_back(std::static_pointer_cast<StateBehaviour>(copier.Copy(behaviour)));
        }
    }
    // The states are entered after all layers exist, because OnEnter() may use the other layers.
    // The count is asked for each time, since a behaviour may replace the machine.
    for (int i = 0; i < GetLayerCount(); ++i)
        if (!layers[i].clips.empty()) Enter(i, 0, 0, 0);
}

// The result is null not just for an unknown parameter, but also while values is empty because
// Begin() hasn't filled it yet.
const Animator::Value* Animator::Find(int parameter) const {
    const int place = machine ? machine->FindParameter(parameter) : -1;
    return place < 0 || values.empty() ? nullptr : &values[place];
}

void Animator::Set(int parameter, float value) {
    auto* found = const_cast<Value*>(Find(parameter));
    if (!found) return;
    // The values are in the same order as the machine's parameters, so the distance from the first
    // value is the place in both.
    const auto& described = machine->GetParameters()[found - values.data()];
    if (described.kind == StateMachine::Kind::Trigger) {
        value != 0 ? Fire(parameter) : void(*found = {});
        return;
    }
    // A flag turns 5 into 1, and a whole parameter cuts 2.7 to 2. Assigning a new Value also
    // clears the fired bits and the age.
    const bool isFlag = described.kind == StateMachine::Kind::Flag;
    const bool isWhole = described.kind == StateMachine::Kind::Whole;
    *found = {isFlag ? float(value != 0) : isWhole ? std::trunc(value) : value};
}

float Animator::Get(int parameter) const {
    const Value* found = Find(parameter);
    return found ? ValueAt(static_cast<int>(found - values.data())) : 0;
}

float Animator::ValueAt(int place) const { return values[place].fired ? 1 : values[place].value; }

// Gives each layer that tests the parameter a bit of its own. If layers 0 and 2 test it, fired
// becomes 0b101, and one can use it without taking it from the other. The lasting value of a flag
// becomes 0, so the flag goes off once the bits are used. Numbers ignore the call.
void Animator::Fire(int parameter) {
    auto* found = const_cast<Value*>(Find(parameter));
    if (!found) return;
    const auto& described = machine->GetParameters()[found - values.data()];
    // If no transition tests the trigger, one bit is set nevertheless, so that Get() returns 1.
    if (described.kind == StateMachine::Kind::Trigger || described.kind == StateMachine::Kind::Flag)
        *found = {0, described.layers ? described.layers : 1u, 0};
}

void Animator::ResetParameters() {
    for (size_t i = 0; i < values.size(); ++i) values[i] = {machine->GetParameters()[i].start};
}

void Animator::Play(std::string_view state, int layer, float time) {
    if (!machine || layer < 0 || layer >= GetLayerCount()) return;
    const int found = machine->GetLayers()[layer].Find(state);
    if (found < 0) return machine->TellUnknown(state);
    // If the object is inactive, OnEnabled() would otherwise restart the animator later and lose this state.
    seenDeactivations = GetSceneObject().GetDeactivations();
    Enter(layer, found, time, 0);
    if (IsActive()) Show();
}

void Animator::Fade(std::string_view state, float seconds, int layer) {
    if (!machine || layer < 0 || layer >= GetLayerCount()) return;
    const int found = machine->GetLayers()[layer].Find(state);
    if (found < 0) return machine->TellUnknown(state);
    Enter(layer, found, 0, seconds);
}

void Animator::Advance(float seconds) {
    if (IsActive()) Step(seconds);
}

void Animator::OnAnimate() { Step(Engine::Get().time.frame); }

AnimatorState Animator::GetState(int layer) const {
    if (layer < 0 || layer >= GetLayerCount() || layers[layer].now.state < 0) return {};
    const Playing& playing = layers[layer].now;
    const auto& state = StateOf(layer, playing);
    return {state.name, state.tag, static_cast<float>(playing.time)};
}

int Animator::FindLayer(std::string_view name) const {
    for (int i = 0; i < GetLayerCount(); ++i)
        if (machine->GetLayers()[i].name == name) return i;
    return -1;
}

float Animator::GetWeight(int layer) const {
    if (layer < 0 || layer >= GetLayerCount()) return 0;
    return layer == 0 ? 1 : layers[layer].weight;
}

void Animator::SetWeight(int layer, float value) {
    if (layer > 0 && layer < GetLayerCount()) layers[layer].weight = std::clamp(value, 0.0f, 1.0f);
}

bool Animator::IsOn(int place, int layer) const {
    const Value& value = values[place];
    // Reads the bit of this layer alone. A trigger that the layer has used is off here, although
    // Get() still returns 1 while another layer's bit is set.
    return value.value != 0 || (value.fired >> layer & 1);
}

bool Animator::Holds(const StateMachine::Condition& condition, int layer) const {
    using Test = StateMachine::Condition::Test;
    if (condition.test == Test::Ended) {
        const Playing& playing = layers[layer].now;
        const Clip& clip = layers[layer].clips[playing.state];
        // A state without a clip length counts as ended at once, so an "end" transition leads
        // straight on from it.
        return clip.length <= 0 || playing.time >= 1;
    }
    const float value = ValueAt(condition.parameter);
    switch (condition.test) {
        case Test::Set:
            return IsOn(condition.parameter, layer);
        case Test::Unset:
            return !IsOn(condition.parameter, layer);
        case Test::Equal:
            return value == condition.value;
        case Test::Different:
            return value != condition.value;
        case Test::Less:
            return value < condition.value;
        default:
            return value > condition.value;
    }
}

// The transitions from any state are tested before those of the present state, and within each
// list the first one that qualifies wins, so their order in the machine is their priority.
const StateMachine::Transition* Animator::FindTransition(int layer) const {
    const auto& described = machine->GetLayers()[layer];
    const auto holds = [&](const StateMachine::Transition& transition) {
        return std::ranges::all_of(transition.conditions,
                                   [&](const auto& condition) { return Holds(condition, layer); });
    };
    const int present = layers[layer].now.state;
    for (const auto& transition : described.fromAny) {
        if (!holds(transition)) continue;
        // An "any" transition re-enters the current state only if a trigger or flag was fired.
        const bool isFired = std::ranges::any_of(transition.conditions, [&](const auto& condition) {
            return condition.parameter >= 0 && values[condition.parameter].fired;
        });
        if (transition.state != present || isFired) return &transition;
    }
    for (const auto& transition : described.states[present].transitions)
        if (holds(transition)) return &transition;
    return nullptr;
}

// Clears this layer's bit in each parameter that the transition tests, whatever the kind of test.
// With fired at 0b101, layer 0 leaves 0b100 for layer 2. "Ended" conditions have no parameter and
// are skipped.
void Animator::Consume(const StateMachine::Transition& transition, int layer) {
    for (const auto& condition : transition.conditions)
        if (condition.parameter >= 0) values[condition.parameter].fired &= ~(1u << layer);
}

const StateMachine::State& Animator::StateOf(int layer, const Playing& playing) const {
    return machine->GetLayers()[layer].states[playing.state];
}

Animator::Clip& Animator::ClipOf(int layer, const Playing& playing) {
    Clip& clip = layers[layer].clips[playing.state];
    // Marked as found before the search, so that a failed lookup isn't repeated and logged in each
    // step. A clip that isn't found keeps the length 0.
    if (std::exchange(clip.isFound, true)) return clip;
    const auto& state = StateOf(layer, playing);
    if (state.clip.empty()) return clip;
    // A clip described in the machine itself takes precedence over a folder of pictures.
    if (const auto* moves = machine->FindClip(state.clip)) {
        clip.moves = moves;
        clip.length = moves->length;
        clip.repeats = moves->repeats;
        for (const auto& move : moves->moves) {
            const bool isBound = Guard([&] { clip.fields.push_back(fields.Bind(GetSceneObject(), move)); },
                                       [&](std::string_view error) { LogError(error); });
            // The placeholder keeps fields parallel to the moves of the clip, because Sample()
            // uses one index for both.
            if (!isBound) clip.fields.push_back(SIZE_MAX);
        }
    } else if (!pictures.empty()) {
        Resources& resources = Engine::Get().resources;
        const std::string name = pictures + '/' + state.clip;
        clip.pictures = resources.Load<SpriteAnimation>(name);
        if (!clip.pictures && !state.fallback.empty())
            clip.pictures = resources.Load<SpriteAnimation>(pictures + '/' + state.fallback);
        if (clip.pictures && !clip.pictures->frames.empty() && clip.pictures->rate > 0) {
            // 12 frames at a rate of 8 last 1.5 seconds.
            clip.length = static_cast<float>(clip.pictures->frames.size()) / clip.pictures->rate;
            clip.repeats = clip.pictures->loop;
        } else {
            clip.pictures = nullptr;
            TellMissing(name);
        }
    }
    // A setting in the state overrides that of the clip.
    clip.repeats = state.repeats.value_or(clip.repeats);
    return clip;
}

// Leaves the present state and enters another, in the order OnExit(), change of state, OnEnter(),
// markers at the start. The entry number tells whether one of these calls has itself entered a
// state in this layer; the outer call then stops, so that the inner one has the last word.
void Animator::Enter(int index, int state, double time, float fade) {
    Layer& layer = layers[index];
    const uint32_t entry = ++layer.entries;
    const auto isPresent = [&] {
        return index < GetLayerCount() && layers[index].entries == entry && IsAlive(GetHandle());
    };
    if (layer.now.state >= 0) {
        // The list is copied, because OnExit() may replace the layers while the loop runs over it.
        // GetState() still returns the old state at this point.
        const auto left = layer.behaviours[layer.now.state];
        for (const auto& behaviour : left) behaviour->OnExit(*this, index);
        if (!isPresent()) return;
    }
    // The old clip goes on from its present time during a fade. A new fade drops the clip that an
    // unfinished one was still blending out, and without a previous state there is nothing to fade
    // from.
    layer.before = fade > 0 ? layer.now : Playing{};
    layer.fade = layer.before.state >= 0 ? fade : 0;
    layer.faded = 0;
    layer.now = {state, time};
    // Looked up before OnEnter() and the next test for transitions, because Holds() reads the
    // length without looking for the clip.
    ClipOf(index, layer.now);
    const auto entered = layer.behaviours[state];
    for (const auto& behaviour : entered) {
        behaviour->OnEnter(*this, index);
        if (!isPresent()) return;
    }
    // Move() calls markers that lie after its starting point, so those at exactly 0 have to be
    // called here. The markers are sorted by time, so the first later one ends the loop.
    if (time != 0) return;
    for (const auto& marker : StateOf(index, layer.now).markers) {
        if (marker.time > 0) return;
        Call(marker, WeightOf(layers[index], &Layer::now));
        if (!isPresent()) return;
    }
}

void Animator::Step(float seconds) {
    const float passed = seconds * speed;
    for (int i = 0; i < GetLayerCount(); ++i) {
        if (layers[i].now.state < 0) continue;
        // Copied for the same reason as in Enter(): OnUpdate() may change the layers.
        const auto behaviours = layers[i].behaviours[layers[i].now.state];
        for (const auto& behaviour : behaviours) behaviour->OnUpdate(*this, i);
        if (i < GetLayerCount()) StepLayer(i, passed);
    }
    // The ages grow after the layers have stepped, so transitions can still use a trigger whose
    // lapse is shorter than the step. With a lapse of 0.1 and steps of 0.04, the age reaches 0.12
    // in the third step and the trigger is cleared.
    for (size_t i = 0; i < values.size(); ++i) {
        const float lapse = machine->GetParameters()[i].lapse;
        if (values[i].fired && lapse > 0 && (values[i].age += passed) > lapse) values[i].fired = 0;
    }
    Show();
}

// Alternates between following transitions and playing until the time is used up, so that a long
// step can lead through several states. Transitions are tested before the time, so they are
// followed even in a step of 0 seconds. After mostEntries of them, the rest of the step just plays
// the state reached.
void Animator::StepLayer(int index, float seconds) {
    int entries = 0;
    for (float left = seconds;;) {
        // Checked each time, because markers and behaviours may destroy the animator or change its machine.
        if (!IsAlive(GetHandle()) || index >= GetLayerCount() || layers[index].now.state < 0) return;
        if (const auto* transition = entries < mostEntries ? FindTransition(index) : nullptr) {
            ++entries;
            // Consumed before entering, because OnExit() or OnEnter() may fire the same trigger
            // again, and that new firing must remain.
            Consume(*transition, index);
            Enter(index, transition->state, 0, 0);
            continue;
        }
        if (left <= 0) return;
        const Playing& now = layers[index].now;
        const auto& state = StateOf(index, now);
        const float length = ClipOf(index, now).length;
        const float rate = state.speedParameter < 0 ? state.speed : ValueAt(state.speedParameter);
        // Advances no further than to the end of the clip, because a transition may start there.
        float part = left;
        // With a length of 2, a rate of 1, a time of 0.75 and 0.8 seconds left, part is 0.5. The
        // other 0.3 goes to the next state, or to this one if no transition leads away. Past the
        // end, the whole rest is played at once.
        if (length > 0 && rate > 0 && now.time < 1)
            part = std::min(left, static_cast<float>((1 - now.time) * length / rate));
        left -= part;
        // On false, the layer may be gone or in another state, so it must not be touched before
        // the loop has checked it again.
        if (layers[index].before.state >= 0 && !Move(index, &Layer::before, part)) continue;
        if (!Move(index, &Layer::now, part)) continue;
        Layer& layer = layers[index];
        // Time is left over if the part was cut at the end of the clip. Setting the time to at
        // least 1 ensures that rounding can't leave it just short of the end, where the loop would
        // go on with tiny parts.
        if (part < left + part) layer.now.time = std::max(layer.now.time, 1.0);
        layer.faded += part;
        if (layer.faded >= layer.fade) layer.before = {};
    }
}

bool Animator::Move(int index, Playing Layer::*which, float seconds) {
    Layer& layer = layers[index];
    Playing& playing = layer.*which;
    const auto& state = StateOf(index, playing);
    const Clip& clip = ClipOf(index, playing);
    if (clip.length <= 0) return true;
    const float factor = state.speedParameter < 0 ? state.speed : ValueAt(state.speedParameter);
    // Clip lengths per second, as times are counted in clip lengths: at a speed of 1, a clip of 2
    // seconds has the rate 0.5.
    const double rate = factor / clip.length;
    const double from = playing.time;
    double to = std::max(from + seconds * rate, 0.0);
    // Rounded, so that a step to the end of the clip reaches it exactly.
    if (std::abs(to - std::round(to)) < 1e-6) to = std::round(to);
    // Set before the markers are called, so their methods see the time at the end of the step.
    playing.time = to;
    if (state.markers.empty() || to <= from) return true;

    // Enter() raises this number, so comparing it after a call shows whether a marker has changed
    // the state, even to the same one.
    const uint32_t entries = layer.entries;
    // A repeating clip can pass a marker several times. From 0.8 to 2.3, a marker at 0.5 is tried
    // at 0.5, 1.5 and 2.5, and called for 1.5. The start is excluded and the end included, so two
    // successive steps don't both call it.
    const auto lastPass = clip.repeats ? static_cast<int64_t>(to) : 0;
    for (auto pass = static_cast<int64_t>(from); pass <= lastPass; ++pass) {
        for (const auto& marker : state.markers) {
            const double at = static_cast<double>(pass) + marker.time;
            if (at <= from || at > to) continue;
            // The fade has not been advanced by this step yet, so the seconds up to the marker are
            // added to get the weight at its own moment.
            Call(marker, WeightOf(layers[index], which, static_cast<float>((at - from) / rate)));
            if (!IsAlive(GetHandle()) || index >= GetLayerCount() || layers[index].entries != entries)
                return false;
        }
    }
    return true;
}

// After 0.2 seconds of a fade of 0.8, the new clip has the weight 0.25 and the old one 0.75.
// Without a fade, the new clip has all of it.
float Animator::WeightOf(const Layer& layer, Playing Layer::*which, float later) const {
    const float progress = layer.fade > 0 ? std::min((layer.faded + later) / layer.fade, 1.0f) : 1;
    return which == &Layer::now ? progress : 1 - progress;
}

// Looks for the marker's method on the components of the object, then on those of its parents, and
// calls the first match. An error in the method is logged and ends the search as well, so no
// parent gets the call instead.
void Animator::Call(const StateMachine::Marker& marker, float weight) {
    AnimationEvent event;
    event.object = marker.object;
    event.text = marker.text;
    event.number = marker.number;
    event.weight = weight;
    const auto argumentOf = [&](const Method& method) -> Argument {
        switch (method.argument) {
            case ArgumentKind::None:
                return {};
            case ArgumentKind::Whole:
                return static_cast<int>(marker.number);
            case ArgumentKind::Real:
                return marker.number;
            case ArgumentKind::Text:
                return marker.text;
            case ArgumentKind::Flag:
                return marker.number != 0;
            case ArgumentKind::Link:
                // The event lives on the stack, so the method may use it during the call but must
                // not keep it.
                if (method.wanted == AnimationEvent::StaticType().name) return Ref<Object>(&event);
                return Ref<Object>(marker.object ? method.pick(*marker.object) : nullptr);
        }
        return {};
    };
    for (const SceneObject* object = &GetSceneObject(); object; object = object->GetParent()) {
        for (const auto& component : object->GetComponents()) {
            const auto& methods = component->GetType().methods;
            const auto method = std::ranges::find(methods, marker.method, &Method::name);
            if (method == methods.end()) continue;
            Guard([&] { method->call(*component, argumentOf(*method)); },
                  [&](std::string_view error) {
                      LogError(fmt::format("{}, {}: {}", GetSceneObject().GetPath(), marker.method, error));
                  });
            return;
        }
    }
    machine->TellUnknown("method " + marker.method);
}

void Animator::Sample(int index, Playing Layer::*which) {
    const Playing& playing = layers[index].*which;
    if (playing.state < 0) return;
    const Clip& clip = ClipOf(index, playing);
    if (!clip.moves) return;
    // The two weights are multiplied, so a fade divides up the share that its layer has.
    const float weight = GetWeight(index) * WeightOf(layers[index], which);
    const int offset = StateOf(index, playing).offsetParameter;
    const double moment = playing.time + (offset < 0 ? 0 : ValueAt(offset));
    // The time 2.3 becomes 0.3 in a repeating clip and 1 in another, which therefore holds its
    // last values.
    const double pass = clip.repeats ? moment - std::floor(moment) : std::min(moment, 1.0);
    const auto time = static_cast<float>(pass * clip.length);
    for (size_t i = 0; i < clip.fields.size(); ++i)
        if (clip.fields[i] != SIZE_MAX)
            fields.Add(clip.fields[i], clip.moves->moves[i].curve.Evaluate(time), weight);
}

void Animator::Show() {
    const SpriteAnimation* shown = nullptr;
    double time = 0;
    bool repeats = false;
    for (int i = 0; i < GetLayerCount(); ++i) {
        if (layers[i].now.state < 0) continue;
        Sample(i, &Layer::before);
        Sample(i, &Layer::now);
        // Pictures can't be blended, so a fade switches from the old clip to the new one halfway.
        const bool isLater = layers[i].before.state < 0 || WeightOf(layers[i], &Layer::now) >= 0.5f;
        const Playing& seen = isLater ? layers[i].now : layers[i].before;
        const Clip& clip = ClipOf(i, seen);
        if (!clip.pictures || GetWeight(i) < 0.5f) continue;
        // A later layer replaces the picture of an earlier one, provided that its weight is at
        // least 0.5.
        shown = clip.pictures;
        repeats = clip.repeats;
        const int offset = StateOf(i, seen).offsetParameter;
        time = seen.time + (offset < 0 ? 0 : ValueAt(offset));
    }
    fields.Apply();
    if (!shown) return;
    // Searched for when there is first a picture to show, and again as long as none is found.
    if (!holder) holder = GetSceneObject().FindComponentBelow<ISpriteHolder>(Look::InactiveToo);
    if (!holder) return;
    const auto count = static_cast<double>(shown->frames.size());
    // With 12 frames, 0.5 gives frame 6. At 1, a clip that doesn't repeat would give 12 and is
    // limited to 11, the last frame.
    const double pass = repeats ? time - std::floor(time) : std::clamp(time, 0.0, 1.0);
    // The small addition keeps rounding errors from showing the previous picture.
    const double frame = std::min(pass * count + 1e-4, count - 1);
    holder->SetSprite(shown->frames[static_cast<size_t>(frame)].Get());
}

}  // namespace engine
