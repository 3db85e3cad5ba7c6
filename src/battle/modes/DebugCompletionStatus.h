#pragma once

#include "base/serialization/Archive.h"
#include "battle/stepping/EcsSystems.h"

namespace battle {

class QuestGame;

// What the results of all modes share: a developer can end a battle with any of them.
class DebugCompletionStatus : public IEcsSystem,
                              public IEcsCompletionStatusSystem,
                              public base::SerializableState {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Low); }
    void Inject(Injector& inject) override;

    QuestCompletionStatus GetCompletionStatus() const final;
    void SetDebugCompletionStatus(QuestCompletionStatus status) override;

protected:
    void State(base::Archive& ar) override;

    // How the battle stands by the rules of its mode.
    virtual QuestCompletionStatus CalculateStatus() const = 0;

    Ptr<QuestGame> game;

private:
    QuestCompletionStatus debugResult = QuestCompletionStatus::None;
};

}  // namespace battle
