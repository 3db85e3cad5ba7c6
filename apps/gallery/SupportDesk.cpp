/*
 * Sets the shared path of the tickets file before the processor starts the desk.
 */
#include "SupportDesk.h"

#include <Paths.h>

#include "engine/types/DefineType.h"

ENGINE_TYPE(SupportDesk);

void SupportDesk::OnStart() {
    meta::SupportDeskScreen::ticketsFile = paths::Scenes("/tickets/support.json");
    processor.StartSupportDesk(goToLastTicket);
}
