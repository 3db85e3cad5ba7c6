#pragma once

#include <string>

namespace presentation {

class FXSystem;
class PoolSystem;

// An object that is kept in a pool while it isn't used.
class IPoolable {
public:
    virtual ~IPoolable() = default;
    virtual void OnPoolRelease() = 0;
    virtual void OnPoolFetch() = 0;
    // Called before every fetch.
    virtual void Initialize(PoolSystem& poolSystem, FXSystem& fxSystem) = 0;
    virtual const std::string& GetPoolName() const = 0;
};

}  // namespace presentation
