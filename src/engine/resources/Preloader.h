#pragma once

#include <atomic>
#include <condition_variable>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/resources/Asset.h"
#include "engine/types/Data.h"

namespace boost::asio {
class thread_pool;
}

namespace engine {

class Resources;

// What a file holds, read and decoded.
struct FileContent {
    Data data = {};       // of JSON
    MakeAsset make = {};  // of any other format
};

// Reads and decodes files on a thread of its own, before the main thread wants them.
class Preloader {
public:
    explicit Preloader(const Resources& resources);
    ~Preloader();

    using Progress = std::shared_ptr<const std::atomic<float>>;
    // With all that they refer to.
    Progress Start(std::vector<std::string> names);

    // Hands over what has been read of a file, and waits for it when that is just being done. None when the
    // main thread has to read it itself.
    std::optional<FileContent> Take(std::string_view name);
    // The next order reads the file again.
    void Forget(std::string_view name);
    void ForgetAll();

private:
    // What one call has asked for.
    struct Order {
        std::shared_ptr<std::atomic<float>> progress = std::make_shared<std::atomic<float>>(0.0f);
        std::set<std::string> seen;
        double done = 0;
    };
    enum class State { Unread, Reading, Ready, Taken };
    struct Entry {
        State state = State::Unread;
        FileContent content;
    };

    void Read(Order& order, const std::string& name, double share);
    // Gives the names that the file refers to.
    std::vector<std::string> Read(const std::string& name);

    const Resources& resources;
    std::mutex lock;  // of the entries
    std::condition_variable wasRead;
    std::map<std::string, Entry, std::less<>> entries;
    std::atomic<bool> isEnding = false;
    std::unique_ptr<boost::asio::thread_pool> thread;  // from the first order on
};

}  // namespace engine
