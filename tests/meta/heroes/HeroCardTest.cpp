/*
 * Drives the hero card through upgrades, unlocks, skin previews and updates that arrive while
 * another screen covers it. The tests tap buttons by path, let time pass with Wait, and then read
 * texts, sent requests and the number of figures. That number matters because a change of skin
 * shows two figures for a while and must end with one. Other tests measure what remains after
 * cards are closed, play the teaser battles, and check the texts of spells and the paths of skins.
 */
#include <fmt/format.h>
#include <malloc.h>

#include <regex>

#include "base/text/EnumNames.h"
#include "battle/playing/BattlePlay.h"
#include "engine/scene/ComponentLists.h"
#include "meta/heroes/AbilityFormatter.h"
#include "meta/heroes/HeroSkins.h"
#include "meta/heroes/HeroView3D.h"
#include "meta/heroes/Teasers.h"
#include "meta/heroes/UIShowRoom.h"
#include "meta/heroes/UIUpgradeControl.h"
#include "meta/rewards/UIChestsControl.h"
#include "net/heroes/HeroManager.h"
#include "net/requests/ProfileRequests.h"
#include "shell/SceneFixture.h"
#include "ui/controls/FlowTooltipBase.h"

namespace meta {
namespace {

struct HeroCardTest : SceneFixture {
    // The result of the lookup is dereferenced at once, so the hero must be in the loaded profile.
    battle::Hero& Hero(battle::HeroEnum type) const {
        return *net::Account::Instance->heroManager->GetHeroByType(type);
    }
    // The heights of the hero's figures. While one skin replaces another, there are two figures.
    std::vector<float> FindHeights() const {
        std::vector<float> heights;
        // Only the last scene is searched, at any depth below its roots.
        for (const auto& root : engine.scenes.GetLast().GetRoots())
            for (const auto* look : root->FindComponentsBelow<StoreSkinResourseHelper>())
                heights.push_back(look->GetFigure().GetTransform().GetPosition().y);
        return heights;
    }
    int32_t CountFigures() const { return static_cast<int32_t>(FindHeights().size()); }
    // Samples the heights for six seconds, in 60 steps of 0.1. Each figure has to stay within the
    // leap of the first one, which fails if two figures leap at different moments. The whole range
    // has to exceed the leap, which fails if the hero merely idles. A figure must exist from the
    // start, since at(0) throws for an empty list.
    void ExpectOneLeap() {
        constexpr float leap = 0.3f;  // the idle animation moves a figure by less
        float lowest = FindHeights().at(0), highest = lowest;
        for (int i = 0; i < 60; i++) {
            Wait(0.1f);
            for (const float height : FindHeights()) {
                EXPECT_NEAR(height, FindHeights().at(0), leap);
                lowest = std::min(lowest, height);
                highest = std::max(highest, height);
            }
        }
        EXPECT_GT(highest - lowest, leap);
    }
    // A battle deactivates all screens, and activates them afterwards.
    void FightMeanwhile() {
        // The object is looked up once, while it is active, and the same reference is used to
        // activate it again.
        engine::SceneObject& card = Find<UIUpgradeControl>().GetSceneObject();
        card.SetActive(false);
        Wait(1);
        card.SetActive(true);
        Wait(1);
    }
};

TEST_F(HeroCardTest, GrowsWithOneTouch) {
    Open("hero-card");
    EXPECT_EQ(See("Upgrade/Price"), "<sprite name=Gold>600\n");
    // The second number is the gain of the next upgrade: 756 + 113 = 869, the power expected after
    // it.
    EXPECT_EQ(See("Power/Row"), "756\n+113\n");
    Do("touch Upgrade");
    // This tap comes while the first upgrade is running and must not send a second command.
    Do("touch Upgrade");
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"UpgradeHero\",\"id\":\"Knight\"}\n");
    Wait(1.7f);
    EXPECT_EQ(See("Card/Level"), "5\n");
    // The old look dissolves over the new one.
    Wait(1.2f);
    // 1.7 + 1.2 = 2.9 seconds after the touch both looks are visible. Two seconds later only the
    // new one is left.
    EXPECT_EQ(CountFigures(), 2);
    Wait(2);
    EXPECT_EQ(CountFigures(), 1);
    EXPECT_EQ(See("Power/Row"), "869\n+131\n");
    EXPECT_EQ(See("Progress/Bar"), "9/34\n");
}

TEST_F(HeroCardTest, GrowsOnceForTheGoldThatWasBought) {
    Open("hero-card");
    net::CurrencyController& gold = net::Account::Instance->goldController;
    // Without gold the first tap can't pay for the upgrade.
    Update(R"({ "profile": { "gold": 0 } })");
    Do("touch Upgrade");
    Wait(1);
    Update(R"({ "profile": { "gold": 5000 } })");
    gold.Reserv(5000);  // this gold is still flying to the counter
    Wait(0.5f);
    Do("touch Upgrade");
    Wait(0.5f);
    gold.Return(5000);
    Wait(0.5f);
    // Two taps, the arrival of the gold and its return to the counter may together cause one
    // request only.
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"UpgradeHero\",\"id\":\"Knight\"}\n");
}

TEST_F(HeroCardTest, ALookToComeIsShownForAWhile) {
    Open("hero-card");
    HeroView3D& view = Find<HeroView3D>();
    EXPECT_EQ(view.CurrentSkinIndex(), 2);
    // The view starts at skin 2, so three taps lead to 3 and 4 and then around to 0.
    for (const int32_t index : {3, 4, 0}) {
        Do("touch Next");
        EXPECT_EQ(view.CurrentSkinIndex(), index);
    }
    // No tap ends the preview. It runs out by itself, and the figure of the previewed skin has to
    // go with it.
    Wait(5.5f);
    EXPECT_EQ(view.CurrentSkinIndex(), 2);
    EXPECT_EQ(CountFigures(), 1);
    // Future skins can also be previewed if the hero isn't free yet.
    Open("hero-held");
    Do("touch Next");
    Wait(0.5f);
    EXPECT_EQ(See("Card/Demo"), "This look comes at level 2\n");
}

// The old look dissolves while the hero leaps for joy. Both figures have to leap together.
TEST_F(HeroCardTest, WhoIsFreedIsSeenOnce) {
    Open("hero-free");
    Do("touch Free");
    ExpectOneLeap();
}

TEST_F(HeroCardTest, WhoGrowsAgainIsSeenOnce) {
    Open("hero-card");
    Do("touch Upgrade");
    Wait(2.5f);
    // The second upgrade has to begin while the old look dissolves. With a single figure the rest
    // would prove nothing, so the test stops here in that case.
    ASSERT_EQ(CountFigures(), 2);
    Find<HeroView3D>().Upgrade();
    ExpectOneLeap();
}

TEST_F(HeroCardTest, OnlyTheFirstKindsGetNewLooks) {
    // Renames the hero throughout the text of the scene, so the same card opens for another kind
    // of hero.
    Open("hero-card", [](const std::string& text) {
        return std::regex_replace(text, std::regex("Knight"), "BrakkaKnight");
    });
    Do("touch Upgrade");
    Wait(3);
    EXPECT_EQ(See("Card/Level"), "5\n");
    // The Knight has two figures 2.9 seconds after the touch. Here nothing dissolves at about the
    // same time, as the look stays the same.
    EXPECT_EQ(CountFigures(), 1);
}

TEST_F(HeroCardTest, ATrialEndsWhatIsShown) {
    Open("hero-card");
    const std::string usual = See("Card/Upgrade");
    Do("touch Next");
    Wait(1);
    EXPECT_NE(See("Card/Upgrade"), usual);
    // The card is deactivated one second into the preview, long before it would run out by itself.
    FightMeanwhile();
    EXPECT_EQ(See("Card/Upgrade"), usual);

    Do("touch Upgrade");
    Wait(0.5f);
    FightMeanwhile();
    // The upgrade was interrupted after half a second, yet the card has to show its final state:
    // 756 + 113 = 869, and one figure.
    EXPECT_EQ(See("Power/Row"), "869\n+131\n");
    EXPECT_EQ(CountFigures(), 1);

    Open("hero-free");
    Do("touch Free");
    Wait(1);
    FightMeanwhile();
    EXPECT_EQ(See("Progress/Bar"), "0/5\n");
}

// The plus button of this screen opens the chest shop, so cards may arrive while the shop covers the screen.
TEST_F(HeroCardTest, KnowsWhatCameWhileSomethingLayOverIt) {
    // Covers the card with the chest shop, delivers the given hero in a profile update, and
    // uncovers the card. This takes two seconds, which count towards a running preview or upgrade.
    const auto bring = [&](const char* hero) {
        UIChestsControl::OpenWindow();
        Wait(1);
        // Doubled braces stand for single ones in a format string, so only the pair inside the
        // square brackets is replaced by the hero.
        Update(fmt::format(R"({{"profile":{{"heroes":[{}]}}}})", hero));
        Find<UIChestsControl>().Hide();
        Wait(1);
    };
    Open("hero-card");
    bring(R"({"id":"Knight","exp":5,"abilityPower":160})");
    EXPECT_EQ(See("Progress/Bar"), "5/22\n");
    EXPECT_EQ(See("Spell/View/Power"), "160%\n");
    // Cards that arrive during a skin preview are shown when it ends.
    Do("touch Next");
    bring(R"({"id":"Knight","exp":30})");
    // With the two seconds spent in bring, six have passed since the tap, enough for the preview
    // to end.
    Wait(4);
    EXPECT_EQ(See("Upgrade/Price"), "<sprite name=Gold>600\n");
    // Cards that arrive during an upgrade are shown immediately.
    Do("touch Upgrade");
    bring(R"({"id":"Knight","exp":12})");
    EXPECT_EQ(See("Power/Row"), "869\n+131\n");
    EXPECT_EQ(See("Progress/Bar"), "12/34\n");
    Wait(3);
    EXPECT_EQ(CountFigures(), 1);
}

// While the server hasn't replied, the player may close the card and open it again.
TEST_F(HeroCardTest, ShowsTheAnswerToWhatAnEarlierOneAsked) {
    Open("hero-card");
    const auto& heroes = net::Account::Instance->heroManager;
    // The request is sent directly and no button is tapped, so the card can learn of the upgrade
    // only from the reply.
    net::ServerRequest::UpgradeHero(heroes->GetHeroByType(battle::HeroEnum::Knight), {}, 0, 0, {});
    Wait(4);
    EXPECT_EQ(See("Card/Level"), "5\n");
    EXPECT_EQ(See("Progress/Bar"), "9/34\n");
    EXPECT_EQ(Find<HeroView3D>().CurrentSkinIndex(), 3);
    Open("hero-free");
    net::ServerRequest::UnlockHero(heroes->GetHeroByType(battle::HeroEnum::Archer), {}, {});
    Wait(0.1f);
    // The hero was already requested by the call above, so this tap comes when the unlocking is
    // under way or done.
    Do("touch Free");
    Wait(0.1f);
    EXPECT_EQ(See("Card/Unlock"), "");
}

TEST_F(HeroCardTest, KnowsThatItsHeroCameOutOfAChest) {
    // Frees the hero by an update while the shop covers the card. There is no wait after hiding
    // the shop, so the caller decides how soon to look at the card.
    const auto freeMeanwhile = [&] {
        UIChestsControl::OpenWindow();
        Wait(0.5f);
        Update(R"({"profile":{"heroes":[{"id":"Archer","level":0,"exp":1,"locked":{}}]}})");
        Find<UIChestsControl>().Hide();
    };
    Open("hero-held");
    EXPECT_NE(See("Card/Waits"), "");
    freeMeanwhile();
    Wait(1);
    // The joined text is empty only if both parts are: the hero neither waits nor can be unlocked.
    EXPECT_EQ(See("Card/Waits") + See("Card/Unlock"), "");
    EXPECT_EQ(See("Progress/Bar"), "1/2\n");
    EXPECT_EQ(CountFigures(), 1);
    // If the player has already tapped the button that frees the hero, its animation continues.
    Open("hero-free");
    Do("touch Free");
    freeMeanwhile();
    Wait(0.1f);
    // The update has already freed the hero, but the text of the unlocking stays until the
    // animation is over. Then the card shows the one card from the update, 1/2.
    EXPECT_NE(See("Card/Unlock"), "");
    Wait(5);
    EXPECT_EQ(See("Progress/Bar"), "1/2\n");
}

TEST_F(HeroCardTest, TheShowRoomKnowsWhatCameOverIt) {
    Open("hero-card", [](const std::string& text) {
        const std::string card = R"("HeroCard": { "hero": "Knight" })";
        std::string changed = text;
        // Puts the show room in the place of the card. The entry must occur in the scene in
        // exactly this spelling, because replace throws if find returns npos.
        return changed.replace(text.find(card), card.size(), R"("children": { "Room": "Barrack/ShowRoom" })");
    });
    Find<UIShowRoom>().Initialize();
    EXPECT_EQ(See("Room/Panel/Upgrade"), "<sprite name=Gold>600\n");
    UIChestsControl::OpenWindow();
    Wait(1);
    Update(R"({"profile":{"heroes":[{"id":"Knight","exp":5}]}})");
    // The shop is still open here, so the panel has to follow the update without being uncovered
    // first.
    EXPECT_EQ(See("Room/Panel/Progress"), "5/22\n");
}

TEST_F(HeroCardTest, WhoIsHeldIsFreedAtHisTower) {
    Open("hero-held");
    Do("touch Forward");
    // For a hero who is still held, the button sends no request. Only Free does, in the scene
    // where the hero can be unlocked.
    EXPECT_EQ(TakeSent(), "");
    Open("hero-free");
    Do("touch Free");
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"UnlockHero\",\"id\":\"Archer\"}\n");
    Wait(5);
    EXPECT_FALSE(Hero(battle::HeroEnum::Archer).IsLocked());
    EXPECT_EQ(See("Progress/Bar"), "0/2\n");
}

TEST_F(HeroCardTest, TellsWhereWhoIsHeldWaits) {
    Open("hero-held");
    EXPECT_EQ(See("Card/Waits"), "Win tower 39 first\n");
    Update(R"({"profile":{"heroes":[{"id":"Archer","locked":{"challenge":"3"}}]}})");
    UIUpgradeControl::Open(net::Account::Instance->heroManager->GetHeroByType(battle::HeroEnum::Archer),
                           true);
    Wait(0.5f);
    EXPECT_EQ(See("Card/Waits"), "Waits at challenge 3\n");
}

TEST_F(HeroCardTest, NothingIsLeftOfIt) {
    // The player closes the card just before the new skin appears, or afterwards.
    for (const float moment : {1.9f, 3.0f}) {
        SCOPED_TRACE(moment);
        Open("hero-card");
        Do("touch Upgrade");
        Wait(moment);
        Do("touch Close");
        Wait(0.5f);
        EXPECT_TRUE(engine.components.Find<ui::FlowTooltipLayer>().empty());
        EXPECT_EQ(CountFigures(), 0);
        for (const auto& root : engine.scenes.GetLast().GetRoots()) EXPECT_NE(root->name, "Stage");
    }
}

TEST_F(HeroCardTest, WhoHasSeenAllHeroesTakesNoMoreMemory) {
    struct Left {
        size_t objects;
        double megabytes;
    };
    Open("hero-card");
    Do("touch Close");
    // Opens the card of each hero, goes through five looks and closes it, as many times as asked,
    // then counts what is left. The first call sets the measure, so whatever is loaded once and
    // kept doesn't count as growth in the nine rounds of the second.
    const auto lookThrough = [&](int times) -> Left {
        for (int i = 0; i < times; i++) {
            for (const auto& hero : net::Account::Instance->heroManager->Heroes) {
                UIUpgradeControl::Open(hero, false);
                Wait(0.4f);
                for (int look = 0; look < 5; look++) Do("touch Next");
                Do("touch Close");
                Wait(0.5f);
            }
        }
        Wait(2);
        // Inactive objects are counted too, so a card that was merely hidden would be noticed. The
        // allocator reports bytes in use, and dividing by 1 << 20 turns them into megabytes.
        return {engine.components.Find<engine::Transform>(engine::Loaded::InactiveToo).size(),
                static_cast<double>(mallinfo2().uordblks) / (1 << 20)};
    };
    const Left early = lookThrough(1);
    const Left late = lookThrough(9);
    EXPECT_EQ(late.objects, early.objects);
    // Memory may vary a little, unlike the number of objects, which has to be equal.
    EXPECT_LT(late.megabytes, early.megabytes + 5);
}

TEST_F(HeroCardTest, WhoShowsHisSpellCantLose) {
    using enum battle::HeroEnum;
    Open("hero-card");
    for (const battle::HeroEnum hero :
         {Knight, Axeman, Rogue, Fire_Mage, Arbalester, Archer, Frost_Mage, Healer, BrakkaKnight,
          BrakkaAxeman, DarkRogue, ElfArcher, ElfHealer}) {
        SCOPED_TRACE(base::EnumName(hero));
        // Each battle is played twice, without any input and then automatically. Both must be won,
        // and spells may be cast only in the second.
        for (const bool isCasting : {false, true}) {
            const auto record = std::make_shared<battle::ReplayInfo>();
            record->questInfo = Teasers::ReadLevel(hero);
            record->questType = record->questInfo->questType;
            record->heroesConfigs = record->questInfo->debugHeroes;
            EXPECT_EQ(record->heroesConfigs[0]->HeroType(), hero);
            battle::BattlePlay play(record, {.inputs = {}, .isAutomatic = isCasting});
            play.Begin();
            // Step does the work and returns false at the end of the battle, so the loop needs no
            // body.
            while (play.Step()) {
            }
            EXPECT_EQ(play.GetOutcome(), battle::BattlePlay::Outcome::Won) << isCasting;
            EXPECT_EQ(play.Game().CurrentFrame->statistics.spellCastCount > 0, isCasting);
        }
    }
}

TEST_F(HeroCardTest, FillsInTheNumbersOfASpell) {
    Open("hero-card");
    const auto describe = [](const char* kind, bool isDisable) {
        const battle::EntityConfig config(kind, 0, kind, 100);
        return AbilityFormatter::FormatAbilityDescription(config, "{damage} {heal_points}", isDisable);
    };
    // A placeholder is replaced only if the spell has such a number. The Knight has damage but no
    // healing, so {heal_points} stays as it is.
    EXPECT_EQ(describe("Knight", true), "<color=#ffeb04ff>60</color> {heal_points}");
    EXPECT_EQ(describe("ElfHealer", true), "{damage} <color=#ffeb04ff>700</color>");
    EXPECT_EQ(describe("Santa", true), "{damage} {heal_points}");
    EXPECT_NE(describe("Knight", false), describe("Knight", true));
}

TEST_F(HeroCardTest, LooksChangeWithLevels) {
    // The first pair names its type, from which the type of the whole list is deduced. The braces
    // after it depend on that.
    for (const auto& [index, level] : {std::pair(1, 1), {2, 2}, {3, 4}, {4, 9}, {5, 0}})
        EXPECT_EQ(HeroSkins::GetLevelBySkinIndex(index), level);
    EXPECT_EQ(HeroSkins::GetCharacterBaseSkinPath("Knight", "Skins/", 3), "Skins/Knight_3");
    // Index 5 has level 0 above, and its path leads to the default skin instead of Knight_5.
    EXPECT_EQ(HeroSkins::GetCharacterBaseSkinPath("Knight", "Skins/", 5), "Skins/Default_0");
}

}  // namespace
}  // namespace meta
