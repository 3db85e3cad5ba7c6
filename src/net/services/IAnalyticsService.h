#pragma once

#include <cstdint>
#include <map>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <variant>

namespace net {

using Amounts = std::map<std::string, int64_t>;
using ReportValue = std::variant<int64_t, double, bool, std::string_view, const Amounts*>;
using ReportParameters = std::span<const std::pair<std::string_view, ReportValue>>;

// An external service that records what players do.
class IAnalyticsService {
public:
    virtual ~IAnalyticsService() = default;

    // Calls before Start() are ignored.
    virtual void Start(std::string_view key, std::string_view host) = 0;
    virtual void SetDebug(bool isDebug) = 0;
    // Calls a function of the service: ("event", "UIClick", {}) reports the event "UIClick".
    virtual void Call(std::string_view function, std::string_view name, ReportParameters parameters) = 0;
};

}  // namespace net
