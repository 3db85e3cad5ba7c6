/*
 * Declares the listener that turns the sound and music events of a body into playback. Requests
 * arrive as battle and presentation events with private handlers, while pause and death arrive
 * through the two interfaces. The end of a fight and the end of the game are treated alike: both
 * go straight to MuteSound.
 */
#pragma once

#include "engine/sound/AudioSource.h"
#include "engine/tweens/Tween.h"
#include "presentation/PresentationEvents.h"
#include "presentation/bodies/GameEntityView.h"

namespace presentation {

class AudioCheckSystem;

// Plays the sounds that the other views of the body request.
class SoundPlayerGameView : public GameEntityView, public IGameEntityViewPause, public IGameEntityViewDeath {
public:
    void OnGamePause(bool paused) override;
    void OnDeath() override;

    void OnCreated() override;

protected:
    void OnRegister() override;

private:
    void PlaySound(const PlaySoundEvent& event);
    void OnAppearMusic(const battle::AppearMusicEvent& event);
    void OnFightComplete(const battle::FightComplete&) { MuteSound(); }
    void OnRevive(const battle::ReviveEvent&);
    void OnGameComplete(const battle::GameCompleteEvent&) { MuteSound(); }
    void MuteSound();
    foundation::Priority GetPriority(Mixers mixer) const;

    // The mixer and the three priorities are registered in ENGINE_CLASS. The members after them
    // are run-time state and stay out of that list.
    engine::Ref<engine::AudioGroup> soundMixer;
    foundation::Priority priority = foundation::Priority::LOW_PRIORITY;
    foundation::Priority hitPriority = foundation::Priority::LOW_PRIORITY;
    foundation::Priority damagePriority = foundation::Priority::LOW_PRIORITY;
    engine::Ref<engine::AudioSource> audioSource;
    engine::Tween muteTween;
    // Whether this unit has started its own music.
    bool appearMusicPlaying = false;
    battle::Ptr<AudioCheckSystem> audioCheckSystem;

    ENGINE_CLASS(SoundPlayerGameView, (GameEntityView, IGameEntityViewPause, IGameEntityViewDeath),
                 (soundMixer, priority, hitPriority, damagePriority))
};

}  // namespace presentation
