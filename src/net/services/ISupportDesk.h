#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace net {

struct SupportTicket {
    std::string status, subject, text;
};

// A service with screens of its own, by which players reach our people.
class ISupportDesk {
public:
    enum class Status { None, Starting, Ready, Failed };
    struct Settings {
        // The language's English name.
        std::string locale;
        std::string appId, clientId, address;
    };

    virtual ~ISupportDesk() = default;

    // Once; it takes some frames.
    virtual void Start(const Settings& settings) = 0;
    virtual Status GetStatus() const = 0;

    // The rest needs one that is ready.
    virtual void SetHelpLocale(std::string_view code) = 0;
    virtual void SetIdentity(std::string_view email, std::string_view name) = 0;
    // A field of each ticket that the player doesn't see.
    virtual void SetTicketField(int64_t id, std::string_view value) = 0;
    // Those in one of these states, which commas part. The newest is the first.
    virtual void GetTickets(std::string_view statuses,
                            std::function<void(const std::vector<SupportTicket>&)> callback) = 0;
    virtual void ShowTickets() = 0;
};

}  // namespace net
