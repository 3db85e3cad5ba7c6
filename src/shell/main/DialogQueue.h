#pragma once

#include <deque>
#include <functional>
#include <string>
#include <string_view>

namespace shell {

// Dialogs that wait until the interface is free, and those of one kind for each other: first come, first
// seen.
class DialogQueue {
public:
    // False for a second one of a type that is unique.
    bool Add(std::string_view type, bool isUnique, std::function<void()> open);
    // Whether a unique one of the type waits.
    bool Has(std::string_view type) const;
    bool IsEmpty() const { return waiting.empty(); }
    void OpenNext();

private:
    struct Waiting {
        std::string type;
        bool isUnique;
        std::function<void()> open;
    };
    std::deque<Waiting> waiting;
};

}  // namespace shell
