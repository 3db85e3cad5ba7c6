#pragma once

#include <string>
#include <vector>

namespace net {

// Lists the apps on this device by their package names.
class IPackageManager {
public:
    virtual ~IPackageManager() = default;

    virtual std::vector<std::string> GetInstalledPackages() const = 0;
};

}  // namespace net
