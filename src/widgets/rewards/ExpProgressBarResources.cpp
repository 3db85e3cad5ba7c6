/*
 * Keeps the experience bar in step with the account. SimpleUpdateExp() replaces the last known
 * state by the account's present one, and then animates between them, jumps, or shows the state
 * for the highest level. Animate() chains the parts of the base class and lowers the static
 * IsProcess flag as its last step, while the paths without a chain lower it directly. The level
 * text follows the animated counter through its events.
 */
#include "widgets/rewards/ExpProgressBarResources.h"

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/account/Profile.h"

namespace widgets {

ENGINE_TYPE(ExpProgressBarResources);

void ExpProgressBarResources::OnCreated() {
    levelAnimatedCounter->eventUpdate.Add<&ExpProgressBarResources::ShowLevel>(this);
    levelAnimatedCounter->eventCompleted.Add(this, [this](ui::IntAnimatedCounter&, bool) { ShowLevel(); });
    ShowLevel();  // in case the resource panel has set the level already
}

// Levels are counted from 0, but players see them counted from 1.
void ExpProgressBarResources::ShowLevel() {
    levelText->SetText(std::to_string(levelAnimatedCounter->GetCurrentValue() + 1));
}

void ExpProgressBarResources::SimpleUpdateExp(bool animated) {
    const auto& account = net::Account::Instance;
    if (!account) {
        // HoldBackExp() raises the flag and relies on this method to lower it, even if no account
        // is left.
        IsProcess = false;
        return;
    }
    // This is the last goal, not the drawn position, so a bar interrupted halfway starts again
    // from where it was heading. It is a copy, because newData is overwritten below.
    const Data from = newData;
    KillTween(false);
    oldData = from;
    newData = {account->profile->level, account->exp, account->nextLevelExp};
    // A maximum of -1 marks the highest level, where there is no share to compute.
    const bool isAtTop = newData.MaxValue == -1;
    if (GetLabel()) GetLabel()->GetSceneObject().SetActive(!isAtTop);
    epxMessageObject->SetActive(isAtTop);
    if (isAtTop)
        ShowTopLevel(animated);
    else if (animated && oldData.MaxValue != 0 && IsActive())
        Animate(from, newData, false);
    else
        ShowWithoutAnimation();
}

void ExpProgressBarResources::ShowTopLevel(bool animated) {
    levelAnimatedCounter->SetValue(newData.Level, animated);
    SetFakeFullState();
    IsProcess = false;
}

void ExpProgressBarResources::ShowWithoutAnimation() {
    Init(newData.Value, newData.MaxValue);
    SetFill(newData.GetNormalize());
    levelAnimatedCounter->SetValue(newData.Level, false);
    IsProcess = false;
}

void ExpProgressBarResources::Animate(const Data& from, const Data& to, bool inverse) {
    UIProgressBarWithLevel::Animate(from, to, inverse);
    const engine::Sequence steps = engine::MakeSequence();
    if (to.Level == from.Level) {
        steps.Append(AnimateIncrement());
    } else if (to.Level < from.Level) {
        steps.AppendCallback(this, [this, inverse] { SetFinalInstant(inverse); });
    } else {
        // From level 4 at 80 of 100 to level 5 at 30 of 120, the bar fills from 0.8 to 1 in 0.2
        // seconds, restarts at 0 while the level counts up, and fills to 0.25 in 0.25 seconds. A
        // rise of several levels takes the same steps, without a full bar for each level between.
        steps.Append(AnimateBegin(DURATION_ANIMATION_FULL_CICLE, inverse))
            .AppendCallback(this,
                            [this, inverse] {
                                SetZeroInstant(inverse);
                                levelAnimatedCounter->SetValue(newData.Level, true);
                            })
            .Append(AnimateFinal(DURATION_ANIMATION_FULL_CICLE, inverse));
    }
    steps.AppendCallback(this, [] { IsProcess = false; });
    sequence = steps;
}

// Ends a running count. Otherwise IsProcess would stay true, and no new level would be celebrated.
void ExpProgressBarResources::OnDisabled() {
    // Asked before the base class runs, so the answer doesn't depend on what that does to the
    // sequence.
    const bool wasCounting = sequence.IsActive();
    UIProgressBarWithLevel::OnDisabled();
    if (wasCounting) ShowWithoutAnimation();
}

}  // namespace widgets
