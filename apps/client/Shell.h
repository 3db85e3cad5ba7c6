#pragma once

#include <memory>

#include "engine/routines/Routine.h"
#include "foundation/injection/IoCContainer.h"
#include "net/shell/IConnectionScreens.h"

// Stands in for the game's start and its connection screens: it logs in, opens the main scene with the list
// of battles, and does so again when the link was lost.
class Shell : public net::IConnectionScreens {
public:
    ~Shell() override;

    void LoadMain() override;
    void OnDisconnect() override;
    void ShowWarning(bool) override {}
    void ShowConnectionError(engine::Event<> retry) override;
    void ShowDoubleLogin(engine::Event<> retry) override;
    void ClearErrors() override {}
    void ShowWrongVersion(const std::string& address) override;
    void ShowLogInRefused() override;

private:
    static engine::Routine AsyncLoadMain();
};
