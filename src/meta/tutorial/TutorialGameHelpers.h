#pragma once

#include "meta/tutorial/TutorialGameHelperBase.h"

namespace meta {

// The lesson of the first battle: the Knight, the energy, and his spell.
class TutorialGameHelper1 : public TutorialGameHelperBase {
    std::span<const Place> GetPlaces() const override;
    std::span<const Moment> GetMoments() const override;

    ENGINE_CLASS(TutorialGameHelper1, (TutorialGameHelperBase))
};

// The lesson of the second battle: the Knight, without any help.
class TutorialGameHelper2 : public TutorialGameHelperBase {
    std::span<const Place> GetPlaces() const override;
    std::span<const Moment> GetMoments() const override;

    ENGINE_CLASS(TutorialGameHelper2, (TutorialGameHelperBase))
};

// The lesson of the third battle: two heroes, each with his spell.
class TutorialGameHelper3 : public TutorialGameHelperBase {
    std::span<const Place> GetPlaces() const override;
    std::span<const Moment> GetMoments() const override;

    ENGINE_CLASS(TutorialGameHelper3, (TutorialGameHelperBase))
};

class TutorialGameHelper4 : public TutorialGameHelperBase {
    std::span<const Place> GetPlaces() const override;
    std::span<const Moment> GetMoments() const override;

    ENGINE_CLASS(TutorialGameHelper4, (TutorialGameHelperBase))
};

// The lesson of the fifth battle: three heroes, and the spell of the new one.
class TutorialGameHelper5 : public TutorialGameHelperBase {
    std::span<const Place> GetPlaces() const override;
    std::span<const Moment> GetMoments() const override;

    ENGINE_CLASS(TutorialGameHelper5, (TutorialGameHelperBase))
};

}  // namespace meta
