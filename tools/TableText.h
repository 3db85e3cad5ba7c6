#pragma once

#include <cstdio>
#include <stdexcept>
#include <string>
#include <string_view>

#include "base/text/Words.h"

// Functions for reading our hand-written tables.
namespace tables {

// A fault in a line of a table.
class TableError : public std::runtime_error {
public:
    TableError(int line, const std::string& fault) : std::runtime_error(fault), line(line) {}
    int line;
};

using base::Cut;
using base::Trim;

// Calls a function for every line that isn't empty, with its number, whether it is indented, and its text
// without the comment.
template <class Read>
void ForEachLine(std::string_view text, Read read) {
    for (int number = 1; !text.empty(); number++) {
        std::string_view line = Cut(text, '\n');
        line = Cut(line, '#');
        const std::string_view content = Trim(line);
        if (!content.empty()) read(number, line.starts_with(' '), content);
    }
}

// Runs a generator, and prints its errors with their place in the table. Returns the program's exit status.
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
