/*
 * Turns one Fields() function per record into both its writer and its reader. WriteFields() and
 * ReadFields() wrap the stream in a FieldWriter or FieldReader and pass that to Fields(), which
 * calls it with the fields. The type of a field decides at compile time how it is stored, and
 * nested records and lists go through the same choice again. The stream holds no types, so both
 * classes have to choose the same form for a type.
 */
#pragma once

#include <optional>
#include <string>
#include <type_traits>

#include "base/serialization/IReader.h"
#include "base/serialization/IWriter.h"
#include "base/serialization/StreamError.h"

namespace base {

// The same list of a record's fields serves writing and reading, so that the two can't drift apart:
//   template <class Ar> void Fields(Ar& ar, Health& health) { ar(health.maximum, health.amount); }
// Enumerations take 32 bits, or 8 with ar.Byte(). Code for one direction only goes into
// `if constexpr (Ar::reading)`.

class FieldWriter {
public:
    static constexpr bool reading = false;

    explicit FieldWriter(IWriter& writer) : writer(writer) {}

    // The fold over the comma operator goes from left to right, so the order of the arguments is
    // the order in the stream.
    template <class... T>
    void operator()(const T&... values) {
        (WriteOne(values), ...);
    }

    // Keeps the low 8 bits only, so the value has to lie within 0 to 255: 300 would come back as
    // 44.
    template <class T>
    void Byte(const T& value) {
        writer.Write(static_cast<uint8_t>(value));
    }

    // Lets a Fields() function with checks compile for writing too. The condition counts only when
    // reading.
    void Require(bool, const char*) {}

    // Code for writing only can use this for calls that the class doesn't wrap, such as WriteId().
    IWriter& writer;

private:
    template <class T>
    void WriteOne(const FastList<T>& list) {
        writer.Write(list.Count());
        for (int32_t i = 0; i < list.Count(); i++) WriteOne(list[i]);
    }

    // Enumerations and records with a Fields() function are picked before writer.Write().
    // FieldReader has to test in the same order, or a type with both Fields() and Write() could be
    // written one way and read another.
    template <class T>
    void WriteOne(const T& value) {
        if constexpr (std::is_enum_v<T>) {
            writer.Write(static_cast<int32_t>(value));
        } else if constexpr (requires(FieldWriter & ar, T & record) { Fields(ar, record); }) {
            // Fields() takes a plain reference because it also reads. It must not change the
            // record when writing, since the caller passed it as const.
            Fields(*this, const_cast<T&>(value));
        } else {
            writer.Write(value);
        }
    }
};

class FieldReader {
public:
    static constexpr bool reading = true;

    explicit FieldReader(IReader& reader) : reader(reader) {}

    template <class... T>
    void operator()(T&... values) {
        (ReadOne(values), ...);
    }

    template <class T>
    void Byte(T& value) {
        value = static_cast<T>(reader.ReadByte());
    }

    // Throws StreamError if the condition is false.
    void Require(bool condition, const char* message) {
        if (!condition) throw StreamError(message);
    }

    IReader& reader;

private:
    // Replaces the items, but keeps the capacity of the list.
    template <class T>
    void ReadOne(FastList<T>& list) {
        // Each item has to take at least one bit, because a count above the number of bits left is
        // refused. That happens before Clear(), so the list then keeps its old items. If a later
        // item throws, the list holds those read before it.
        const int32_t count = reader.ReadCount();
        list.Clear();
        for (int32_t i = 0; i < count; i++) {
            T item{};
            ReadOne(item);
            list.Add(std::move(item));
        }
    }

    template <class T>
    void ReadOne(T& value) {
        if constexpr (std::is_enum_v<T>) {
            value = static_cast<T>(reader.ReadInt());
        } else if constexpr (requires { Fields(*this, value); }) {
            Fields(*this, value);
        } else if constexpr (std::is_same_v<T, bool>) {
            value = reader.ReadBool();
        } else if constexpr (std::is_same_v<T, uint8_t>) {
            value = reader.ReadByte();
        } else if constexpr (std::is_same_v<T, uint16_t>) {
            value = reader.ReadUShort();
        } else if constexpr (std::is_same_v<T, char16_t>) {
            value = reader.ReadChar();
        } else if constexpr (std::is_same_v<T, int32_t>) {
            value = reader.ReadInt();
        } else if constexpr (std::is_same_v<T, uint32_t>) {
            value = reader.ReadUInt();
        } else if constexpr (std::is_same_v<T, int64_t>) {
            value = reader.ReadLong();
        } else if constexpr (std::is_same_v<T, float>) {
            value = reader.ReadFloat();
        } else if constexpr (std::is_same_v<T, double>) {
            value = reader.ReadDouble();
        } else if constexpr (std::is_same_v<T, std::string>) {
            // A missing string becomes an empty one here. A field that has to keep the difference
            // needs the optional type below.
            value = reader.ReadString().value_or("");
        } else if constexpr (std::is_same_v<T, std::optional<std::string>>) {
            value = reader.ReadString();
        } else if constexpr (Serializable<T>) {
            value.Read(reader);
        } else {
            // This is left for std::shared_ptr. No mark for null is stored, so the pointer must
            // not be null when it is written.
            value = reader.Read<T>();
        }
    }
};

template <class T>
void WriteFields(IWriter& writer, const T& record) {
    FieldWriter ar(writer);
    Fields(ar, const_cast<T&>(record));
}

template <class T>
void ReadFields(IReader& reader, T& record) {
    FieldReader ar(reader);
    Fields(ar, record);
}

}  // namespace base
