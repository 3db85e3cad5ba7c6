#pragma once

#include <concepts>
#include <cstdint>
#include <iterator>
#include <optional>
#include <stdexcept>
#include <string>
#include <variant>
#include <vector>

#include "battle/Math.h"

namespace battle {

// The kinds of commands.
enum class InputCode : uint16_t {
    Play = 10,
    UseAbility = 11,
    TournamentExit = 1003,
    ActivateBooster = 1004,
    UseRandomBooster = 1005,
    TournamentContinue = 1006,
};

enum class SendDataType : uint8_t { Int, UInt, UShort, Long, Byte, Bool, String, ByteArray };

// A single number, flag, text or byte array.
struct DefaultData {
    using Text = std::optional<std::string>;
    using Blob = std::optional<std::vector<uint8_t>>;

    // In the order of SendDataType.
    std::variant<int32_t, uint32_t, uint16_t, int64_t, uint8_t, bool, Text, Blob> Value;

    SendDataType sendDataType() const { return static_cast<SendDataType>(Value.index()); }

    void Write(IWriter& writer) const;
    void Read(IReader& reader);

    friend bool operator==(const DefaultData&, const DefaultData&) = default;
};

// The type codes of payloads in stored commands.
enum class RegisteredTypeForCommand : uint16_t { None = 0, FPVector2 = 1, FPVector3 = 2, DefaultData = 3 };

template <class T>
concept CommandData =
    std::same_as<T, FPVector2> || std::same_as<T, FPVector3> || std::same_as<T, DefaultData>;

// An input to a battle. Nothing else from outside influences the battle.
class Command {
public:
    // The controllerID of commands from the player's interface, except spells: they have the caster's side.
    static constexpr uint8_t localPlayer = 255;
    // The maximum number of payloads of one type, which is stored in 16 bits.
    static constexpr size_t maxCount = 65535;

    uint8_t controllerID = 0;
    uint16_t inputCode = 0;

    Command() = default;
    Command(uint16_t inputCode, uint8_t controllerID) : controllerID(controllerID), inputCode(inputCode) {}
    Command(InputCode code, uint8_t controllerID) : Command(static_cast<uint16_t>(code), controllerID) {}

    Command(InputCode code, uint8_t controllerID, int32_t value) : Command(code, controllerID) {
        AddInt(value);
    }

    bool Is(InputCode code) const { return inputCode == static_cast<uint16_t>(code); }

    // Appends a payload.
    template <CommandData T>
    void Add(const T& item) {
        std::vector<T>& items = GetItemsList<T>();
        if (items.size() == maxCount) throw std::length_error("A command is full");
        items.push_back(item);
    }
    void AddInt(int32_t value) { Add(DefaultData{value}); }

    // Finds the index-th payload of a type.
    template <CommandData T>
    bool TryGetData(const T*& data, int32_t index) const {
        data = GetData<T>(index);
        return data != nullptr;
    }
    // The index-th payload of a type, or null.
    template <CommandData T>
    const T* GetData(int32_t index = 0) const {
        for (const ItemsList& list : containedData) {
            const auto* items = std::get_if<std::vector<T>>(&list);
            if (items && index >= 0 && index < std::ssize(*items)) return &(*items)[index];
        }
        return nullptr;
    }
    // The value of the first DefaultData, or nothing if it isn't an int32_t.
    std::optional<int32_t> GetInt() const;

    void Write(IWriter& writer) const;
    void Read(IReader& reader);

    friend bool operator==(const Command&, const Command&) = default;

private:
    // All payloads of one type. The variant lists the types in the order of RegisteredTypeForCommand.
    using ItemsList = std::variant<std::vector<FPVector2>, std::vector<FPVector3>, std::vector<DefaultData>>;

    // Returns the list of payloads of type T. Creates it if it is missing.
    template <CommandData T>
    std::vector<T>& GetItemsList() {
        for (ItemsList& list : containedData) {
            if (auto* items = std::get_if<std::vector<T>>(&list)) return *items;
        }
        return std::get<std::vector<T>>(containedData.emplace_back(std::vector<T>()));
    }
    void ReadItemsList(IReader& reader);

    // One list for each type, in the order in which the types were first added.
    std::vector<ItemsList> containedData;
};

// The commands of one step.
struct Frame {
    std::vector<Command> commands;

    void AddCommand(Command command) { commands.push_back(std::move(command)); }

    static void Serialize(const Frame& frame, IWriter& writer);
    static void Deserialize(Frame& frame, IReader& reader);

    friend bool operator==(const Frame&, const Frame&) = default;
};

}  // namespace battle
