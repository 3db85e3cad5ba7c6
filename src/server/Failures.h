#pragma once

#include <map>
#include <string>
#include <string_view>
#include <utility>

namespace server {

// Failures that were logged and have not ended. Some tasks are tried again each second, so a failure is only
// logged when it begins, when its reason changes, and when it ends.
class Failures {
public:
    // Returns whether this failure is new, or has another reason than before.
    bool Begin(const std::string& what, std::string_view reason) {
        const auto [known, isNew] = reasons.try_emplace(what, reason);
        return isNew || std::exchange(known->second, reason) != reason;
    }
    // Returns whether "what" had been failing.
    bool End(const std::string& what) { return reasons.erase(what) > 0; }

private:
    std::map<std::string, std::string> reasons;
};

}  // namespace server
