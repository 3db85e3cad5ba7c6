#pragma once

#include <deque>
#include <functional>
#include <string>
#include <string_view>

namespace shell {

// Dialogs that wait until the interface is free, in the order of their requests. A dialog also waits while
// another one of its type is open.
class DialogQueue {
public:
    // Returns false if isUnique is set and a unique dialog of this type is waiting already.
    bool Add(std::string_view type, bool isUnique, std::function<void()> open);
    // Whether a unique dialog of this type is waiting.
    bool Has(std::string_view type) const;
    bool IsEmpty() const { return waiting.empty(); }
    // Lets dialogs of this type open before all others.
    void Prefer(std::string_view type);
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
