#pragma once

#include "net/events/GameEventType.h"
#include "ui/controls/UITimer.h"
#include "widgets/BaseView.h"

namespace net {
class Tournament;
}

namespace meta {

// The remaining time of a tournament, on the button that opens it.
class TournamentWatch : public widgets::BaseView {
protected:
    void OnUpdateData(bool animated) override;

private:
    bool IsCounting(const net::Tournament& tournament) const;
    void CountTo(base::DateTime time);
    void Stop();

    engine::Ref<ui::UITimer> timer;
    engine::Ref<ui::UIWatchFace> watchFace;
    engine::Ref<engine::Text> timerText;
    net::GameEventType tournamentType = net::GameEventType::STARS;

    ENGINE_CLASS(TournamentWatch, (widgets::BaseView), (timer, watchFace, timerText, tournamentType))
};

}  // namespace meta
