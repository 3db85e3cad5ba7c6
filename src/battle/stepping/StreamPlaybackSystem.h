#pragma once

#include "base/serialization/BitStreamWriter.h"
#include "battle/stepping/EcsSystems.h"
#include "battle/stepping/Replay.h"

namespace battle {

class QuestGame;

// A spell in a recorded battle: its step, and the kind of the hero that casts it.
struct SpellFrame {
    int32_t frame = 0;
    int32_t hero = 0;

    void Write(IWriter& writer) const { base::WriteFields(writer, *this); }
    void Read(IReader& reader) { base::ReadFields(reader, *this); }

    friend bool operator==(const SpellFrame&, const SpellFrame&) = default;
};

template <class Ar>
void Fields(Ar& ar, SpellFrame& spell) {
    ar(spell.frame, spell.hero);
}

// Replays a recorded battle, and returns the record of the current one.
class StreamPlaybackSystem : public IEcsSystem, public IEcsInitializeSystem {
public:
    explicit StreamPlaybackSystem(std::optional<Replay> replay = {}) : replay(std::move(replay)) {}

    int32_t GetPriority() const override { return Priority(SystemPriority::Low); }
    void Inject(Injector& inject) override;
    void Initialize() override;

    // The battle's commands so far.
    Replay GetReplay();
    std::string GetSerializedReplay() { return GetReplay().Serialize(); }
    // The spells of the replayed battle.
    const FastList<SpellFrame>& GetSpellFrameInfo() const { return spellFrameCount; }

private:
    void StreamPlayback();

    Ptr<QuestGame> game;
    FastList<SpellFrame> spellFrameCount{8};
    std::optional<Replay> replay;
    base::BitStreamWriter writer{1024};
};

}  // namespace battle
