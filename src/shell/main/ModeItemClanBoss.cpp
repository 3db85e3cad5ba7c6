/*
 * Fills the card from the account's clan boss event, which may be null. A refresh runs the base
 * class first, which calls ToggleModes to choose the objects by clan membership, and then hands
 * the same event to the three Show methods. These go by its state: the health bar belongs to an
 * active boss, the timer to the other states.
 */
#include "shell/main/ModeItemClanBoss.h"

#include <fmt/format.h>

#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "net/account/Account.h"
#include "net/account/Activities.h"
#include "net/events/ClanBossEvent.h"
#include "ui/controls/NameValidators.h"
#include "widgets/LevelLock.h"

using net::Activities, net::ClanBossEvent;
using State = ClanBossEvent::EventState;

namespace shell {

ENGINE_TYPE(ModeItemClanBoss);

namespace {

std::string GetTitle(const ClanBossEvent& boss) {
    switch (boss.State()) {
        case State::HAS_REWARD:
            return foundation::Terms::Say("CLANBOSS_REWARD_TITLE");
        case State::ROLL:
            // A roll without attempts left gets an empty title, as a cooldown does.
            return boss.IsAvaibleAttempts() ? boss.DiceValue() : "";
        case State::ACTIVE:
            return foundation::Terms::Say("CLANBOSS_ACTIVE_TITLE");
        case State::COOLDOWN:
            break;
    }
    return "";
}

}  // namespace

void ModeItemClanBoss::OnCreated() {
    ModeItemBase::OnCreated();
    progressBar->SetTextFormatFunction([](int64_t health, int64_t full) {
        return fmt::format("{}%", ClanBossEvent::DamageProgressPercent(health, full));
    });
}

void ModeItemClanBoss::OnUpdateData(bool animated) {
    ModeItemBase::OnUpdateData(animated);
    const auto boss = net::Account::Instance->clanBossEvent;
    ShowProgress(boss.get());
    ShowTimer(boss.get());
    ShowTitle(boss.get());
    // Without an event the dungeon text keeps what it showed last.
    if (boss)
        dungeonText->SetText(
            fmt::format("{}: {}", ui::ToUpperCase(foundation::Terms::Say("DANGEON")), boss->BossLevel));
}

void ModeItemClanBoss::ToggleModes() {
    const bool hasClan = net::Account::Instance->HasClan();
    // Membership outweighs the level: a player who is already in a clan never sees the lock.
    const bool isLocked = !hasClan && Activities::IsClanLocked();
    diableObject->SetActive(!hasClan);
    activeObject->SetActive(hasClan);
    needLevelLabel->GetSceneObject().SetActive(isLocked);
    needJoinLabel->GetSceneObject().SetActive(!isLocked);
    notificationMark->SetActive(!isLocked);
    if (isLocked) Write(*needLevelLabel, widgets::LevelLock::Describe(Activities::ClansLockValue));
}

void ModeItemClanBoss::ShowProgress(const ClanBossEvent* boss) {
    progressBar->GetSceneObject().SetActive(boss && boss->State() == State::ACTIVE);
    // The bar is filled in every state, even while it is hidden.
    if (boss) progressBar->Init(boss->DamageProgressModel.Real(), boss->TargetDamage);
}

void ModeItemClanBoss::ShowTimer(const ClanBossEvent* boss) {
    const bool isWaiting = boss && boss->State() != State::ACTIVE;
    phaseTimer->GetSceneObject().SetActive(isWaiting);
    // In the roll the timer runs to the end of the roll, and in a cooldown, for example, to the
    // end of the event.
    if (isWaiting)
        phaseTimer->SetTargetTime(boss->State() == State::ROLL ? boss->RollEndTime : boss->EventEndTime,
                                  false);
}

void ModeItemClanBoss::ShowTitle(const ClanBossEvent* boss) {
    title->SetText(boss ? GetTitle(*boss) : "");
    // Depends on what the player can do and not on the text, so a title may be set and still be
    // hidden.
    titleObject->SetActive(boss && boss->IsAvaibleActions());
}

}  // namespace shell
