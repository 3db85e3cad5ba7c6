#pragma once

#include <string>

namespace presentation {

class FXSystem;
class PoolSystem;

// What lies in a pool while nobody needs it.
class IPoolable {
public:
    virtual ~IPoolable() = default;
    virtual void OnPoolRelease() = 0;
    virtual void OnPoolFetch() = 0;
    // Before every fetch.
    virtual void Initialize(PoolSystem& poolSystem, FXSystem& fxSystem) = 0;
    virtual const std::string& GetPoolName() const = 0;
};

}  // namespace presentation
