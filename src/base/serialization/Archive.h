#pragma once

#include <vector>

#include "base/serialization/Fields.h"

namespace base {

// Writes or reads fields, whichever it was made for: what a virtual function takes where Fields can't be a
// template.
class Archive {
public:
    explicit Archive(IWriter& writer) : writer(&writer) {}
    explicit Archive(IReader& reader) : reader(&reader) {}

    bool Reading() const { return reader != nullptr; }
    // See IWriter.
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

    // An enumeration of 8 bits.
    template <class T>
    void Byte(T& value) {
        if (reader) {
            FieldReader(*reader).Byte(value);
        } else {
            FieldWriter(*writer).Byte(value);
        }
    }

    // A text that may be a random id.
    void Id(std::string& id) {
        if (reader) {
            id = reader->ReadString().value_or("");
        } else {
            writer->WriteId(id);
        }
    }

    // The length of a list whose items follow. Reading makes room for them, if the rest of the stream can
    // hold as many of that size.
    template <class T>
    void Length(std::vector<T>& list, int64_t bitsEach) {
        if (reader) {
            list = std::vector<T>(static_cast<size_t>(reader->ReadCount(bitsEach)));
        } else {
            writer->Write(static_cast<int32_t>(list.size()));
        }
    }

    // Refuses input that can't be right.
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
