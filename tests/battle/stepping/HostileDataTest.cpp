// Snapshots, logs and records that somebody has damaged are refused with a reason, or play without a crash.
// The suite always takes the same damage. For more of it:
//   battle_tests --gtest_filter='HostileData*' --gtest_shuffle --gtest_random_seed=1 --gtest_repeat=1000

#include <algorithm>
#include <cstring>
#include <random>

#include "battle/Allocations.h"
#include "battle/Campaign.h"
#include "battle/Characters.h"
#include "math/json/JsonDocument.h"
#include "math/json/JsonError.h"
#include "math/json/JsonExtensions.h"
#include "math/json/JsonWriter.h"
#include "math/serialization/StreamError.h"

namespace battle {
namespace {

using Bytes = std::vector<uint8_t>;

class HostileDataTest : public testing::Test {
protected:
    size_t Random(size_t count) { return random() % count; }

    // Half of all damage goes to the ends, where the counts and the systems are.
    size_t Place(const Bytes& bytes) {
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
        static constexpr int32_t numbers[] = {0, 1, -1, 2, 127, 144, 255, 65535, 1 << 20, 1 << 24, INT32_MAX, INT32_MIN};
        for (size_t count = 1 + Random(3); count > 0 && !bytes.empty(); count--) {
            const size_t place = Place(bytes);
            switch (Random(8)) {
                case 0:
                    bytes.resize(place);
                    break;
                case 1:
                    bytes.erase(bytes.begin() + static_cast<ptrdiff_t>(place));
                    break;
                case 2:
                case 3:
                    bytes[place] = static_cast<uint8_t>(random());
                    break;
                case 4: {
                    const int32_t number = numbers[Random(std::size(numbers))];
                    std::memcpy(&bytes[place], &number, std::min(sizeof number, bytes.size() - place));
                    break;
                }
                default:
                    bytes[place] ^= static_cast<uint8_t>(1u << Random(8));
            }
        }
    }

    // Whether the reader accepted the input. Nothing may take much more memory than it.
    template <class Error, class Reader>
    static bool Accepts(size_t size, Reader read) {
        const int64_t before = Allocations::Now().bytes;
        bool accepted = false;
        try {
            read();
            accepted = true;
        } catch (const Error& error) {
            EXPECT_STRNE(error.what(), "");
        }
        EXPECT_LT(Allocations::Now().bytes - before, 1'000'000 + 100 * static_cast<int64_t>(size));
        return accepted;
    }

    // A rule may find that the data makes no sense: the host leaves the battle then.
    static void Play(QuestGame& game) {
        try {
            for (int32_t i = 0; i < 40; i++) game.Simulate();
            game.SetPaused(true);
            game.Restored = true;
            game.RestoreVisual();
        } catch (const std::exception& error) {
            EXPECT_STRNE(error.what(), "");
        }
        game.Destroy();
    }

    const Characters characters;
    std::mt19937 random{static_cast<uint32_t>(testing::UnitTest::GetInstance()->random_seed())};
};

TEST_F(HostileDataTest, Snapshots) {
    std::vector<Bytes> snapshots;
    Campaign battle;
    for (int32_t i = 0; i < 900; i++) {
        if (i % 150 == 20) snapshots.push_back(battle.Snapshot());
        battle.SendInput();
        battle.game.Simulate();
    }
    int32_t accepted = 0;
    constexpr int32_t rounds = 300;
    for (int32_t i = 0; i < rounds; i++) {
        Bytes bytes = snapshots[Random(snapshots.size())];
        Damage(bytes);
        Campaign victim;
        if (!Accepts<math::StreamError>(bytes.size(), [&] { victim.Restore(bytes); })) continue;
        accepted++;
        Play(victim.game);
    }
    EXPECT_GT(accepted, 0);
    EXPECT_LT(accepted, rounds);
}

TEST_F(HostileDataTest, CommandLogs) {
    Campaign battle;
    for (int32_t i = 0; i < 420; i++) {
        battle.SendInput();
        battle.game.Simulate();
    }
    const Bytes log = battle.playback->GetReplay().Content;
    for (int32_t i = 0; i < 300; i++) {
        Bytes bytes = log;
        Damage(bytes);
        std::optional<Campaign> victim;
        if (Accepts<math::StreamError>(bytes.size(), [&] { victim.emplace(Replay{bytes}); })) Play(victim->game);
    }
}

TEST_F(HostileDataTest, Parameters) {
    EntityConfig config("Goblin1", 2, "an id");
    config.SetCustomValue(Parameter::health_amount, FP(20));
    config.SetCustomValue(Parameter::ai_type, 1);
    config.SetCustomValue(Parameter::immunity, std::string("Stun;FreezingEffect"));
    config.SetCustomValue(Parameter::is_air, true);
    const auto trigger = std::make_shared<TimeTriggerData>();
    trigger->id = "call";
    trigger->groups.Add("help");
    config.AddTrigger(trigger->id, trigger);

    math::BitStreamWriter writer;
    config.Write(writer);
    const Bytes stream = writer.GetSerializedData();
    math::JsonWriter json;
    math::WriteObject(json, [&] { config.Serialize(json); });
    const std::string text(json.ToString());

    Campaign battle;
    GameFrame& frame = *battle.game.CurrentFrame;
    const auto use = [&](const std::shared_ptr<EntityConfig>& read) {
        try {
            if (auto unit = frame.CreateEntity(read, frame.AllegianceData.EnemyController, {}))
                frame.DestroyEntity(unit->entity.entityRef);
        } catch (const std::exception& error) {
            EXPECT_STRNE(error.what(), "");
        }
    };
    for (int32_t i = 0; i < 2000; i++) {
        Bytes bytes = stream;
        Damage(bytes);
        std::shared_ptr<EntityConfig> read;
        if (Accepts<math::StreamError>(bytes.size(), [&] {
                read = math::BitStreamReader(bytes).Read<std::shared_ptr<EntityConfig>>();
            }))
            use(read);

        bytes.assign(text.begin(), text.end());
        Damage(bytes);
        if (Accepts<math::JsonError>(bytes.size(), [&] {
                const math::JsonDocument document({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
                read = EntityConfig::Deserialize(document.Root());
            }))
            use(read);
    }
}

}  // namespace
}  // namespace battle
