/*
 * Splits the resource into lines. Empty lines are skipped, so a newline at the end adds no name,
 * and names are copied because "list" is local.
 */
#include "net/services/PackageList.h"

#include "base/text/Words.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"

namespace net {

std::vector<std::string> PackageList::GetInstalledPackages() const {
    const std::string list = engine::Engine::Get().resources.ReadFile("InstalledPackages");
    std::vector<std::string> names;
    for (std::string_view rest = list; !rest.empty();)
        if (const std::string_view name = base::Cut(rest, '\n'); !name.empty()) names.emplace_back(name);
    return names;
}

}  // namespace net
