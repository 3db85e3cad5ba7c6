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

namespace {

template <class T>
void Open(ui::DialogMode mode, const auto& fill) {
    T& dialog = ui::UIControlStack::GetActive()->Create<T>(mode, false);
    fill(dialog);
    dialog.Show();
}

}  // namespace

void CupScreen::OnStart() {
    const net::Cup& shown = net::Account::Instance->cupManager->GetCup(cup);
    switch (screen) {
        case Screen::Cup:
            return Open<meta::UICupControl>(ui::DialogMode::Fullscreen,
                                            [&](auto& dialog) { dialog.UpdateData(&shown); });
        case Screen::Avatar:
            return Open<meta::UINewAvatarScreen>(ui::DialogMode::FullscreenTransparent, [&](auto& dialog) {
                dialog.Init(std::string(base::EnumName(cup)));
            });
        case Screen::Season:
            return Open<meta::UISeasonCupScreen>(ui::DialogMode::FullscreenTransparent,
                                                 [&](auto& dialog) { dialog.Init(shown); });
        case Screen::Carousel:
            return Open<meta::UICupControlNew>(ui::DialogMode::Fullscreen,
                                               [&](auto& dialog) { dialog.Init(shown); });
    }
}
