#pragma once

#include "engine/routines/Routine.h"
#include "engine/text/Text.h"

namespace meta {

// The number of a tower. Most light up only while the map passes by.
class MapItemTitle : public engine::Component {
public:
    void SetText(const std::string& number) { nameText->SetText(number); }

    void ForceShowNumber();
    void ForceHideNumber();
    // Fades in after so many seconds, stays for a moment, and asks to be hidden.
    void ShowNumber(float delay);
    void SimpleHide();
    // Seconds until it begins to fade in.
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
    // In the scaled time since the start.
    double delayTime = 0;
    engine::Routine showing, hiding;

    ENGINE_CLASS(MapItemTitle, (engine::Component), (nameText, flag))
};

}  // namespace meta
