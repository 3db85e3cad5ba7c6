/*
 * Turns the name of a preset or a typed address into connection settings. The ports of the presets
 * are fixed here, but their hosts are looked up in the deployment at each call, so
 * ReadDeployment() has to come first if they are to differ from localhost.
 */
#include "net/link/ServerPresets.h"

#include <algorithm>
#include <iterator>
#include <stdexcept>

#include "base/text/ParseNumber.h"
#include "net/link/Deployment.h"

namespace net {
namespace {

struct Preset {
    std::string_view name;
    int port;
};

constexpr Preset presets[] = {
    {"Production", 9182}, {"Developer", 9095}, {"Debugger", 9092}, {"Localhost", 9092}};

}  // namespace

TCPConnection::ServerSettings FindServerPreset(std::string_view name) {
    // The name has to match exactly, including upper and lower case.
    const auto preset = std::ranges::find(presets, name, &Preset::name);
    if (preset == std::end(presets)) throw std::invalid_argument("There is no such server");
    const auto& hosts = GetDeployment().hosts;
    const auto host = hosts.find(name);
    return {host == hosts.end() ? "localhost" : host->second, preset->port, std::string(name)};
}

std::optional<TCPConnection::ServerSettings> ParseServerAddress(std::string_view address) {
    // The last colon separates the port, because an IPv6 address contains colons itself:
    // "[::1]:9092" gives "[::1]" and 9092.
    const size_t colon = address.rfind(':');
    if (colon == address.npos) return std::nullopt;
    std::string_view host = address.substr(0, colon);
    const auto port = base::ParseNumber<uint16_t>(address.substr(colon + 1));
    // value_or(0) rejects text that isn't a valid port together with port 0.
    if (host.empty() || port.value_or(0) == 0) return std::nullopt;
    if (host.front() == '[' && host.back() == ']') host = host.substr(1, host.size() - 2);
    return TCPConnection::ServerSettings{std::string(host), *port, "debug"};
}

}  // namespace net
