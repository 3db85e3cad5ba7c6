#pragma once

namespace foundation {

// A timeout in real seconds, which also runs while the game is paused.
class SimpleTimer {
public:
    explicit SimpleTimer(float timeoutSeconds) : timeoutSeconds(timeoutSeconds) {}

    // Starts or restarts the timer.
    void Start();
    void Stop() { timer = -1; }
    // Stays true until the timer is stopped or restarted.
    bool IsTimeout() const;

private:
    float timeoutSeconds;
    double timer = -1;
};

}  // namespace foundation
