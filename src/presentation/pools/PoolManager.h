#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Ref.h"
#include "presentation/pools/IPoolable.h"

namespace presentation {

// A pool of copies of one template.
template <class T>
class Pooler {
public:
    using Populate = std::function<T&(T& original)>;
    using Destroy = std::function<void(T& object)>;

    Pooler(T& original, const Populate& populate, const Destroy& destroy)
        : originalInstance(&original), populateFunction(&populate), destroyFunction(&destroy) {}

    void Warmup(size_t count) {
        while (container.size() < count) Add();
    }
    T& Fetch() {
        if (parked.empty()) Add();
        T& object = *parked.back();
        parked.pop_back();
        return object;
    }
    void Release(T& object) { parked.emplace_back(&object); }
    // Visits all objects, including those in use. The function may add more.
    template <class Function>
    void ForEach(const Function& function) const {
        for (size_t i = 0; i < container.size(); i++)
            if (T* const object = container[i].Get()) function(*object);
    }
    void Clear() {
        ForEach(*destroyFunction);
        container.clear();
        parked.clear();
    }
    size_t GetCount() const { return container.size(); }

private:
    // Creates an object, which starts in the pool.
    void Add() {
        T& made = (*populateFunction)(*originalInstance);
        container.emplace_back(&made);
        // Insert at the front, so that objects are fetched in the order in which they were created.
        parked.emplace(parked.begin(), &made);
        made.OnPoolRelease();
    }

    engine::Ref<T> originalInstance;
    std::vector<engine::Ref<T>> container, parked;
    const Populate* populateFunction;
    const Destroy* destroyFunction;
};

// Pools by the names of their templates.
template <class T>
class PoolManager {
public:
    PoolManager(typename Pooler<T>::Populate populate, typename Pooler<T>::Destroy destroy)
        : populateFunction(std::move(populate)), destroyFunction(std::move(destroy)) {}

    void Initialize(PoolSystem& pools, FXSystem& effects) {
        poolSystem = &pools;
        fxSystem = &effects;
    }
    bool Contains(std::string_view name) const { return pools.contains(name); }
    void Create(T& original, size_t count) {
        const auto [entry, isNew] =
            pools.try_emplace(original.GetPoolName(), original, populateFunction, destroyFunction);
        if (isNew) entry->second.Warmup(count);
    }
    // Warmup() and Fetch() require an existing pool.
    void Warmup(std::string_view name, size_t count) { pools.find(name)->second.Warmup(count); }
    T& Fetch(std::string_view name) {
        T& object = pools.find(name)->second.Fetch();
        object.Initialize(*poolSystem, *fxSystem);
        object.OnPoolFetch();
        return object;
    }
    void Release(T& object) {
        const auto pool = pools.find(object.GetPoolName());
        if (pool == pools.end()) return;
        pool->second.Release(object);
        object.OnPoolRelease();
    }
    template <class Function>
    void ForEach(const Function& function) const {
        for (const auto& [name, pool] : pools) pool.ForEach(function);
    }
    void Clear() {
        for (auto& [name, pool] : pools) pool.Clear();
        pools.clear();
    }
    // Objects of all pools, in use or not.
    size_t GetCount() const {
        size_t count = 0;
        for (const auto& [name, pool] : pools) count += pool.GetCount();
        return count;
    }

private:
    std::map<std::string, Pooler<T>, std::less<>> pools;
    typename Pooler<T>::Populate populateFunction;
    typename Pooler<T>::Destroy destroyFunction;
    PoolSystem* poolSystem = nullptr;
    FXSystem* fxSystem = nullptr;
};

}  // namespace presentation
