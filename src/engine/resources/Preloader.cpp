/*
 * Reads and decodes files on a pool of one thread and keeps their content until the main thread
 * takes it. Start() queues an order, which follows references from file to file. A file's entry
 * goes from Unread through Reading to Ready, and to Taken once the main thread takes over. All
 * methods share these entries under one lock, and wasRead wakes a caller that waits for a file.
 */
#include "engine/resources/Preloader.h"

#include <algorithm>
#include <boost/asio/post.hpp>
#include <boost/asio/thread_pool.hpp>

#include "engine/resources/Resources.h"

namespace engine {

Preloader::Preloader(const Resources& resources) : resources(resources) {}

Preloader::~Preloader() {
    isEnding = true;
    // Destroying the pool joins its thread. The running order sees isEnding and skips its
    // remaining files.
    thread.reset();
}

Preloader::Progress Preloader::Start(std::vector<std::string> names) {
    if (!thread) thread = std::make_unique<boost::asio::thread_pool>(1);
    Order order;
    Progress progress = order.progress;
    boost::asio::post(*thread, [this, order = std::move(order), names = std::move(names)]() mutable {
        for (const std::string& name : names) Read(order, name, 1.0 / static_cast<double>(names.size()));
        *order.progress = 1;
    });
    return progress;
}

// Reads a file and all that it refers to. These files divide "share", their part of the whole progress.
void Preloader::Read(Order& order, const std::string& name, double share) {
    if (isEnding) return;
    const auto further = order.seen.insert(name).second ? Read(name) : std::vector<std::string>();
    // The file counts as much as each file it refers to: a share of 0.5 with four references gives
    // parts of 0.1. A file seen before in this order uses up its whole share, which also ends
    // circles.
    const double part = share / static_cast<double>(further.size() + 1);
    constexpr double nearlyAll = 0.999;
    order.done += part;
    *order.progress = static_cast<float>(std::min(order.done, nearlyAll));
    for (const std::string& next : further) Read(order, next, part);
}

std::vector<std::string> Preloader::Read(const std::string& name) {
    {
        const std::scoped_lock guard(lock);
        Entry& entry = entries[name];
        if (entry.state != State::Unread) return {};
        entry.state = State::Reading;
    }
    FileContent content;
    std::vector<std::string> further;
    State state = State::Ready;
    try {
        content = resources.Read(name);
        further = resources.FindReferences(name, content.data);
    } catch (...) {
        state = State::Taken;  // the main thread reads the file again, and logs the error
    }
    const std::scoped_lock guard(lock);
    entries[name] = {state, std::move(content)};
    wasRead.notify_all();
    return further;
}

std::optional<FileContent> Preloader::Take(std::string_view name) {
    std::unique_lock guard(lock);
    Entry& entry = entries[std::string(name)];
    wasRead.wait(guard, [&entry] { return entry.state != State::Reading; });
    // A file that was never read becomes Taken as well, so that the thread won't read it in vain.
    if (std::exchange(entry.state, State::Taken) != State::Ready) return std::nullopt;
    return std::exchange(entry.content, {});
}

void Preloader::Forget(std::string_view name) {
    std::unique_lock guard(lock);
    const auto found = entries.find(name);
    if (found == entries.end()) return;
    // If erased while being read, the entry would come back with the old content.
    wasRead.wait(guard, [&] { return found->second.state != State::Reading; });
    entries.erase(found);
}

void Preloader::ForgetAll() {
    const std::scoped_lock guard(lock);
    std::erase_if(entries, [](const auto& entry) { return entry.second.state != State::Reading; });
}

}  // namespace engine
