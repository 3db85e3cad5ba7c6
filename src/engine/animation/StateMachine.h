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

// The animations of an animator, and when it changes from one to another. Animators can share a machine.
//
//     { "StateMachine": {
//         "extends": "Units",                 // with the changes below; null removes a value
//         "parameters": { "State": 0, "Speed": 1.0, "Stun": false, "Jump": "trigger", "Hit": "trigger 0.1" },
//         "clips": { "Open": { "length": 0.5, "moves": { "Lid": { "angles.z": [[0, 0], [0.5, 90]] } } } },
//         "layers": { "Base": {
//             "any": { "Die": "State = 2" },  // from every state
//             "Idle": { "clip": "stand",
//                       "to": { "Run": "State = 1 & !Stun", "Hurt": ["Hit", "State = 3"] } },
//             "Hurt": { "clip": "hit", "to": { "Idle": "end" } } } } } }
//
// A layer begins with its first state. A trigger with a time is reset after that many seconds.
class StateMachine : public Asset {
public:
    enum class Kind { Number, Whole, Flag, Trigger };
    struct Parameter {
        int id;
        Kind kind;
        float start = 0;
        float lapse = 0;      // seconds until a trigger is reset; 0 for never
        uint32_t layers = 0;  // one bit for each layer whose transitions test the parameter
    };
    struct Condition {
        enum class Test { Set, Unset, Equal, Different, Less, Greater, Ended };
        Test test;
        int parameter = -1;  // index of the parameter
        float value = 0;
    };
    struct Transition {
        int state;
        std::vector<Condition> conditions;
    };
    // Calls a method at "time". The animator's object is searched for it first, then the object's parents.
    struct Marker {
        float time;  // a fraction of the clip
        std::string method;
        Ref<Object> object;
        std::string text;
        float number = 0;
    };
    struct Move {
        std::string object;  // a child of the animator's object, at any depth; "." is the object itself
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
        std::string clip;      // name of a clip, looked up in the machine, then in the animator's pictures
        std::string fallback;  // used if the pictures have no such clip
        std::string tag;
        std::optional<bool> repeats;
        float speed = 1;
        // Indices of the parameters that replace "speed" and shift the clip's time, or -1.
        int speedParameter = -1;
        int offsetParameter = -1;  // a value of 1 shifts by the whole clip
        std::vector<Marker> markers;
        std::vector<Transition> transitions;
        std::vector<std::shared_ptr<StateBehaviour>> behaviours;
    };
    struct Layer {
        std::string name;
        float weight = 1;
        std::vector<State> states;
        std::vector<Transition> fromAny;

        // Returns the index of a state, or -1.
        int Find(std::string_view state) const;
    };

    const std::vector<Parameter>& GetParameters() const { return built.parameters; }
    // Returns the index of a parameter, or -1.
    int FindParameter(int id) const;
    const std::vector<Layer>& GetLayers() const { return built.layers; }
    const Clip* FindClip(std::string_view name) const;

    // Logs once that there is no such state.
    void TellUnknown(std::string_view state) const;

    struct Definition {
        std::vector<Parameter> parameters;
        std::map<std::string, Clip, std::less<>> clips;
        std::vector<Layer> layers;
    };

private:
    // A part of the file as it was read. A machine that extends this one merges its changes into a copy.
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
