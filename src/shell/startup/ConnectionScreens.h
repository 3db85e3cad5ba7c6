/*
 * Implements the interface through which network code opens screens, so that it needn't know the
 * shell's classes.
 */
#pragma once

#include "net/shell/IConnectionScreens.h"

namespace shell {

// The screens that show the state of the connection.
class ConnectionScreens : public net::IConnectionScreens {
public:
    void LoadMain() override;
    void OnDisconnect() override;
    void ShowWarning(bool isShown) override;
    // The retry of this and the next two runs once the error screen has hidden.
    void ShowConnectionError(engine::Event<> retry) override;
    void ShowDoubleLogin(engine::Event<> retry) override;
    void ShowAccountDeleted(engine::Event<> retry) override;
    void ClearErrors() override;
    void ShowWrongVersion(const std::string& address) override;
    void ShowLogInRefused() override;
};

}  // namespace shell
