#pragma once

#include <string>
#include <vector>

namespace net {

// Knows the apps on this device by the names of their packages.
class IPackageManager {
public:
    virtual ~IPackageManager() = default;

    virtual std::vector<std::string> GetInstalledPackages() const = 0;
};

}  // namespace net
