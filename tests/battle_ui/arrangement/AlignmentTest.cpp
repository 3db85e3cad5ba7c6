/*
 * Drags heroes about the field through the model and checks what the control makes of it: the
 * bodies, their rings and their ranges. A test adds its cards to the deck and calls Begin(), which
 * builds the model over them and connects the control. It then moves a card with Hold() and, where
 * the drag has to end, calls TryExpoCard().
 */
#include <gtest/gtest.h>

#include "battle_ui/arrangement/CharactersAlignmentControl.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/scene/ComponentLists.h"
#include "math/Tables.h"
#include "presentation/effects/FXSystem.h"

namespace battle_ui {
namespace {

using battle::FP;
using battle::FPVector2;
using presentation::RadiusViewMode;
using presentation::RangeViewMode;

// One unit of the field is ten pixels, so (25, 0) on the screen is (2.5, 0) on the ground. The two
// methods have to stay the inverse of each other.
struct TenPixelCamera : IFieldCamera {
    glm::vec3 GetGroundPoint(const glm::vec2& point) const override {
        return {point.x / 10, 0, point.y / 10};
    }
    glm::vec2 GetScreenPoint(const glm::vec3& point) const override { return {point.x * 10, point.z * 10}; }
};

class AlignmentTest : public ::testing::Test {
protected:
    AlignmentTest() {
        // Plain skins are enough, as the tests look at modes and positions, not at pictures.
        for (const char* hero : {"Knight", "Archer", "Healer", "GoldRunner"})
            engine.resources.Add(std::string("Skins/") + hero + "_0",
                                 [] { return R"({"PoolEntity": {}, "EntitySceneObject": {}})"; });
        pools->Initialize(*effects);
        services->RegisterSingleton(pools);
        foundation::ObjectExtensions::SetActive(services);
        control = &engine::SceneObject::Create("Field").AddComponent<CharactersAlignmentControl>();
    }
    // Otherwise the container of this fixture would stay active after the test.
    ~AlignmentTest() override { foundation::ObjectExtensions::SetActive(nullptr); }

    Card Add(const char* kind, std::optional<FPVector2> place = {}) {
        const auto card = std::make_shared<battle::EntityConfig>(kind, 0, kind);
        // Two heroes with a radius of 1 need 2 between their centres.
        card->SetCustomValue(battle::Parameter::visual_radius, FP(1));
        card->SetCustomValue(battle::Parameter::spell_range, FP(4));
        card->SetInvalidPosition();
        if (place) card->position = *place;
        deck.Add(card);
        return card;
    }
    void Begin(int32_t limit = 0) {
        model = std::make_unique<CharacterExpoModel>(deck, limit, true, false,
                                                     std::make_shared<TenPixelCamera>());
        control->Init(*model);
    }
    void Hold(const Card& card, glm::vec2 place) {
        // The first call for a card starts the drag, and later ones move the card on.
        if (!model->IsMoving(card)) model->InitCardDrag(card, place * 10.0f, 0);
        model->DragCardPosition(place * 10.0f, 0, false);
    }
    // Inactive bodies count too. Null means that the hero has no body.
    presentation::EntitySceneObject* BodyOf(const Card& card) {
        for (auto* body :
             engine.components.Find<presentation::EntitySceneObject>(engine::Loaded::InactiveToo))
            if (body->GetEntityConfig() == card) return body;
        return nullptr;
    }

    engine::Engine engine;
    // The order of these members matters, as the effects are built from *pools.
    std::shared_ptr<presentation::PoolSystem> pools = std::make_shared<presentation::PoolSystem>();
    std::shared_ptr<presentation::FXSystem> effects = std::make_shared<presentation::FXSystem>(*pools);
    std::shared_ptr<foundation::IoCContainer> services = std::make_shared<foundation::IoCContainer>();
    CharactersAlignmentControl* control = nullptr;
    battle::Configs deck;
    std::unique_ptr<CharacterExpoModel> model;
};

TEST_F(AlignmentTest, RingsTellWhetherAHeroFits) {
    const Card knight = Add("Knight", FPVector2(0, 0));
    const Card archer = Add("Archer");
    Begin();
    Hold(archer, {1, 0});
    EXPECT_EQ(BodyOf(archer)->GetRadiusViewMode(), RadiusViewMode::Red);
    EXPECT_EQ(BodyOf(knight)->GetRadiusViewMode(), RadiusViewMode::Red);
    Hold(archer, {2.5f, 0});
    EXPECT_EQ(BodyOf(archer)->GetRadiusViewMode(), RadiusViewMode::Green);
    EXPECT_EQ(BodyOf(knight)->GetRadiusViewMode(), RadiusViewMode::Hide);
    // The knight is 3.5 away, so here it is the place itself that doesn't fit. A hero at 3 still
    // fits in a later test.
    Hold(archer, {3.5f, 0});
    EXPECT_EQ(BodyOf(archer)->GetRadiusViewMode(), RadiusViewMode::Red);
}

TEST_F(AlignmentTest, AHeroSlidesToTheFreeSpotAndIsThereAtOnce) {
    const Card knight = Add("Knight", FPVector2(0, 0));
    const Card archer = Add("Archer");
    Begin();
    Hold(archer, {1, 0});
    ASSERT_TRUE(model->TryExpoCard({10, 0}, 0, false));
    // The model has the final place at once, while the body slides there during the following
    // second.
    EXPECT_GE(archer->position.X, FP(2));
    EXPECT_LT(BodyOf(archer)->GetTransform().GetPosition().x, 1.1f);
    for (int32_t frame = 0; frame < 50; frame++) engine.Step(0.02f);
    EXPECT_NEAR(BodyOf(archer)->GetTransform().GetPosition().x, archer->position.X.AsFloat(), 0.01f);
    EXPECT_EQ(BodyOf(archer)->GetRangeViewMode(), RangeViewMode::Hide);
}

TEST_F(AlignmentTest, HealersShowWhomTheyReach) {
    const Card healer = Add("Healer", FPVector2(0, 3));
    const Card archer = Add("Archer");
    Begin();
    // The archer is 3 away from the healer, within the range of 4. At (0, -3) the distance is 6.
    Hold(archer, {0, 0});
    EXPECT_EQ(BodyOf(healer)->GetRangeViewMode(), RangeViewMode::Show);
    Hold(archer, {0, -3});
    EXPECT_EQ(BodyOf(healer)->GetRangeViewMode(), RangeViewMode::Hide);
}

TEST_F(AlignmentTest, TheBodiesStayForTheBattleInTheOrderOfTheField) {
    const Card knight = Add("Knight", FPVector2(0, 3));
    const Card archer = Add("Archer", FPVector2(3, 3));
    const Card healer = Add("Healer");
    Begin();
    // The body of a moved hero goes to the end of the list. In the model's table the hero keeps the place.
    Hold(knight, {-3, 3});
    model->TryExpoCard({}, 0, false);
    Hold(healer, {0, 0});
    // With true, the held hero isn't placed and loses the body.
    EXPECT_FALSE(model->TryExpoCard({}, 0, true));
    EXPECT_FALSE(BodyOf(healer));

    // The grabbed bodies have to outlast the control's contents and the model: after the clearing
    // below they are still out of the pool.
    const auto bodies = control->GrabCharactersObjects();
    ASSERT_EQ(bodies.size(), 2u);
    EXPECT_EQ(bodies[0]->GetEntityConfig(), archer);
    EXPECT_EQ(bodies[1]->GetEntityConfig(), knight);
    EXPECT_EQ(model->Table()[0], knight);
    control->DestroyEverythingExceptCurrentGameEntities();
    model->Destroy();
    control->Clear();
    for (const auto& body : bodies) EXPECT_TRUE(body->GetPoolEntity()->IsOut());
}

}  // namespace
}  // namespace battle_ui
