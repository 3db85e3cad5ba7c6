#pragma once

#include <string>
#include <string_view>

namespace base {
class JsonValue;
}

namespace server {

// Returns a word that a client has sent, for the log: shortened, and with "?" for spaces and special
// characters, so that it can't be taken for other parts of the line.
std::string LogWord(std::string_view word);
// Returns a command with its arguments, like: BuyChest {"type":5}. Leaves out secrets, long values, and texts
// that aren't a single word.
std::string DescribeCommand(const base::JsonValue& request);

}  // namespace server
