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

// A mistake in a script, or a fault that the script has found.
struct ScriptError : std::runtime_error {
    ScriptError(int line, const std::string& text) : std::runtime_error(text), line(line) {}
    int line;
};

// Tells the script command "reach" what to tap. On the way to an object whose name begins with "wanted", it
// taps "object" as soon as that is possible. If "where" is given, that has to be tappable, too.
struct Way {
    std::string_view wanted, object, where = {};
};

// An additional command for a program's scripts. "happen" runs it, and throws std::invalid_argument if the
// argument is invalid.
struct Incident {
    std::string_view name;
    void (*happen)(std::string_view text);
};

// Tells a script what the tutorial asks the player to do. Positions are in pixels of the screen.
class IGuide {
public:
    virtual ~IGuide() = default;

    // A drag, or a tap if both positions are the same.
    struct Gesture {
        glm::vec2 from, to;
    };
    // Returns nothing while the tutorial shows nothing. Has to be called in each frame.
    virtual std::optional<Gesture> Look() = 0;
    // Whether taps reach the object although something covers it.
    virtual bool LetsThrough(const engine::SceneObject& object) const = 0;
};

// A script of input for a program. Each line begins with the second at which it is executed:
//     0.5 touch List/Row 3                    an object, by its name or path
//     1   touch 620 1100 for 0.5              or a position, in canvas units from the lower left
//     2   drag List to 620 2000 in 0.3        to an object or a position; several fingers can move together
//     3   key escape                          or a character, or its number
//     3.5 type Hello
//     4   picture end                         writes end.png
//     4.5 picture again like end              fails unless both are equal, or with "unlike" if they are
//     5   wait Play                           until it can be tapped; all later lines are delayed accordingly
//     5.2 see Rook                            until this can be read on the screen
//     5.5 reach Tower 1                       like "wait", and taps whatever leads there
//     5.7 follow Tower 2                      like "reach", but does only what the tutorial shows
//     5.8 follow Tower 3 astray 0.2           and does something random every 0.2 seconds: a tap, a drag, a
//                                             long touch, the back key, or leaving the app for a moment
//     5.9 seed 7                              for "astray": the same seed gives the same input
//     6   pause                               as when the player leaves the app, until "resume"
//     6.5 memory                              the device runs out of memory
//     6.6 keyboard 800                        shows a keyboard of 800 pixels; 0 hides it
//     7   expect PointerClick Canvas/Play     the trace's next line of the kind PointerClick begins with this
//     8   steady List                         from now on no row may jump while the list scrolls
// "#" begins a comment. The script ends with its last line. If it expects a line of some kind in the trace,
// it has to expect all lines of that kind.
class Script {
public:
    // "guide" is used by the command "follow".
    Script(std::string_view text, Trace& trace, std::span<const Way> ways = {}, IGuide* guide = nullptr,
           std::span<const Incident> incidents = {});

    // Executes the commands that are due. Throws after waiting too long, or for a wrong trace.
    void Play(double seconds);
    bool IsOver() const { return next == steps.size() && strokes.empty(); }
    // Whether the script waits for another program, which needs real time.
    bool IsWaitingForOthers(double seconds) const;
    // Has to be called at the end. Throws for unsteady lists and unexpected lines of the trace.
    void CheckEnd();

    // A picture that has to be taken after this frame.
    struct Shot {
        std::string name;
        // The earlier picture to compare with, if any. "isSame" says whether both have to be equal.
        std::string other;
        bool isSame = false;
        // Whether a later picture will be compared with this one.
        bool isWanted = false;
        int line = 0;
    };
    std::vector<Shot> TakeShots() { return std::exchange(shots, {}); }

private:
    struct Step;
    // A command, which follows the time in a line.
    struct Word {
        std::string_view name;
        // Parses the text after the command. Null for commands without one.
        void (*read)(std::string_view text, Step& step);
        // Executes the command. Returns false while it has to wait.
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
    // A finger on the screen.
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
    // Returns whether the object can be tapped. If so, all later commands are delayed by the time waited.
    bool EndWait(const Step& step, double now);
    // Returns false, so that the command is tried again. Throws if the script has waited too long.
    bool GoOnWaiting(const Step& step, double now, std::string_view otherwise) const;
    // Whether the last tap has had enough time to open something.
    bool MayGoOn(double now) const;
    void Stray(double now);
    // Taps something that leads to an object of this name, if there is any.
    void Lead(std::string_view wanted, double now);

    Trace& trace;
    std::vector<Step> steps;
    size_t next = 0;
    // The seconds that the script has spent waiting so far.
    double waited = 0;
    std::span<const Way> ways;
    IGuide* guide;
    std::span<const Incident> incidents;
    double lastLed = 0, lastStray = 0;
    std::minstd_rand random;
    std::vector<Stroke> strokes;
    std::vector<Shot> shots;
    // The kinds of trace lines that the script expects.
    std::vector<std::string> kinds;
    // Lists that have to be steady, with the lines of the script that say so.
    std::vector<std::pair<int, Steadiness>> watched;
};

// Calls a function of a script, and adds the file and the line to its errors.
template <class Call>
auto WithPlace(const std::string& path, const Call& call) {
    try {
        return call();
    } catch (const ScriptError& error) {
        throw std::runtime_error(path + ":" + std::to_string(error.line) + ": " + error.what());
    }
}
