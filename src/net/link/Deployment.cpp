/*
 * Holds one process-wide set of settings and replaces it from relaxed JSON. GetDeployment()
 * returns a reference to the shared object itself, so a reference obtained earlier shows the new
 * values after another read. Nothing here locks, so ReadDeployment() must not overlap with readers
 * on other threads.
 */
#include "net/link/Deployment.h"

#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"

namespace net {
namespace {

Deployment& Current() {
    static Deployment deployment;
    return deployment;
}

}  // namespace

const Deployment& GetDeployment() { return Current(); }

void ReadDeployment(std::string_view json) {
    const base::JsonDocument document(json, base::JsonSyntax::Relaxed);
    const base::JsonValue data = document.Root();
    // Filled apart from the shared object, so that an exception on the way leaves the former
    // settings untouched. Values of an earlier read don't carry over.
    Deployment deployment;
    if (const auto hosts = data.Find("hosts", base::JsonType::Object)) {
        for (const auto [name, host] : hosts->Members()) deployment.hosts.emplace(name, host.AsString());
    }
    GetString(data, "updateAddress", deployment.updateAddress);
    GetString(data, "socialPageRU", deployment.socialPageRU);
    GetString(data, "socialPageAll", deployment.socialPageAll);
    GetString(data, "textsAddress", deployment.textsAddress);
    GetString(data, "translatorAddress", deployment.translatorAddress);
    GetString(data, "supportDeskURL", deployment.supportDeskURL);
    GetString(data, "supportDeskAppID", deployment.supportDeskAppID);
    GetString(data, "supportDeskClientID", deployment.supportDeskClientID);
    GetLong(data, "supportDeskIdField", deployment.supportDeskIdField);
    GetString(data, "supportMailDomain", deployment.supportMailDomain);
    GetString(data, "privacyPolicy", deployment.privacyPolicy);
    Current() = std::move(deployment);
}

}  // namespace net
