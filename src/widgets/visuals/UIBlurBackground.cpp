/*
 * Takes one picture through the main camera, shrinks and blurs it, and shows it in the RawImage of
 * the same object. OnEnabled() does all the rendering, so the picture stays still until the
 * component is enabled again. BlurStage is a small scene with its own camera, which exists only
 * while Blur() runs.
 */
#include "widgets/visuals/UIBlurBackground.h"

#include <algorithm>
#include <utility>

#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/graphics/Material.h"
#include "engine/resources/Resources.h"
#include "engine/types/DefineType.h"

using engine::RenderTexture;

namespace widgets {

ENGINE_TYPE(UIBlurBackground);

namespace {

// Draws one texture into another. Each pixel is the mean of four around it.
class BlurStage {
public:
    // The members are initialized in the order of their declaration: camera and image are looked
    // up in the stage, so it must come first.
    BlurStage()
        : stage(engine::Instantiate(
              engine::Engine::Get().resources.Load<engine::SceneObject>("Look/BlurStage"))),
          camera(*stage.FindComponentBelow<engine::Camera>(engine::Look::InactiveToo)),
          image(*stage.FindComponentBelow<engine::RawImage>(engine::Look::InactiveToo)) {}
    ~BlurStage() { engine::DestroyNow(&stage); }
    BlurStage(const BlurStage&) = delete;
    BlurStage& operator=(const BlurStage&) = delete;

    void Draw(RenderTexture& from, RenderTexture& to, float offset) {
        static const int offsetId = engine::GetNameId("_Offset");
        const glm::vec2 size(to.GetWidth(), to.GetHeight());
        image.GetMaterial()->SetFloat(offsetId, offset);
        image.SetTexture(&from);
        image.GetRect().SetSizeDelta(size);
        camera.targetTexture = &to;
        // The orthographic size is half the height of the view, so an image as large as the target
        // fills it exactly. For 480 x 270 the size is 135.
        camera.orthographicSize = size.y / 2;
        camera.aspect = size.x / size.y;
        camera.Render();
    }

private:
    engine::SceneObject& stage;
    engine::Camera& camera;
    engine::RawImage& image;
};

}  // namespace

void UIBlurBackground::OnEnabled() {
    engine::Camera* const camera = engine::Camera::GetMain();
    if (!camera) return;
    const engine::Screen& screen = engine::Engine::Get().GetScreen();
    auto sharp = std::make_unique<RenderTexture>(screen.width, screen.height);
    const auto before = std::exchange(camera->targetTexture, sharp.get());
    camera->Render();
    // The former target is put back before the texture is handed to Blur(), which frees it on
    // return.
    camera->targetTexture = before;
    picture = Blur(std::move(sharp));
    GetSceneObject().FindComponent<engine::RawImage>()->SetTexture(picture.get());
}

UIBlurBackground::Target UIBlurBackground::Blur(Target sharp) const {
    const auto makeQuarter = [&sharp] {
        // A screen of 1920 x 1080 gives 480 x 270. The lower limit of 1 keeps tiny screens from
        // giving an empty texture.
        return std::make_unique<RenderTexture>(std::max(sharp->GetWidth() / 4, 1),
                                               std::max(sharp->GetHeight() / 4, 1));
    };
    BlurStage stage;
    Target blurred = makeQuarter(), next = makeQuarter();
    stage.Draw(*sharp, *blurred, 1);
    for (int i = 0; i < iterations; i++) {
        // With a spread of 0.6, three iterations use the offsets 0.5, 1.1 and 1.7. Source and
        // target must differ, hence two textures that swap roles; after the swap "blurred" holds
        // the newest result, and with no iterations the shrunken picture.
        stage.Draw(*blurred, *next, blurSpread * static_cast<float>(i) + 0.5f);
        std::swap(blurred, next);
    }
    return blurred;
}

void UIBlurBackground::OnDisabled() {
    // The image must drop its pointer before the texture is freed.
    GetSceneObject().FindComponent<engine::RawImage>()->SetTexture(nullptr);
    picture.reset();
}

}  // namespace widgets
