#include "LookOver.h"

#include <fmt/format.h>

#include <algorithm>
#include <span>

#include "battle_ui/arrangement/cards/UICharacterCard.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Masks.h"
#include "engine/input/EventSystem.h"
#include "engine/scene/Scene.h"
#include "engine/text/LocalizedText.h"
#include "meta/chat/rows/AttachmentChatHeader.h"
#include "meta/rankings/AttachmentHeader.h"
#include "meta/tutorial/TutorialMenuBase.h"
#include "shell/notices/InGameNotificationViews.h"
#include "ui/controls/ControlFaderBase.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/controls/UIButton.h"
#include "ui/dialogs/Backscreen.h"
#include "ui/dialogs/UIControlStackItem.h"
#include "ui/graphics/UIHitBox.h"

using namespace engine;

namespace {

constexpr float tolerance = 3;      // units of the canvas
constexpr float leastButton = 150;  // 8 mm on a phone

struct Device {
    glm::ivec2 size;
    int hiddenTop, hiddenBottom;
};
constexpr Device devices[] = {{{1080, 1920}, 0, 0}, {{1080, 2400}, 132, 68}, {{1536, 2048}, 0, 0}};

Rect GetScreenRect(const RectTransform& rect) {
    return ui::RectTransformExtension::GetScreenRect(
        rect, ui::RectTransformExtension::FindCamera(rect.GetSceneObject()));
}

bool IsOnScreen(const glm::vec2& point) {
    const Screen& screen = Engine::Get().GetScreen();
    return Rect{0, 0, static_cast<float>(screen.width), static_cast<float>(screen.height)}.Contains(point);
}

// Whether a notch or bar of the device hides the middle of something that can't be scrolled.
bool IsHiddenByDevice(const RectTransform& rect) {
    const SceneObject& object = rect.GetSceneObject();
    const auto* canvas = object.FindComponentAbove<Canvas>();
    if (!canvas || canvas->GetRootCanvas().GetMode() == CanvasMode::World ||
        object.FindComponentAbove<RectMask>())
        return false;
    const Screen& screen = Engine::Get().GetScreen();
    const glm::vec2 middle = GetScreenRect(rect).GetCenter();
    const auto low = static_cast<float>(screen.safeBottom);
    return IsOnScreen(middle) && (middle.y < low || middle.y > low + static_cast<float>(screen.safeHeight));
}

int Tell(const Component& what, const std::string& fault) {
    fmt::print("{}: {}\n", what.GetSceneObject().GetPath(), fault);
    return 1;
}

// Whether the game wrote the text. Only texts by players, such as names, may be cut off.
bool IsOurs(const SceneObject& object) {
    return object.FindComponent<LocalizedText>() || object.FindComponentAbove<ui::UIButton>();
}

bool IsCut(const Text& text) {
    constexpr char32_t dots = U'\u2026';
    const auto& seen = text.GetLayout().GetText().rich.characters;
    return seen.ends_with(dots) && !text.GetText().ends_with("\u2026");
}

int LookAt(const Text& text) {
    const Rect box = text.GetRect().GetRect();
    if (text.GetText().empty() || text.GetAlpha() == 0 || box.width <= 0 || box.height <= 0) return 0;
    int faults = 0;
    const Rect letters = text.GetBounds();
    const float over = std::max({box.x - letters.x, box.y - letters.y, letters.GetRight() - box.GetRight(),
                                 letters.GetTop() - box.GetTop()});
    if (over > tolerance)
        faults += Tell(text, fmt::format("\"{}\" extends beyond its box by {:.0f}", text.GetText(), over));
    if (IsCut(text) && IsOurs(text.GetSceneObject()))
        faults += Tell(text, fmt::format("\"{}\" is cut off", text.GetText()));
    if (IsHiddenByDevice(text.GetRect()))
        faults += Tell(text, fmt::format("\"{}\" is hidden by the device", text.GetText()));
    return faults;
}

// Returns the size of a button together with its hit box.
glm::vec2 GetTouchSize(const ui::UIButton& button) {
    glm::vec2 size = button.GetRect().GetSize();
    for (const auto* area : button.GetSceneObject().FindComponentsBelow<ui::UIHitBox>())
        size = glm::max(size, area->GetRect().GetSize());
    return size;
}

template <class... Layers>
bool AreInDifferent(const SceneObject& a, const SceneObject& b) {
    return ((a.FindComponentAbove<Layers>() != b.FindComponentAbove<Layers>()) || ...);
}

// Whether this object may cover the button: a dialog, a back screen, something that fades or slides in, a row
// or date pinned to a list's edge, or an invisible area outside of buttons, such as one that closes a menu.
bool IsMeant(const SceneObject& button, const SceneObject& cover) {
    return AreInDifferent<ui::ControlFaderBase, ui::UIControlStackItem, ui::Backscreen, shell::SlidingNotice,
                          meta::AttachmentHeader, meta::AttachmentChatHeader>(button, cover) ||
           (cover.FindComponent<ui::UIHitBox>() && !cover.FindComponentAbove<ui::UIButton>());
}

// Whether a point is on the screen and inside all masks, which clip the rows that are scrolled out of view.
bool IsSeen(const SceneObject& object, const glm::vec2& point) {
    const auto masks = object.FindComponentsAbove<RectMask>();
    return IsOnScreen(point) && std::ranges::all_of(masks, [&](const RectMask* mask) {
               return GetScreenRect(mask->GetRect()).Contains(point);
           });
}

// Returns the object that takes a tap at this point instead of the button, or null.
const SceneObject* FindCover(const SceneObject& button, const glm::vec2& point) {
    if (!IsSeen(button, point)) return nullptr;
    const auto hits = Engine::Get().eventSystem.RaycastAll({.position = point});
    const SceneObject* const first = hits.empty() ? nullptr : hits.front().object.Get();
    const bool isFree = !first || first == &button || first->IsBelow(button) || IsMeant(button, *first);
    return isFree ? nullptr : first;
}

// Checks the middle of a button and points near its edges, where hit boxes of its neighbours may lie.
int LookBelow(const ui::UIButton& button) {
    const Rect rect = GetScreenRect(button.GetRect());
    for (const glm::vec2 part : {glm::vec2(0), {-0.45f, 0}, {0.45f, 0}, {0, -0.45f}, {0, 0.45f}})
        if (const SceneObject* cover =
                FindCover(button.GetSceneObject(), rect.GetCenter() + part * rect.GetSize()))
            return Tell(button, "is covered by " + cover->GetPath());
    return 0;
}

int LookAt(const ui::UIButton& button) {
    // A button that can't be tapped only shows something, like the dot of a page.
    if (!button.interactable) return 0;
    int faults = 0;
    const glm::vec2 size = GetTouchSize(button);
    if (std::min(size.x, size.y) < leastButton - 0.5f)
        faults += Tell(button, fmt::format("is too small for a finger: {:.0f} x {:.0f}", size.x, size.y));
    if (IsHiddenByDevice(button.GetRect())) faults += Tell(button, "is hidden by the device");
    return faults + LookBelow(button);
}

// Whether a text and a picture over it belong to the same dialog. A tutorial counts as one, although its
// bubbles fade separately, and so does each hero's card, because cards lie in piles.
bool AreInOneDialog(const SceneObject& text, const SceneObject& cover) {
    if (AreInDifferent<battle_ui::UICharacterCard>(text, cover)) return false;
    const auto* const guide = text.FindComponentAbove<meta::TutorialMenuBase>();
    return guide ? guide == cover.FindComponentAbove<meta::TutorialMenuBase>() : !IsMeant(text, cover);
}

// Returns the opacity of an image at a point. For a stretched image, the middle of its sprite is taken.
float GetOpacity(const Image& image, const glm::vec2& point) {
    const Sprite* const sprite = image.GetShownSprite();
    const Rect rect = image.GetRect().GetRect();
    glm::vec2 part(0.5f);
    if (image.GetImageType() == ImageType::Simple) part = (point - rect.GetPosition()) / rect.GetSize();
    const glm::vec2 size = sprite ? sprite->rect.GetSize() : glm::vec2(1);
    const float picture =
        ReadOpacity({.sprite = sprite, .rect = {0, 0, size.x, size.y}}, ImageLayout::Whole, part * size);
    return picture * image.GetColor().a * GetGroupState(image.GetSceneObject()).alpha;
}

// Whether an image covers the middle of a text. Images with a material (light or smoke) and children of the
// text (such as a line that strikes it out) don't count.
bool Hides(const Image& image, const Text& text) {
    constexpr float opaque = 0.9f;
    if (image.GetMaterial() || image.GetSceneObject().IsBelow(text.GetSceneObject()) ||
        image.GetCanvas() != text.GetCanvas() ||
        !AreInOneDialog(text.GetSceneObject(), image.GetSceneObject()))
        return false;
    const glm::vec3 middle = text.GetTransform().ToWorld({text.GetBounds().GetCenter(), 0});
    const glm::vec2 point(image.GetTransform().ToLocal(middle));
    return image.GetRect().GetRect().Contains(point) && GetOpacity(image, point) > opaque;
}

// Finds an image that is drawn after a text and hides it.
int LookBelow(const Text& text, std::span<Graphic* const> later) {
    const bool isSeen = !text.GetText().empty() && text.GetAlpha() > 0 &&
                        GetGroupState(text.GetSceneObject()).alpha > 0 &&
                        IsSeen(text.GetSceneObject(), GetScreenRect(text.GetRect()).GetCenter());
    for (Graphic* const graphic : later)
        if (const auto* image = As<Image>(graphic); isSeen && image && Hides(*image, text))
            return Tell(text, fmt::format("\"{}\" is hidden by {}", text.GetText(),
                                          image->GetSceneObject().GetPath()));
    return 0;
}

int LookAtTexts(const SceneObject& root) {
    int faults = 0;
    const auto drawn = root.FindComponentsBelow<Graphic>();
    for (size_t i = 0; i < drawn.size(); ++i)
        if (const auto* text = As<Text>(drawn[i]))
            faults += LookAt(*text) + LookBelow(*text, std::span(drawn).subspan(i + 1));
    return faults;
}

}  // namespace

int FindFaults() {
    int faults = 0;
    for (const auto& scene : Engine::Get().scenes.GetAll())
        for (const auto& root : scene->GetRoots()) {
            faults += LookAtTexts(*root);
            for (const auto* button : root->FindComponentsBelow<ui::UIButton>()) faults += LookAt(*button);
        }
    return faults;
}

int LookOver(const GalleryOptions& options,
             const std::function<void(const GalleryOptions&, const std::function<void()>& look)>& show) {
    int faults = 0;
    for (const Device& device : devices) {
        GalleryOptions one = options;
        one.bench = true;  // needs no graphics driver
        one.size = device.size;
        one.hiddenTop = device.hiddenTop;
        one.hiddenBottom = device.hiddenBottom;
        show(one, [&] {
            const int found = FindFaults();
            if (found) fmt::print("    on {} x {}, {}\n", device.size.x, device.size.y, options.language);
            faults += found;
        });
    }
    return faults ? 1 : 0;
}
