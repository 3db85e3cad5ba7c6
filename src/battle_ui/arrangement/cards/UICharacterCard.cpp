/*
 * Fills a card's view from a card of the model or from a plain hero. Both Init() overloads end in
 * Show(), which sets the portrait, texts, frame and lock state, and from there SetGray() switches
 * the grey look and SetActiveForEffect() the glow objects. Several parts are optional and are
 * skipped if the prefab has none.
 */
#include "battle_ui/arrangement/cards/UICharacterCard.h"

#include <fmt/format.h>

#include <algorithm>

#include "battle/characters/EntityConfig.h"
#include "battle/characters/Hero.h"
#include "battle/modes/Constants.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "ui/figures/CharacterSprites.h"

namespace battle_ui {

ENGINE_TYPE(UICharacterCard);

namespace {

constexpr float liftSeconds = 0.175f;
// From this spell power on, a card shows masterObject instead of legendObject.
constexpr int32_t masterPower = 250;

void SetSprite(const engine::Ref<engine::Image>& image,
               const std::vector<engine::Ref<engine::Sprite>>& sprites, int32_t index) {
    if (!image || sprites.empty()) return;
    // An index beyond the list takes the last sprite: 5 of 4 sprites gives number 3. A negative
    // index becomes huge in the cast and ends there, too.
    image->SetSprite(sprites[std::min(static_cast<size_t>(index), sprites.size() - 1)].Get());
}
void SetActive(const engine::Ref<engine::SceneObject>& object, bool value) {
    if (object) object->SetActive(value);
}

}  // namespace

void UICharacterCard::Init(const Card& shown, bool isButton, CharacterExpoModel* newModel) {
    model = newModel;
    card = shown;
    GetSceneObject().name = card->GetName();
    Show(ui::CharacterSprites::GetHeroSprite(card->GetName(), *iconsAtlas), card->IsLocked, isButton);
}

void UICharacterCard::Init(const battle::Hero& hero, bool isButton) {
    card = std::make_shared<battle::EntityConfig>(hero);
    // A negative level counts as locked, even if IsLocked() is false.
    Show(ui::CharacterSprites::GetHeroSprite(*iconsAtlas, hero.HeroClass(), hero.skin),
         hero.level < 0 || hero.IsLocked(), isButton);
}

void UICharacterCard::Show(engine::Sprite* portrait, bool isLocked, bool isButton) {
    image->SetSprite(portrait);
    // Levels count from 0 internally, so level 0 is shown as 1.
    if (levelText) levelText->SetText(std::to_string(card->level + 1));
    if (powerText) powerText->SetText(fmt::format("{}%", card->AbilityPower));
    const int32_t quality = battle::Constants::GetAbilityIndex(card->AbilityPower);
    SetSprite(border, cardBordersSprites, quality);
    SetSprite(cornerStuff, cardCornerStuffSprites, quality);
    // Must be set before SetGray(), because SetActiveForEffect() reads it.
    locked = isLocked;
    SetGray(locked);
    if (isButton || !uiButton) return;
    uiButton->SetEnabled(false);
    SetCatchesTouches(false);
}

void UICharacterCard::SetGray(bool value) {
    for (const auto& part : {border, image, cornerStuff})
        if (part) part->SetMaterial(value ? grayscaleMaterial.Get() : nullptr);
    if (levelText) levelText->GetSceneObject().SetActive(!value);
    SetActive(levelImage, !value);
    SetActive(disableObject, value);
    SetActiveForEffect(!value);
}

void UICharacterCard::SetActiveForEffect(bool active) {
    using battle::AbilityQualityType;
    const bool isOn = active && !locked;
    const int32_t quality = battle::Constants::GetAbilityIndex(card->AbilityPower);
    const bool isMaster = card->AbilityPower >= masterPower;
    // At most one of the three objects is on. A power of 250 shows masterObject whatever the
    // quality; below that, a quality above 3 shows legendObject and exactly 3 shows epicObject.
    SetActive(masterObject, isOn && isMaster);
    SetActive(legendObject, isOn && !isMaster && quality > 3);
    SetActive(epicObject, isOn && quality == 3);
}

void UICharacterCard::Lift(float height) {
    // Stop the previous lift, or two tweens would pull the container to different heights.
    liftTween.Kill();
    liftTween =
        engine::TweenLocalPosition(container, 1, height, liftSeconds).SetEase(engine::Ease::InOutBack);
}

}  // namespace battle_ui
