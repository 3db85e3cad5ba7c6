#pragma once

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"
#include "presentation/pools/IPoolable.h"

namespace presentation {

// Makes its object reusable: while it is in its pool, it is inactive and parked out of sight.
class PoolEntity : public engine::Component, public IPoolable {
public:
    void Initialize(PoolSystem& pools, FXSystem& effects) override;
    void OnPoolFetch() override;
    void OnPoolRelease() override;
    // The name of the template, which all its copies have.
    const std::string& GetPoolName() const override { return GetSceneObject().name; }

    // Whether the object is in use, and not in its pool.
    bool IsOut() const { return isOut; }
    // Null before the first fetch.
    PoolSystem* GetPools() const { return poolSystem; }
    // The number of fetches, which identifies the current use.
    uint32_t GetFetches() const { return fetches; }

    // Raised while the object is still active.
    engine::Event<> ReleaseEvent;
    engine::Event<> FetchEvent;

protected:
    PoolSystem* poolSystem = nullptr;
    FXSystem* fxSystem = nullptr;

private:
    // The parent of the object while it is in its pool.
    engine::Ref<engine::SceneObject> defaultParent;
    bool wasReleased = false;
    bool isOut = false;
    uint32_t fetches = 0;

    ENGINE_CLASS(PoolEntity, (engine::Component, IPoolable))
};

// A reference to a fetched object. Null once the object was released, even if it has been fetched again.
template <class T>
class Fetched {
public:
    Fetched() = default;
    Fetched(T* fetched) : object(fetched), fetch(fetched ? fetched->GetFetches() : 0) {}

    T* Get() const {
        T* const found = object.Get();
        return found && found->IsOut() && found->GetFetches() == fetch ? found : nullptr;
    }
    T* operator->() const { return &**this; }
    T& operator*() const {
        T* const found = Get();
        if (!found) engine::FailNone(typeid(T*), this);
        return *found;
    }
    explicit operator bool() const { return Get() != nullptr; }

private:
    engine::Ref<T> object;
    uint32_t fetch = 0;
};

}  // namespace presentation
