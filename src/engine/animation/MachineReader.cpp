/*
 * Builds the definition of a state machine from parsed data, and merges such data with changes to
 * it. ReadMachine() reads the parameters first, then the clips, then the layers, because states
 * and conditions refer to parameters by their place in the list. What has been read so far is kept
 * in one definition, which later steps search for names and which collects the layers that test
 * each parameter. Unknown names and values of the wrong kind are reported with the place in the
 * data where they occur.
 */
#include "engine/animation/MachineReader.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/text/ParseNumber.h"
#include "base/text/Words.h"
#include "engine/Engine.h"
#include "engine/core/Names.h"
#include "engine/resources/Resources.h"
#include "engine/resources/TemplateBuilder.h"
#include "engine/types/DefineType.h"

namespace engine {

namespace {

using base::Trim;
using Parameter = StateMachine::Parameter;
using Condition = StateMachine::Condition;
using Test = Condition::Test;
using Kind = StateMachine::Kind;

const std::string& TextOf(const Data& data) {
    if (data.kind != Data::Kind::Text) FailKind(data, "a text");
    return data.text;
}

float NumberOf(const Data& data) {
    if (!data.IsNumber()) FailKind(data, "a number");
    return static_cast<float>(data.real);
}

// None passes as well, so a section may be left without a value.
const Data& MapOf(const Data& data) {
    if (data.kind != Data::Kind::Map && data.kind != Data::Kind::None) FailKind(data, "a map");
    return data;
}

class MachineReader {
public:
    MachineReader() : reader(Engine::Get().resources, "") {}

    StateMachine::Definition Read(const Data& parameters, const Data& clips, const Data& layers) {
        // The parameters have to be complete before the layers are read, because FindParameter()
        // searches them.
        for (const Data& one : MapOf(parameters).items) made.parameters.push_back(ReadParameter(one));
        for (const Data& one : MapOf(clips).items) made.clips[one.name] = ReadClip(one);
        for (const Data& one : MapOf(layers).items) ReadLayer(one);
        // The result is moved out, so a reader serves for one machine.
        return std::move(made);
    }

private:
    // The kind follows from the start value: true makes a flag, 3 a whole parameter, 1.5 a number,
    // and "trigger 0.1" a trigger that lapses after 0.1 seconds. A plain "trigger" keeps the
    // default lapse.
    static Parameter ReadParameter(const Data& data) {
        Parameter parameter{GetNameId(data.name), Kind::Number};
        if (data.kind == Data::Kind::Flag) {
            parameter.kind = Kind::Flag;
            parameter.start = data.flag;
        } else if (data.kind == Data::Kind::Text && data.text.starts_with("trigger")) {
            parameter.kind = Kind::Trigger;
            if (const auto lapse = Trim(std::string_view(data.text).substr(7)); !lapse.empty())
                parameter.lapse = ParseNumber(data, lapse);
        } else {
            if (!data.IsNumber()) FailKind(data, "a number, true, false, \"trigger\" or \"trigger 0.1\"");
            if (data.kind == Data::Kind::Whole) parameter.kind = Kind::Whole;
            parameter.start = static_cast<float>(data.real);
        }
        return parameter;
    }

    static float ParseNumber(const Data& place, std::string_view text) {
        const auto number = base::ParseNumber<float>(text);
        if (!number) throw DataError(place, fmt::format("\"{}\" is no number", text));
        return *number;
    }

    // Returns the place in the list, not the id from GetNameId(), because the animator uses it
    // directly as an index into its values. The names are gathered along the way so that the error
    // can list them.
    int FindParameter(const Data& place, std::string_view name) const {
        std::vector<std::string_view> names;
        for (size_t i = 0; i < made.parameters.size(); ++i) {
            names.push_back(GetName(made.parameters[i].id));
            if (names.back() == name) return static_cast<int>(i);
        }
        FailUnknown(place, "parameter", name, names);
    }

    StateMachine::Clip ReadClip(const Data& data) {
        StateMachine::Clip clip;
        for (const Data& item : MapOf(data).items) {
            if (item.name == "length")
                clip.length = NumberOf(item);
            else if (item.name == "repeats")
                reader.ReadValueOf(item, clip.repeats);
            else if (item.name == "moves")
                ReadMoves(item, clip);
            else
                FailUnknown(item, "part of a clip", item.name,
                            std::array<std::string_view, 3>{"length", "repeats", "moves"});
        }
        return clip;
    }

    void ReadMoves(const Data& objects, StateMachine::Clip& clip) {
        for (const Data& object : MapOf(objects).items) {
            for (const Data& field : MapOf(object).items) {
                // The outer map names the object and the inner one its field, as in { "Sword": {
                // "angles.z": keys } }. Whether they exist is found out later, when an animator
                // binds the move.
                auto& move = clip.moves.emplace_back(StateMachine::Move{object.name, field.name, {}});
                reader.ReadValueOf(field, move.curve.keys);
                // A curve that ends at 0.9 raises a length of 0.5 to 0.9, so a clip needs no
                // length of its own if its curves have keys.
                if (!move.curve.keys.empty())
                    clip.length = std::max(clip.length, move.curve.keys.back().time);
            }
        }
    }

    // States may refer to each other, so all names are read first.
    void ReadLayer(const Data& data) {
        // Stays the last layer until it is complete. ReadTransitions() and ReadConditions() rely
        // on that to find the layer they belong to.
        auto& layer = made.layers.emplace_back();
        layer.name = data.name;
        for (const Data& item : MapOf(data).items)
            if (item.name != "any" && item.name != "weight") layer.states.emplace_back().name = item.name;
        // Counts the states in the order in which the first loop added them, so both loops must
        // skip the same two names. The order matters beyond that, because the animator starts a
        // layer in its first state.
        int state = 0;
        for (const Data& item : data.items) {
            if (item.name == "any")
                layer.fromAny = ReadTransitions(item);
            else if (item.name == "weight")
                layer.weight = NumberOf(item);
            else
                ReadState(item, layer.states[static_cast<size_t>(state++)]);
        }
    }

    void ReadState(const Data& data, StateMachine::State& state) {
        if (data.kind == Data::Kind::Text) {  // short for { "clip": data.text }
            state.clip = data.text;
            return;
        }
        for (const Data& item : MapOf(data).items) {
            if (item.name == "clip") {
                state.clip = TextOf(item);
            } else if (item.name == "fallback") {
                state.fallback = TextOf(item);
            } else if (item.name == "tag") {
                state.tag = TextOf(item);
            } else if (item.name == "repeats") {
                reader.ReadValueOf(item, state.repeats);
            } else if (item.name == "speed") {
                // A text names the parameter that controls the speed, and a number is a fixed
                // speed.
                if (item.kind == Data::Kind::Text)
                    state.speedParameter = FindParameter(item, item.text);
                else
                    state.speed = NumberOf(item);
            } else if (item.name == "offset") {
                state.offsetParameter = FindParameter(item, TextOf(item));
            } else if (item.name == "markers") {
                if (item.kind != Data::Kind::List) FailKind(item, "a list of markers");
                for (const Data& marker : item.items) state.markers.push_back(ReadMarker(marker));
                // The animator stops at the first marker after 0 when it enters a state, so the
                // markers must be in order of time. Those with equal times keep their order in the
                // file.
                std::ranges::stable_sort(state.markers, {}, &StateMachine::Marker::time);
            } else if (item.name == "to") {
                state.transitions = ReadTransitions(item);
            } else if (item.name == "behaviours") {
                for (const Data& one : MapOf(item).items) state.behaviours.push_back(ReadBehaviour(one));
            } else {
                static constexpr std::string_view parts[] = {
                    "clip", "fallback", "tag", "repeats", "speed", "offset", "markers", "to", "behaviours"};
                FailUnknown(item, "part of a state", item.name, parts);
            }
        }
    }

    // [0.5, "PlaySlash", { "object": "FX_Slash", "text": "axe", "number": 2 }]
    StateMachine::Marker ReadMarker(const Data& data) {
        if (data.kind != Data::Kind::List || data.items.size() < 2 || data.items.size() > 3)
            FailKind(data, "a time, a method and, if wanted, its argument");
        StateMachine::Marker marker{NumberOf(data.items[0]), TextOf(data.items[1]), {}, {}, 0};
        // The animator adds the number of completed passes to this time, so a marker at 0.5 is due
        // at 0.5, 1.5 and so on in a repeating clip.
        if (marker.time < 0 || marker.time > 1)
            throw DataError(data, "the time of a marker is a fraction of its clip, from 0 to 1");
        if (data.items.size() < 3) return marker;
        for (const Data& item : MapOf(data.items[2]).items) {
            if (item.name == "object")
                marker.object = reader.FindReference(
                    item, [](Object& found) { return &found; }, "object");
            else if (item.name == "text")
                marker.text = TextOf(item);
            else if (item.name == "number")
                marker.number = NumberOf(item);
            else
                FailUnknown(item, "part of a marker", item.name,
                            std::array<std::string_view, 3>{"object", "text", "number"});
        }
        return marker;
    }

    std::shared_ptr<StateBehaviour> ReadBehaviour(const Data& data) {
        // The search is limited to types derived from StateBehaviour, which is what makes the
        // static cast at the end valid. A type that can't be created, such as an abstract base, is
        // refused like an unknown one, and the error lists the usable names.
        const Type* const type = Type::Find(data.name, StateBehaviour::StaticType());
        if (!type || !type->create) {
            std::vector<std::string_view> names;
            for (const Type* known : Type::GetAll())
                if (known->create && known->Is(StateBehaviour::StaticType())) names.push_back(known->name);
            FailUnknown(data, "behaviour", data.name, names);
        }
        // This object serves as a pattern: animators copy it for themselves when they begin.
        std::shared_ptr<Object> behaviour = type->create();
        reader.ReadObject(*behaviour, data);
        return std::static_pointer_cast<StateBehaviour>(behaviour);
    }

    // Reads a map from the names of target states to their conditions. The transitions keep the
    // order of the data, and the animator takes the first that holds, so an earlier entry has
    // priority.
    std::vector<StateMachine::Transition> ReadTransitions(const Data& data) {
        std::vector<StateMachine::Transition> transitions;
        const auto& layer = made.layers.back();
        for (const Data& item : MapOf(data).items) {
            const int state = layer.Find(item.name);
            if (state < 0) {
                std::vector<std::string_view> names;
                for (const auto& known : layer.states) names.push_back(known.name);
                FailUnknown(item, "state", item.name, names);
            }
            // A list means "or": ["jump & grounded", "end"] becomes two transitions to the same
            // state, and either of them suffices.
            if (item.kind == Data::Kind::List)
                for (const Data& each : item.items) transitions.push_back({state, ReadConditions(each)});
            else
                transitions.push_back({state, ReadConditions(item)});
        }
        return transitions;
    }

    // Splits the text at each "&", and all parts must hold together. "a & b" gives "a", leaves "
    // b", and then gives "b".
    std::vector<Condition> ReadConditions(const Data& data) {
        std::vector<Condition> conditions;
        for (std::string_view rest = TextOf(data); !rest.empty();) {
            const size_t end = std::min(rest.find('&'), rest.size());
            conditions.push_back(ReadCondition(data, Trim(rest.substr(0, end))));
            // The last part has no "&" after it, so the length is limited to what remains.
            rest.remove_prefix(std::min(end + 1, rest.size()));
        }
        if (conditions.empty()) throw DataError(data, "a transition needs a condition");
        // Notes in each tested parameter that this layer tests it: the first layer sets bit 0, the
        // second bit 1. Fire() takes its bits from this mask, so a layer missing here couldn't use
        // a trigger.
        for (const Condition& condition : conditions)
            if (condition.parameter >= 0)
                made.parameters[static_cast<size_t>(condition.parameter)].layers |=
                    1u << (made.layers.size() - 1);
        return conditions;
    }

    // "end" is matched before any parameter, so a parameter of that name can't be tested by its
    // bare name. A name without a sign tests whether the parameter is set, and "!" in front tests
    // the opposite.
    Condition ReadCondition(const Data& place, std::string_view text) const {
        if (text == "end") return {Test::Ended};
        if (text.starts_with('!')) return {Test::Unset, FindParameter(place, Trim(text.substr(1)))};
        // "!=" has to come before "=", which it contains. Otherwise "a!=2" would be split into
        // "a!" and "2".
        static constexpr std::pair<std::string_view, Test> tests[] = {
            {"!=", Test::Different}, {"=", Test::Equal}, {"<", Test::Less}, {">", Test::Greater}};
        for (const auto& [sign, test] : tests) {
            const size_t at = text.find(sign);
            if (at == text.npos) continue;
            // In "speed > 0.5", the sign is at 6, which leaves "speed" on the left and "0.5" on
            // the right after trimming.
            return {test, FindParameter(place, Trim(text.substr(0, at))),
                    ParseNumber(place, Trim(text.substr(at + sign.size())))};
        }
        return {Test::Set, FindParameter(place, text)};
    }

    // Reads single values from the file of a machine, and finds the assets that it refers to.
    struct Reader : AssetReader {
        using AssetReader::AssetReader;
        template <class T>
        void ReadValueOf(const Data& data, T& value) {
            ReadValue(data, value, *this);
        }
    } reader;
    StateMachine::Definition made;
};

}  // namespace

// Maps are merged item by item at any depth, while other values, lists included, are replaced as a
// whole. From { a: 1, b: { c: 2 } } and the changes { a: null, b: { d: 3 } } comes { b: { c: 2, d:
// 3 } }.
Data MergeData(const Data& base, const Data& changes) {
    if (changes.kind == Data::Kind::None) return base;
    if (base.kind != Data::Kind::Map || changes.kind != Data::Kind::Map) return changes;
    Data merged = base;
    for (const Data& item : changes.items) {
        const auto found = std::ranges::find(merged.items, item.name, &Data::name);
        // New items go to the end and changed ones keep their place, so a change doesn't disturb
        // the order of states or transitions, which has a meaning to the animator.
        if (found == merged.items.end())
            merged.items.push_back(item);
        else if (item.kind == Data::Kind::None)
            merged.items.erase(found);
        else
            *found = MergeData(*found, item);
    }
    return merged;
}

StateMachine::Definition ReadMachine(const Data& parameters, const Data& clips, const Data& layers) {
    return MachineReader().Read(parameters, clips, layers);
}

}  // namespace engine
