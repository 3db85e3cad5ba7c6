#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

#include "engine/text/Text.h"
#include "ui/emoji/EmojiParser.h"
#include "ui/emoji/EmojiSheets.h"

namespace ui {

// Prepares texts with emoji: finds the emoji, draws new ones, and lets texts use the pictures. Batches of
// texts are parsed on another thread.
class EmojiAssetManager : public engine::Component {
public:
    static EmojiAssetManager& Instance();

    // singleEmojiCount is the number of emoji in a text that contains nothing else, and otherwise 0.
    using ResultCallback = std::function<void(int index, const std::string& text, int singleEmojiCount)>;
    // Processes this many texts. sourceFunc is called on another thread, so what it reads must not change
    // until the batch is complete. Batches are completed in their order.
    void ProcessAsync(int count, std::function<std::string(int index)> sourceFunc,
                      ResultCallback resultCallback, std::function<void()> completeCallback);
    // Processes a text immediately.
    EmojiParser::Result Process(const std::string& text);

    void HookText(engine::Text& text) const;
    void UnhookText(engine::Text& text) const;

    const EmojiSheets& GetSheets() const { return *sheets; }

    void OnCreated() override;
    void OnUpdate() override;

private:
    struct ParseData {
        int count = 0;
        std::function<std::string(int)> sourceFunc;
        ResultCallback resultCallback;
        std::function<void()> completeCallback;
        std::vector<EmojiParser::Result> results = {};
        size_t drawn = 0;  // number of results whose emoji have been drawn
    };

    void Parse(const std::stop_token& stop);
    void ParseBatch(ParseData& data) const;
    // Returns false if the time for this frame runs out before all emoji are drawn.
    bool DrawEmojies(ParseData& data);

    static inline engine::Ref<EmojiAssetManager> _instance;

    std::unique_ptr<EmojiParser> parser;
    std::unique_ptr<EmojiSheets> sheets;
    std::mutex mutex;
    std::condition_variable_any arrived, parsed;
    std::deque<ParseData> processMessages, parsedResults;
    int unparsed = 0;     // number of batches that aren't in parsedResults yet
    std::jthread thread;  // last, so that it is destroyed first

    ENGINE_CLASS(EmojiAssetManager, (engine::Component))
};

}  // namespace ui
