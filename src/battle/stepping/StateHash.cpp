#include "battle/stepping/StateHash.h"

#include <bit>

#include "battle/stepping/QuestGame.h"

namespace battle {
namespace {

// Hashes what is written instead of storing it. Ids are left out, because they may be random.
class HashWriter final : public IWriter {
public:
    uint64_t hash = 0;

    using IWriter::Write;
    void Write(uint8_t value) override { Mix(value); }
    void Write(int32_t value) override { Mix(static_cast<uint32_t>(value)); }
    void Write(uint16_t value) override { Mix(value); }
    void Write(uint32_t value) override { Mix(value); }
    void Write(int64_t value) override { Mix(static_cast<uint64_t>(value)); }
    void Write(bool value) override { Mix(value); }
    void Write(float value) override { Mix(std::bit_cast<uint32_t>(value)); }
    void Write(double value) override { Mix(std::bit_cast<uint64_t>(value)); }
    void Write(char16_t value) override { Mix(value); }
    void Write(std::optional<std::string_view> text) override {
        Mix(text.has_value());
        if (text) MixBytes(*text);
    }
    void WriteByteArray(std::optional<std::span<const uint8_t>> bytes) override {
        Mix(bytes.has_value());
        if (bytes) MixBytes(*bytes);
    }
    void WriteId(std::string_view) override {}
    bool WantsStateOnly() const override { return true; }

private:
    void Mix(uint64_t value) {
        hash = (hash ^ value) * 0x9E3779B97F4A7C15;
        hash ^= hash >> 32;
    }

    // Hashes eight bytes at a time, combined by hand, because byte orders differ.
    template <class Bytes>
    void MixBytes(const Bytes& bytes) {
        Mix(bytes.size());
        uint64_t word = 0;
        size_t count = 0;
        for (const auto byte : bytes) {
            word = word << 8 | static_cast<uint8_t>(byte);
            if (++count % 8 == 0) Mix(word);
        }
        Mix(word);
    }
};

}  // namespace

uint64_t StateHash(const QuestGame& game) {
    HashWriter writer;
    for (bool flag :
         {game.GamePlaying, game.IsValid, game.IsComplete(), game.ProcessComplete(), game.PauseServices})
        writer.Write(flag);
    // WriteState() leaves out this position, but it only follows from the units if there is a gold carrier.
    game.CurrentFrame->SquadPosition().Write(writer);
    game.CurrentFrame->WriteState(writer);
    return writer.hash;
}

}  // namespace battle
