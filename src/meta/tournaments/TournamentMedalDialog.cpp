/*
 * Queues a dialog that presents won medals, claims them from the server and sends them flying to a
 * counter. Offer() passes the navigation a callback that fetches the data only when the dialog is
 * created, then Init() fills the view. OnButtonClick() sends the claim, and its reply starts
 * LetFly() unless the server has refused.
 */
#include "meta/tournaments/TournamentMedalDialog.h"

#include <fmt/format.h>

#include "engine/types/DefineType.h"
#include "foundation/injection/IoCContainer.h"
#include "net/requests/Replies.h"
#include "widgets/INavigation.h"
#include "widgets/rewards/RewardItemCreator.h"

namespace meta {

ENGINE_TYPE(TournamentMedalDialog);

bool TournamentMedalDialog::Offer(std::function<std::optional<Data>()> find, engine::Event<> afterUnlock) {
    // Without a navigation the result is false, too, and "find" is never called.
    const auto navigation = foundation::ObjectExtensions::Find<widgets::INavigation>();
    return navigation && navigation->LazyCreateDialog<TournamentMedalDialog>(
                             ui::DialogMode::FullscreenTransparent,
                             [find = std::move(find)](TournamentMedalDialog& dialog) {
                                 const auto medals = find();
                                 if (!medals) return dialog.Hide(false);
                                 dialog.Init(*medals);
                             },
                             {.isLocking = true, .isUnique = true, .afterUnlock = std::move(afterUnlock)});
}

void TournamentMedalDialog::Init(const Data& medals) {
    data = medals;
    countText->SetText(fmt::format("+{}", data.addCount));
    const bool isArena = data.medalType == net::MedalType::Arena;
    for (const auto& object : {arenaHead, arenaMedalIcon}) object->SetActive(isArena);
    // Any type other than Arena is presented as survival, and OnButtonClick() makes the same
    // choice for the request.
    for (const auto& object : {survivalHead, survivalMedalIcon}) object->SetActive(!isArena);
}

void TournamentMedalDialog::OnButtonClick() {
    // The flag is never reset here, so each dialog sends one claim at most, however often the
    // button is tapped.
    if (std::exchange(rewardClaimed, true)) return;
    net::Command("TournamentGetMedals")
        .Add("type", data.medalType == net::MedalType::Arena ? "duels" : "survival")
        .Send([dialog = engine::Ref(this)](const base::JsonValue& reply) {
            // The reply is applied even if the dialog has gone by now; only the lines below need
            // the dialog.
            net::ApplyProfileAndTell(reply);
            if (!dialog) return;
            if (!net::IsRefused(reply)) dialog->LetFly();
            dialog->Hide();
        });
}

void TournamentMedalDialog::LetFly() {
    if (!data.target || !data.counter) return;
    // The counter steps back to the amount before the win, so that the flight can count it up
    // again: with endCount 120 and addCount 20 it starts at 100.
    data.counter->SetValue(data.endCount - data.addCount, false);
    widgets::RewardItemCreator::CreateSurvivalMedal(data.endCount, data.addCount, *data.target, *data.counter,
                                                    data.medalType)
        .StartAnimation(false, widgets::TypeStartAnimation::ScaleFade, true, data.onStart, data.onComplete);
}

}  // namespace meta
