#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <utility>

#include "base/collections/FastStack.h"

namespace base {

// A pool of reusable objects. The caller owns an object from Get() until Return(), which doesn't reset it.
template <class T>
class FastObjectPool {
public:
    // Makes this many objects in advance. More are made when they run out.
    FastObjectPool(std::function<std::unique_ptr<T>()> objectGenerator, int32_t capacity)
        : objects(capacity), objectGenerator(std::move(objectGenerator)) {
        for (int32_t i = 0; i < capacity; i++) objects.Push(this->objectGenerator());
    }

    // The most recently returned object, or a new one if the pool is empty.
    std::unique_ptr<T> Get() { return objects.Count > 0 ? objects.Pop() : objectGenerator(); }

    void Return(std::unique_ptr<T> item) { objects.Push(std::move(item)); }

    // Shuts the pool down. Get() throws from then on.
    void Clear() {
        objectGenerator = nullptr;
        objects.FastClear();
    }

private:
    FastStack<std::unique_ptr<T>> objects;
    std::function<std::unique_ptr<T>()> objectGenerator;
};

}  // namespace base
