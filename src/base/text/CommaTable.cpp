/*
 * Splits CSV text in one pass by taking characters off the front of a view until it is empty.
 * ReadCell() stops in front of a comma or line end, and Read() then takes that separator to decide
 * whether the row goes on.
 */
#include "base/text/CommaTable.h"

#include <stdexcept>

namespace base {
namespace {

class TableReader {
public:
    explicit TableReader(std::string_view text) : text(text) {}

    std::vector<std::vector<std::string>> Read() {
        std::vector<std::vector<std::string>> lines;
        while (!text.empty()) {
            std::vector<std::string>& cells = lines.emplace_back();
            // A line end at the very end of the text adds no row, but a comma there adds an empty
            // cell. A blank line gives a row with one empty cell.
            do cells.push_back(ReadCell());
            while (Take() == ',');
        }
        return lines;
    }

private:
    // The next character, or 0 at the end. Any kind of line end counts as "\n".
    char Peek() const { return text.empty() ? '\0' : text.front() == '\r' ? '\n' : text.front(); }
    char Take() {
        const char taken = Peek();
        if (taken == '\n') line++;
        // The pair is removed at once, so that it counts as one line end.
        text.remove_prefix(text.starts_with("\r\n") ? 2 : text.empty() ? 0 : 1);
        return taken;
    }

    std::string ReadCell() {
        std::string cell;
        // A quote is special only at the start of a cell. Text after the closing quote is
        // appended.
        if (Peek() == '"') cell = ReadQuoted();
        while (!text.empty() && Peek() != ',' && Peek() != '\n') cell += Take();
        return cell;
    }

    std::string ReadQuoted() {
        const int start = line;
        std::string cell;
        for (Take(); !text.empty();) {
            const char taken = Take();
            // A doubled quote stands for one quote, so this one closes the cell only if no other
            // follows.
            if (taken == '"' && Peek() != '"') return cell;
            if (taken == '"') Take();
            cell += taken;
        }
        throw std::runtime_error("The quote in line " + std::to_string(start) + " is never closed");
    }

    std::string_view text;
    int line = 1;
};

}  // namespace

std::vector<std::vector<std::string>> ReadCommaTable(std::string_view text) {
    constexpr size_t longest = 2 << 20;
    if (text.size() > longest) throw std::runtime_error("The table is too long");
    return TableReader(text).Read();
}

}  // namespace base
