/*
 * Turns a string into a drawable mesh in cached steps, and holds the component that limits how
 * much of it is shown. Shape() makes clusters from the text, font and sprites, Arrange() places
 * them in the rectangle, and UpdateGeometry() turns the result into quads, grouped by texture.
 * Setters store a value and mark the text as changed. Getters run the first two steps when they
 * need them, and a step returns its cached result while its inputs are equal, so const getters
 * write to the caches too.
 */
#include "engine/text/Text.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/input/ScreenPoints.h"
#include "engine/text/Letters.h"
#include "engine/text/TextCharacters.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(Text);
ENGINE_TYPE(TextLimiter);

Material& GetDefaultTextMaterial() {
    static auto* material = new Material(Shader::GetBuiltIn("Text"));
    return *material;
}

void Text::SetText(std::string value) {
    if (text == value) return;
    text = std::move(value);
    MarkVertices();
    MarkLayout();
}

void Text::SetReveal(const TextReveal& value) {
    if (reveal == value) return;
    reveal = value;
    // Marks only the vertices: the reveal is no input of Shape() or Arrange(), so their caches
    // stay valid.
    MarkVertices();
}

const std::shared_ptr<const Font>& Text::GetFont() const {
    return font && font->GetFont() ? font->GetFont() : Engine::Get().letters.GetFont();
}

// Whether there are sprite tags, or characters for which a sheet may have a picture.
bool Text::MayHoldSprites() const {
    // In UTF-8, characters from U+2000 up start with a byte of 0xE2 or more, and lower characters
    // have no such byte. So "é" (C3 A9) doesn't count, but "€" (E2 82 AC) does.
    return text.find("<sprite") != text.npos ||
           std::ranges::any_of(text, [](char c) { return static_cast<uint8_t>(c) >= 0xE2; });
}

TextSettings Text::GetSettings() const {
    return {size, autoSize,    minSize,   maxSize,   alignment, anchor,
            wrap, lineSpacing, margins.x, margins.y, margins.z, margins.w};
}

// Shapes a text with the sprites of its own sheet, and then those of the shared one.
ShapedText Text::ShapeRich(RichText rich) const {
    const TextSprites* const sheets[] = {sprites.Get(), Engine::Get().letters.sprites.Get()};
    return ShapeText(std::move(rich), GetFont(), sheets);
}

const TextLayout& Text::Shape() const {
    const auto& used = GetFont();
    // The revision stays 0 for a text that can't hold sprites, so a changed sheet doesn't make it
    // shape again.
    const Source source{text,
                        richText,
                        used.get(),
                        sprites.GetHandle(),
                        preprocessor.GetHandle(),
                        MayHoldSprites() || preprocessor ? TextSprites::GetRevision() : 0};
    if (isShaped && source == shaped) return layout;
    const std::string shown = preprocessor ? preprocessor->PreprocessText(text) : text;
    layout.SetText(ShapeRich(richText ? ParseRichText(shown) : PlainText(shown)));
    shaped = source;
    // The revision is read again, because the preprocessor may have added sprites for this text.
    if (shaped.spritesRevision) shaped.spritesRevision = TextSprites::GetRevision();
    // Shaping may happen in a getter, before the mesh follows. The flag waits until
    // UpdateGeometry() raises the event.
    isShaped = isChangeUntold = true;
    isArranged = false;
    return layout;
}

const TextLayout& Text::Arrange() const {
    Shape();
    const Rect rect = GetPixelAdjustedRect();
    const TextSettings settings = GetSettings();
    const bool isSame =
        isArranged && settings == arrangedWith && dots == arrangedWithDots && rect == arrangedIn;
    if (isSame) return shortened ? *shortened : layout;
    // Shorten() reads the lines, bounds and font size of the full layout, so this has to come
    // first.
    layout.Arrange(settings, rect);
    shortened = dots && !wrap ? Shorten(settings, rect) : nullptr;
    arrangedWith = settings;
    arrangedWithDots = dots;
    arrangedIn = rect;
    isArranged = true;
    return shortened ? *shortened : layout;
}

// Estimates the cut from the widths of the clusters, then shapes shorter texts until one fits with
// its dots. In a long line of one-character clusters, each 10 wide, and a room of 35, the first
// loop stops at the fourth cluster. The first try then keeps two characters, because LetterStart()
// steps back one letter. At place 0 the second loop ends, even if the dots alone are too wide.
std::unique_ptr<TextLayout> Text::Shorten(const TextSettings& settings, const Rect& rect) const {
    const float room = rect.width - margins.x - margins.z;
    const ShapedText& whole = layout.GetText();
    if (layout.GetLines().size() != 1 || layout.GetBounds().width <= room + 0.1f) return nullptr;
    size_t fitting = 0;
    for (float width = 0; fitting + 1 < whole.GetClusterCount(); ++fitting)
        if ((width += whole.AdvanceOf(whole.clusters[fitting], layout.GetFontSize())) > room) break;
    size_t end = whole.clusters[fitting].firstCharacter;
    auto shorter = std::make_unique<TextLayout>();
    do {
        end = LetterStart(whole.rich.characters, end);
        shorter->SetText(ShapeRich(CutWithDots(whole.rich, end)));
        shorter->Arrange(settings, rect);
    } while (end > 0 && shorter->GetBounds().width > room);
    return shorter;
}

glm::vec2 Text::Measure(float width, float height) const {
    const glm::vec2 around(margins.x + margins.z, margins.y + margins.w);
    return Shape().Measure(GetSettings(), width - around.x, height - around.y) + around;
}

float Text::GetPreferredSize(int axis) const {
    return axis == 0 ? Measure().x : Measure(GetRect().GetSize().x).y;
}

int Text::GetFirstCharacter(int line) const {
    return static_cast<int>(Arrange().FirstWrittenCharacterOf(static_cast<size_t>(line)));
}

Rect Text::GetLineRect(int line) const {
    const TextLine& found = Arrange().GetLines().at(static_cast<size_t>(line));
    return {found.left, found.baseline - found.descent, found.GetWidth(), found.ascent + found.descent};
}

int Text::FindLink(const glm::vec2& screenPoint, const Camera* camera) const {
    const auto point = ScreenPointToLocal(GetRect(), screenPoint, camera);
    return point ? Arrange().LinkAt(point->x, point->y) : -1;
}

// The -1 from FindLink() must not be passed on: it becomes a huge index, and at() throws.
const std::string& Text::GetLink(int number) const {
    return Shape().GetText().rich.links.at(static_cast<size_t>(number));
}

void Text::FollowSprites() {
    if (!MayHoldSprites()) return;
    MarkVertices();
    MarkLayout();
}

void Text::UpdateNow() { Rebuild(CanvasStage::PreRender); }

Material& Text::GetUsedMaterial() const { return GetMaterial() ? *GetMaterial() : GetDefaultTextMaterial(); }

Material& Text::GetFontMaterial() {
    // The copy is kept until another material is set. Then that one is copied, and references to
    // the former copy become invalid.
    if (!ownMaterial || GetMaterial() != ownMaterial.get()) {
        ownMaterial = std::make_unique<Material>(GetUsedMaterial());
        SetMaterial(ownMaterial.get());
    }
    return *ownMaterial;
}

Mesh& Text::FindMesh(const Part& part) {
    const auto found = static_cast<size_t>(std::ranges::find(parts, part) - parts.begin());
    if (found == parts.size()) {
        parts.push_back(part);
        // Meshes are kept from earlier updates, so one is added only when there are too few: with
        // two kept, parts 1 and 2 use them and part 3 adds one. The slots point into the deque,
        // where appending moves no element.
        if (found > furtherMeshes.size()) furtherMeshes.emplace_back();
    }
    return found == 0 ? GetRenderer().mesh : furtherMeshes[found - 1];
}

void Text::UpdateGeometry() {
    const TextLayout& arranged = Arrange();
    GlyphAtlas& atlas = Engine::Get().letters.GetAtlas();
    // Reused, to save allocations.
    static std::vector<TextQuad> quads;
    quads.clear();
    AppendTextQuads(arranged, ToColor8(GetColor()), reveal, atlas, quads);

    parts.clear();
    GetRenderer().mesh.Clear();
    for (Mesh& mesh : furtherMeshes) mesh.Clear();
    for (const TextQuad& quad : quads) {
        const bool isSprite = quad.kind == TextQuad::Kind::Sprite;
        Texture* texture =
            isSprite ? arranged.GetText().sprites[quad.page].texture.Get() : &atlas.GetTexture(quad.page);
        if (!texture) continue;
        Mesh& mesh = FindMesh({texture, isSprite});
        const int first = mesh.GetVertexCount();
        const Rect& area = quad.area;
        const auto add = [&](float x, float y, float u, float v) {
            mesh.AddVertex({{x, y, 0}, quad.color, {u, v, quad.thicken, 0}});
        };
        add(area.x, area.y, quad.u0, quad.v1);
        add(area.x, area.GetTop(), quad.u0, quad.v0);
        add(area.GetRight(), area.GetTop(), quad.u1, quad.v0);
        add(area.GetRight(), area.y, quad.u1, quad.v1);
        mesh.AddTriangle(first, first + 1, first + 2);
        mesh.AddTriangle(first, first + 2, first + 3);
    }
    FillSlots();
    // Raised last, when the mesh and slots are complete. The flag is cleared before the call, so a
    // handler that changes the text can cause another event.
    if (std::exchange(isChangeUntold, false)) changed();
}

void Text::UpdateMaterial() {
    lettersMaterial = ModifyMaterial(&GetUsedMaterial());
    FillSlots();
}

// Called after either update, because the geometry decides the parts, and the material update
// decides the material of the letters. A null mesh stands for the renderer's own.
void Text::FillSlots() {
    auto& slots = GetRenderer().slots;
    slots.clear();
    for (size_t i = 0; i < parts.size(); ++i)
        slots.push_back({parts[i].isSprite ? &GetDefaultMaterial() : lettersMaterial.Get(), parts[i].texture,
                         i == 0 ? nullptr : &furtherMeshes[i - 1]});
}

void TextLimiter::SetVisible(int value) {
    visible = value;
    Apply();
}

void TextLimiter::SetLastAlpha(int value) {
    lastAlpha = value;
    Apply();
}

void TextLimiter::OnDisabled() {
    if (auto* text = GetSceneObject().FindComponent<Text>()) text->SetReveal({});
}

void TextLimiter::OnFieldsLoaded() {
    if (IsCreated()) Apply();
}

// Clamps before the casts, which would turn -1 visible characters into 4294967295 and an alpha of
// 256 into 0. Values set while inactive stay in the fields until OnEnabled() applies them.
void TextLimiter::Apply() {
    if (!IsActive()) return;
    if (auto* text = GetSceneObject().FindComponent<Text>())
        text->SetReveal({static_cast<uint32_t>(std::max(visible, 0)),
                         static_cast<uint8_t>(std::clamp(lastAlpha, 0, 255))});
}

}  // namespace engine
