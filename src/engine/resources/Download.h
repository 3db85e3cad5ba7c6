#pragma once

#include <atomic>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace engine {

// What lies at an address of the web, fetched on another thread:
//     const auto download = StartDownload(address);
//     while (!download->isDone) co_await NextFrame();
struct Download {
    std::atomic<bool> isDone = false;
    // These two are to be read when it is done. Without an error the bytes are whole.
    std::string bytes;
    std::string error;
};

struct DownloadLimits {
    size_t bytes = size_t{8} << 20;
    int seconds = 30;
};

// Names and values of what is posted. Without any, the address is simply read.
using WebForm = std::vector<std::pair<std::string, std::string>>;
// As browsers send a short form, or each field as a part of its own: some services want it so.
enum class FormCoding { Address, Parts };

// Only http and https are followed. Nobody has to wait for the end.
std::shared_ptr<const Download> StartDownload(std::string address, DownloadLimits limits = {},
                                              WebForm form = {}, FormCoding coding = FormCoding::Address);

}  // namespace engine
