/*
 * Runs short visual effects on images by swapping their materials, and plays sounds for
 * animations. BlinkAndScaleImage borrows a material for one flash and then puts the earlier one
 * back. Shining items register with the manager above them while they are enabled; its routine
 * picks one by index every two seconds and switches the others off. The picked item then advances
 * the shader time of its own material in OnUpdate() until a second has passed.
 */
#include "ui/controls/Shines.h"

#include "engine/Engine.h"
#include "engine/core/Names.h"
#include "engine/core/Random.h"
#include "engine/routines/Routines.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(BlinkAndScaleImage);
ENGINE_TYPE(CharacterItemEffectHelper);
ENGINE_TYPE(CharacterItemEffectHelperManager);
ENGINE_TYPE(AnimationEventSound);

void BlinkAndScaleImage::Animate() {
    // A second call during a flash has to be ignored: it would store the flash material as the one
    // to restore, and the image would keep it.
    if (sequence.IsActive()) return;
    safeMaterial = image->GetMaterial();
    image->SetMaterial(material.Get());
    const auto flash = [this](float intensity) {
        static const int property = engine::GetNameId("_Intensity");
        material->SetFloat(property, intensity);
    };
    const engine::Ref<engine::Transform> target(&image->GetTransform());
    // Intensity rises for 0.1 seconds, while the image swells in the first 0.05. It shrinks from
    // 0.1 to 0.15, and only then does the material change back.
    sequence = engine::MakeSequence()
                   .Insert(0, engine::TweenValue(this, intensitySource, intensityTarget, 0.1f, flash))
                   .Insert(0, engine::TweenScale(target, scaleTarget, 0.05f))
                   .Insert(0.1f, engine::TweenScale(target, scaleSource, 0.05f))
                   .OnComplete(this, [this] { image->SetMaterial(safeMaterial.Get()); });
}

void CharacterItemEffectHelperManager::OnEnabled() {
    engine::StartRoutine(*this, [this]() -> engine::Routine {
        while (true) {
            // Drawn anew in each round, so the same item can be picked twice in a row. While no
            // items are registered, the loop below does nothing.
            const int chosen = engine::RandomInt(0, static_cast<int>(effects.size()));
            for (size_t i = 0; i < effects.size(); ++i) effects[i]->WaveState(static_cast<int>(i) == chosen);
            co_await engine::Seconds(2);
        }
    });
}

void CharacterItemEffectHelper::OnCreated() {
    manager =
        GetSceneObject().FindComponentAbove<CharacterItemEffectHelperManager>(engine::Look::InactiveToo);
    image = GetSceneObject().FindComponent<engine::Image>();
    // Each item gets its own phase, so that they don't all look the same.
    const auto offset = static_cast<float>(engine::RandomInt(0, 360));
    // Both materials are copies owned by this item, so changing their properties doesn't affect
    // other images. They share the offset and differ only in the keyword.
    for (engine::Material* made : {&materialOff, &materialOn}) {
        made->CopyFrom(image->GetUsedMaterial());
        made->SetFloat(engine::GetNameId("_ShineBorderOffset"), offset);
        made->SetKeyword(engine::GetNameId("SHINE_WAVE"), made == &materialOn);
    }
    image->SetMaterial(&materialOff);
}

void CharacterItemEffectHelper::OnEnabled() {
    if (manager) manager->Add(*this);
}

void CharacterItemEffectHelper::OnDisabled() {
    if (manager) manager->Remove(*this);
}

void CharacterItemEffectHelper::WaveState(bool value) {
    image->SetMaterial(value ? &materialOn : &materialOff);
    if (value) waveTime = 0;
}

void CharacterItemEffectHelper::OnUpdate() {
    // The time is 1 at first, so nothing is written until WaveState(true) sets it to 0.
    if (waveTime >= 1) return;
    static const int property = engine::GetNameId("_ShineTime");
    // Written before the time advances, so a shine begins at exactly 0 and the shader never gets 1
    // or more from here.
    materialOn.SetFloat(property, waveTime);
    waveTime += engine::Engine::Get().time.frame;
}

void AnimationEventSound::PlaySound(engine::Object* clipObject) {
    auto* clip = engine::As<foundation::ClipPreset>(clipObject);
    if (clip && soundPlayer) soundPlayer->Play(clip);
}

}  // namespace ui
