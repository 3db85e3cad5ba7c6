#pragma once

#include <cstdio>
#include <stdexcept>
#include <string>
#include <string_view>

#include "base/text/Words.h"

// What the readers of our hand-written tables share.
namespace tables {

// A fault in a line of a table.
class TableError : public std::runtime_error {
public:
    TableError(int line, const std::string& fault) : std::runtime_error(fault), line(line) {}
    int line;
};

using base::Cut;
using base::Trim;

// Calls a function with every line that says something: its number, whether it is indented, and what it says
// without its comment.
template <class Read>
void ForEachLine(std::string_view text, Read read) {
    for (int number = 1; !text.empty(); number++) {
        std::string_view line = Cut(text, '\n');
        line = Cut(line, '#');
        const std::string_view content = Trim(line);
        if (!content.empty()) read(number, line.starts_with(' '), content);
    }
}

// Runs the work of a generator on a table and says what went wrong. Gives the program's exit status.
template <class Work>
int Run(const char* table, Work work) {
    try {
        work();
        return 0;
    } catch (const TableError& error) {
        std::fprintf(stderr, "%s:%d: %s\n", table, error.line, error.what());
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", table, error.what());
    }
    return 1;
}

}  // namespace tables
