#pragma once

namespace foundation {

// A time-out in real seconds: it goes on while the game stands still.
class SimpleTimer {
public:
    explicit SimpleTimer(float timeoutSeconds) : timeoutSeconds(timeoutSeconds) {}

    // Also begins anew.
    void Start();
    void Stop() { timer = -1; }
    // Stays so until the timer is stopped or started.
    bool IsTimeout() const;

private:
    float timeoutSeconds;
    double timer = -1;
};

}  // namespace foundation
