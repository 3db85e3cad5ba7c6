#include "battle/ai/AiFactory.h"

#include <gtest/gtest.h>

#include "battle/ai/leaves/BasicLeaves.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

int32_t built;

template <int32_t number>
constexpr AiFactory::Choice Entry() {
    return {number, [](GameFrame& frame, const EntityRef& unit) -> std::unique_ptr<BehaviourTreeNode> {
                built = number;
                return std::make_unique<AI_DoNothing>(frame, unit);
            }};
}

TEST(AiFactoryTest, TheConfigurationChoosesTheTree) {
    static constexpr AiFactory::Choice heroes[] = {Entry<1>(),    Entry<3>(),    Entry<8>(),
                                                   Entry<1001>(), Entry<2000>(), Entry<2001>()};
    static constexpr AiFactory::Choice mobs[] = {Entry<0>(), Entry<11>(), Entry<13>(), Entry<291>()};
    constexpr int32_t none = -7;
    const struct {
        const char* name;
        std::optional<int32_t> aiType;
        int32_t tree;
    } cases[] = {
        {"Knight", {}, 1},       {"ElfKnight", {}, 1},  {"Rogue", {}, 3},      {"BrakkaRogue", {}, 3},
        {"DarkRogue", {}, 3},    {"ElfRogue", {}, 3},   {"ElfHealer", {}, 8},  {"GoldRunner", 13, 1001},
        {"Santa", {}, 2000},     {"Snowman", {}, 2001}, {"Knight", 13, 1},     {"Goblin1", {}, 0},
        {"Goblin1", 13, 13},     {"Goblin1", 291, 291}, {"Goblin1", 12, none}, {"Goblin1", -1, none},
        {"Goblin1", 1001, none},
    };
    const auto frame = std::make_unique<GameFrame>();
    frame->AiTables = {heroes, mobs};
    for (const auto& [name, aiType, tree] : cases) {
        EntityConfig config(name, 0, "");
        if (aiType) config.SetCustomValue(Parameter::ai_type, *aiType);
        built = none;
        EXPECT_TRUE(AiFactory::CreateAi(*frame, {}, config));
        EXPECT_EQ(built, tree) << name;
    }
}

// No number may stand twice: the first would hide the second.
TEST(AiFactoryTest, EveryNumberHasOneTree) {
    EXPECT_EQ(AiFactory::tables.heroes.size(), 13u);
    int32_t last = -1;
    for (const AiFactory::Choice& choice : AiFactory::tables.mobs) {
        EXPECT_GT(choice.number, last);
        EXPECT_NE(choice.number, 12);
        last = choice.number;
    }
    EXPECT_EQ(last, 1001);
}

}  // namespace
}  // namespace battle
