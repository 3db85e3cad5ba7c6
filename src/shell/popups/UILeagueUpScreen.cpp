/*
 * Fills the screen from the event that Init() has stored, so Init() has to run before OnStart().
 */
#include "shell/popups/UILeagueUpScreen.h"

#include "base/text/EnumNames.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/duels/DuelsManager.h"
#include "ui/controls/SizeFitters.h"

namespace shell {

ENGINE_TYPE(UILeagueUpScreen);

namespace {

// An amount of 0 hides the whole object, while 50 shows it with the text "50". The size is fitted
// after the text is set because it depends on the content.
void ShowAmount(engine::SceneObject& object, engine::Text& text, int32_t amount) {
    object.SetActive(amount != 0);
    text.SetText(std::to_string(amount));
    ui::TextHelper::FitSizeToContent(text);
}

}  // namespace

UILeagueUpScreen& UILeagueUpScreen::Init(const net::LeagueUpEvent& event) {
    Data = event;
    return *this;
}

void UILeagueUpScreen::OnStart() {
    ShowAmount(*goldObject, *goldCount, Data.reward.Gold);
    ShowAmount(*gemObject, *gemCount, Data.reward.Gems);
    leagueControl->SetLeague(Data.league, false);
    const battle::LeagueType league = net::Account::Instance->duelsManager->League();
    leagueText->SetTerm("LEAGUE_NUM/" + std::string(base::EnumName(league)));
    for (const auto& tween : {topTween2, centralTween, botTween}) tween->Show(true);
}

}  // namespace shell
