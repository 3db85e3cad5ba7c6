#pragma once

#include "meta/map/MapExpander.h"
#include "meta/tutorial/TutorialMenuBase.h"
#include "net/account/Account.h"
#include "net/tutorial/TutorialManager.h"

namespace meta {

class UITasksControl;

// The overlay of the main screen. It shows a new player his next step as soon as nothing is in its way, and
// later, once each, what he meets for the first time. Whatever it shows holds the interface's lock.
class TutorialMenu : public TutorialMenuBase {
public:
    // None while the main scene loads.
    static inline engine::Ref<TutorialMenu> Instance;

    // The first screen of a new player.
    void MoveToWindow();
    // Both may be called in every frame.
    void ForceUpdateState() { OnTutorialStateChanged(); }
    void UpdateHints();
    // Over the tasks of the day: several can be claimed.
    void TasksHint(UITasksControl& window);

    void OnTutorialStateChanged() override;
    void HideAll() override;
    void SkipClick();

    // The action runs with the tap. False when the map doesn't reach that tower yet, counted from 0. Without
    // isWithHand the hand comes with the first wrong touch.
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
    // Leads on from the barrack to the hero's card.
    void HintInBarrack(const battle::Hero& hero);
    bool HintBaloon();
    bool HintMapClose();
    template <class Screen>
    void Welcome(std::initializer_list<net::Account::Hint> told);
    bool HintDuel();
    bool HintSurvival();
    bool HintTasks();
    bool HintTalents();
    // The hint is never shown again once the item was tapped.
    void HintMapItem(BaseMapItem& item, net::Account::Hint hint, std::string_view message, float messageDelay,
                     float handDelay);

    // Nothing but the button can be touched, once the message is typed. It is never shown again then.
    void HintButton(engine::SceneObject& button, net::Account::Hint hint, std::string_view message);

    // Ends what is shown, and lets others have the screen.
    void Release();

    engine::Ref<engine::SceneObject> skipButton;
    // Where the hand points.
    engine::Ref<BaseMapItem> followMapItem;

    ENGINE_CLASS(TutorialMenu, (TutorialMenuBase), (skipButton, SkipClick))
};

}  // namespace meta
