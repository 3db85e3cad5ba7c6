#pragma once

#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/animation/StateBehaviour.h"
#include "engine/resources/Asset.h"
#include "engine/tweens/Curve.h"
#include "engine/types/Data.h"

namespace engine {

// Which animations an animator plays, and when it goes from one to the next. All that share a file share
// this.
//
//     { "StateMachine": {
//         "extends": "Units",                    // all of it, but for what stands below; null takes away
//         "parameters": { "State": 0, "Speed": 1.0, "Stun": false, "Attack": "trigger", "Hit": "trigger 0.1"
//         }, "clips": { "Open": { "length": 0.5, "moves": { "Lid": { "angles.z": [[0, 0], [0.5, 90]] } } } },
//         "layers": { "Base": {
//             "any": { "Die": "State = 2" },     // from whichever state plays
//             "Idle": { "clip": "stand", "to": { "Run": "State = 1 & !Stun", "Hurt": ["Hit", "State = 3"] }
//             }, "Hurt": { "clip": "hit", "to": { "Idle": "end" } } } } } }
//
// The first state of a layer is where it begins. A trigger with a time is forgotten after so many seconds.
class StateMachine : public Asset {
public:
    enum class Kind { Number, Whole, Flag, Trigger };
    struct Parameter {
        int id;
        Kind kind;
        float start = 0;
        float lapse = 0;      // seconds; 0 waits for ever
        uint32_t layers = 0;  // those with a transition on it
    };
    struct Condition {
        enum class Test { Set, Unset, Equal, Different, Less, Greater, Ended };
        Test test;
        int parameter = -1;  // its place in the list
        float value = 0;
    };
    struct Transition {
        int state;
        std::vector<Condition> conditions;
    };
    // Calls a method of a component of the animator at a moment of the clip.
    struct Marker {
        float time;  // a fraction of the clip
        std::string method;
        Ref<Object> object;
        std::string text;
        float number = 0;
    };
    struct Move {
        std::string object;  // below the animator's; "." is its own
        std::string field;   // "scale.x", "active", "Image.color.w"
        Curve curve;
    };
    struct Clip {
        float length = 0;
        bool repeats = false;
        std::vector<Move> moves;
    };
    struct State {
        std::string name;
        std::string clip;      // of the machine, or else of the animator's pictures
        std::string fallback;  // for pictures that have no such clip
        std::string tag;
        std::optional<bool> repeats;
        float speed = 1;
        // Places of parameters, or -1.
        int speedParameter = -1;
        int offsetParameter = -1;  // shifts the clip by so many of its lengths
        std::vector<Marker> markers;
        std::vector<Transition> transitions;
        std::vector<std::shared_ptr<StateBehaviour>> behaviours;
    };
    struct Layer {
        std::string name;
        float weight = 1;
        std::vector<State> states;
        std::vector<Transition> fromAny;

        // -1 when there is none.
        int Find(std::string_view state) const;
    };

    const std::vector<Parameter>& GetParameters() const { return built.parameters; }
    // Its place in the list, or -1.
    int FindParameter(int id) const;
    const std::vector<Layer>& GetLayers() const { return built.layers; }
    const Clip* FindClip(std::string_view name) const;

    // Tells once that somebody asked for a state that there isn't.
    void TellUnknown(std::string_view state) const;

    struct Definition {
        std::vector<Parameter> parameters;
        std::map<std::string, Clip, std::less<>> clips;
        std::vector<Layer> layers;
    };

private:
    // A part of the file as it stands, so that a machine that extends this one can change it.
    struct Source {
        Data data;
        void ReadData(const Data& read, DataReader&) { data = read; }
    };
    void OnFieldsLoaded() override;

    Ref<StateMachine> extends;
    Source parameters, clips, layers;
    Definition built;
    mutable std::set<std::string, std::less<>> told;

    ENGINE_CLASS(StateMachine, (Asset), (extends, parameters, clips, layers))
};

}  // namespace engine
