#pragma once

namespace foundation {
class IoCContainer;
}

namespace meta {

// Registers what stands in for menus that aren't there yet.
void RegisterStandIns(foundation::IoCContainer& services);

}  // namespace meta
