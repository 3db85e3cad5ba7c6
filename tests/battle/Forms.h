#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "math/json/JsonWriter.h"
#include "math/serialization/BitStreamReader.h"
#include "math/serialization/BitStreamWriter.h"

namespace battle {

// What an object writes into a snapshot.
template <class T>
std::vector<uint8_t> Stored(const T& object) {
    math::BitStreamWriter writer;
    object.Write(writer);
    return writer.GetSerializedData();
}

// Lets an object read that again.
template <class T>
void Restore(T& object, std::span<const uint8_t> stored) {
    math::BitStreamReader reader(stored);
    object.Read(reader);
}

// The JSON object that an object writes its members into.
template <class T>
std::string Json(T&& object) {
    math::JsonWriter writer;
    writer.StartObject();
    object.Serialize(writer);
    writer.EndObject();
    return writer.ToString();
}

}  // namespace battle
