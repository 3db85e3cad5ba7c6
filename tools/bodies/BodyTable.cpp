/*
 * Turns the text of a table into Body records, in the order in which their kinds appear. An
 * unindented line such as "Archer, Knight: Fighter" appends one body for each kind, and the
 * indented lines below it fill exactly those bodies until the next unindented line. A mistake in
 * the table ends the reading with a TableError that holds the number of the line, so the caller
 * gets either the whole table or nothing.
 */
#include "BodyTable.h"

#include "base/text/ParseNumber.h"

namespace bodies {
namespace {

using tables::Cut;
using tables::Trim;

double Number(int line, std::string_view text) {
    const auto number = base::ParseNumber<double>(text);
    if (!number) throw TableError(line, std::string(text) + " is no number");
    return *number;
}

void ReadValue(int line, std::string_view text, Body& body) {
    const std::string_view key = Cut(text, ' ');
    text = Trim(text);
    if (text.empty()) throw TableError(line, std::string(key) + " has no value");
    // Skins are appended, so a second "skins" setting extends the list, while the other settings
    // replace the earlier value.
    if (key == "skins") {
        while (!text.empty()) body.skins.emplace_back(Trim(Cut(text, ' ')));
    } else if (key == "voice") {
        body.voice = text;
    } else if (key == "weapon") {
        body.weapon = text;
    } else if (key == "size") {
        body.size = Number(line, text);
    } else if (key == "air") {
        body.air = Number(line, text);
    } else if (key == "hand") {
        const double x = Number(line, Trim(Cut(text, ' ')));
        body.hand = {x, Number(line, Trim(text))};
    } else {
        throw TableError(line, "There is no setting " + std::string(key));
    }
}

}  // namespace

std::vector<Body> ReadTable(std::string_view text) {
    std::vector<Body> bodies;
    size_t first = 0;  // the first body to which the indented values apply
    tables::ForEachLine(text, [&](int line, bool isIndented, std::string_view content) {
        if (isIndented) {
            if (bodies.empty()) throw TableError(line, "These values don't belong to a character");
            for (std::string_view rest = content; !rest.empty();) {
                const std::string_view value = Trim(Cut(rest, ','));
                // ReadValue gets its own copy of the view and cuts that one, so each body sees the
                // whole value.
                for (size_t i = first; i < bodies.size(); i++) ReadValue(line, value, bodies[i]);
            }
            return;
        }
        // With three bodies so far, the values below this line go to index 3 and up.
        first = bodies.size();
        std::string_view kinds = Cut(content, ':');
        const std::string family(Trim(content));
        if (family.empty()) throw TableError(line, "The template is missing");
        while (!kinds.empty()) {
            const std::string kind(Trim(Cut(kinds, ',')));
            // Each kind is stored before the next one is checked, so this also finds a kind
            // repeated within one line.
            for (const Body& other : bodies)
                if (other.kind == kind) throw TableError(line, kind + " occurs twice");
            bodies.push_back({.kind = kind, .line = line, .family = family});
        }
    });
    return bodies;
}

}  // namespace bodies
