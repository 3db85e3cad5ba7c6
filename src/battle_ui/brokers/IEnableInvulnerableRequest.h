#pragma once

namespace battle {
class QuestGame;
}

namespace battle_ui {

// For developers: a squad that can't be hurt.
class IEnableInvulnerableRequest {
public:
    virtual ~IEnableInvulnerableRequest() = default;

    virtual void Enable(battle::QuestGame& game) = 0;
    virtual bool IsEnabledInvulnerabilityOnSpeed() = 0;
    virtual void SetEnabledInvulnerabilityOnSpeed(bool value) = 0;
};

}  // namespace battle_ui
