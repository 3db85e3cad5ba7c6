#pragma once

#include <string>

#include "net/services/IAnalyticsService.h"

namespace net {

// Simulates an analytics service: each call is appended to a file as a line of JSON. Several instances can
// share the file.
//     {"time":1735603200000,"service":"analytics","call":"event","name":"UIClick","parameters":{"type":"Shop"}}
class AnalyticsFile : public IAnalyticsService {
public:
    // In bytes. When the file is longer, the next call overwrites it.
    static constexpr size_t mostBytes = 10'000'000;

    AnalyticsFile(std::string path, std::string service)
        : path(std::move(path)), service(std::move(service)) {}

    void Start(std::string_view key, std::string_view host) override;
    void SetDebug(bool value) override { isDebug = value; }
    void Call(std::string_view function, std::string_view name, ReportParameters parameters) override;

private:
    std::string path, service;
    bool isStarted = false;
    bool isDebug = false;
};

}  // namespace net
