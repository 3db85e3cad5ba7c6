/*
 * Takes one cup from the player's account and opens the screen chosen in the scene for it on the
 * active dialog stack. Each case passes the cup in the form its dialog expects: as a pointer, as a
 * reference or just by name.
 */
#include "CupScreens.h"

#include "engine/types/DefineType.h"
#include "meta/cups/UICupControl.h"
#include "meta/cups/UICupControlNew.h"
#include "meta/cups/UINewAvatarScreen.h"
#include "meta/cups/UISeasonCupScreen.h"
#include "net/account/Account.h"
#include "net/cups/CupManager.h"
#include "ui/dialogs/UIControlStack.h"

ENGINE_TYPE(CupScreen);

void CupScreen::OnStart() {
    // The reference is handed on to the dialogs, so it has to refer to the account's cup and not
    // to a local copy.
    const net::Cup& shown = net::Account::Instance->cupManager->GetCup(cup);
    ui::UIControlStack& stack = *ui::UIControlStack::GetActive();
    switch (screen) {
        case Screen::Cup:
            stack.Show<meta::UICupControl>(ui::DialogMode::Fullscreen,
                                           [&](auto& dialog) { dialog.UpdateData(&shown); });
            break;
        case Screen::Avatar:
            // This screen needs no cup data, only the enum name as a string.
            stack.Show<meta::UINewAvatarScreen>(ui::DialogMode::FullscreenTransparent, [&](auto& dialog) {
                dialog.Init(std::string(base::EnumName(cup)));
            });
            break;
        case Screen::Season:
            stack.Show<meta::UISeasonCupScreen>(ui::DialogMode::FullscreenTransparent,
                                                [&](auto& dialog) { dialog.Init(shown); });
            break;
        case Screen::Carousel:
            stack.Show<meta::UICupControlNew>(ui::DialogMode::Fullscreen,
                                              [&](auto& dialog) { dialog.Init(shown); });
    }
}
