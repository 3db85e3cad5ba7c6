/*
 * Finds out which remote catalogues have changed. AdjustURL() downloads the list from the
 * account's address, Update() compares it with the list in the preferences, logs the differences
 * and stores the new list for the next comparison.
 */
#include "shell/startup/RemoteCatalogueSettings.h"

#include <map>

#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"
#include "engine/core/Log.h"
#include "engine/resources/Download.h"
#include "engine/routines/Routines.h"
#include "engine/storage/Preferences.h"
#include "foundation/settings/ApplicationSettings.h"
#include "foundation/settings/StoredValues.h"
#include "net/account/Account.h"

using engine::LogInfo;
using foundation::GetPreferences;

namespace shell {
namespace {

using Catalogues = std::map<std::string, int32_t>;  // versions by name

constexpr char storedKey[] = "AssetCatalogues";

Catalogues Read(const std::string& list) {
    const base::JsonDocument document(list);
    Catalogues catalogues;
    for (const auto [name, version] : document.Root().Members())
        catalogues[std::string(name)] = version.AsInt();
    return catalogues;
}

void Update(const std::string& list) {
    // Without a stored list, "{}" parses as an empty one, and each catalogue counts as new.
    const Catalogues known = Read(GetPreferences().GetString(storedKey, "{}"));
    std::string updates, locators;
    for (const auto& [name, version] : Read(list)) {
        // Only an equal version is skipped: with 3 stored, both 4 and 2 count as updates. A
        // catalogue that is merely missing from the new list doesn't, so the stored list then
        // stays as it is.
        if (const auto found = known.find(name); found != known.end() && found->second == version) continue;
        updates += "\n" + name;
        locators += "\nLocatorId = " + name;
    }
    if (updates.empty()) return LogInfo("No Available Update");
    LogInfo("Available Update:" + updates);
    GetPreferences().SetString(storedKey, list);
    if (foundation::ApplicationSettings::IsDebugActive.Value()) LogInfo("Updated:" + locators);
}

void Refuse(std::string_view error) {
    engine::LogWarning("The remote assets can't be used: " + std::string(error));
}

engine::Routine LoadList(std::string address) {
    const auto download = engine::StartDownload(address);
    while (!download->isDone) co_await engine::NextFrame();
    // A failed download and an unreadable list both end in Refuse(). Update() parses the list
    // before storing it, so the old one survives.
    if (download->error.empty())
        base::Guard([&] { Update(download->bytes); }, &Refuse);
    else
        Refuse(download->error);
}

}  // namespace

void RemoteCatalogueSettings::AdjustURL() {
    RemoteBaseURL = net::Account::Instance ? net::Account::Instance->DataCenter : "";
    // Raised before the return below, so listeners also learn that there is no address.
    eventUpdated();
    if (RemoteBaseURL.empty()) return Update("{}");
    engine::StartRoutine(engine::Routines::Get().GetHost(), LoadList(RemoteBaseURL + "/catalogues.json"));
}

void RemoteCatalogueSettings::ClearCache() {
    eventDataUnloadAll();
    // Without the stored versions, the next list is treated as entirely new.
    GetPreferences().Delete(storedKey);
}

}  // namespace shell
