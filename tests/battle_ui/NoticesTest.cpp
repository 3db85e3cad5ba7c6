/*
 * Checks the notices that pop up during a battle, and the texts that they and other hints need.
 * Notices are made in two steps: a CreateData method fills in text, picture and duration, then the
 * manager turns that data into a cell at one of its positions. The tests follow these cells by
 * count, name and time left. The last two go through lists of boosters, talents, states and terms,
 * so a missing picture or translation is reported by name.
 */
#include "battle_ui/DisplayTest.h"
#include "battle_ui/notices/ManagerGameEventNotification.h"
#include "ui/controls/FlowTooltip.h"

namespace battle_ui {
namespace {

using battle::GlobalAbilityEnum;
using battle::HeroEnum;

struct NoticesTest : DisplayTest {
    void Push(const GameNotificationData& data) {
        notices.CreateItemAndPush(data);
        // Layouts are updated in the next frame.
        engine.Step(0);
    }

    ManagerGameEventNotification& notices =
        Open<ManagerGameEventNotification>("GameEventNotification/ManagerGameEventNotification");
};

// The notice at the right is active after 1.3 seconds of running time, inactive after 1.6 and gone
// after 2.4. The one at the left was given 3 seconds and is still active then. The 5 paused
// seconds count for neither.
TEST_F(NoticesTest, StayAsLongAsTheyHaveToAndNotWhileTheBattleWaits) {
    Push(notices.CreateDataAbility(TypePosition::RightTop, "Knight", 115));
    Push(notices.CreateDataGlobalAbility(TypePosition::LeftTop, GlobalAbilityEnum::Shield, 3));
    Wait(1.3f);
    EXPECT_EQ(notices.GetActiveCount(), 2);
    Pause(true);
    Wait(5);
    EXPECT_EQ(notices.GetActiveCount(), 2);
    Pause(false);
    Wait(0.3f);
    // A notice stops being active before it is removed, so for a while the two counts differ.
    EXPECT_EQ(notices.GetActiveCount(TypePosition::RightTop), 0);
    EXPECT_EQ(notices.GetCount(TypePosition::RightTop), 1);
    Wait(0.8f);
    EXPECT_EQ(notices.GetCount(TypePosition::RightTop), 0);
    EXPECT_EQ(notices.GetActiveCount(TypePosition::LeftTop), 1);
    // The end of the game makes the remaining notice inactive at once, before its time is up.
    hub->GameComplete();
    EXPECT_EQ(notices.GetActiveCount(), 0);
}

// A second notice for Shield at the same position must not add another cell, while Damage gets its
// own, so three pushes lead to two notices.
TEST_F(NoticesTest, ABoosterHasOneNoticeAndAHeroIsFoundByName) {
    Push(notices.CreateDataGlobalAbility(TypePosition::RightTop, GlobalAbilityEnum::Shield, 3));
    Push(notices.CreateDataGlobalAbility(TypePosition::RightTop, GlobalAbilityEnum::Shield, 9));
    Push(notices.CreateDataGlobalAbility(TypePosition::RightTop, GlobalAbilityEnum::Damage, 9));
    EXPECT_EQ(notices.GetCount(TypePosition::RightTop), 2);

    Push(notices.CreateDataStateHero(TypePosition::RightBottom, HeroEnum::Fire_Mage, 5, "COOLDOWN"));
    Cell* const cell = notices.GetFirstActiveCell("Fire_Mage");
    ASSERT_NE(cell, nullptr);
    Wait(4);
    // 5 seconds less the 4 that have passed leave 1; the tolerance allows for the length of
    // frames.
    EXPECT_NEAR(cell->GetItem()->GetTimeLeft(), 1, 0.05f);
    // Only about a second was left, so the cell can be active after 5 more only if the update has
    // renewed its time.
    cell->UpdateCell(
        notices.CreateDataStateHero(TypePosition::RightBottom, HeroEnum::Fire_Mage, 8, "STUNNED"));
    Wait(5);
    EXPECT_TRUE(cell->IsActive());
    // Completing the cell takes effect at once: it can no longer be found by the hero's name.
    cell->Complete();
    EXPECT_EQ(notices.GetFirstActiveCell("Fire_Mage"), nullptr);
}

TEST_F(NoticesTest, EverythingHasItsTermAndPicture) {
    std::vector<GameNotificationData> all;
    // None is an entry of the enumeration but not a booster, so it has no notice.
    for (const auto& [booster, name] : base::EnumEntries<GlobalAbilityEnum>)
        if (booster != GlobalAbilityEnum::None)
            all.push_back(notices.CreateDataGlobalAbility(TypePosition::RightTop, booster, 1));
    for (const auto talent :
         {battle::TalentsEnum::FreeAbilityChanceTalent, battle::TalentsEnum::HealthRecoveryTalent})
        all.push_back(notices.CreateDataTalents(TypePosition::LeftTop, talent, 3));
    for (const char* state : {"COOLDOWN", "STUNNED"})
        all.push_back(notices.CreateDataStateHero(TypePosition::LeftBottom, HeroEnum::Knight, 1, state));
    for (const GameNotificationData& data : all) {
        // Keys of terms contain a slash, as in "HINTS/COOLDOWN", so a slash in the text means that
        // a key was shown instead of its translation.
        EXPECT_EQ(data.Text.find('/'), std::string::npos) << data.Text;
        EXPECT_TRUE(data.Sprite) << data.Text;
        EXPECT_NE(notices.CreateItem(data), nullptr) << data.Text;
    }
}

// A hint without a translation isn't shown at all, so the button that opens it would seem dead.
TEST_F(NoticesTest, EverythingThatBattlesSayIsTranslated) {
    std::vector<std::string> terms{"BOSS_ATTACK",
                                   "DANGER",
                                   "ARENA/FIGHT",
                                   "BEGIN_CAMPAIGN",
                                   "BEGIN_BONUS",
                                   "QUEST_TITLE",
                                   "X3_BUY",
                                   "X3_ACTIVATE",
                                   "BOOSTERS_HINTS/Start_Hint",
                                   "BOOSTERS_HINTS/Not_Ready",
                                   "HINTS/COOLDOWN",
                                   "HINTS/STUNNED",
                                   "HINTS/BOOSTER_DISTANCE",
                                   "HINTS/STARS_3_REQIREMENTS",
                                   "TALENTS/PassiveResurrectionChance_Cap",
                                   "TALENTS/PassiveFreeAbilityChance_Cap"};
    // These keys are taken from the tooltip's own constants, so the list follows if one of them
    // changes.
    for (const char* hint : {ui::FlowTooltip::NO_MANA_CLICK_HINT, ui::FlowTooltip::COOLDOWN_CLICK_HINT,
                             ui::FlowTooltip::STUNNED_CLICK_HINT, ui::FlowTooltip::SPEED_BUTTON_LOCK})
        terms.emplace_back(hint);
    // Adds two terms for each entry, such as "EFFECT/Shield" and "BOOSTERS_HINTS/Shield". Unlike
    // the test above, this loop doesn't skip None.
    for (const auto& [booster, name] : base::EnumEntries<GlobalAbilityEnum>)
        for (const char* kind : {"EFFECT/", "BOOSTERS_HINTS/"}) terms.push_back(kind + std::string(name));
    for (const char* language : {"en", "ru"}) {
        // Stops the test if the language can't be set, because the checks below would then say
        // nothing about it. The language stays changed afterwards, and the fixture's constructor
        // sets English again for the next test.
        ASSERT_TRUE(foundation::Terms::SetLanguage(language));
        for (const std::string& term : terms)
            EXPECT_TRUE(engine.localization.Translate(term)) << term << " in " << language;
    }
}

}  // namespace
}  // namespace battle_ui
