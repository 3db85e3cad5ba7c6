#pragma once

#include "net/services/IPackageManager.h"

namespace net {

// Plays a phone's: what is installed stands in the resource "InstalledPackages", a line each.
class PackageList : public IPackageManager {
public:
    std::vector<std::string> GetInstalledPackages() const override;
};

}  // namespace net
