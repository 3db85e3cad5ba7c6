/*
 * Checks the barrack window by the texts and places it shows after the profile has changed. The
 * fixture opens the scene before each test and keeps the window. Most tests then send JSON through
 * Update and read the result with See or from the card that GetItem finds. The cup test also calls
 * the window directly, because it depends on the order of those calls and the update.
 */
#include "meta/barrack/UIInventoryWindow.h"

#include <fmt/format.h>

#include "net/heroes/HeroManager.h"
#include "shell/SceneFixture.h"

namespace shell {
namespace {

using battle::HeroEnum;

struct BarrackTest : SceneFixture {
    BarrackTest() {
        Open("barrack");
        barrack = meta::UIInventoryWindow::Instance;
    }

    std::string SeeCard(HeroEnum kind) const {
        // This hero only serves as a key for GetItem, so it has a type but no id. Each text adds a
        // space after it, even an empty one.
        battle::Hero hero("");
        hero.heroType = kind;
        std::string seen;
        for (const auto* text : barrack->GetItem(hero)->GetSceneObject().FindComponentsBelow<engine::Text>())
            seen += text->GetText() + " ";
        return seen;
    }

    engine::Ref<meta::UIInventoryWindow> barrack;
};

TEST_F(BarrackTest, ACardFollowsWhoComesAndGoes) {
    EXPECT_EQ(SeeCard(HeroEnum::BrakkaKnight), " Coming soon ");
    Update(R"({"profile":{"heroes":[{"id":"BrakkaKnight","agent":"BrakkaKnight","level":1,"exp":3}]}})");
    // Levels count from 0 in the data, so level 1 is shown as 2.
    EXPECT_EQ(SeeCard(HeroEnum::BrakkaKnight), "100% 2 3/8 ");
    // A list in heroesForce also takes away the heroes it doesn't name, here BrakkaKnight.
    Update(R"({"profile":{"heroesForce":[{"id":"Knight","agent":"Knight","level":1}]}})");
    EXPECT_EQ(SeeCard(HeroEnum::BrakkaKnight), " Coming soon ");
}

TEST_F(BarrackTest, TheOwnHeroesComeFirst) {
    const auto getPlace = [this](HeroEnum kind) {
        battle::Hero hero("");
        hero.heroType = kind;
        return barrack->GetItem(hero)->GetSceneObject().GetParent()->GetSiblingIndex();
    };
    Update(R"({"profile":{"heroes":[{"id":"ElfArcher","agent":"ElfArcher","level":1,"exp":50},
        {"id":"Knight","level":2,"exp":0},{"id":"Archer","level":2,"exp":0},{"id":"Healer","level":2,"exp":0},
        {"id":"Axeman","agent":"Axeman","level":-1,"locked":{"quest":"40"}}]}})");
    EXPECT_EQ(getPlace(HeroEnum::Knight), 0u);
    const HeroEnum order[] = {HeroEnum::Archer, HeroEnum::ElfArcher, HeroEnum::Rogue, HeroEnum::Axeman,
                              HeroEnum::DarkKnight};
    for (size_t i = 1; i < std::size(order); i++)
        EXPECT_LT(getPlace(order[i - 1]), getPlace(order[i])) << "place " << i;
    // Not all heroes fit into the view now, so the one who can be upgraded is moved to the top.
    std::string more;
    // Five kinds of two peoples make ten more heroes, all with exp 0, while ElfArcher keeps his
    // 50. Each entry ends with a comma, even the last, so the parser has to accept that.
    for (const char* kind : {"Knight", "Rogue", "Healer", "Archer", "Axeman"})
        for (const char* people : {"Brakka", "Dark"})
            more += fmt::format(R"({{"id":"{0}{1}","agent":"{0}{1}","level":1,"exp":0}},)", people, kind);
    Update(R"({"profile":{"heroes":[)" + more + "]}}");
    EXPECT_LT(getPlace(HeroEnum::ElfArcher), getPlace(HeroEnum::Knight));
}

TEST_F(BarrackTest, ACupThatIsOnItsWayKeepsTheRowAsItIs) {
    const auto isCounted = [this] { return See("Cup2") == "58%\n"; };
    EXPECT_TRUE(isCounted());
    // This has to come before the update that completes CUP2. The row then holds back the text of
    // Cup3 until the animation has ended.
    barrack->PrepareShowNewCup(net::CupNameEnum::CUP2);
    Update(
        R"({"profile":{"cups":[{"name":"CUP2","done":true,"active":false,"count":1},{"name":"CUP3","active":true}]}})");
    EXPECT_EQ(See("Cup2") + See("Cup3"), "");
    barrack->ShowNewCup(net::CupNameEnum::CUP2);
    Wait(0.3f);
    EXPECT_EQ(See("Cup3"), "");
    // Opening another tab ends the animation of the new cup.
    barrack->SetActive(false);
    barrack->SetActive(true);
    EXPECT_EQ(See("Cup3"), "0%\n");
}

TEST_F(BarrackTest, TellsHowMuchCheaperLevelsAreForAWhile) {
    EXPECT_EQ(See("Cards/Discount"), "");
    Open("discounts");
    EXPECT_TRUE(See("Cards/Discount").starts_with("Upgrades 30% cheaper\n")) << See("Cards/Discount");
    EXPECT_EQ(See("Row/Barrack/Discount"), "%\n");
    Update(R"({"heroUpgradeDiscountTime":null,"profile":{"talents":{"discountTime":null}}})");
    EXPECT_EQ(See("Cards/Discount") + See("Row/Barrack/Discount") + See("Row/Talents/Discount"), "");
}

}  // namespace
}  // namespace shell
