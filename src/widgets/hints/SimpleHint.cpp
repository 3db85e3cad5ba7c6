/*
 * Fills a bubble with a text, a list of rows or two columns of rewards, and makes it as high as
 * its content. Each way of filling it ends in the inherited Initialize(), which places the bubble.
 * OnStart() picks the fader and shows the control, and OnShown() follows when the bubble has
 * appeared. In the tutorial the text is typed only then, and taps can't close the bubble until the
 * typing is complete.
 */
#include "widgets/hints/SimpleHint.h"

#include <algorithm>

#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "net/account/Account.h"
#include "net/events/ClanBossEvent.h"
#include "ui/controls/UIControlFaders.h"
#include "widgets/hints/TutorialBubbleShower.h"

namespace widgets {

ENGINE_TYPE(HintLine);
ENGINE_TYPE(SimpleHint);

void HintLine::Show(const std::string& message, bool isStriped) {
    text->SetWrap(false);
    text->SetText(message);
    stripe->GetSceneObject().SetActive(isStriped);
}

void SimpleHint::Initialize(const std::string& message, const engine::Rect& anchor,
                            bool isAnyTouchSkipEnabled) {
    bubbleText->SetText(message);
    Initialize(anchor, isAnyTouchSkipEnabled);
}

void SimpleHint::Initialize(const std::vector<std::string>& messages, const engine::Rect& anchor,
                            bool isAnyTouchSkipEnabled) {
    constexpr float border = 60;
    numberOfMessages = static_cast<int>(messages.size());
    for (size_t i = 0; i < messages.size(); i++) {
        // Rows 0, 2, 4 and so on get a stripe.
        const HintLine& line = AddLine(textParentRect, messages[i], i % 2 == 0);
        engine::RectTransform& stripe = line.Stripe().GetRect();
        // Axis 0 is the width and axis 1 the height. The stripe is as high as its label wants to
        // be, so it must be sized after the text is set.
        stripe.SetSize(0, bubbleRect->GetSize().x - border);
        stripe.SetSize(1, line.Label().GetPreferredSize(1));
    }
    Initialize(anchor, isAnyTouchSkipEnabled);
}

void SimpleHint::InitializeForClanBoss(const std::vector<std::string>& rewards, const engine::Rect& anchor,
                                       bool isAnyTouchSkipEnabled) {
    numberOfRewards = static_cast<int>(rewards.size());
    const auto& boss = net::Account::Instance->clanBossEvent;
    // Without an event the level is 0, and no row gets a mark.
    const int level = boss ? boss->BossLevel : 0;
    const auto& columns = gridParentRect->GetSceneObject().GetChildren();
    const int half = numberOfRewards / 2;
    bool isStriped = true;
    for (int i = 0; i < numberOfRewards; i++) {
        std::string text = rewards[i];
        if (i < level) {
            // At level 3, rows 0 and 1 get the PassMark, row 2 the Pointer, and later rows stay
            // plain.
            const char* const mark = i < level - 1 ? "PassMark" : "Pointer";
            text = "<sprite name=\"" + std::string(mark) + "\"/> " + text + "\t   ";
        }
        // The division rounds down, so 7 rewards put 3 rows in the first column and 4 in the
        // second.
        AddLine(columns[i < half ? 0 : 1]->FindComponent<engine::RectTransform>(), text, isStriped);
        // With an odd number of rows in each column, this lets the second column begin with a stripe, too.
        if (i != half - 1) isStriped = !isStriped;
    }
    Initialize(anchor, isAnyTouchSkipEnabled);
}

HintLine& SimpleHint::AddLine(const engine::Ref<engine::RectTransform>& parent, const std::string& message,
                              bool isStriped) {
    HintLine& line = engine::Instantiate(textLineTemplate, parent);
    line.Show(message, isStriped);
    return line;
}

void SimpleHint::OnStart() {
    engine::SceneObject& bubble = uiControl->GetSceneObject();
    if (toShowAsTutorialMode) {
        auto& shower = foundation::GetOrAddComponent<TutorialBubbleShower>(bubble);
        shower.minScaleSizeVertical = 0.33f;
        shower.minScaleSizeHorizontal = 0.51f;
        shower.scaleDurationFirstPhase = shower.scaleDurationSecondPhase = 0.16f;
        // The text would not fit the small box from which the bubble grows, so it stays hidden
        // until OnShown().
        foundation::SetActiveIfNot(bubbleTextRect.Get(), false);
    } else {
        foundation::GetOrAddComponent<ui::UIControlFaderScale>(bubble);
        UpdateSize();
    }
    uiControl->Show();
}

// Doesn't call the base method, which would allow hiding at once, even in the tutorial.
void SimpleHint::OnShown() {
    foundation::SetActiveIfNot(bubbleTextRect.Get(), true);
    if (!toShowAsTutorialMode)
        isAllowedToHide = true;
    else if (textAnimator)
        StartTyping();
    UpdateSize();
}

void SimpleHint::StartTyping() {
    // Typing can change the height of the text, so the bubble is resized and fitted again at each
    // update.
    textAnimator->TextUpdate.Add(this, [this](engine::Text&) { UpdateSize(); });
    textAnimator->TextAnimationComplete.Set(this, [this] { isAllowedToHide = true; });
    textAnimator->Animate();
}

void SimpleHint::UpdateSize() {
    if (!tooltipImage) return;
    // With the default offset, a list of 3 messages gives 3 * 100 + 150 + 100 = 550. The minimum
    // applies before the offset is added.
    tooltipImage->GetRect().SetSize(1, std::max(FindContentHeight(), minSizeY) + offsetYToBubbleSize);
    Fit();
}

// The first reference that is set decides: the grid, then the text, then the list. A list template
// that also sets bubbleText would be measured by that text, not by its rows.
float SimpleHint::FindContentHeight() const {
    // The height of a row, and of the space around all rows.
    constexpr float HEIGHT_OF_LINE = 100, TOP_PADDING = 150;
    constexpr float HEIGHT_OF_LINE_GRID = 80, TOP_PADDING_GRID = 350, BOTTOM_PADDING_GRID = 150;
    if (gridParentRect) {
        // Counts the rows of the longer column. 7 rewards give 4 rows and a height of 4 * 80 + 350
        // + 150 = 820; 6 rewards give the same, with a row to spare.
        const auto rows = static_cast<float>(numberOfRewards / 2 + 1);
        return rows * HEIGHT_OF_LINE_GRID + TOP_PADDING_GRID + BOTTOM_PADDING_GRID;
    }
    if (bubbleText) return bubbleText->GetPreferredSize(1);
    return textParentRect ? static_cast<float>(numberOfMessages) * HEIGHT_OF_LINE + TOP_PADDING : 0;
}

}  // namespace widgets
