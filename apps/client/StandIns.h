#pragma once

namespace foundation {
class IoCContainer;
}

// Registers what stands in for menus that aren't there yet.
void RegisterStandIns(foundation::IoCContainer& services);
