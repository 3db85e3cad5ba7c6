/*
 * Prepares its view and requests the ranking whenever the dialog is enabled.
 */
#include "meta/rankings/LeaderboardClanBossDialog.h"

#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(LeaderboardClanBossDialog);

void LeaderboardClanBossDialog::OnEnabled() {
    UIControl::OnEnabled();
    view->Init();
    view->ShowContent();
}

}  // namespace meta
