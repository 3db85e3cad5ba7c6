#pragma once

#include <string>
#include <vector>

#include "ui/controls/TextAnimator.h"
#include "widgets/hints/HintBase.h"
#include "widgets/hints/HintLine.h"

namespace widgets {

// A bubble with a text, or with a list. In the tutorial it grows, and types its text.
class SimpleHint : public HintBase {
public:
    using HintBase::Initialize;
    void Initialize(const std::string& message, const engine::Rect& anchor, bool isAnyTouchSkipEnabled);
    void Initialize(const std::vector<std::string>& messages, const engine::Rect& anchor,
                    bool isAnyTouchSkipEnabled);
    // Lists the rewards for each level of the clan boss, in two columns.
    void InitializeForClanBoss(const std::vector<std::string>& rewards, const engine::Rect& anchor,
                               bool isAnyTouchSkipEnabled);

    void OnStart() override;

protected:
    void OnShown() override;

private:
    HintLine& AddLine(const engine::Ref<engine::RectTransform>& parent, const std::string& message,
                      bool isStriped);
    void StartTyping();
    void UpdateSize();
    float FindContentHeight() const;

    engine::Ref<engine::Text> bubbleText;
    engine::Ref<engine::RectTransform> textParentRect;
    engine::Ref<engine::RectTransform> gridParentRect;  // contains two columns
    engine::Ref<HintLine> textLineTemplate;
    engine::Ref<engine::SceneObject> bubbleTextRect;  // hidden while the bubble grows
    bool toShowAsTutorialMode = false;
    engine::Ref<ui::TextAnimator> textAnimator;
    float minSizeY = 100;
    float offsetYToBubbleSize = 100;
    int numberOfRewards = 0;
    int numberOfMessages = 0;

    ENGINE_CLASS(SimpleHint, (HintBase),
                 (bubbleText, textParentRect, gridParentRect, textLineTemplate, bubbleTextRect,
                  toShowAsTutorialMode, textAnimator, minSizeY, offsetYToBubbleSize))
};

}  // namespace widgets
