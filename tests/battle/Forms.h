#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "base/json/JsonWriter.h"
#include "base/serialization/BitStreamReader.h"
#include "base/serialization/BitStreamWriter.h"

namespace battle {

// Returns the bytes that an object writes into a snapshot.
template <class T>
std::vector<uint8_t> Stored(const T& object) {
    base::BitStreamWriter writer;
    object.Write(writer);
    return writer.GetSerializedData();
}

// Reads an object from the bytes of a snapshot.
template <class T>
void Restore(T& object, std::span<const uint8_t> stored) {
    base::BitStreamReader reader(stored);
    object.Read(reader);
}

template <class T>
std::string Json(T&& object) {
    base::JsonWriter writer;
    writer.StartObject();
    object.Serialize(writer);
    writer.EndObject();
    return writer.ToString();
}

}  // namespace battle
