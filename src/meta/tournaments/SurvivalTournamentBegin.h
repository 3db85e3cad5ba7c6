#pragma once

#include "engine/text/LocalizedText.h"
#include "meta/tournaments/TournamentBegin.h"

namespace meta {

// The invitation to a survival tournament. Between two tournaments it only explains them.
class SurvivalTournamentBegin : public TournamentBegin {
public:
    SurvivalTournamentBegin& Init(bool shouldStartTournament);
    void Click() override;

    void OnStart() override;

protected:
    void OnUpdateData(bool animated) override;

private:
    engine::Ref<engine::SceneObject> activeObject;
    engine::Ref<engine::Text> inactiveText;
    engine::Ref<engine::LocalizedText> buttonText;
    bool startTournament = false;

    ENGINE_CLASS(SurvivalTournamentBegin, (TournamentBegin), (activeObject, inactiveText, buttonText))
};

}  // namespace meta
