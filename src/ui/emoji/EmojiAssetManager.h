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

// Gives texts their emoji: finds them, draws each that is new, and lets texts find the pictures. Whole
// batches of texts are read on another thread.
class EmojiAssetManager : public engine::Component {
public:
    static EmojiAssetManager& Instance();

    // The text, with how many emoji it has if it has nothing else, or 0.
    using ResultCallback = std::function<void(int index, const std::string& text, int singleEmojiCount)>;
    // Reads so many texts. The source is asked on another thread: what it reads may not change until the
    // batch is complete. Batches come back in their order.
    void ProcessAsync(int count, std::function<std::string(int index)> sourceFunc,
                      ResultCallback resultCallback, std::function<void()> completeCallback);
    // The same at once.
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
        size_t drawn = 0;  // results whose emoji have their pictures
    };

    void Parse(const std::stop_token& stop);
    void ParseBatch(ParseData& data) const;
    // False when the frame's time is up before.
    bool DrawEmojies(ParseData& data);

    static inline engine::Ref<EmojiAssetManager> _instance;

    std::unique_ptr<EmojiParser> parser;
    std::unique_ptr<EmojiSheets> sheets;
    std::mutex mutex;
    std::condition_variable_any arrived;
    std::deque<ParseData> processMessages, parsedResults;
    std::jthread thread;  // last, so that it ends first

    ENGINE_CLASS(EmojiAssetManager, (engine::Component))
};

}  // namespace ui
