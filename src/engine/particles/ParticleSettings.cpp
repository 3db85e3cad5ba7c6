/*
 * Reads the random ranges and emitter shapes of particle templates, and draws numbers from the
 * ranges. Both readers accept a short and a long form, and report data that fits neither.
 */
#include "engine/particles/ParticleSettings.h"

#include "engine/core/Random.h"
#include "engine/types/DefineType.h"

namespace engine {

// Equal bounds return at once and use up no random number.
float Range::Draw() const { return from == to ? from : RandomFloat(from, to); }

void Range::ReadData(const Data& data, DataReader& reader) {
    if (data.IsNumber()) {
        from = to = static_cast<float>(data.real);
        return;
    }
    if (data.kind != Data::Kind::List || data.items.size() != 2)
        FailKind(data, "a number, or a minimum and a maximum");
    // Reached only with a list of two items, which relies on FailKind() not returning.
    ReadValue(data.items[0], from, reader);
    ReadValue(data.items[1], to, reader);
}

void EmitterShape::ReadData(const Data& data, DataReader& reader) {
    // Wraps the shape's name in a text value of its own, so that ReadValue() can read it as an
    // EmitterKind. { "Cone": { "angle": 30 } } yields the text "Cone", then sets angle to 30. A
    // plain "Cone" sets only the kind and leaves the other fields as they were.
    Data name;
    name.file = data.file;
    name.line = data.line;
    name.kind = Data::Kind::Text;
    const bool isMap = data.kind == Data::Kind::Map && data.items.size() == 1;
    if (!isMap && data.kind != Data::Kind::Text)
        FailKind(data, "a shape such as { \"Cone\": { \"angle\": 30 } }");
    name.text = isMap ? data.items[0].name : data.text;
    ReadValue(name, kind, reader);
    if (!isMap) return;
    for (const Data& item : data.items[0].items) {
        if (item.name == "angle")
            ReadValue(item, angle, reader);
        else if (item.name == "radius")
            ReadValue(item, radius, reader);
        else if (item.name == "size")
            ReadValue(item, size, reader);
        else
            FailUnknown(item, "part of a shape", item.name,
                        std::array<std::string_view, 3>{"angle", "radius", "size"});
    }
}

}  // namespace engine
