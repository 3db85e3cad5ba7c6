/*
 * Shows the invitation to a survival tournament or, if there is none to start, an explanation with
 * a button that closes the dialog. Init has to run before OnStart, which chooses the visible part
 * by startTournament; the same flag decides whether updates and taps reach the base class.
 */
#include "meta/tournaments/SurvivalTournamentBegin.h"

#include "base/text/Words.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(SurvivalTournamentBegin);

SurvivalTournamentBegin& SurvivalTournamentBegin::Init(bool shouldStartTournament) {
    startTournament = shouldStartTournament;
    return *this;
}

void SurvivalTournamentBegin::OnUpdateData(bool animated) {
    if (startTournament) TournamentBegin::OnUpdateData(animated);
}

void SurvivalTournamentBegin::OnStart() {
    TournamentBegin::OnStart();
    activeObject->SetActive(startTournament);
    inactiveText->GetSceneObject().SetActive(!startTournament);
    // A missing translation leaves the text empty.
    std::string text = engine::Engine::Get().localization.Translate("ST/SURVIVAL_MSG_INACTIVE").value_or("");
    base::ReplaceAll(text, "{distance}", "5000");
    inactiveText->SetText(text);
    // The button only closes the dialog, because there is no tournament to join.
    if (!startTournament) buttonText->SetTerm("COMMON/GOOD");
}

void SurvivalTournamentBegin::Click() { startTournament ? TournamentBegin::Click() : Hide(); }

}  // namespace meta
