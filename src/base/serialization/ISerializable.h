#pragma once

#include <concepts>

namespace base {

class IReader;
class IWriter;

// The base of objects that are written and read through virtual functions. Plain values only need to satisfy
// the concept Serializable.
class ISerializable {
public:
    virtual ~ISerializable() = default;
    virtual void Write(IWriter& writer) const = 0;
    virtual void Read(IReader& reader) = 0;
};

template <class T>
concept Serializable = requires(const T& constant, T& value, IWriter& writer, IReader& reader) {
    constant.Write(writer);
    value.Read(reader);
};

}  // namespace base
