#pragma once

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"
#include "presentation/pools/IPoolable.h"

namespace presentation {

// Makes its object one that is used again and again: parked out of sight, and woken for the next user.
class PoolEntity : public engine::Component, public IPoolable {
public:
    void Initialize(PoolSystem& pools, FXSystem& effects) override;
    void OnPoolFetch() override;
    void OnPoolRelease() override;
    // That of the template, whose name all copies have.
    const std::string& GetPoolName() const override { return GetSceneObject().name; }

    // Somebody has it.
    bool IsOut() const { return isOut; }
    // None before the first fetch.
    PoolSystem* GetPools() const { return poolSystem; }
    // Tells one use from the next.
    uint32_t GetFetches() const { return fetches; }

    // While the object is still active.
    engine::Event<> ReleaseEvent;
    engine::Event<> FetchEvent;

protected:
    PoolSystem* poolSystem = nullptr;
    FXSystem* fxSystem = nullptr;

private:
    // Below which it lies in its pool.
    engine::Ref<engine::SceneObject> defaultParent;
    bool wasReleased = false;
    bool isOut = false;
    uint32_t fetches = 0;

    ENGINE_CLASS(PoolEntity, (engine::Component, IPoolable))
};

// An object as it was fetched: none once it has gone back, even when somebody else has it by now.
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
        if (!found) engine::FailNone(typeid(T*));
        return *found;
    }
    explicit operator bool() const { return Get() != nullptr; }

private:
    engine::Ref<T> object;
    uint32_t fetch = 0;
};

}  // namespace presentation
