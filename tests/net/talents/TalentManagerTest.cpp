/*
 * Checks the talents' prices, their updates in place and the order of events when a point is
 * bought. Profile updates are partial, so each one builds on the state left by those before it.
 * Commands go through the fixture's Check, which compares the request and the string of events
 * written to done. The upgrade callback runs before the list changes, which lets a screen compare
 * the old and the new talent.
 */
#include "net/talents/TalentManager.h"

#include <fmt/format.h>

#include "base/json/JsonDocument.h"
#include "net/CommandFixture.h"

namespace net {
namespace {

struct TalentManagerTest : CommandFixture {
    void Update(const std::string& members) {
        const base::JsonDocument document("{\"talents\":{" + members + "}}");
        Account::Instance->UpdateProfile(document.Root());
    }
    // Writes the price to pay, then the full price it was reduced from, with "-" for a missing
    // one.
    std::string Prices() const {
        const auto write = [](const std::optional<foundation::PriceInfo>& price) {
            return price ? std::to_string(price->Value) : "-";
        };
        return write(talents.NextPrice) + " " + write(talents.DiscountPrice);
    }

    TalentManager& talents = *Account::Instance->talentManager;
};

constexpr const char* health =
    R"({"id":"HeroesHealth","current":1,"required":3,"quality":0,"info":{"value":30,"max":780,"delta":30}})";

TEST_F(TalentManagerTest, TakesDiscountsOffThePrice) {
    EXPECT_FALSE(talents.IsOpened());
    Update(R"("discount":0.5,"discountTime":1800000000000,"nextPrice":{"t":0,"v":25})");
    // The empty list counts as complete, and the discount isn't applied to the price either.
    EXPECT_TRUE(talents.IsMaxLevel) << "there is nothing to buy yet";
    EXPECT_EQ(Prices(), "25 -");
    // The second entry has no id and is dropped, which is why one talent is counted below.
    const std::string list = std::string(R"("talentsArray":[)") + health + R"(,{"current":1}])";
    // Half of 25 is 12.5 and gives 12, while half of 27 is 13.5 and gives 14, so halves go to the
    // even number. A new discount without a price leaves the old result, and a null discountTime
    // brings back the full price.
    const struct {
        std::string members;
        const char* prices;
    } cases[] = {
        {list + R"(,"discountTime":1800000000000,"nextPrice":{"t":0,"v":25})", "12 25"},
        {R"("nextPrice":{"t":0,"v":27})", "14 27"},
        {R"("discount":1,"hasAdReset":true)", "14 27"},
        {R"("nextPrice":null)", "- -"},
        {R"("discountTime":null,"nextPrice":{"t":1,"v":25})", "25 -"},
    };
    for (const auto& [members, prices] : cases) {
        Update(members);
        EXPECT_EQ(Prices(), prices) << members;
    }
    EXPECT_EQ(talents.Talents().size(), 1u);
    // Screens keep a pointer to the talent, so updates have to change the same object.
    const auto talent = talents.GetTalent("HeroesHealth");
    Update(
        R"("talentsArray":[{"id":"HeroesHealth","current":8,"required":8,"quality":4,"trt":1800000000000}])");
    EXPECT_TRUE(talent->IsMaxLevel() && talent->HasActiveTime() && talents.IsMaxLevel);
    // The entry doesn't mention trt, so the time set before stays; null in the next update ends
    // it.
    Update(R"("talentsArray":[{"id":"HeroesHealth","lockLevel":1}])");
    EXPECT_TRUE(talent->HasActiveTime() && talent->IsLocked());
    Update(R"("talentsArray":[{"id":"HeroesHealth","trt":null}])");
    EXPECT_FALSE(talent->HasActiveTime());
}

TEST_F(TalentManagerTest, TellsOfAPointBeforeTheListHasIt) {
    Update(std::string(R"("talentsArray":[)") + health + "]");
    // A null after means that the upgrade was refused. A null before means that the player didn't
    // have the talent, written as -1.
    const TalentManager::Upgraded tell(nullptr, [this](const std::shared_ptr<Talent>& before,
                                                       const std::shared_ptr<Talent>& after, int32_t power) {
        if (!after) return void(done += "C-");
        done += fmt::format("C{}>{}+{}({})", before ? before->Current() : -1, after->Current(), power,
                            talents.Talents()[0]->Current());
    });
    const std::string request = R"({"cmd":"UpgradeTalent"})";
    // The number in brackets is read from the list during the callback: it is still 1 while the
    // talent rises to 2, and shows 2 at the next upgrade. Without deltaPower the callback gets
    // 100.
    const Case cases[] = {
        {[&] { talents.UpgradeTalent(tell); }, request,
         R"({"talent":{"id":"HeroesHealth","current":2},"deltaPower":10,"profile":{"gold":6}})",
         "C1>2+10(1)PE"},
        {[&] { talents.UpgradeTalent(tell); }, request, R"({"talent":{"id":"New","current":1}})",
         "C-1>1+100(2)E"},
        {[&] { talents.UpgradeTalent(tell); }, request, refusal, "C-E"},
        {[&] { talents.ResetPrice(); }, R"({"cmd":"ResetPrice"})", profile, "PE"},
    };
    for (const Case& test : cases) Check(test);
    // The refused upgrade added nothing, so the list holds the first talent and "New".
    EXPECT_EQ(talents.Talents().size(), 2u);
}

}  // namespace
}  // namespace net
