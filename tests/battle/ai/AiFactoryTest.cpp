/*
 * Tests how AiFactory::CreateAi picks a behaviour tree from a unit's name and its ai_type, and
 * that the game's own tables keep their order and numbers. The first test swaps in small tables
 * whose builders record their number in a shared variable, so that the chosen tree can be read
 * back after a call. The second test looks at the real tables without building a tree.
 */
#include "battle/ai/AiFactory.h"

#include <gtest/gtest.h>

#include "battle/ai/AiType.h"
#include "battle/ai/leaves/BasicLeaves.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

int32_t built;

template <int32_t number, class Kind>
constexpr AiFactory::Choice<Kind> Entry() {
    // The number is a template argument, so the lambda knows it without a capture.
    return {static_cast<Kind>(number),
            [](GameFrame& frame, const EntityRef& unit) -> std::unique_ptr<BehaviourTreeNode> {
                built = number;
                return std::make_unique<AI_DoNothing>(frame, unit);
            }};
}

TEST(AiFactoryTest, TheConfigurationChoosesTheTree) {
    static constexpr AiFactory::HeroChoice heroes[] = {Entry<1, HeroEnum>(),    Entry<3, HeroEnum>(),
                                                       Entry<8, HeroEnum>(),    Entry<1001, HeroEnum>(),
                                                       Entry<2000, HeroEnum>(), Entry<2001, HeroEnum>()};
    static constexpr AiFactory::MobChoice mobs[] = {Entry<0, AiType>(), Entry<11, AiType>(),
                                                    Entry<13, AiType>(), Entry<291, AiType>()};
    // No row has this number, so it is still in built if no builder ran. That happens for 12,
    // which falls between the rows 11 and 13, and for 1001, which is a row for heroes only.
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
        // A tree must come back even when no row matches.
        EXPECT_TRUE(AiFactory::CreateAi(*frame, {}, config));
        EXPECT_EQ(built, tree) << name;
    }
}

// If a number stood twice in the table, its second tree would never be used.
TEST(AiFactoryTest, EveryNumberHasOneTree) {
    EXPECT_EQ(AiFactory::tables.heroes.size(), 13u);
    AiType last = AiType::Nothing;
    for (const AiFactory::MobChoice& choice : AiFactory::tables.mobs) {
        // The numbers must rise strictly, starting above Nothing, which rules out duplicates.
        EXPECT_GT(choice.kind, last);
        last = choice.kind;
    }
    // Stored levels contain these numbers, so they must never change.
    EXPECT_EQ(int32_t(AiType::GenieBoss), 20);
    EXPECT_EQ(int32_t(AiType::LavaGolemBoss), 54);
    EXPECT_EQ(int32_t(AiType::Dummy), 1001);
}

}  // namespace
}  // namespace battle
