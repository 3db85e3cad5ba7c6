/*
 * Converts commands to bytes and back. A Frame writes its number of commands and then each
 * Command, which writes its sender, its code and one block for each payload type; the payloads
 * write themselves. Reading follows the same order field by field, and nothing in the data names
 * the fields, so both halves of a pair have to change together. Unknown type codes and repeated
 * types throw a StreamError.
 */
#include "battle/stepping/Command.h"

#include <algorithm>

#include "base/serialization/StreamError.h"

namespace battle {

using base::StreamError;

void DefaultData::Write(IWriter& writer) const {
    // The tag is the index of the variant's alternative. Reordering Value or SendDataType
    // therefore changes the meaning of stored data.
    writer.Write(static_cast<uint8_t>(sendDataType()));
    std::visit(
        [&]<class T>(const T& value) {
            if constexpr (std::same_as<T, Blob>) {
                writer.WriteByteArray(value);
            } else {
                writer.Write(value);
            }
        },
        Value);
}

void DefaultData::Read(IReader& reader) {
    switch (static_cast<SendDataType>(reader.ReadByte())) {
        case SendDataType::Int:
            Value = reader.ReadInt();
            break;
        case SendDataType::UInt:
            Value = reader.ReadUInt();
            break;
        case SendDataType::UShort:
            Value = reader.ReadUShort();
            break;
        case SendDataType::Long:
            Value = reader.ReadLong();
            break;
        case SendDataType::Byte:
            Value = reader.ReadByte();
            break;
        case SendDataType::Bool:
            Value = reader.ReadBool();
            break;
        case SendDataType::String:
            Value = reader.ReadString();
            break;
        case SendDataType::ByteArray:
            Value = reader.ReadByteArray();
            break;
        default:
            throw StreamError("A command carries an unknown kind of value");
    }
}

std::optional<int32_t> Command::GetInt() const {
    const DefaultData* data = GetData<DefaultData>();
    const int32_t* value = data ? std::get_if<int32_t>(&data->Value) : nullptr;
    return value ? std::optional(*value) : std::nullopt;
}

void Command::Write(IWriter& writer) const {
    writer.Write(controllerID);
    writer.Write(inputCode);
    // At most three lists exist, because neither GetItemsList() nor ReadItemsList() lets a type
    // have two.
    writer.Write(static_cast<uint16_t>(containedData.size()));
    for (const ItemsList& list : containedData) {
        // Codes start at 1, because 0 is None: the FPVector3 list has index 1 and is stored as 2.
        writer.Write(static_cast<uint16_t>(list.index() + 1));
        std::visit(
            [&](const auto& items) {
                // Fits into 16 bits, because Add() throws once a list holds maxCount items.
                writer.Write(static_cast<uint16_t>(items.size()));
                for (const auto& item : items) item.Write(writer);
            },
            list);
    }
}

void Command::Read(IReader& reader) {
    controllerID = reader.ReadByte();
    inputCode = reader.ReadUShort();
    containedData.clear();
    for (int32_t count = reader.ReadUShort(); count > 0; count--) ReadItemsList(reader);
}

void Command::ReadItemsList(IReader& reader) {
    ItemsList list;
    switch (static_cast<RegisteredTypeForCommand>(reader.ReadUShort())) {
        case RegisteredTypeForCommand::FPVector2:
            // A new variant already holds its first alternative, the empty FPVector2 list.
            break;
        case RegisteredTypeForCommand::FPVector3:
            list.emplace<std::vector<FPVector3>>();
            break;
        case RegisteredTypeForCommand::DefaultData:
            list.emplace<std::vector<DefaultData>>();
            break;
        default:
            throw StreamError("A command carries an unknown type");
    }
    // With two lists of a type, Add() would extend only the first, and GetData() would count its
    // index from 0 again in the second.
    const auto sameType = [&](const ItemsList& other) { return other.index() == list.index(); };
    if (std::ranges::any_of(containedData, sameType)) throw StreamError("A command lists a type twice");

    std::visit(
        [&](auto& items) {
            for (int32_t count = reader.ReadUShort(); count > 0; count--) items.emplace_back().Read(reader);
        },
        list);
    containedData.push_back(std::move(list));
}

void Frame::Serialize(const Frame& frame, IWriter& writer) {
    writer.Write(static_cast<int32_t>(frame.commands.size()));
    for (const Command& command : frame.commands) command.Write(writer);
}

void Frame::Deserialize(Frame& frame, IReader& reader) {
    // The size of a command without payloads: 8 bits of controllerID, 16 of inputCode and 16 for
    // the number of lists. Adjust it when Command::Write() changes.
    constexpr int64_t emptyCommandBits = 40;
    frame.commands.clear();
    for (int32_t left = reader.ReadCount(emptyCommandBits); left > 0; left--) {
        // If a command throws, the frame keeps what was read so far, so the caller has to discard
        // it.
        frame.commands.emplace_back().Read(reader);
    }
}

}  // namespace battle
