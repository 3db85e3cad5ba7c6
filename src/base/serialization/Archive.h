#pragma once

#include <vector>

#include "base/serialization/Fields.h"

namespace base {

// A FieldWriter or a FieldReader, chosen at run time, because virtual functions can't be templates.
class Archive {
public:
    explicit Archive(IWriter& writer) : writer(&writer) {}
    explicit Archive(IReader& reader) : reader(&reader) {}

    bool Reading() const { return reader != nullptr; }
    // See IWriter::WantsStateOnly().
    bool WantsStateOnly() const { return writer && writer->WantsStateOnly(); }

    template <class... T>
    void operator()(T&... values) {
        if (reader) {
            FieldReader fields(*reader);
            fields(values...);
        } else {
            FieldWriter fields(*writer);
            fields(values...);
        }
    }

    // Stores an enumeration in 8 bits.
    template <class T>
    void Byte(T& value) {
        if (reader) {
            FieldReader(*reader).Byte(value);
        } else {
            FieldWriter(*writer).Byte(value);
        }
    }

    // Stores an id that may be random. See IWriter::WriteId.
    void Id(std::string& id) {
        if (reader) {
            id = reader->ReadString().value_or("");
        } else {
            writer->WriteId(id);
        }
    }

    // Stores the length of a list whose items follow. Reading resizes the list, or throws if the rest of the
    // stream can't hold that many items of this size.
    template <class T>
    void Length(std::vector<T>& list, int64_t bitsEach) {
        if (reader) {
            list = std::vector<T>(static_cast<size_t>(reader->ReadCount(bitsEach)));
        } else {
            writer->Write(static_cast<int32_t>(list.size()));
        }
    }

    // When reading, throws StreamError if the condition is false.
    void Require(bool condition, const char* message) const {
        if (reader && !condition) throw StreamError(message);
    }

    IWriter& Writer() const { return *writer; }
    IReader& Reader() const { return *reader; }

private:
    IWriter* writer = nullptr;
    IReader* reader = nullptr;
};

// An object whose state is one list of fields for both directions:
//   void State(Archive& ar) override { ar(timer, target); }
class SerializableState : public ISerializable {
public:
    void Write(IWriter& writer) const override {
        Archive ar(writer);
        const_cast<SerializableState*>(this)->State(ar);
    }
    void Read(IReader& reader) override {
        Archive ar(reader);
        State(ar);
    }

protected:
    virtual void State(Archive& ar) = 0;
};

}  // namespace base
