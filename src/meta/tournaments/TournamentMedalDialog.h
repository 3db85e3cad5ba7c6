#pragma once

#include <functional>
#include <optional>

#include "engine/text/Text.h"
#include "net/events/MedalType.h"
#include "ui/controls/IntAnimatedCounter.h"
#include "ui/controls/UIControl.h"

namespace meta {

// Presents the medals won by the player's place in a ranking. When claimed, they fly to the counter.
class TournamentMedalDialog : public ui::UIControl {
public:
    struct Data {
        int64_t endCount = 0;
        int64_t addCount = 0;
        engine::Ref<engine::RectTransform> target;
        engine::Ref<ui::IntAnimatedCounter> counter;
        net::MedalType medalType{};
        engine::Event<> onStart = {}, onComplete = {};
    };

    // Opens the dialog as soon as the interface is free, and then calls "find" for its data. If that returns
    // nullopt, the dialog closes again. Returns false if such a dialog is already waiting.
    static bool Offer(std::function<std::optional<Data>()> find, engine::Event<> afterUnlock = {});

    void Init(const Data& medals);
    void OnButtonClick();

private:
    void LetFly();

    engine::Ref<engine::Text> countText;
    engine::Ref<engine::SceneObject> survivalHead, arenaHead, survivalMedalIcon, arenaMedalIcon;
    Data data;
    bool rewardClaimed = false;

    ENGINE_CLASS(TournamentMedalDialog, (ui::UIControl),
                 (countText, survivalHead, arenaHead, survivalMedalIcon, arenaMedalIcon, OnButtonClick))
};

}  // namespace meta
