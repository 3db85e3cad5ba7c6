#pragma once

#include "meta/map/MapExpander.h"
#include "meta/tutorial/TutorialMenuBase.h"
#include "net/account/Account.h"
#include "net/tutorial/TutorialManager.h"

namespace meta {

class UITasksControl;

// The overlay of the main screen. Shows the next step of the tutorial as soon as nothing else is open, and
// later a hint for each feature that the player sees for the first time. The interface is locked meanwhile.
class TutorialMenu : public TutorialMenuBase {
public:
    // Null while the main scene loads.
    static inline engine::Ref<TutorialMenu> Instance;

    // Opens the page with the next step of the tutorial.
    void MoveToWindow();
    // These two may be called in every frame.
    void ForceUpdateState() { OnTutorialStateChanged(); }
    void UpdateHints();
    // Points at the first reward in the list of daily tasks, if several can be claimed.
    void TasksHint(UITasksControl& window);

    void OnTutorialStateChanged() override;
    void HideAll() override;
    void SkipClick();

    // Points at the tower with this index, from 0, and runs the action when the player taps it. Returns false
    // if the player hasn't reached the tower. Without isWithHand, the hand appears after the first wrong tap.
    bool ShowHandOnTower(int tower, engine::Event<> action, float delay, bool isWithHand = true);
    void ShowHandOnMapItem(BaseMapItem& item, engine::Event<> action, float delay, bool isWithHand = true);

    void OnCreated() override { Instance = this; }
    void OnLateUpdate() override;

private:
    struct Step;
    static const Step steps[];
    struct Hint;
    static const Hint hints[];

    void ShowWelcome(const Step& step);
    void PointAtCampaign(const Step& step);
    void PointAtTower(const Step& step);
    void PointAtChest(const Step& step);
    void ShowEnd(const Step& step);
    void Complete(net::TutorialStep step);

    bool HintChallenge();
    bool HintUpgrade();
    // Points at the hero in the barrack. After a tap, the hero's card continues the hint.
    void HintInBarrack(const battle::Hero& hero);
    bool HintBaloon();
    bool HintMapClose();
    template <class Screen>
    void Welcome(std::initializer_list<net::Account::Hint> told);
    bool HintDuel();
    bool HintSurvival();
    bool HintTasks();
    bool HintTalents();
    // Points at an item on the map. Once the item has been tapped, the hint is never shown again.
    void HintMapItem(BaseMapItem& item, net::Account::Hint hint, std::string_view message, float messageDelay,
                     float handDelay);

    // Once the message is complete, only the button can be tapped. A tap ends the hint for good.
    void HintButton(engine::SceneObject& button, net::Account::Hint hint, std::string_view message);

    // Hides everything and unlocks the interface.
    void Release();

    engine::Ref<engine::SceneObject> skipButton;
    // The item that the hand points at.
    engine::Ref<BaseMapItem> followMapItem;

    ENGINE_CLASS(TutorialMenu, (TutorialMenuBase), (skipButton, SkipClick))
};

}  // namespace meta
