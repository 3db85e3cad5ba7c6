#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <random>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "Steadiness.h"
#include "Trace.h"

namespace engine {
class SceneObject;
}

// A mistake in a script.
struct ScriptError : std::runtime_error {
    ScriptError(int line, const std::string& text) : std::runtime_error(text), line(line) {}
    int line;
};

// Where a script may go: who looks for something whose name begins so touches the object, as soon as it can.
// Some ways lead on only where another object could be touched, too.
struct Way {
    std::string_view wanted, object, where = {};
};

// What else a program's script may let happen. Throws for a text that says nothing.
struct Incident {
    std::string_view name;
    void (*happen)(std::string_view text);
};

// Tells a player who knows nothing what to do. Places are pixels of the screen.
class IGuide {
public:
    virtual ~IGuide() = default;

    // A tap, where both are the same.
    struct Gesture {
        glm::vec2 from, to;
    };
    // None while nothing is shown. To be called in each frame.
    virtual std::optional<Gesture> Look() = 0;
    // Touches on the object reach it, although something lies over it.
    virtual bool LetsThrough(const engine::SceneObject& object) const = 0;
};

// What a pair of hands does with a program, a line each, after so many seconds:
//     0.5 touch List/Row 3                    an object, by its name or path
//     1   touch 620 1100 for 0.5              or a place, in canvas units from the lower left
//     2   drag List to 620 2000 in 0.3        to an object or a place; several fingers may move at once
//     3   key escape                          or a character, or its number
//     3.5 type Hello
//     4   picture end                         writes end.png
//     4.5 picture again like end              or unlike: the same picture, or another one
//     5   wait Play                           until it can be touched; what follows comes as much later
//     5.2 see Rook                            until this can be read on the screen
//     5.5 reach Tower 1                       the same, and touches whatever leads there
//     5.7 follow Tower 2                      the same, but does only what it is shown
//     5.8 follow Tower 3 astray 0.2           and does anything at all, too, each time after so many seconds:
//                                             touches, drags, rests, strikes the back key, looks elsewhere
//     5.9 seed 7                              it does other things from then on, the same ones each time
//     6   pause                               as when the player looks elsewhere, until "resume"
//     6.5 memory                              runs low on the device
//     6.6 keyboard 800                        covers so many pixels of the display; 0 ends that
//     7   expect PointerClick Canvas/Play     the next line of that kind in the trace begins so
//     8   steady List                         from now on no row jumps under a finger or in a glide
// "#" begins a comment. The script is over with its last line; all lines of the kinds that it expects have to
// be expected.
class Script {
public:
    // The guide leads whoever follows.
    Script(std::string_view text, Trace& trace, std::span<const Way> ways = {}, IGuide* guide = nullptr,
           std::span<const Incident> incidents = {});

    // Does what is due. Throws when it waits or expects in vain.
    void Play(double seconds);
    bool IsOver() const { return next == steps.size() && strokes.empty(); }
    // It waits for something that others bring in their own time.
    bool IsWaitingForOthers(double seconds) const;
    // To be called when nothing comes after it any more.
    void CheckEnd();

    // To be taken after this frame.
    struct Shot {
        std::string name;
        // Another one, that it has to be the same as, or not.
        std::string other;
        bool isSame = false;
        // A later one will be compared with it.
        bool isWanted = false;
        int line = 0;
    };
    std::vector<Shot> TakeShots() { return std::exchange(shots, {}); }

private:
    struct Step;
    // What a line may begin with after its time.
    struct Word {
        std::string_view name;
        // What follows the word; none where nothing does.
        void (*read)(std::string_view text, Step& step);
        // False while it waits.
        bool (Script::*play)(const Step& step, double now);
    };
    struct Step {
        int line;
        double time;
        const Word* word = nullptr;
        const Incident* incident = nullptr;
        std::string what = {};  // the object, place, text or name
        std::string target = {};
        double duration = 0;
        int key = 0;
        bool isSame = false;
    };
    // A finger on its way.
    struct Stroke {
        int finger;
        glm::vec2 from, to;
        double start, duration;
    };
    static const Word words[], incidentWord;

    Step ReadStep(std::string_view text, int line) const;
    static void ReadTouch(std::string_view text, Step& step);
    static void ReadDrag(std::string_view text, Step& step);
    static void ReadKey(std::string_view text, Step& step);
    static void ReadKeyboard(std::string_view text, Step& step);
    static void ReadPicture(std::string_view text, Step& step);
    static void ReadFollow(std::string_view text, Step& step);
    static void ReadSeed(std::string_view text, Step& step);
    static void ReadText(std::string_view text, Step& step) { step.what = text; }

    bool Press(const Step& step, double now);
    void Press(const IGuide::Gesture& gesture, double duration, double now);
    bool StrikeKey(const Step& step, double now);
    bool Type(const Step& step, double now);
    bool TakePicture(const Step& step, double now);
    bool Wait(const Step& step, double now);
    bool See(const Step& step, double now);
    bool Reach(const Step& step, double now);
    bool Follow(const Step& step, double now);
    bool SetSeed(const Step& step, double now);
    bool Pause(const Step& step, double now);
    bool Resume(const Step& step, double now);
    bool RunLow(const Step& step, double now);
    bool RaiseKeyboard(const Step& step, double now);
    bool Expect(const Step& step, double now);
    bool Watch(const Step& step, double now);
    bool LetHappen(const Step& step, double now);
    void Move(double now);

    bool CanBeTouched(const engine::SceneObject& object) const;
    // Once it is there, what follows comes as much later.
    bool EndWait(const Step& step, double now);
    // False as long as it may come.
    bool GoOnWaiting(const Step& step, double now, std::string_view otherwise) const;
    // What was touched last has had the time to open something.
    bool MayGoOn(double now) const;
    void Stray(double now);
    // Touches what leads to something of that name.
    void Lead(std::string_view wanted, double now);

    Trace& trace;
    std::vector<Step> steps;
    size_t next = 0;
    // How long it has waited so far.
    double waited = 0;
    std::span<const Way> ways;
    IGuide* guide;
    std::span<const Incident> incidents;
    double lastLed = 0, lastStray = 0;
    std::minstd_rand random;
    std::vector<Stroke> strokes;
    std::vector<Shot> shots;
    // Those that are expected.
    std::vector<std::string> kinds;
    // Lists that have to be steady, by the lines that say so.
    std::vector<std::pair<int, Steadiness>> watched;
};

// Calls something of a script, whose mistakes get the name of its file.
template <class Call>
auto WithPlace(const std::string& path, const Call& call) {
    try {
        return call();
    } catch (const ScriptError& error) {
        throw std::runtime_error(path + ":" + std::to_string(error.line) + ": " + error.what());
    }
}
