#pragma once

namespace foundation {
class IoCContainer;
}

// Registers what battles ask of the menus, and what stands in for those that aren't there yet.
void RegisterStandIns(foundation::IoCContainer& services);
