#pragma once

#include "engine/routines/Routine.h"
#include "meta/support/SupportDeskScreen.h"

namespace meta {

// Opens and closes the support desk, and tells its staff who the player is. Only one is open at a time.
class SupportDeskStartProcessor {
public:
    // Shows the list of tickets first if goToLastTicket is set and the player has any.
    void StartSupportDesk(bool goToLastTicket);
    void CloseSupportDesk();

private:
    static engine::Routine Prepare(SupportDeskScreen& desk, bool goToLastTicket);

    engine::Ref<SupportDeskScreen> supportDeskInstance;
};

// Handles the close button on the support desk's screen.
class SupportDeskCloseButton : public engine::Component {
public:
    void CloseSupportDesk();

    ENGINE_CLASS(SupportDeskCloseButton, (engine::Component), (CloseSupportDesk))
};

}  // namespace meta
