#pragma once

#include "net/services/IPackageManager.h"

namespace net {

// Simulates a phone: reads the package names from the resource "InstalledPackages", one per line.
class PackageList : public IPackageManager {
public:
    std::vector<std::string> GetInstalledPackages() const override;
};

}  // namespace net
