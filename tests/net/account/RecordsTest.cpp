/*
 * Checks the small records that are built from pieces of JSON, namely rewards, chests and shared
 * profiles, and the list of observers that hears of changes. Most tests parse a short text, build
 * the record from its root and look at how missing, null, unknown or wrongly typed members are
 * taken: some count as zero, some drop the entry and some throw. The last test needs a whole
 * account, because profiles are shared through it.
 */
#include "base/json/JsonDocument.h"
#include "base/json/JsonError.h"
#include "base/json/JsonExtensions.h"
#include "net/AccountFixture.h"
#include "net/account/Observable.h"
#include "net/account/SimpleReward.h"
#include "net/chests/Chest.h"
#include "net/chests/ChestInfo.h"
#include "net/clans/EventRewards.h"

namespace net {
namespace {

// The document ends with this function, so T has to copy whatever it keeps from it.
template <class T>
T Read(const char* json) {
    const base::JsonDocument document(json);
    return T(document.Root());
}

TEST(RewardTest, AddsUpAndIsReported) {
    // "crown" isn't a key that rewards know, so it adds nothing; the key is "crow", which is
    // reported as "ArenaPointsCrown" below.
    EXPECT_TRUE(Read<SimpleReward>(R"({"crown":5})").IsEmpty());
    // Gold that isn't a number counts as 0, which leaves the sum at 10.
    SimpleReward sum =
        Read<SimpleReward>(R"({"crow":5,"gold":10})") + Read<SimpleReward>(R"({"exp":3,"gold":"x"})");
    std::map<std::string, int64_t> earned;
    sum.GetEarned(earned);
    EXPECT_EQ(earned, (std::map<std::string, int64_t>{{"ArenaPointsCrown", 5}, {"Gold", 10}, {"exp", 3}}));
    SimpleReward medals;
    medals.Medals = medals.Damage = 4;
    // Medals and damage stand apart from the rest of a reward: they don't make it non-empty, Merge
    // doesn't carry the medals over, and Serialize writes neither.
    EXPECT_TRUE(medals.IsEmpty());
    sum.Merge(medals);
    EXPECT_EQ(sum.Medals, 0);
    base::JsonWriter writer;
    WriteObject(writer, [&] { medals.Serialize(writer); });
    EXPECT_EQ(writer.ToString(),
              R"({"gems":0,"exp":0,"gold":0,"stars":0,"rating":0,"crow":0,"chestKeys":0,"ny":0,"sv":0})");
}

TEST(ChestTest, ReadsWhatTheServerOpened) {
    const Chest chest = Read<Chest>(R"({"type":3,"gold":5,"heroes":[{"type":"Knight","count":2,"unlock":1}],
        "heroAbilityPowers":[{"type":"nobody","power":120,"gold":7}],"price":null})");
    EXPECT_TRUE(chest.heroes[0].shouldBeUnlocked);
    // An unknown hero name is accepted as Unknown instead of failing the chest.
    EXPECT_EQ(chest.abilityPowers[0].type, battle::HeroEnum::Unknown);
    // Counts the gold of the ability cards, 7, without the chest's own 5.
    EXPECT_EQ(chest.GetGoldFromAbilities(), 7);
    EXPECT_FALSE(chest.price);
    // A chest must have a type, and a hero in it needs more than his own type. Both cases throw
    // instead of using defaults.
    EXPECT_THROW(Read<Chest>("{}"), base::JsonError);
    EXPECT_THROW(Read<Chest>(R"({"type":0,"heroes":[{"type":"Knight"}]})"), base::JsonError);

    const auto info = [](const char* abilities) {
        return Read<ChestInfo>(
            (R"({"type":0,"heroes":3,"price":{"t":2,"v":10},"abilities":)" + std::string(abilities) + "}")
                .c_str());
    };
    // The chances add up to 60 + 40 = 100, which makes the chest guaranteed; 60 + 39.5 below falls
    // short.
    const ChestInfo certain = info(R"([{"chance":60,"quality":2},{"chance":40,"quality":3}])");
    EXPECT_TRUE(certain.IsStarChest() && certain.IsGuaranteed());
    // An index outside the list is moved to the nearest end, but an empty list has no end and
    // gives null.
    EXPECT_EQ(certain.GetAbility(99)->Chance, 40);
    EXPECT_EQ(certain.GetAbility(-3)->Chance, 60);
    EXPECT_FALSE(info(R"([{"chance":60,"quality":2},{"chance":39.5,"quality":3}])").IsGuaranteed());
    EXPECT_EQ(info("[]").GetAbility(0), nullptr);
}

TEST(EventRewardTest, IsTheFirstPrizeThatIsNamed) {
    using EventRewards::Reward;
    // Gold wins over gems in the first case. The count comes from the amount, the chest's value or
    // the ability's level. Chest type 7 is the result where the JSON names none, and a null level
    // counts as 0, whereas a missing level drops the reward.
    const std::tuple<const char*, const char*, int, int> cases[] = {
        {R"({"gold":10,"gems":5})", "Gold", 10, 7},
        {R"({"chest":{"type":12,"value":3}})", "Chest", 3, 12},
        {R"({"ability":{"level":35,"hero":"Knight"}})", "Card", 35, 7},
        {R"({"ability":{"level":null,"hero":"Knight","chest":8}})", "Card", 0, 8},
    };
    for (const auto& [json, name, count, chest] : cases) {
        const base::JsonDocument document(json);
        const auto reward = Reward::ParseReward(document.Root());
        ASSERT_TRUE(reward) << json;
        EXPECT_EQ(reward->Name(), name);
        EXPECT_EQ(reward->Count, count);
        EXPECT_EQ(static_cast<int>(reward->ChestType), chest);
    }
    // Starts with three rewards to tell the outcomes apart: a missing key leaves them alone, while
    // a key that exists replaces them. One of the seven entries is complete, so the size becomes 1
    // and not 4.
    std::vector<Reward> rewards(3);
    // Incomplete rewards are left out.
    const base::JsonDocument list(R"({"rewards":[{"rating":5},{"exp":1},{"gold":"5"},{"chest":{"type":1}},
        {"chest":7},{"ability":{"hero":"Knight"}},{"ability":{"level":5}}]})");
    Reward::ParseRewards(list.Root(), rewards, "prizes");
    EXPECT_EQ(rewards.size(), 3u);
    Reward::ParseRewards(list.Root(), rewards, "rewards");
    EXPECT_EQ(rewards.size(), 1u);
}

// Records the calls in one text, so that it shows their order as well as their number.
struct Listener : engine::Object {
    void First(int value) { heard += std::to_string(value); }
    void Second(int) { heard += "+"; }
    std::string heard;
};

TEST(ObservableTest, TellsEachObserverOnceWhileItLives) {
    Observable<int> observable;
    Listener kept;
    {
        // Ends before the first notification, which must then pass it by without a call.
        Listener gone;
        observable.AddObserver<&Listener::First>(&gone);
    }
    observable.AddObserver<&Listener::Second>(&kept);
    observable.AddObserver<&Listener::First>(&kept);
    // Adding the same method of the same object again has no effect: 7 gives "+7", with one plus
    // and in the order of the first additions.
    observable.AddObserver<&Listener::Second>(&kept);
    observable.NotifyObservers(7);
    EXPECT_EQ(kept.heard, "+7");
    // Removes one method and leaves the object's other one, so 8 adds no plus.
    observable.RemoveObserver<&Listener::Second>(&kept);
    observable.NotifyObservers(8);
    EXPECT_EQ(kept.heard, "+78");
}

TEST_F(AccountFixture, SharesTheCardsOfOthers) {
    Document(R"({"otherProfiles":[{"id":"2","name":"Old","banTime":1},{"id":"3","lastActionTime":-4}]})");
    // Held across the next document, to show that a known profile is updated in place and not
    // replaced by a new object.
    const auto card = Mine().sharedProfiles->GetProfileByID("2");
    Document(R"({"profile":{"id":"1"},"otherProfiles":[{"id":"2","name":"New"}]})");
    EXPECT_EQ(card->name, "New");
    EXPECT_FALSE(card->IsBan());
    // Profile "3" stays although the second document doesn't list it, and the player's own profile
    // isn't counted.
    EXPECT_EQ(Mine().sharedProfiles->ListProfiles().size(), 2u);

    const base::JsonDocument data(R"({"b":{"id":"2","name":"Given"}})");
    const auto find = [&](const char* id, std::initializer_list<std::string_view> keys) {
        return Profile::TryGetProfile(id, data.Root(), keys);
    };
    // The player's own id gives his own profile, whatever the keys hold. For others, a missing key
    // like "a" does no harm, and an id that is found nowhere gives null.
    EXPECT_EQ(find("1", {"b"}), Mine().profile);
    EXPECT_EQ(find("2", {"b"})->name, "Given");
    EXPECT_EQ(find("2", {"a", "b"}), card);
    EXPECT_EQ(find("9", {"a"}), nullptr);
}

}  // namespace
}  // namespace net
