#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "battle/Math.h"

namespace battle {

// What a command asks for.
enum class InputCode : uint16_t {
    Play = 10,
    UseAbility = 11,
    TournamentExit = 1003,
    ActivateBooster = 1004,
    UseRandomBooster = 1005,
    TournamentContinue = 1006,
};

// How a payload type is named in the stored form.
enum class RegisteredTypeForCommand : uint16_t { None = 0, FPVector2 = 1, FPVector3 = 2, DefaultData = 3 };

enum class SendDataType : uint8_t { Int, UInt, UShort, Long, Byte, Bool, String, ByteArray };

// A single scalar or blob. The kind is that of the value held.
struct DefaultData {
    using Blob = std::vector<uint8_t>;
    std::variant<int32_t, uint32_t, uint16_t, int64_t, uint8_t, bool, std::optional<std::string>,
                 std::optional<Blob>>
        Value;

    SendDataType sendDataType() const { return static_cast<SendDataType>(Value.index()); }

    void Write(IWriter& writer) const;
    void Read(IReader& reader);

    friend bool operator==(const DefaultData&, const DefaultData&) = default;
};

// One input to a battle. Commands are the only way in.
class Command {
public:
    // The local player's interface; a spell carries its side instead.
    static constexpr uint8_t localPlayer = 255;

    uint8_t controllerID = 0;
    uint16_t inputCode = 0;

    Command() = default;
    Command(uint16_t inputCode, uint8_t controllerID) : controllerID(controllerID), inputCode(inputCode) {}
    Command(InputCode code, uint8_t controllerID) : Command(static_cast<uint16_t>(code), controllerID) {}

    bool Is(InputCode code) const { return inputCode == static_cast<uint16_t>(code); }

    // Appends a payload. Its type must be FPVector2, FPVector3 or DefaultData.
    template <class T>
    void Add(const T& item) {
        Add(Payload(item));
    }
    void AddInt(int32_t value) { Add(DefaultData{value}); }

    // The index-th payload of a type, or null.
    template <class T>
    const T* GetData(int32_t index = 0) const {
        for (const Payload& item : payloads) {
            if (const T* data = std::get_if<T>(&item); data && index-- == 0) return data;
        }
        return nullptr;
    }
    // The first payload when it is a whole number.
    std::optional<int32_t> GetInt() const;

    void Write(IWriter& writer) const;
    void Read(IReader& reader);

    friend bool operator==(const Command&, const Command&) = default;

private:
    using Payload = std::variant<FPVector2, FPVector3, DefaultData>;

    void Add(Payload item);

    // Items of one type stand together, the types in the order in which they came.
    std::vector<Payload> payloads;
};

// The commands of one step.
struct Frame {
    std::vector<Command> commands;

    void AddCommand(Command command) { commands.push_back(std::move(command)); }

    void Write(IWriter& writer) const;
    void Read(IReader& reader);
};

}  // namespace battle
