#pragma once

namespace battle {

// State shared by the lava golem's attacks: the golem doesn't strike before its first splash.
class ILavaGolemStats {
public:
    virtual bool UsedSplashAttack() const = 0;
    virtual void SetUsedSplashAttack(bool used) = 0;

protected:
    ~ILavaGolemStats() = default;
};

}  // namespace battle
