/*
 * Runs an Animator on a small unit and checks which state it is in, what its clips move and which
 * markers it calls. The fixture registers one state machine as JSON text, builds an object with a
 * Listener, a child "Lid" and the Animator, and the tests then set parameters or fire triggers
 * before they let time pass with engine.Step or Advance. Markers call methods of the Listener,
 * which writes them down in one string, so that a test can compare the calls and their order. Some
 * tests register further machines under other names, one of which extends the first.
 */
#include "engine/animation/Animator.h"

#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/Probe.h"
#include "engine/canvas/Image.h"
#include "engine/resources/Resources.h"
#include "engine/scene/SceneObject.h"
#include "engine/types/DefineType.h"

namespace engine {
namespace {

// Markers in the machines below name its methods. The methods differ in what they take: nothing,
// the whole event, a number or a loaded resource.
class Listener : public Component {
public:
    std::string heard;
    void Strike() { heard += "strike "; }
    // Four characters of the weight are kept, so 0.75 is written as "0.75" and a full weight as
    // "1.00".
    void Step(AnimationEvent* event) {
        heard += event->text + ':' + std::to_string(event->weight).substr(0, 4) + ' ';
    }
    void Count(int number) { heard += std::to_string(number) + ' '; }
    // Replaces the machine while the Animator is still calling the markers of the old one.
    void Change(StateMachine* machine) { GetSceneObject().FindComponent<Animator>()->SetMachine(machine); }

private:
    // The names listed here are the ones that the markers use, so a renamed method needs the same
    // change in the JSON text.
    ENGINE_CLASS(Listener, (Component), (Strike, Step, Count, Change))
};
ENGINE_TYPE(Listener);

// Sets "Stun" while its state plays, so that the unit can't run.
class Hold : public StateBehaviour {
public:
    // The behaviour is given as "Hold": {} in the machine, which leaves this at 1.
    int stun = 1;
    void OnEnter(Animator& animator, int) override {
        animator.Set(GetNameId("Stun"), static_cast<float>(stun));
    }
    void OnExit(Animator& animator, int) override { animator.Set(GetNameId("Stun"), 0); }

private:
    ENGINE_CLASS(Hold, (StateBehaviour), (stun))
};
ENGINE_TYPE(Hold);

// Marker places are parts of the clip's length: 0.5 in the 0.4 s attack comes after 0.2 s. They
// are deliberately not in order of time. "trigger 0.1" is a trigger that waits at most 0.1 s to be
// taken, and a state given as a mere string, such as "Die", has just that clip. "any" holds
// transitions that are open from whatever state is playing.
constexpr const char* units = R"({ "StateMachine": {
    "parameters": { "State": 0, "Attack": "trigger", "Hit": "trigger 0.1", "Stun": false, "Pace": 1.0, "Shift": 0.0 },
    "clips": {
        "stand": { "length": 1, "repeats": true, "moves": { ".": { "position.x": [[0, 0, 10], [1, 10, 10]] } } },
        "move": { "length": 0.5, "repeats": true },
        "attack": { "length": 0.4 }, "hit": { "length": 0.2 }, "die": { "length": 1 },
        "low": { "length": 1, "moves": { "Lid": { "angles.z": [[0, 90]], "active": [[0, 0]] } } } },
    "layers": {
        "Base": {
            "any": { "Die": "State = 2", "Attack": "Attack & State != 2" },
            "Idle": { "clip": "stand", "tag": "Quiet", "to": { "Run": "State = 1 & !Stun", "Hurt": "Hit" } },
            "Run": { "clip": "move", "speed": "Pace", "to": { "Idle": "State = 0" } },
            "Attack": { "clip": "attack", "tag": "Busy", "to": { "Idle": "end" },
                        "markers": [[0.5, "Strike"], [0, "Step", { "text": "a" }], [1, "Count", { "number": 7 }]] },
            "Hurt": { "clip": "hit", "to": { "Idle": "end" }, "behaviours": { "Hold": {} } },
            "Die": "die",
            "Door": { "to": { "Run": "State = 1", "Idle": "State = 0" } } },
        "Upper": { "weight": 0.0, "Nothing": { "to": { "Low": "Attack" } }, "Low": "low" } } } })";

struct AnimatorTest : testing::Test {
    // The text has to be registered before Load asks for it. All members are built before this
    // body runs, so the engine is there when the first object is created.
    AnimatorTest() {
        Add("Units", units);
        SceneObject& object = SceneObject::Create("Unit");
        listener = &object.AddComponent<Listener>();
        SceneObject::Create("Lid", &object);
        animator = &object.AddComponent<Animator>();
        animator->SetMachine(engine.resources.Load<StateMachine>("Units"));
    }
    // The function returns a copy of its text, so the same resource can be read more than once.
    void Add(const std::string& name, std::string text) {
        engine.resources.Add(name, [text = std::move(text)] { return text; });
    }
    std::string Name(int layer = 0) const { return std::string(animator->GetState(layer).name); }

    // Declared before the pointers below, which own nothing: the objects belong to the engine's
    // scene.
    Engine engine;
    Listener* listener;
    Animator* animator;
    const int state = GetNameId("State"), attack = GetNameId("Attack"), hit = GetNameId("Hit");
};

TEST_F(AnimatorTest, GoesThroughStatesAndCallsEveryMarkerOnce) {
    EXPECT_EQ(Name(), "Idle");
    animator->Set(state, 1);
    engine.Step(0.1f);
    EXPECT_EQ(Name(), "Run");
    // State time counts lengths of the clip and goes on past 1 when the clip repeats. The first
    // step gave 0.1 / 0.5 = 0.2, and this one adds 0.5 * 2 / 0.5 = 2, which makes 2.2.
    animator->Set(GetNameId("Pace"), 2);
    engine.Step(0.5f);
    EXPECT_NEAR(animator->GetState().time, 2.2f, 1e-3f);

    animator->Set(state, 0);
    animator->Fire(attack);
    // The clip takes 0.4 s of this second, and the next state gets the rest.
    engine.Step(1);
    // The calls come in order of time, not in the order of the JSON list, and the marker at 1 is
    // still called although the state ends there.
    EXPECT_EQ(listener->heard, "a:1.00 strike 7 ");
    EXPECT_EQ(Name(), "Idle");
    EXPECT_NEAR(animator->GetState().time, 0.6f, 1e-3f);
    // Idle has played 0.6 s of its 1 s clip, which moves x from 0 to 10.
    EXPECT_NEAR(listener->GetTransform().GetLocalPosition().x, 6, 1e-2f);
    // The transition used the trigger up.
    EXPECT_FALSE(animator->Get(attack));
}

TEST_F(AnimatorTest, AWaitingHitLapsesUnderAnAttack) {
    animator->Fire(attack);
    animator->Fire(hit);
    std::string seen;
    // Twelve steps make 0.6 s. The attack ends after 0.4 s, when the hit has waited longer than
    // its 0.1 s, so "Hurt" must not show up between or after the two.
    for (int i = 0; i < 12; ++i) {
        engine.Step(0.05f);
        if (!seen.ends_with(Name() + ' ')) seen += Name() + ' ';
    }
    EXPECT_EQ(seen, "Attack Idle ");
    // Without an attack the hit plays, and its behaviour Hold keeps the unit from running.
    animator->Fire(hit);
    animator->Set(state, 1);
    // Closes the way to Run, which Idle lists before Hurt.
    animator->Set(GetNameId("Stun"), 1);
    engine.Step(0.01f);
    EXPECT_EQ(Name(), "Hurt");
    EXPECT_EQ(animator->Get(GetNameId("Stun")), 1);
    // Hurt has 0.19 s left. Within this one step it ends, Hold sets "Stun" back to 0 on exit, and
    // Idle goes straight on to Run.
    engine.Step(0.25f);
    EXPECT_EQ(Name(), "Run");
}

TEST_F(AnimatorTest, PlaysAtOnceAndBeginsThereWhenItWasOff) {
    animator->Play("Attack", 0, 0.25f);
    EXPECT_EQ(animator->GetState().tag, "Busy");
    EXPECT_EQ(animator->GetState().time, 0.25f);
    const ErrorLog log;
    animator->Play("Atack");
    // The second call with the same wrong name adds no second error, and the state that was
    // playing stays.
    animator->Play("Atack");
    EXPECT_EQ(log.errors, std::vector<std::string>{"Units has no state \"Atack\""});
    EXPECT_EQ(Name(), "Attack");

    SceneObject& object = animator->GetSceneObject();
    animator->Set(state, 1);
    object.SetActive(false);
    // Time doesn't move a machine whose object is off, but Play still chooses the state in which
    // it begins once the object is on.
    animator->Advance(1);
    animator->Play("Run");
    object.SetActive(true);
    EXPECT_EQ(Name(), "Run");
    object.SetActive(false);
    object.SetActive(true);
    EXPECT_EQ(Name(), "Idle") << "activation restarts the state machine";
    // A restart also gives the parameters their values from the machine, so the 1 set above is
    // gone.
    EXPECT_EQ(animator->Get(state), 0);
    animator->keepsState = true;
    animator->Play("Run");
    object.SetActive(false);
    object.SetActive(true);
    EXPECT_EQ(Name(), "Run");
    // The state "Door" is left in the same step.
    animator->Play("Door");
    // Even a step of no length checks the transitions. "State" is 0 here, so Door leads to Idle.
    animator->Advance(0);
    EXPECT_EQ(Name(), "Idle");
}

TEST_F(AnimatorTest, AFadeLetsBothClipsRunOn) {
    animator->Play("Attack", 0, 0.4f);
    animator->Fade("Idle", 0.2f);
    // The state that fades in counts as the current one from the start of the fade.
    EXPECT_EQ(Name(), "Idle");
    listener->heard.clear();
    // Lists given here replace those of "Units", and null takes an entry out. "Die" has to go from
    // "any" as well, since a transition there leads to it.
    Add("Steps", R"({ "StateMachine": { "extends": "Units", "layers": { "Base": {
        "Attack": { "markers": [[0.125, "Step", { "text": "out" }]] }, "Die": null, "any": { "Die": null } } } } })");
    animator->SetMachine(engine.resources.Load<StateMachine>("Steps"));
    EXPECT_EQ(animator->GetMachine()->GetLayers()[0].Find("Die"), -1);
    animator->Play("Attack");
    animator->Fade("Idle", 0.2f);
    engine.Step(0.1f);
    // The marker lies at 0.125 * 0.4 = 0.05 s, a quarter of the way through the 0.2 s fade, so
    // Attack still weighs 0.75 when it is called.
    EXPECT_EQ(listener->heard, "out:0.75 ");
    engine.Step(0.1f);
    // Idle has run since the fade began, 0.2 s in all, and the fade is over, so its clip alone
    // gives x = 2.
    EXPECT_NEAR(listener->GetTransform().GetLocalPosition().x, 2, 1e-2f);
}

TEST_F(AnimatorTest, LayersTakeATriggerEachAndMoveFieldsByTheirWeight) {
    const SceneObject& lid = *animator->GetSceneObject().FindChild("Lid");
    // "Upper" weighs 0 in the machine and would otherwise leave the lid alone.
    animator->SetWeight(animator->FindLayer("Upper"), 1);
    animator->Fire(attack);
    engine.Step(0.1f);
    EXPECT_EQ(Name(0), "Attack");
    EXPECT_EQ(Name(1), "Low");
    EXPECT_FALSE(lid.IsActive());
    EXPECT_NEAR(GetAngles(lid.GetTransform().GetLocalRotation()).z, 90, 0.1f);
    // Restarting gives the fields that a clip has moved the values they had before.
    animator->Restart();
    EXPECT_TRUE(lid.IsActive());
    EXPECT_NEAR(GetAngles(lid.GetTransform().GetLocalRotation()).z, 0, 0.1f);
    EXPECT_EQ(Name(1), "Nothing");

    // A trigger that is fired right after a change of the machine isn't lost.
    animator->SetMachine(animator->GetMachine());
    animator->Fire(attack);
    animator->Advance(0);
    EXPECT_EQ(Name(), "Attack");
}

TEST_F(AnimatorTest, AMarkerMayReplaceTheMachine) {
    // The first layer has no states at all, so the new machine also differs in shape from the one
    // that is being replaced.
    Add("Empty", R"({ "StateMachine": { "layers": { "Nothing": {}, "More": { "Idle": {} } } } })");
    Add("Ends", R"({ "StateMachine": { "clips": { "wait": { "length": 1 } }, "layers": { "A": {
        "Wait": { "clip": "wait", "markers": [[0.5, "Change", { "object": "Empty" }]] } } } } })");
    animator->SetMachine(engine.resources.Load<StateMachine>("Ends"));
    const ErrorLog log;
    // Passes the marker at 0.5, so the exchange happens in the middle of this step. The next step
    // runs on the new machine.
    engine.Step(0.9f);
    engine.Step(0.1f);
    EXPECT_EQ(animator->GetMachine(), engine.resources.Load<StateMachine>("Empty"));
    EXPECT_EQ(Name(1), "Idle");
    EXPECT_TRUE(log.errors.empty());
}

TEST_F(AnimatorTest, TellsMistakesWithTheNearestName) {
    const std::pair<const char*, const char*> cases[] = {
        {R"("layers": { "A": { "Idle": { "to": { "Rn": "end" } }, "Run": {} } })",
         R"(Bad.json:1: unknown state "Rn"; did you mean "Run"?)"},
        {R"("parameters": { "State": 0 }, "layers": { "A": { "Idle": { "to": { "Idle": "Stat = 1" } } } })",
         R"(Bad.json:1: unknown parameter "Stat"; did you mean "State"?)"},
        {R"("layers": { "A": { "Idle": { "clp": "stand" } } })",
         R"(Bad.json:1: unknown part of a state "clp"; did you mean "clip"?)"},
        {R"("layers": { "A": { "Idle": { "behaviours": { "Hod": {} } } } })",
         R"(Bad.json:1: unknown behaviour "Hod"; did you mean "Hold"?)"},
    };
    // Every text replaces the one before under the same name. Loading must give null and exactly
    // one error, with the file and line in front.
    for (const auto& [text, error] : cases) {
        const ErrorLog log;
        Add("Bad", std::string(R"({ "StateMachine": { )") + text + " } }");
        EXPECT_EQ(engine.resources.Load<StateMachine>("Bad"), nullptr);
        ASSERT_EQ(log.errors.size(), 1u) << text;
        EXPECT_EQ(log.errors[0], error);
    }
}

TEST_F(AnimatorTest, ShowsPicturesOnTheNearestHolder) {
    SpriteAtlas atlas;
    Add("Unit", R"({ "SpriteAtlas": { "sprites": { "a/0": {}, "a/1": {}, "b": {} },
        "animations": { "a/stand": { "rate": 10, "frames": ["a/0", "a/1"] }, "a/die": { "rate": 10, "loop": false, "frames": ["b"] } } } })");
    // The pictures have no "rest", so Stand shows its fallback "stand". They have no "none"
    // either, and that state names no fallback.
    Add("Few", R"({ "StateMachine": { "parameters": { "Dead": false }, "layers": { "A": {
        "Stand": { "clip": "rest", "fallback": "stand", "to": { "Die": "Dead" } },
        "Die": { "clip": "die", "fallback": "stand", "to": { "None": "end" } }, "None": "none" } } } })");
    auto& image = SceneObject::Create("Picture", &animator->GetSceneObject()).AddComponent<Image>();
    animator->SetMachine(engine.resources.Load<StateMachine>("Few"));
    // "a" is the prefix of the animations in the atlas "Unit": the clip "stand" is found as
    // "a/stand".
    animator->SetPictures("Unit/a");
    const auto shown = [&] { return image.GetSprite(); };
    EXPECT_EQ(shown(), engine.resources.Load<Sprite>("Unit/a/0"));
    engine.Step(0.1f);
    EXPECT_EQ(shown(), engine.resources.Load<Sprite>("Unit/a/1"));
    animator->Set(GetNameId("Dead"), 1);
    // At rate 10 the single frame of "a/die" lasts 0.1 s, so Die ends within this step and None
    // follows.
    engine.Step(1);
    EXPECT_EQ(Name(), "None");
    EXPECT_EQ(shown(), engine.resources.Load<Sprite>("Unit/b")) << "the last picture stays";
}

}  // namespace
}  // namespace engine
