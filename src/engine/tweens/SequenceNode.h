#pragma once

#include <vector>

#include "engine/tweens/TweenNode.h"

namespace engine {

// A tween that contains others and moves them along its own time.
class SequenceNode final : public TweenNode {
public:
    explicit SequenceNode(Tweens& tweens) : TweenNode(tweens, 0) {}

    void Append(std::unique_ptr<TweenNode> child);
    // Adds a tween that starts with the last appended one.
    void Join(std::unique_ptr<TweenNode> child) { Insert(lastAppended, std::move(child)); }
    void Insert(double at, std::unique_ptr<TweenNode> child);

private:
    static double GetEnd(const TweenNode& child) {
        return child.place + child.settings.delay + child.GetTotal();
    }

    void Apply(double progress, const Move& move) override;
    void GoForward(double to, const Move& move);
    void GoBack(double to, const Move& move);
    void RewindContent(Way way, bool isShown) override;
    void StartLoop() override;
    std::span<const std::unique_ptr<TweenNode>> GetChildren() const override { return children; }

    std::vector<std::unique_ptr<TweenNode>> children;  // sorted by start
    std::vector<TweenNode*> byEnd;
    double lastAppended = 0;
    double position = 0;
};

}  // namespace engine
