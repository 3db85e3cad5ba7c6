#pragma once

#include "engine/routines/Routine.h"
#include "meta/support/SupportDeskScreen.h"

namespace meta {

// Opens the support desk for the player as whom our people know him, and closes it. There is one at a time.
class SupportDeskStartProcessor {
public:
    // At his tickets, if he has any.
    void StartSupportDesk(bool goToLastTicket);
    void CloseSupportDesk();

private:
    static engine::Routine Prepare(SupportDeskScreen& desk, bool goToLastTicket);

    engine::Ref<SupportDeskScreen> supportDeskInstance;
};

// The button on the desk's own screen.
class SupportDeskCloseButton : public engine::Component {
public:
    void CloseSupportDesk();

    ENGINE_CLASS(SupportDeskCloseButton, (engine::Component), (CloseSupportDesk))
};

}  // namespace meta
