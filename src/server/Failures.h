#pragma once

#include <map>
#include <string>
#include <string_view>
#include <utility>

namespace server {

// The failures that are in the log. Some tasks are tried again each second, so a failure is only logged once,
// and again when its reason has changed or when it has ended.
class Failures {
public:
    // Returns false if this has failed for the same reason before.
    bool Begin(const std::string& what, std::string_view reason) {
        const auto [known, isNew] = reasons.try_emplace(what, reason);
        return isNew || std::exchange(known->second, reason) != reason;
    }
    // Returns whether this had been failing.
    bool End(const std::string& what) { return reasons.erase(what) > 0; }

private:
    std::map<std::string, std::string> reasons;
};

}  // namespace server
