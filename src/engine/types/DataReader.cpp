/*
 * Fills objects from parsed data, guided by the field descriptions of their types. ReadObject()
 * leads to ReadMembers() and ReadMember(), which pass values to the read functions of the fields.
 * ReadShared() creates objects that fields hold, and queues references by id together with calls
 * of FieldsSet(). The outermost ReadObject() runs this queue at its end, when the ids of its
 * object are known, so the Data must live until then.
 */
#include "engine/types/DataReader.h"

#include <fmt/format.h>

#include <algorithm>

namespace engine {

namespace {

template <class Range, class Name>
std::vector<std::string_view> ListNames(const Range& range, Name name) {
    std::vector<std::string_view> names;
    std::ranges::transform(range, std::back_inserter(names), name);
    return names;
}

// Finds a type that derives from base by its name, or throws.
const Type& FindKind(const Data& named, const Type& base) {
    if (const Type* exact = Type::Find(named.name, base)) return *exact;
    std::vector<std::string_view> names;
    // Abstract types aren't suggested, because ReadShared() would refuse them.
    for (const Type* candidate : Type::GetAll())
        if (candidate->Is(base) && candidate->create) names.push_back(candidate->name);
    FailUnknown(named, fmt::format("kind of {}", base.name), named.name, names);
}

}  // namespace

void FailKind(const Data& data, std::string_view wanted) {
    const auto name = data.name.empty() ? "this" : fmt::format("\"{}\"", data.name);
    // For a list of 3 items, the message ends with "not a list of 3", which helps when just the
    // length is wrong.
    const auto length = data.kind == Data::Kind::List ? fmt::format(" of {}", data.items.size()) : "";
    throw DataError(data, fmt::format("{} wants {}, not {}{}", name, wanted, Describe(data.kind), length));
}

void DataReader::ReadObject(Object& object, const Data& data) {
    const Type& type = object.GetType();
    // Nested calls keep the outermost object as the owner, so that they share its ids and leave
    // the queue to it.
    Object* const outer = std::exchange(owner, owner ? owner : &object);
    // Inherited fields come first in the list. If 2 of 5 fields are inherited, a bare value sets
    // the third, while a map may name all 5.
    const auto inherited = data.kind == Data::Kind::Map || !type.base ? 0 : type.base->fields.size();
    ReadMembers(std::span(type.fields).subspan(inherited), type.name, &object, data);
    owner = outer;
    if (!owner) SetReferences();
}

void DataReader::ReadMembers(std::span<const Field> fields, std::string_view ownerName, void* base,
                             const Data& data, std::string_view skipped) {
    if (data.kind != Data::Kind::Map) {
        if (fields.empty()) FailKind(data, "a map");
        // A struct of numbers, such as a rectangle, may be written as a list: [0, 0, 6, 2].
        const bool isNumbers = std::ranges::all_of(fields, [](const Field& f) { return f.kind->setNumber; });
        // A list of another length, or for fields that aren't all numbers, goes as a whole to the
        // first field below.
        if (data.kind == Data::Kind::List && data.items.size() == fields.size() && isNumbers) {
            for (size_t i = 0; i < fields.size(); ++i)
                fields[i].kind->read(fields[i].find(base), data.items[i], *this);
            return;
        }
        return fields[0].kind->read(fields[0].find(base), data, *this);
    }
    for (const Data& item : data.items)
        if (item.name != skipped) ReadMember(fields, ownerName, base, item);
}

void DataReader::ReadMember(std::span<const Field> fields, std::string_view ownerName, void* base,
                            const Data& item) {
    const Field* const field = FindField(fields, item.name);
    if (!field)
        FailUnknown(item, fmt::format("field of {}", ownerName), item.name, ListNames(fields, &Field::name));
    field->kind->read(field->find(base), item, *this);
}

void DataReader::ReadShared(const Data& data, const Type& type, SetShared set) {
    if (data.kind == Data::Kind::None) return set(nullptr);
    if (data.kind == Data::Kind::Text) {
        // The owner is captured now, because the member is null again when the queue runs. The
        // data is captured by reference.
        unset.push_back(
            [this, &data, &type, set = std::move(set), from = owner] { set(FindShared(data, type, from)); });
        return;
    }
    if (data.kind != Data::Kind::Map) FailKind(data, "a map or an id");

    // A lone entry that is neither a field nor an id must name a class, as in { "Circle": {
    // "radius": 2 } }. If the declared type has a field of that name, the field wins.
    const bool isNamed =
        data.items.size() == 1 && !FindField(type.fields, data.items[0].name) && data.items[0].name != "id";
    const Data& fields = isNamed ? data.items[0] : data;
    const Type& exact = isNamed ? FindKind(fields, type) : type;
    if (!exact.create)
        throw DataError(data, fmt::format("{} is abstract; name one that derives from it", exact.name));

    const std::shared_ptr<Object> object = exact.create();
    if (const Data* id = fields.Find("id")) {
        if (id->kind != Data::Kind::Text) FailKind(*id, "a text");
        shared[{owner, id->text}] = object;
    }
    ReadMembers(exact.fields, exact.name, object.get(), fields, "id");
    // Queued after ReadMembers(), so that the references it has queued for this object are set
    // before FieldsSet() runs.
    unset.push_back([object] { object->FieldsSet(); });
    set(object);
}

const std::shared_ptr<Object>& DataReader::FindShared(const Data& id, const Type& type, Object* from) const {
    const auto found = shared.find({from, id.text});
    if (found == shared.end()) {
        std::vector<std::string_view> ids;
        // Ids count within their owner, so those of other owners aren't suggested.
        for (const auto& [key, object] : shared)
            if (key.first == from) ids.push_back(key.second);
        FailUnknown(id, "id", id.text, ids);
    }
    if (!found->second->GetType().Is(type))
        throw DataError(id, fmt::format("\"{}\" is no {}", id.text, type.name));
    return found->second;
}

void DataReader::SetReferences() {
    // The queue is taken out first, so that a function which queues another one doesn't change the
    // list during the loop.
    for (const auto& setOne : std::exchange(unset, {})) setOne();
}

}  // namespace engine
