/*
 * Opens an address only if its scheme is on a short list that depends on the kind, and returns
 * whether it was passed on.
 */
#include "foundation/OpenAddress.h"

#include <algorithm>
#include <cctype>

#include "engine/core/Log.h"
#include "engine/graphics/Window.h"

namespace foundation {

bool OpenAddress(const std::string& address, AddressKind kind, std::string_view appScheme) {
    // Without "://" this is the whole address, which the size check below refuses.
    std::string scheme = address.substr(0, address.find("://"));
    std::ranges::transform(scheme, scheme.begin(), [](unsigned char c) { return std::tolower(c); });
    // The scheme is in lower case by now, so appScheme must be too.
    const bool isFit =
        scheme.size() < address.size() &&
        (scheme == "http" || scheme == "https" || (kind == AddressKind::Update && scheme == "market") ||
         (!appScheme.empty() && scheme == appScheme));
    if (isFit)
        engine::OpenAddress(address);
    else
        engine::LogWarning("Refused to open the address " + address);
    return isFit;
}

}  // namespace foundation
