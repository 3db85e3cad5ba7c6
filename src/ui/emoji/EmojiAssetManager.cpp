/*
 * Replaces the emoji in texts and draws the sprites they need, either at once with Process() or in
 * batches. ProcessAsync() queues a batch, a worker thread parses it, and OnUpdate() draws its
 * emoji over one or more frames before it calls the callbacks. The mutex guards both queues and
 * the count of unparsed batches. The sheets have no lock, so drawing stays off the worker. Texts
 * find the sprites through the root that HookText() attaches.
 */
#include "ui/emoji/EmojiAssetManager.h"

#include <chrono>
#include <exception>

#include "base/diagnostics/Log.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/text/Letters.h"
#include "engine/types/DefineType.h"

namespace ui {

using engine::Engine;

ENGINE_TYPE(EmojiAssetManager);

EmojiAssetManager& EmojiAssetManager::Instance() {
    if (!_instance) {
        auto& object = engine::SceneObject::Create("EmojiAssetManager");
        _instance = &object.AddComponent<EmojiAssetManager>();
        Engine::Get().scenes.Keep(object);
    }
    return *_instance;
}

void EmojiAssetManager::OnCreated() {
    parser = std::make_unique<EmojiParser>(*Engine::Get().resources.Load<EmojiPatterns>("Emoji/Patterns"));
    sheets = std::make_unique<EmojiSheets>();
    // Started last, because Parse() uses the parser as soon as a batch arrives.
    thread = std::jthread([this](const std::stop_token& stop) { Parse(stop); });
}

void EmojiAssetManager::ProcessAsync(int count, std::function<std::string(int)> sourceFunc,
                                     ResultCallback resultCallback, std::function<void()> completeCallback) {
    {
        const std::lock_guard lock(mutex);
        processMessages.push_back(
            {count, std::move(sourceFunc), std::move(resultCallback), std::move(completeCallback)});
        // Counts batches, not texts, and includes the one the worker is parsing.
        ++unparsed;
    }
    arrived.notify_one();
}

void EmojiAssetManager::Parse(const std::stop_token& stop) {
    std::unique_lock lock(mutex);
    // wait() returns the predicate's value, so a stop request ends the loop only once the queue is
    // empty.
    while (arrived.wait(lock, stop, [this] { return !processMessages.empty(); })) {
        ParseData data = std::move(processMessages.front());
        processMessages.pop_front();
        lock.unlock();
        ParseBatch(data);
        lock.lock();
        parsedResults.push_back(std::move(data));
        // Changes under the same lock as the push, so at zero every batch is in parsedResults.
        --unparsed;
        parsed.notify_one();
    }
}

void EmojiAssetManager::ParseBatch(ParseData& data) const {
    for (int i = 0; i < data.count; ++i) {
        std::string text;
        try {
            // Runs on the worker thread without the mutex. If it throws, the text is still empty,
            // and so is its result.
            text = data.sourceFunc(i);
            data.results.push_back(parser->Replace(text));
        } catch (const std::exception& error) {
            base::LogInfo(error.what());
            // The caller needs a result for each text, so a text that can't be parsed is returned unchanged.
            data.results.emplace_back().text = std::move(text);
        }
    }
}

// Returns false when the time is up. Only the index of the text is kept: if time runs out at the
// third emoji of text 5, the next call starts again with that text's first emoji.
bool EmojiAssetManager::DrawEmojies(ParseData& data) {
    using Clock = std::chrono::steady_clock;
    // The time for drawing emoji in a frame. The last emoji may exceed it.
    constexpr std::chrono::milliseconds budget{3};
    const auto end = Clock::now() + budget;
    for (; data.drawn < data.results.size(); ++data.drawn) {
        for (const auto& [emoji, name] : data.results[data.drawn].emojies) {
            if (!Engine::Get().letters.areComplete && Clock::now() > end) return false;
            sheets->Draw(emoji, name);
        }
    }
    return true;
}

void EmojiAssetManager::OnUpdate() {
    std::unique_lock lock(mutex);
    // With areComplete, wait for all texts, so that they appear in the same frame on every machine.
    if (Engine::Get().letters.areComplete) parsed.wait(lock, [this] { return unparsed == 0; });
    while (!parsedResults.empty()) {
        // Other threads only append to the queue, so the reference stays valid without the lock.
        ParseData& data = parsedResults.front();
        lock.unlock();
        // The unfinished batch stays at the front, so batches complete in the order in which they
        // were parsed.
        if (!DrawEmojies(data)) return;
        sheets->Register();
        lock.lock();
        const ParseData done = std::move(parsedResults.front());
        parsedResults.pop_front();
        // The callbacks run unlocked because they may call ProcessAsync(), which takes the same
        // mutex.
        lock.unlock();
        if (done.resultCallback)
            for (int i = 0; i < done.count; ++i)
                done.resultCallback(i, done.results[i].text, done.results[i].singleEmojiCount);
        if (done.completeCallback) done.completeCallback();
        lock.lock();
    }
}

// Draws without a time limit, and an error from the parser reaches the caller.
EmojiParser::Result EmojiAssetManager::Process(const std::string& text) {
    EmojiParser::Result result = parser->Replace(text);
    for (const auto& [emoji, name] : result.emojies) sheets->Draw(emoji, name);
    sheets->Register();
    return result;
}

void EmojiAssetManager::HookText(engine::Text& text) const {
    engine::TextSprites& root = sheets->GetRoot();
    if (!text.GetSprites())
        text.SetSprites(&root);
    else if (text.GetSprites() != &root)
        text.GetSprites()->AddFallback(root);
}

// Compares with the root to tell which of the two ways HookText() used.
void EmojiAssetManager::UnhookText(engine::Text& text) const {
    engine::TextSprites& root = sheets->GetRoot();
    if (text.GetSprites() == &root)
        text.SetSprites(nullptr);
    else if (text.GetSprites())
        text.GetSprites()->RemoveFallback(root);
}

}  // namespace ui
