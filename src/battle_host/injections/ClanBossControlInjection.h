/*
 * Declares the hooks of the clan boss screen. GameComplete takes no game, because it reads the
 * current one from the host.
 */
#pragma once

#include "battle_ui/injections/GameControlInjections.h"

namespace battle_host {

class ClanBossControlInjection : public battle_ui::IClanBossControlInjection {
public:
    void GameComplete() override;
    void OnPlayGame(battle_ui::UIClanBossGameController& screen) override;
    battle::Configs GamePrepare(const battle::QuestInfo& quest) override;
    void TutorialClanBossCreate(engine::Transform& parent) override;
};

}  // namespace battle_host
