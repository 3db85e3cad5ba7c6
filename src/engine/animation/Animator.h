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

// What a marker tells the method that it calls, when that takes an AnimationEvent*.
class AnimationEvent : public Object {
public:
    Ref<Object> object;
    std::string text;
    float number = 0;
    float weight = 1;  // of the clip that the marker stands in

private:
    ENGINE_CLASS(AnimationEvent, (Object))
};

struct AnimatorState {
    std::string_view name;
    std::string_view tag;
    // Counts passes of the clip, and goes on past 1 when it doesn't repeat.
    float time = 0;
};

// Plays the animations of its object by a state machine. Parameters are named by GetNameId("State"); one that
// the machine doesn't have is 0, and setting it does nothing.
class Animator : public Component {
public:
    StateMachine* GetMachine() const { return machine.Get(); }
    // Everything starts anew, inside the call. Speed and switch stay.
    void SetMachine(StateMachine* value);
    // Where the clips lie that the machine only names: "heroes/ally/Knight" has "heroes/ally/Knight/attack".
    void SetPictures(std::string value);

    bool Has(int parameter) const { return Find(parameter) != nullptr; }
    void Set(int parameter, float value);
    // A trigger that waits is 1.
    float Get(int parameter) const;
    // A trigger, or a flag, until a transition of each layer that asks for it has taken it.
    void Fire(int parameter);
    // Takes a fired one back.
    void Take(int parameter) { Set(parameter, 0); }
    // Start values; nothing is fired.
    void ResetParameters();

    // At once: the state is the present one when the call returns. An unknown name changes nothing.
    void Play(std::string_view state, int layer = 0, float time = 0);
    // For wired events.
    void PlayState(std::string name) { Play(name); }
    void FireNamed(std::string parameter) { Fire(GetNameId(parameter)); }
    // Both clips run on, while one gives way to the other.
    void Fade(std::string_view state, float seconds, int layer = 0);
    // A step now, through as many states as the time suffices for. Nothing on an inactive or disabled one.
    void Advance(float seconds);
    // As new: parameters, states, and the fields that clips have moved.
    void Restart();

    AnimatorState GetState(int layer = 0) const;
    int GetLayerCount() const { return static_cast<int>(layers.size()); }
    // -1 when there is none.
    int FindLayer(std::string_view name) const;
    float GetWeight(int layer) const;
    // The first layer always counts whole.
    void SetWeight(int layer, float value);

    float speed = 1;
    // Else it starts anew whenever its object was switched off.
    bool keepsState = false;

    void OnCreated() override;
    void OnEnabled() override;
    void OnAnimate() override;

private:
    struct Value {
        float value = 0;
        uint32_t fired = 0;  // the layers that may still take it
        float age = 0;
    };
    // A state's clip as this animator plays it.
    struct Clip {
        const SpriteAnimation* pictures = nullptr;
        const StateMachine::Clip* moves = nullptr;
        std::vector<size_t> fields;  // one for each of the moves
        float length = 0;
        bool repeats = false;
        bool isFound = false;
    };
    struct Playing {
        int state = -1;
        double time = 0;  // in lengths of the clip
    };
    struct Layer {
        Playing now, before;
        float faded = 0;
        float fade = 0;  // seconds; 0 when only one plays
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
    // Moves a clip on, and calls the markers that it passes. False when one of them has changed the state.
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
