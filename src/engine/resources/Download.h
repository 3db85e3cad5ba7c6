#pragma once

#include <atomic>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace engine {

// A file from the web, which is downloaded on another thread:
//     const auto download = StartDownload(address);
//     while (!download->isDone) co_await NextFrame();
struct Download {
    std::atomic<bool> isDone = false;
    // Read these two only when isDone is set. Without an error the bytes are complete.
    std::string bytes;
    std::string error;
};

struct DownloadLimits {
    size_t bytes = size_t{8} << 20;
    int seconds = 30;
};

// Names and values for a POST request. An empty form makes it a GET request.
using WebForm = std::vector<std::pair<std::string, std::string>>;
// Whether a form is sent URL-encoded or as multipart/form-data, which some services require.
enum class FormCoding { Address, Parts };

// Starts a download, from http and https addresses only. The result may be dropped before it is done.
std::shared_ptr<const Download> StartDownload(std::string address, DownloadLimits limits = {},
                                              WebForm form = {}, FormCoding coding = FormCoding::Address);

}  // namespace engine
