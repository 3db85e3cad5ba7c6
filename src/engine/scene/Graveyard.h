#pragma once

#include <memory>
#include <vector>

#include "engine/core/Ref.h"

namespace engine {

// Carries out what Destroy asks for, and keeps the memory
// of ended objects while callbacks may still run in it.
class Graveyard {
public:
    void Request(Object& object, float delay);
    // Ends what is due, also what the hooks of the ended ask for.
    void CarryOut();

    void Bury(std::unique_ptr<Object> object) { ended.push_back(std::move(object)); }
    // To be called when no callback runs.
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
