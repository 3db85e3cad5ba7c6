/*
 * Provides two recorders for tests: a component that writes the hooks it receives into a log, and
 * a guard that captures logged errors. The hooks all go through Run, which logs the name first and
 * then calls the actions added for it with On.
 */
#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/scene/Component.h"

namespace engine {

// Records which hooks run, and can run code inside them: probe.On("update", ...).
class Probe : public Component {
public:
    // Shared by all probes, so it shows the order of hooks across objects. TakeLog empties it, or
    // old entries would leak into the next check.
    static inline std::string log;
    static std::string TakeLog() { return std::exchange(log, {}); }

    std::string label;
    std::vector<std::pair<std::string, std::function<void(Probe&)>>> actions;
    void On(std::string hook, std::function<void(Probe&)> action) {
        actions.emplace_back(std::move(hook), std::move(action));
    }

    void OnCreated() override { Run("created"); }
    void OnEnabled() override { Run("enabled"); }
    void OnStart() override { Run("start"); }
    void OnFixedUpdate() override { Run("fixedUpdate"); }
    void OnUpdate() override { Run("update"); }
    void OnLateUpdate() override { Run("lateUpdate"); }
    void OnDisabled() override { Run("disabled"); }
    void OnDestroyed() override { Run("destroyed"); }
    void OnParentChanged() override { Run("parentChanged"); }
    void OnChildrenChanged() override { Run("childrenChanged"); }
    void OnRectSizeChanged() override { Run("rectSizeChanged"); }
    void OnCanvasGroupChanged() override { Run("canvasGroupChanged"); }
    void OnAppFocused(bool value) override { Run(value ? "focused" : "unfocused"); }
    void OnAppPaused(bool value) override { Run(value ? "paused" : "resumed"); }
    void OnFieldsLoaded() override { Run("loaded"); }

private:
    void Run(const std::string& hook) {
        // The label "a" gives "a.update ", an empty one just "update ".
        log += (label.empty() ? "" : label + ".") + hook + ' ';
        // The index and the copied function let an action call On, which may reallocate the vector
        // while it runs.
        for (size_t i = 0; i < actions.size(); ++i)
            if (actions[i].first == hook) std::function(actions[i].second)(*this);
    }

    ENGINE_CLASS(Probe, (Component), (label))
};

// Collects the errors that are logged while it lives.
struct ErrorLog {
    // The sink captures this, so the object must stay in place until its destructor restores the
    // previous sink.
    ErrorLog() {
        before = SetLogSink([this](LogLevel level, std::string_view text) {
            if (level == LogLevel::Error) errors.emplace_back(text);
        });
    }
    ~ErrorLog() { SetLogSink(std::move(before)); }

    std::vector<std::string> errors;
    LogSink before;
};

}  // namespace engine
