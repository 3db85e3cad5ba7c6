#pragma once

#include "engine/routines/Routine.h"
#include "engine/text/Text.h"

namespace meta {

// The number of a tower. Most numbers appear only for a moment, while the map scrolls past them.
class MapItemTitle : public engine::Component {
public:
    void SetText(const std::string& number) { nameText->SetText(number); }

    void ForceShowNumber();
    void ForceHideNumber();
    // Fades in after a delay in seconds, and raises RequestForHiding a moment later.
    void ShowNumber(float delay);
    void SimpleHide();
    // Seconds until the number begins to fade in.
    float GetDelayTimeDelta() const;
    void DecreaseDelay(float seconds) { delayTime -= seconds; }

    engine::Event<MapItemTitle&> RequestForHiding, RemoveMe;

private:
    engine::Routine Show(float delay);
    engine::Routine Hide();
    void Stop();
    void SetAlpha(float alpha);

    engine::Ref<engine::Text> nameText;
    engine::Ref<engine::Graphic> flag;
    // When the number begins to fade in, on the clock of Time::seconds.
    double delayTime = 0;
    engine::Routine showing, hiding;

    ENGINE_CLASS(MapItemTitle, (engine::Component), (nameText, flag))
};

}  // namespace meta
