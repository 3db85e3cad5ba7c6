#pragma once

namespace battle {

// What the lava golem's attacks know of each other: its strike waits for its first splash.
class ILavaGolemStats {
public:
    virtual bool UsedSplashAttack() const = 0;
    virtual void SetUsedSplashAttack(bool used) = 0;

protected:
    ~ILavaGolemStats() = default;
};

}  // namespace battle
