#pragma once

#include <memory>
#include <vector>

#include "engine/core/Ref.h"

namespace engine {

// Destroys the objects and components that were passed to Destroy(). Their memory is only freed when none of
// their functions can be running.
class Graveyard {
public:
    void Request(Object& object, float delay);
    // Destroys everything that is due, including what hooks pass to Destroy() meanwhile.
    void CarryOut();

    void Bury(std::unique_ptr<Object> object) { ended.push_back(std::move(object)); }
    // Frees the memory of destroyed objects. Call it only when no callback is running.
    void Free();

private:
    struct Wish {
        Ref<Object> object;
        double time;  // scaled seconds since the start
    };

    std::vector<Wish> wishes;
    std::vector<std::unique_ptr<Object>> ended;
};

}  // namespace engine
