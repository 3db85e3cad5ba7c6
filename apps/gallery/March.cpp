/*
 * Writes the place once, then the distance every half second, one metre more each time: 1240 m,
 * 1241 m and so on by default.
 */
#include "March.h"

#include "engine/routines/Routines.h"
#include "engine/types/DefineType.h"
#include "foundation/components/TextRender.h"

ENGINE_TYPE(March);

void March::OnStart() {
    foundation::PlaceRender::Instance().SetText(std::to_string(place));
    engine::StartRoutine(*this, [this]() -> engine::Routine {
        for (;; ++distance) {
            foundation::DistanceRender::Instance().SetText(std::to_string(distance) + " m");
            co_await engine::Seconds(0.5f);
        }
    });
}
