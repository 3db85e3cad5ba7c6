#pragma once

#include <functional>
#include <optional>

#include "engine/text/Text.h"
#include "net/events/MedalType.h"
#include "ui/controls/IntAnimatedCounter.h"
#include "ui/controls/UIControl.h"

namespace meta {

// Medals that were won by place. The player takes them, and they fly to where the others are.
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

    // Opens one as soon as the interface is free. The medals are asked for then; none when their page has
    // gone. False when that can't be.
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
