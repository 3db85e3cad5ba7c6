#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/AnimatedFields.h"
#include "engine/animation/StateMachine.h"
#include "engine/core/Names.h"
#include "engine/graphics/SpriteAtlas.h"
#include "engine/scene/Component.h"

namespace engine {

// The values of a StateMachine::Marker, passed to its method if that takes an AnimationEvent*.
class AnimationEvent : public Object {
public:
    Ref<Object> object;
    std::string text;
    float number = 0;
    float weight = 1;  // share of the clip in a cross-fade, from 0 to 1

private:
    ENGINE_CLASS(AnimationEvent, (Object))
};

struct AnimatorState {
    std::string_view name;
    std::string_view tag;
    // 1 is the end of the clip. The time goes on past it, even if the clip doesn't repeat.
    float time = 0;
};

// Plays the animations of its object, as a StateMachine directs. Parameters are identified by GetNameId(). If
// the machine lacks a parameter, Get() returns 0 and Set() does nothing.
class Animator : public Component {
public:
    StateMachine* GetMachine() const { return machine.Get(); }
    // Sets the machine and restarts the animator immediately. The speed stays the same.
    void SetMachine(StateMachine* value);
    // Sets the folder, such as "heroes/ally/Knight", that contains the machine's clips, such as "attack".
    void SetPictures(std::string value);

    bool Has(int parameter) const { return Find(parameter) != nullptr; }
    void Set(int parameter, float value);
    // Returns 1 for a trigger that no transition has used yet.
    float Get(int parameter) const;
    // Sets a trigger or flag until a transition uses it. Each layer can use it once.
    void Fire(int parameter);
    // Resets a fired parameter.
    void Take(int parameter) { Set(parameter, 0); }
    // Sets all parameters to their start values.
    void ResetParameters();

    // Enters a state immediately. An unknown name changes nothing.
    void Play(std::string_view state, int layer = 0, float time = 0);
    // These two are for events in templates, such as the click of a button.
    void PlayState(std::string name) { Play(name); }
    void FireNamed(std::string parameter) { Fire(GetNameId(parameter)); }
    // Cross-fades to a state. Both clips continue meanwhile.
    void Fade(std::string_view state, float seconds, int layer = 0);
    // Advances an active animator immediately. A long time may lead through several states.
    void Advance(float seconds);
    // Resets the parameters, the states, and the fields that clips have moved.
    void Restart();

    AnimatorState GetState(int layer = 0) const;
    int GetLayerCount() const { return static_cast<int>(layers.size()); }
    // Returns the index of a layer, or -1.
    int FindLayer(std::string_view name) const;
    float GetWeight(int layer) const;
    // Does nothing for the first layer, whose weight is always 1.
    void SetWeight(int layer, float value);

    float speed = 1;
    // Whether the state is kept while the object is inactive. Otherwise the animator restarts.
    bool keepsState = false;

    void OnCreated() override;
    void OnEnabled() override;
    void OnAnimate() override;

private:
    struct Value {
        float value = 0;
        uint32_t fired = 0;  // one bit for each layer that hasn't used the trigger yet
        float age = 0;
    };
    // The clip of a state, looked up when the state is first played.
    struct Clip {
        const SpriteAnimation* pictures = nullptr;
        const StateMachine::Clip* moves = nullptr;
        std::vector<size_t> fields;  // index of each move in AnimatedFields; SIZE_MAX if its field is missing
        float length = 0;
        bool repeats = false;
        bool isFound = false;
    };
    struct Playing {
        int state = -1;
        double time = 0;  // 1 is the end of the clip
    };
    struct Layer {
        Playing now, before;
        float faded = 0;
        float fade = 0;  // duration of the cross-fade in seconds, or 0
        float weight = 1;
        uint32_t entries = 0;
        std::vector<Clip> clips;
        std::vector<std::vector<std::shared_ptr<StateBehaviour>>> behaviours;
    };

    void OnFieldsLoaded() override;
    void Begin();

    const Value* Find(int parameter) const;
    float ValueAt(int place) const;
    bool IsOn(int place, int layer) const;
    bool Holds(const StateMachine::Condition& condition, int layer) const;
    const StateMachine::Transition* FindTransition(int layer) const;
    void Consume(const StateMachine::Transition& transition, int layer);

    const StateMachine::State& StateOf(int layer, const Playing& playing) const;
    Clip& ClipOf(int layer, const Playing& playing);
    void Enter(int layer, int state, double time, float fade);
    void Step(float seconds);
    void StepLayer(int layer, float seconds);
    // Advances a clip and calls the markers on the way. Returns false if one of them has changed the state.
    bool Move(int layer, Playing Layer::*which, float seconds);
    float WeightOf(const Layer& layer, Playing Layer::*which, float later = 0) const;
    void Call(const StateMachine::Marker& marker, float weight);
    void Show();
    void Sample(int layer, Playing Layer::*which);

    Ref<StateMachine> machine;
    std::string pictures;
    std::vector<Value> values;
    std::vector<Layer> layers;
    AnimatedFields fields;
    Ref<ISpriteHolder> holder;
    uint32_t seenDeactivations = 0;

    ENGINE_CLASS(Animator, (Component), (machine, pictures, speed, keepsState, PlayState, FireNamed, Restart))
};

}  // namespace engine
