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

// An external support service with its own screens.
class ISupportDesk {
public:
    enum class Status { None, Starting, Ready, Failed };
    struct Settings {
        // The English name of the language, such as "Polish".
        std::string locale;
        std::string appId, clientId, address;
    };

    virtual ~ISupportDesk() = default;

    // Call this once. Starting takes several frames.
    virtual void Start(const Settings& settings) = 0;
    virtual Status GetStatus() const = 0;

    // The functions below require Status::Ready.
    virtual void SetHelpLocale(std::string_view code) = 0;
    virtual void SetIdentity(std::string_view email, std::string_view name) = 0;
    // Sets a field that all tickets contain. Players don't see it.
    virtual void SetTicketField(int64_t id, std::string_view value) = 0;
    // Calls back with the tickets that have one of these comma-separated states, the newest first.
    virtual void GetTickets(std::string_view statuses,
                            std::function<void(const std::vector<SupportTicket>&)> callback) = 0;
    virtual void ShowTickets() = 0;
};

}  // namespace net
