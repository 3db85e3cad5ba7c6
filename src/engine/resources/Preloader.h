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

// The decoded content of a file.
struct FileContent {
    Data data = {};       // set for JSON
    MakeAsset make = {};  // set for any other format
};

// Reads and decodes files on its own thread, before the main thread needs them.
class Preloader {
public:
    explicit Preloader(const Resources& resources);
    ~Preloader();

    using Progress = std::shared_ptr<const std::atomic<float>>;
    // Starts loading these files and everything they reference.
    Progress Start(std::vector<std::string> names);

    // Returns the content of a file, and waits if it is just being read. Returns nothing if the main thread
    // has to read the file itself.
    std::optional<FileContent> Take(std::string_view name);
    // Discards the content of a file, so that the next Start() reads it again.
    void Forget(std::string_view name);
    void ForgetAll();

private:
    // The state of one call of Start().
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
    // Reads a file, and returns the names of the files that it refers to.
    std::vector<std::string> Read(const std::string& name);

    const Resources& resources;
    std::mutex lock;  // guards entries
    std::condition_variable wasRead;
    std::map<std::string, Entry, std::less<>> entries;
    std::atomic<bool> isEnding = false;
    std::unique_ptr<boost::asio::thread_pool> thread;  // created by the first Start()
};

}  // namespace engine
