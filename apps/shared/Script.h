#pragma once

#include <glm/vec2.hpp>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// A mistake in a script.
struct ScriptError : std::runtime_error {
    ScriptError(int line, const std::string& text) : std::runtime_error(text), line(line) {}
    int line;
};

// What a pair of hands does with a program, a line each, after so many seconds:
//     0.5 touch List/Row 3                    an object, by its name or path
//     1   touch 620 1100 for 0.5              or a place, in canvas units from the lower left
//     2   drag List to 620 2000 in 0.3        to an object or a place; several fingers may move at once
//     3   key escape                          or a character, or its number
//     3.5 type Hello
//     4   picture end                         writes end.png
//     5   wait Play                           until it can be touched; what follows comes as much later
//     6   pause                               as when the player looks elsewhere, until "resume"
// "#" begins a comment. The script is over with its last line.
class Script {
public:
    explicit Script(std::string_view text);

    // Does what is due. Gives the names of the pictures to be taken after this frame. Throws when it waits in
    // vain.
    std::vector<std::string> Play(double seconds);
    bool HasPicture(double seconds) const;
    bool IsOver() const { return next == steps.size() && strokes.empty(); }

private:
    enum class Kind { Touch, Drag, Key, Type, Picture, Wait, Pause, Resume };
    struct Step {
        int line;
        double time;
        Kind kind = Kind::Touch;
        std::string what = {};  // the object, place, text or name
        std::string target = {};
        double duration = 0;
        int key = 0;
    };
    // A finger on its way.
    struct Stroke {
        int finger;
        glm::vec2 from, to;
        double start, duration;
    };

    static Step ReadStep(std::string_view text, int line);
    static void ReadWhat(std::string_view text, Step& step);
    // Whether it can be touched by now.
    bool IsThere(const Step& step, double seconds);
    void Press(const Step& step, double now);
    void Move(double now);

    std::vector<Step> steps;
    size_t next = 0;
    // How long it has waited so far.
    double waited = 0;
    std::vector<Stroke> strokes;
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
