#pragma once

#include "meta/support/SupportDeskStartProcessor.h"

// Opens the support desk, with two tickets.
class SupportDesk : public engine::Component {
public:
    void OnStart() override;

private:
    meta::SupportDeskStartProcessor processor;
    bool goToLastTicket = false;

    ENGINE_CLASS(SupportDesk, (engine::Component), (goToLastTicket))
};
