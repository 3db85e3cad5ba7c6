// Damaged snapshots, logs and records must be refused with a reason, or play without a crash. The suite
// always uses the same damage. To try more of it:
//   battle_tests --gtest_filter='HostileData*' --gtest_shuffle --gtest_random_seed=1 --gtest_repeat=1000

#include <algorithm>
#include <cstring>
#include <random>

#include "Allocations.h"
#include "base/json/JsonDocument.h"
#include "base/json/JsonError.h"
#include "base/json/JsonExtensions.h"
#include "base/json/JsonWriter.h"
#include "base/serialization/StreamError.h"
#include "battle/Campaign.h"
#include "battle/Characters.h"
#include "battle/Forms.h"

namespace battle {
namespace {

using Bytes = std::vector<uint8_t>;

// Cast to the type of the value they replace, so wide ones wrap: INT64_MAX becomes -1 as an
// int32_t, and 1 << 16 becomes 0 as a uint16_t.
constexpr int64_t temptingNumbers[] = {0,       1,       -1,        2,         3,         100,
                                       127,     143,     144,       255,       65535,     1 << 16,
                                       1 << 20, 1 << 24, INT32_MAX, INT32_MIN, INT64_MAX, INT64_MIN};

// Replaces a value now and then, but keeps the structure intact, so that the data is read to its end.
class Liar final : public IWriter {
public:
    // On average, one value in "period" is replaced.
    Liar(std::mt19937& random, size_t period)
        : random(random), period(period), left(random() % (2 * period)) {}

    Bytes Written() const { return writer.GetSerializedData(); }

    using IWriter::Write;
    void Write(uint8_t value) override { writer.Write(Twist(value)); }
    void Write(int32_t value) override { writer.Write(Twist(value)); }
    void Write(uint16_t value) override { writer.Write(Twist(value)); }
    void Write(uint32_t value) override { writer.Write(Twist(value)); }
    void Write(int64_t value) override { writer.Write(Twist(value)); }
    // A lie flips the flag, because comparing with true by != negates it.
    void Write(bool value) override { writer.Write(value != Lies()); }
    // Floating-point values and byte arrays pass unchanged and don't count towards the next lie.
    void Write(float value) override { writer.Write(value); }
    void Write(double value) override { writer.Write(value); }
    void Write(char16_t value) override { writer.Write(static_cast<char16_t>(Twist<uint16_t>(value))); }
    void Write(std::optional<std::string_view> text) override {
        // A lie can also put a text where there was none. The last entry is a number that doesn't
        // fit into 32 bits.
        static constexpr std::string_view others[] = {"", "Knight", "GoldRunner", "Ogre1", "-99999999999"};
        writer.Write(Lies() ? others[random() % std::size(others)] : text);
    }
    void WriteByteArray(std::optional<std::span<const uint8_t>> bytes) override {
        writer.WriteByteArray(bytes);
    }

private:
    // Counts down the values to let through. With a period of 10 the count is drawn from 0 to 19;
    // a count of 3 passes three values and replaces the fourth. At 0 the unsigned count wraps, but
    // a new one is drawn in the same call.
    bool Lies() {
        if (left-- > 0) return false;
        left = random() % (2 * period);
        return true;
    }

    template <class T>
    T Twist(T value) {
        if (!Lies()) return value;
        switch (random() % 3) {
            case 0:
                return static_cast<T>(temptingNumbers[random() % std::size(temptingNumbers)]);
            case 1:
                // Shifts the value by -2 to 2, so it may also stay the same. An unsigned 0 can
                // wrap to the top of its range.
                return static_cast<T>(value + static_cast<T>(random() % 5) - 2);
            default:
                // Flips a single bit: 5 with bit 3 becomes 13. The remainder binds tighter than
                // the shift, which keeps the shift below the width of T.
                return static_cast<T>(value ^ (T{1} << random() % (8 * sizeof(T))));
        }
    }

    // Shared with the fixture, so each new Liar continues the sequence and lies in other places
    // than the one before.
    std::mt19937& random;
    size_t period;
    size_t left;
    base::BitStreamWriter writer;
};

class HostileDataTest : public testing::Test {
protected:
    size_t Random(size_t count) { return random() % count; }

    // Returns where to damage the data. Half of the hits go to the first or last 4000 bytes, which hold the
    // counts and the systems.
    size_t Place(const Bytes& bytes) {
        // Data shorter than 4000 bytes counts as a whole for both ends. The data may not be empty,
        // since Random(0) would divide by zero.
        const size_t end = std::min<size_t>(bytes.size(), 4000);
        switch (Random(4)) {
            case 0:
                return Random(end);
            case 1:
                return bytes.size() - 1 - Random(end);
            default:
                return Random(bytes.size());
        }
    }

    void Damage(Bytes& bytes) {
        // One to three hits. The size is checked before each, because a cut at place 0 leaves
        // nothing to hit.
        for (size_t count = 1 + Random(3); count > 0 && !bytes.empty(); count--) {
            const size_t place = Place(bytes);
            switch (Random(8)) {
                case 0:
                    // The place is below the size, so a cut drops at least one byte.
                    bytes.resize(place);
                    break;
                case 1:
                    // Moves everything behind the place by one byte, so later values are read from
                    // the wrong position.
                    bytes.erase(bytes.begin() + static_cast<ptrdiff_t>(place));
                    break;
                case 2:
                case 3:
                    bytes[place] = static_cast<uint8_t>(random());
                    break;
                case 4: {
                    const auto number =
                        static_cast<int32_t>(temptingNumbers[Random(std::size(temptingNumbers))]);
                    // The number can start at any byte, hence the copy instead of an assignment.
                    // Near the end it is clipped: at place 8 of 10 bytes only two are written.
                    std::memcpy(&bytes[place], &number, std::min(sizeof number, bytes.size() - place));
                    break;
                }
                default:
                    bytes[place] ^= static_cast<uint8_t>(1u << Random(8));
            }
        }
    }

    // Returns whether "read" accepted the input. Reading may not take much more memory than the input.
    template <class Error, class Reader>
    static bool Accepts(size_t size, Reader read) {
        // Measured around the read alone. For 10,000 bytes of input the growth must stay below
        // 1,000,000 + 100 * 10,000 = 2,000,000 bytes.
        const int64_t before = Allocations::Now().bytes;
        bool accepted = false;
        try {
            read();
            accepted = true;
        } catch (const Error& error) {
            // Only the expected type of error counts as a refusal. Another exception leaves this
            // method and fails the test.
            EXPECT_STRNE(error.what(), "");
        }
        EXPECT_LT(Allocations::Now().bytes - before, 1'000'000 + 100 * static_cast<int64_t>(size));
        return accepted;
    }

    // The simulation may throw if the data makes no sense. The game then leaves the battle.
    static void Play(QuestGame& game) {
        try {
            for (int32_t i = 0; i < 40; i++) game.Simulate();
            game.SetPaused(true);
            // RestoreVisual does nothing without this flag, so it is set by hand to reach that
            // code too.
            game.Restored = true;
            game.RestoreVisual();
        } catch (const std::exception& error) {
            EXPECT_STRNE(error.what(), "");
        }
        // Outside the try block, so that a battle which threw is destroyed as well.
        game.Destroy();
    }

    const Characters characters;
    std::mt19937 random{static_cast<uint32_t>(testing::UnitTest::GetInstance()->random_seed())};
};

TEST_F(HostileDataTest, Snapshots) {
    Campaign::Setup setup;
    for (auto* names : {&setup.heroes, &setup.enemies}) {
        const auto all = CharacterNames(names == &setup.heroes);
        for (std::string_view& name : *names) name = all[Random(all.size())];
    }
    int32_t accepted = 0, refused = 0;
    const auto attack = [&](const Bytes& bytes) {
        // Every input meets a new battle with the same setup as the recorded one, so nothing
        // remains from the input before.
        Campaign victim(setup);
        const bool taken = Accepts<base::StreamError>(bytes.size(), [&] { Restore(victim.game, bytes); });
        (taken ? accepted : refused)++;
        if (taken) Play(victim.game);
    };

    Campaign battle(setup);
    for (int32_t i = 0; i < 900; i++) {
        battle.SendInput();
        battle.game.Simulate();
        // Takes six snapshots, at i = 20, 170, 320, 470, 620 and 770. Each gives 140 inputs, 840
        // in all.
        if (i % 150 != 20) continue;
        const Bytes snapshot = Stored(battle.game);
        for (int32_t round = 0; round < 40; round++) {
            Bytes bytes = snapshot;
            Damage(bytes);
            attack(bytes);
        }
        for (int32_t round = 0; round < 100; round++) {
            Liar liar(random, 10000);
            // The battle is written again each round, because a Liar changes values on their way
            // out and can't work on finished bytes.
            battle.game.Write(liar);
            attack(liar.Written());
        }
    }
    // Both ways must be taken often. If nearly all inputs were refused, Play would hardly run, and
    // if nearly all were accepted, the checks of the reader would hardly be tested.
    EXPECT_GT(accepted, 50);
    EXPECT_GT(refused, 50);
}

TEST_F(HostileDataTest, CommandLogs) {
    Campaign battle;
    for (int32_t i = 0; i < 420; i++) {
        battle.SendInput();
        battle.game.Simulate();
    }
    const Bytes log = battle.GetReplay().Content;
    for (int32_t i = 0; i < 200; i++) {
        Bytes bytes = log;
        // Even rounds damage raw bytes. Odd rounds decode the intact log and write it again
        // through a Liar, which keeps its structure readable.
        if (i % 2 == 0) {
            Damage(bytes);
        } else {
            base::BitStreamReader reader(log);
            Liar liar(random, 30);
            ReplayManager::Serialize(ReplayManager::Deserialize(reader), liar);
            bytes = liar.Written();
        }
        // The log is read while the battle is constructed, so this has to happen inside Accepts.
        // The optional stays empty if the constructor throws, and otherwise keeps the battle for
        // Play.
        std::optional<Campaign> victim;
        if (Accepts<base::StreamError>(bytes.size(),
                                       [&] { victim.emplace(Campaign::Setup{.replay = Replay{bytes}}); }))
            Play(victim->game);
    }
}

TEST_F(HostileDataTest, Parameters) {
    // Holds numbers, a text, a flag and a trigger, so that damage can hit different kinds of
    // values.
    EntityConfig config("Goblin1", 2, "an id");
    config.SetCustomValue(Parameter::health_amount, FP(20));
    config.SetCustomValue(Parameter::ai_type, 1);
    config.SetCustomValue(Parameter::immunity, std::string("Stun;FreezingEffect"));
    config.SetCustomValue(Parameter::is_air, true);
    const auto trigger = std::make_shared<TimeTriggerData>();
    trigger->id = "call";
    trigger->groups.Add("help");
    config.AddTrigger(trigger->id, trigger);

    base::JsonWriter json;
    base::WriteObject(json, [&] { config.Serialize(json); });
    const std::string text(json.ToString());

    Campaign battle;
    GameFrame& frame = *battle.game.CurrentFrame;
    const auto use = [&](const std::shared_ptr<EntityConfig>& read) {
        try {
            // A unit that could be created is removed at once, so that units don't pile up in the
            // one frame that all rounds share.
            if (auto unit = frame.CreateEntity(read, frame.AllegianceData.EnemyController, {}))
                frame.DestroyEntity(unit->entity.entityRef);
        } catch (const std::exception& error) {
            EXPECT_STRNE(error.what(), "");
        }
    };
    for (int32_t i = 0; i < 2000; i++) {
        Liar liar(random, 10);
        config.Write(liar);
        Bytes bytes = liar.Written();
        // Every fourth input gets byte damage on top of the lies, so its structure can break as
        // well.
        if (i % 4 == 0) Damage(bytes);
        std::shared_ptr<EntityConfig> read;
        if (Accepts<base::StreamError>(bytes.size(), [&] {
                read = base::BitStreamReader(bytes).Read<std::shared_ptr<EntityConfig>>();
            }))
            use(read);

        bytes.assign(text.begin(), text.end());
        Damage(bytes);
        if (Accepts<base::JsonError>(bytes.size(), [&] {
                // The text is passed with its length, as the damaged bytes have no terminating
                // zero.
                const base::JsonDocument document(
                    {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
                read = EntityConfig::Deserialize(document.Root());
            }))
            use(read);
    }
}

}  // namespace
}  // namespace battle
