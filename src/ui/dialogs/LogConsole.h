#pragma once

#include <deque>
#include <mutex>
#include <string>

#include "engine/core/Log.h"
#include "engine/text/Text.h"
#include "ui/controls/UIButton.h"

namespace ui {

// A developer tool: a small button that opens a panel with the last lines of the log.
class LogConsole : public engine::Component {
public:
    static constexpr size_t lineCount = 200;

    void ShowPopup(bool value);
    void Toggle();

    void OnCreated() override;
    void OnUpdate() override;
    void OnDestroyed() override;

private:
    struct Lines {
        std::mutex lock;  // any thread may write to the log
        std::deque<std::string> texts;
        bool areNew = false;
    };

    engine::Ref<engine::SceneObject> panel;
    engine::Ref<engine::Text> text;
    std::shared_ptr<Lines> lines = std::make_shared<Lines>();
    engine::LogSink before;

    ENGINE_CLASS(LogConsole, (engine::Component), (panel, text, ShowPopup, Toggle))
};

}  // namespace ui
