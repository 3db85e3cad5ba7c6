/*
 * Draws batches through OpenGL ES and keeps the driver's copies of textures, geometry and compiled
 * programs. The copies are made on first use and found again by the owner's handle; EndFrame()
 * frees those whose owner has ended and the textures that went unused for long. Between
 * BeginFrame() and EndFrame(), a texture that isn't read yet can be replaced by a white one, which
 * marks the frame as not whole. If a frame size is set, the frame goes to a temporary texture
 * first and is stretched to the screen at the end. Draw() relies on the target, viewport and
 * geometry set before it.
 */
#include "engine/graphics/GraphicsDevice.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <cstddef>
#include <map>
#include <stdexcept>
#include <unordered_map>
#include <utility>

#include "engine/graphics/Gl.h"
#include "engine/graphics/TextureReader.h"

namespace engine {

namespace {

constexpr int keptFrames = 60;  // after which an unused temporary texture is freed
// The size of unused textures that stay uploaded: enough for the last few pages that were open.
constexpr size_t spareBytes = size_t{16} << 20;
// In seconds. The time of the shaders starts again after an hour, so that it keeps its precision.
constexpr double timePeriod = 3600;
// Pictures 1 to 7 of a draw call use the texture units after this one. Every phone has 16 units.
constexpr GLint pictureUnit = 8;

double GetMilliseconds() {
    using namespace std::chrono;
    return duration<double, std::milli>(steady_clock::now().time_since_epoch()).count();
}

// Divides a premultiplied channel by its opacity, rounded to the nearest value: 64 at alpha 128 is
// (16320 + 64) / 128 = 128. The limit of 255 catches channels greater than their alpha, and alpha
// 0 gives 0 instead of a division by zero.
uint8_t Unmultiply(uint8_t channel, uint8_t alpha) {
    return alpha == 0 ? 0 : static_cast<uint8_t>(std::min(255, (channel * 255 + alpha / 2) / alpha));
}

void AttachShader(const Gl& gl, GLuint program, GLenum stage, const std::string& name,
                  const std::string& text) {
    const GLuint shader = gl.CreateShader(stage);
    const char* const source = text.c_str();
    gl.ShaderSource(shader, 1, &source, nullptr);
    gl.CompileShader(shader);
    GLint isGood = 0;
    char message[1024] = "";
    gl.GetShaderiv(shader, GL_COMPILE_STATUS, &isGood);
    if (!isGood) gl.GetShaderInfoLog(shader, sizeof(message), nullptr, message);
    gl.AttachShader(program, shader);
    // The driver keeps an attached shader until its program is deleted. Deleting it here, before
    // the error is thrown, means nobody has to remember it.
    gl.DeleteShader(shader);
    if (!isGood) throw std::runtime_error("The shader " + name + " can't be compiled: " + message);
}

void LinkProgram(const Gl& gl, GLuint program, const std::string& name) {
    gl.LinkProgram(program);
    GLint isGood = 0;
    gl.GetProgramiv(program, GL_LINK_STATUS, &isGood);
    if (isGood) return;
    char message[1024] = "";
    gl.GetProgramInfoLog(program, sizeof(message), nullptr, message);
    throw std::runtime_error("The shader " + name + " can't be linked: " + message);
}

// Describes the vertices in the bound buffer, in the order of the shader's inputs.
void SetAttributes(const Gl& gl) {
    struct Attribute {
        GLint size;
        GLenum type;
        GLboolean isNormalised;
        size_t offset;
    };
    // The position in this table is the attribute's number. Colors and places are normalised and
    // reach the shader as 0 to 1, while the picture index keeps its whole value.
    static constexpr Attribute attributes[] = {
        {3, GL_FLOAT, GL_FALSE, offsetof(DrawnVertex, position)},
        {4, GL_UNSIGNED_BYTE, GL_TRUE, offsetof(DrawnVertex, color)},
        {4, GL_FLOAT, GL_FALSE, offsetof(DrawnVertex, uv0)},
        {4, GL_FLOAT, GL_FALSE, offsetof(DrawnVertex, uv1)},
        {2, GL_UNSIGNED_SHORT, GL_TRUE, offsetof(DrawnVertex, place)},
        {1, GL_UNSIGNED_SHORT, GL_FALSE, offsetof(DrawnVertex, picture)},
    };
    for (GLuint i = 0; i < std::size(attributes); ++i) {
        const Attribute& attribute = attributes[i];
        gl.EnableVertexAttribArray(i);
        // While a buffer is bound, the driver takes this pointer as an offset into it.
        gl.VertexAttribPointer(i, attribute.size, attribute.type, attribute.isNormalised, sizeof(DrawnVertex),
                               reinterpret_cast<const void*>(attribute.offset));
    }
}

}  // namespace

// The driver's objects for one texture. The handle of the owner tells whether that texture still
// lives, and whether its slot has since gone to another object.
struct GraphicsDevice::TextureCopy {
    Handle owner;
    const Texture* source = nullptr;  // valid while "owner" is alive
    size_t bytes = 0;
    int lastFrame = 0;  // the last frame that used the texture, or 0 to free it now
    GLuint texture = 0;
    GLuint framebuffer = 0;  // only for render textures
    GLuint depth = 0;
};

// A linked program with the places of its uniforms. A location of -1 means that the program
// doesn't use the uniform, and the driver ignores values set there.
struct GraphicsDevice::Program {
    struct Value {
        Shader::Property property;
        GLint location;
    };
    GLuint id = 0;
    GLint worldToClip = -1;
    GLint pictureSize = -1;
    GLint time = -1;
    GLint fogColor = -1;
    GLint fogPlace = -1;
    std::vector<Value> values;
    bool isBroken = false;
};

struct GraphicsDevice::Copies {
    struct Geometry {
        Handle owner;
        GLuint vertexArray = 0;
        GLuint buffers[2] = {};
        uint32_t buildCount = 0;
    };
    // The pointer keeps the texture's address when the vector grows, as callers of TakeTemporary()
    // hold references.
    struct Temporary {
        std::unique_ptr<RenderTexture> texture;
        bool isTaken = true;
        int idleFrames = 0;
    };
    // Shader slot and generation, pass, keywords, whether it cuts a mask.
    using ProgramKey = std::array<uint32_t, 5>;

    // These two are keyed by the slot in the owner's Handle.
    std::unordered_map<uint32_t, TextureCopy> textures;
    std::unordered_map<uint32_t, Geometry> geometries;
    std::map<ProgramKey, Program> programs;
    std::vector<Temporary> temporaries;
    std::vector<TextureCopy*> unseen;  // only for LetGoUnseen(); kept to save allocations
    TextureReader reader;
    GLint screenFramebuffer = 0;
    // Remembered so that MakeCopy() can bind it again after setting up another framebuffer.
    GLuint targetFramebuffer = 0;

    // Frees the driver's objects but leaves the map's entry, which the caller has to erase or
    // overwrite.
    void Delete(Gl& gl, const TextureCopy& copy) {
        gl.DeleteTextures(1, &copy.texture);
        if (copy.framebuffer) gl.DeleteFramebuffers(1, &copy.framebuffer);
        if (copy.depth) gl.DeleteRenderbuffers(1, &copy.depth);
    }
    void Delete(Gl& gl, const Geometry& geometry) {
        gl.DeleteVertexArrays(1, &geometry.vertexArray);
        gl.DeleteBuffers(2, geometry.buffers);
    }
};

// Works without a driver: the calls are counted and nothing is drawn.
GraphicsDevice::GraphicsDevice(int width, int height) : GraphicsDevice(MakeNullGl(), width, height) {}

GraphicsDevice::GraphicsDevice(std::unique_ptr<Gl> functions, int width, int height)
    : gl(std::move(functions)), copies(std::make_unique<Copies>()), screenSize(width, height) {
    // The screen's framebuffer isn't 0 on every phone.
    gl->GetIntegerv(GL_FRAMEBUFFER_BINDING, &copies->screenFramebuffer);
    // Rows are packed without padding. With the default alignment of 4, the driver would expect 8
    // bytes for a row of 5 one-byte pixels.
    gl->PixelStorei(GL_UNPACK_ALIGNMENT, 1);
    gl->PixelStorei(GL_PACK_ALIGNMENT, 1);
    // Front faces are clockwise.
    gl->FrontFace(GL_CW);
    gl->DepthFunc(GL_LEQUAL);
    // Needs the screen's framebuffer, which was asked for above.
    SetTarget(nullptr);
}

GraphicsDevice::~GraphicsDevice() {
    for (const auto& [slot, copy] : copies->textures) copies->Delete(*gl, copy);
    for (const auto& [slot, geometry] : copies->geometries) copies->Delete(*gl, geometry);
    for (const auto& [key, program] : copies->programs) gl->DeleteProgram(program.id);
}

// Has to be paired with EndFrame(). The counters start anew, and the frame number moves on before
// any texture is looked up, so that lookups are stamped with the new frame.
void GraphicsDevice::BeginFrame() {
    frame = {};
    ++frameNumber;
    isInFrame = true;
    frameStart = GetMilliseconds();
    callsAtStart = gl->calls ? *gl->calls : 0;
    // Still set if an error has aborted the last frame.
    if (stretched) ReleaseTemporary(*stretched);
    stretched = frameSize ? &TakeTemporary(frameSize->x, frameSize->y) : nullptr;
    // Null stands for the stretched texture if there is one, so this has to come after it is
    // taken.
    SetTarget(nullptr);
    // Uploads what the reader has finished, without waiting for the rest.
    CopyRead(false);
}

void GraphicsDevice::EndFrame() {
    if (stretched) StretchFrame();
    isInFrame = false;
    // Taking a texture resets its count, so this frees just those that stayed unused for more than
    // 60 frames in a row. It precedes LetGoUnseen(), which then removes the driver's copies of the
    // freed textures.
    std::erase_if(copies->temporaries,
                  [](Copies::Temporary& item) { return !item.isTaken && ++item.idleFrames > keptFrames; });
    LetGoUnseen(spareBytes);
    frame.milliseconds = GetMilliseconds() - frameStart;
    if (gl->calls) frame.glCalls = *gl->calls - callsAtStart;
    lastFrame = frame;
}

void GraphicsDevice::StretchFrame() {
    // Emptied first, because SetTarget(nullptr) would otherwise choose this texture again instead
    // of the screen.
    RenderTexture& drawn = *std::exchange(stretched, nullptr);
    const GLuint from = FindTexture(drawn).framebuffer;
    SetTarget(nullptr);
    // A blit is cut by the scissor, which the last draw call may have left on.
    gl->Disable(GL_SCISSOR_TEST);
    // Replaces only the framebuffer that is read; the screen stays bound for drawing.
    gl->BindFramebuffer(GL_READ_FRAMEBUFFER, from);
    gl->BlitFramebuffer(0, 0, drawn.GetWidth(), drawn.GetHeight(), 0, 0, screenSize.x, screenSize.y,
                        GL_COLOR_BUFFER_BIT, GL_LINEAR);
    // Binds the screen for reading as well, so that ReadPicture() doesn't get the temporary
    // texture.
    SetTarget(nullptr);
    ReleaseTemporary(drawn);
}

// Frees the copies whose owners have ended. A program belongs to its shader, whose slot and
// generation are the first two parts of the key.
void GraphicsDevice::ForgetEnded() {
    const auto forget = [this](const auto& item) {
        if (Object::IsAlive(item.second.owner)) return false;
        copies->Delete(*gl, item.second);
        return true;
    };
    std::erase_if(copies->textures, forget);
    std::erase_if(copies->geometries, forget);
    std::erase_if(copies->programs, [this](const auto& item) {
        if (Object::IsAlive({item.first[0], item.first[1]})) return false;
        gl->DeleteProgram(item.second.id);
        return true;
    });
}

// Frees the least recently used textures until at most "spare" bytes of unused ones remain. With
// 20 MiB unused and 16 MiB to spare, the oldest go until 4 MiB or more are freed. A spare of 0
// frees each candidate and the reader's memory too.
void GraphicsDevice::LetGoUnseen(size_t spare) {
    if (spare == 0) copies->reader.FreeMemory();
    // Must come first: the loop below follows the pointers to the sources, which are valid only
    // while the owners live.
    ForgetEnded();
    std::vector<TextureCopy*>& unseen = copies->unseen;
    unseen.clear();
    size_t bytes = 0;
    for (auto& [slot, copy] : copies->textures) {
        const Texture& texture = *copy.source;
        // Textures that can't be read again, are held by a keeper or were used in this frame stay.
        if (!texture.read || texture.keepers > 0 || copy.lastFrame == frameNumber) continue;
        // Takes back the request to let the texture go. Frame 0 sorts it to the front and frees it
        // even if there is room to spare.
        if (std::exchange(texture.isLetGo, false)) copy.lastFrame = 0;
        unseen.push_back(&copy);
        bytes += copy.bytes;
    }
    std::ranges::sort(unseen, {}, &TextureCopy::lastFrame);
    for (const TextureCopy* const copy : unseen) {
        if (bytes <= spare && copy->lastFrame > 0) break;
        bytes -= copy->bytes;
        copies->Delete(*gl, *copy);
        // Erasing from this map leaves the pointers to its other elements valid.
        copies->textures.erase(copy->owner.slot);
    }
}

size_t GraphicsDevice::CountTextureBytes() const {
    size_t bytes = 0;
    for (const auto& [slot, copy] : copies->textures) bytes += copy.bytes;
    return bytes;
}

// Null selects the screen, or the texture that stands in for it during a stretched frame. The
// viewport is reset to the whole target, so a caller's own viewport has to be set afterwards.
void GraphicsDevice::SetTarget(RenderTexture* texture) {
    target = texture ? texture : stretched;
    // The target is already replaced here, so FindTexture() sees whether it is drawing for the
    // screen. The lookup may create the framebuffer and bind others, hence the binding comes after
    // it.
    copies->targetFramebuffer =
        target ? FindTexture(*target).framebuffer : static_cast<GLuint>(copies->screenFramebuffer);
    gl->BindFramebuffer(GL_FRAMEBUFFER, copies->targetFramebuffer);
    const glm::ivec2 size = GetTargetSize();
    SetViewport({0, 0, size.x, size.y});
}

glm::ivec2 GraphicsDevice::GetTargetSize() const {
    return target ? glm::ivec2(target->GetWidth(), target->GetHeight()) : screenSize;
}

// The remainder is taken in double and narrowed afterwards: 3725.5 seconds become 125.5.
void GraphicsDevice::SetTime(double seconds) { time = static_cast<float>(std::fmod(seconds, timePeriod)); }

void GraphicsDevice::SetViewport(const PixelRect& rect) {
    // The driver refuses negative sizes, so they become 0. The result is kept for Clear().
    viewport = {rect.x, rect.y, std::max(0, rect.width), std::max(0, rect.height)};
    gl->Viewport(viewport.x, viewport.y, viewport.width, viewport.height);
}

// Clears the viewport's part of the target; without a color, only depth and stencil. Clearing
// ignores the viewport but obeys the scissor and the write masks, so the scissor is set to the
// viewport and the masks left by earlier draw calls are opened.
void GraphicsDevice::Clear(const std::optional<Color>& color) {
    gl->Enable(GL_SCISSOR_TEST);
    gl->Scissor(viewport.x, viewport.y, viewport.width, viewport.height);
    gl->DepthMask(GL_TRUE);
    gl->ColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    gl->ClearStencil(0);
    GLbitfield parts = GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT;
    if (color) {
        // Targets hold premultiplied colors: red at half opacity is stored as 0.5, 0, 0, 0.5.
        gl->ClearColor(color->r * color->a, color->g * color->a, color->b * color->a, color->a);
        parts |= GL_COLOR_BUFFER_BIT;
    }
    gl->Clear(parts);
}

void GraphicsDevice::Finish() { gl->Finish(); }

// Reads the current target, bottom row first, and waits until it is drawn. The pixels are divided
// by their opacity because Color8 values aren't premultiplied.
Picture GraphicsDevice::ReadPicture() {
    const glm::ivec2 size = GetTargetSize();
    Picture picture(size.x, size.y);
    gl->ReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, picture.GetPixels().data());
    for (Color8& pixel : picture.GetPixels())
        pixel = {Unmultiply(pixel.r, pixel.a), Unmultiply(pixel.g, pixel.a), Unmultiply(pixel.b, pixel.a),
                 pixel.a};
    return picture;
}

// Hands out an idle texture of exactly this size or makes a new one. A reused texture isn't
// cleared here. The caller has to give it back with ReleaseTemporary(), or it is neither reused
// nor freed.
RenderTexture& GraphicsDevice::TakeTemporary(int width, int height) {
    for (Copies::Temporary& item : copies->temporaries) {
        if (item.isTaken || item.texture->GetWidth() != width || item.texture->GetHeight() != height)
            continue;
        item.isTaken = true;
        item.idleFrames = 0;
        return *item.texture;
    }
    return *copies->temporaries
                .emplace_back(Copies::Temporary{std::make_unique<RenderTexture>(width, height)})
                .texture;
}

// Only marks the texture as idle, so the next taker of the same size gets it with its framebuffer.
// It is recognised by its address.
void GraphicsDevice::ReleaseTemporary(RenderTexture& texture) {
    for (Copies::Temporary& item : copies->temporaries) {
        if (item.texture.get() != &texture) continue;
        item.isTaken = false;
        return;
    }
    throw std::invalid_argument("This texture is no temporary one");
}

// Returns a copy that can be bound at once. While drawing for the screen, a texture that still has
// to be read is asked for and the white one returned in its place; otherwise the call blocks until
// the texture is there.
GraphicsDevice::TextureCopy& GraphicsDevice::FindTexture(const Texture& texture) {
    if (TextureCopy* const copy = FindCopy(texture)) return *copy;
    // A render texture may be shown for long, so it must not be drawn with the white placeholder.
    const bool isForScreen = isInFrame && target == stretched;
    if (waitsForTextures || !isForScreen) return WaitForTexture(texture);
    // Pixels in memory are uploaded right here, so the second lookup fails only for textures that
    // the reader has yet to deliver.
    Expect(texture);
    if (TextureCopy* const copy = FindCopy(texture)) return *copy;
    frame.isWhole = false;
    return WaitForTexture(GetWhiteTexture());
}

// The reader may deliver other textures first, so this repeats until the wanted one has a copy.
GraphicsDevice::TextureCopy& GraphicsDevice::WaitForTexture(const Texture& texture) {
    Expect(texture);
    while (true) {
        if (TextureCopy* const copy = FindCopy(texture)) return *copy;
        CopyRead(true);
    }
}

// Uploading a texture ahead of its first use spares the frame the white placeholder.
void GraphicsDevice::Prepare(const Texture& texture) { WaitForTexture(texture); }

// Asks the reader if the pixels have to be read first, and makes the copy at once otherwise. May
// be called again while the texture is on its way.
void GraphicsDevice::Expect(const Texture& texture) {
    if (FindCopy(texture)) return;
    if (texture.read && texture.bytes.empty())
        copies->reader.Ask(texture);
    else
        MakeCopy(texture, texture.bytes.data());
}

// Results without a texture, or for one that got its copy in the meantime, are dropped.
void GraphicsDevice::CopyRead(bool waits) {
    for (const auto& [texture, pixels] : copies->reader.Take(waits))
        if (texture && !FindCopy(*texture)) MakeCopy(*texture, pixels.data());
}

// Returns null if there is no copy. A slot can be used again, so the whole handle is compared, not
// just the slot. A hit also marks the texture as used in this frame and uploads its changed rows,
// which binds it to the active unit.
GraphicsDevice::TextureCopy* GraphicsDevice::FindCopy(const Texture& texture) {
    const auto found = copies->textures.find(texture.GetHandle().slot);
    if (found == copies->textures.end() || found->second.owner != texture.GetHandle()) return nullptr;
    TextureCopy& copy = found->second;
    copy.lastFrame = frameNumber;
    if (texture.changedFrom < texture.changedTo) {
        gl->BindTexture(GL_TEXTURE_2D, copy.texture);
        Upload(texture, texture.bytes.data(), texture.changedFrom, texture.changedTo, false);
    }
    return &copy;
}

void GraphicsDevice::MakeCopy(const Texture& texture, const uint8_t* pixels) {
    TextureCopy& copy = copies->textures[texture.GetHandle().slot];
    // The slot's former owner has ended without being forgotten yet, so its objects are freed
    // before the entry is overwritten. A new entry has an empty handle.
    if (copy.owner != Handle{}) copies->Delete(*gl, copy);
    copy = {.owner = texture.GetHandle(), .source = &texture, .lastFrame = frameNumber};
    if (texture.read) frame.newTextures.push_back(texture.GetName());

    gl->GenTextures(1, &copy.texture);
    gl->BindTexture(GL_TEXTURE_2D, copy.texture);
    const GLint wrap = texture.isRepeating ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    const GLint filter = texture.isSmooth ? GL_LINEAR : GL_NEAREST;
    gl->TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    gl->TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    gl->TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    gl->TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                      texture.isScaledDown ? GL_LINEAR_MIPMAP_LINEAR : filter);
    // In smaller mipmaps, neighbours in an atlas would bleed into each other.
    gl->TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, 2);
    Upload(texture, pixels, 0, texture.GetHeight(), true);
    // A texture that can be read again gives its pixels back to memory; swapping frees the
    // capacity, which clear() would keep. This has to follow the upload, since "pixels" may point
    // into these bytes.
    if (texture.read) std::vector<uint8_t>().swap(texture.bytes);
    copy.bytes = texture.CountPixelBytes();
    // Adds the two smaller mipmaps, with a quarter and a sixteenth of the pixels: 1600 bytes count
    // as 1600 + 400 + 100 = 2100.
    if (texture.isScaledDown) copy.bytes += copy.bytes / 4 + copy.bytes / 16;
    if (texture.IsReadable()) return;

    gl->GenRenderbuffers(1, &copy.depth);
    gl->BindRenderbuffer(GL_RENDERBUFFER, copy.depth);
    // Masks inside a render texture need the stencil part.
    gl->RenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, texture.GetWidth(), texture.GetHeight());
    gl->GenFramebuffers(1, &copy.framebuffer);
    gl->BindFramebuffer(GL_FRAMEBUFFER, copy.framebuffer);
    gl->FramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, copy.texture, 0);
    gl->FramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, copy.depth);
    if (gl->CheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
        throw std::runtime_error("The graphics driver can't draw into a texture of this size");
    // A copy can be made in the middle of drawing, so the target is bound again.
    gl->BindFramebuffer(GL_FRAMEBUFFER, copies->targetFramebuffer);
}

// Uploads a range of rows to the bound texture.
void GraphicsDevice::Upload(const Texture& texture, const uint8_t* pixels, int from, int to, bool isNew) {
    const bool isColor = texture.format == TextureFormat::Color;
    const GLenum format = isColor ? GL_RGBA : GL_RED;
    const size_t row = static_cast<size_t>(texture.width) * (isColor ? 4 : 1);
    // "pixels" starts at row 0, whatever the range. Null reserves the storage without filling it.
    const uint8_t* const bytes = pixels ? pixels + row * from : nullptr;
    if (isNew) {
        gl->TexImage2D(GL_TEXTURE_2D, 0, isColor ? GL_RGBA8 : GL_R8, texture.width, texture.height, 0, format,
                       GL_UNSIGNED_BYTE, bytes);
        if (!isColor)
            for (const GLenum channel : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
                gl->TexParameteri(GL_TEXTURE_2D, channel, GL_RED);
    } else {
        // The range excludes its end: 10 to 20 replaces ten rows, beginning with row 10.
        gl->TexSubImage2D(GL_TEXTURE_2D, 0, 0, from, texture.width, to - from, format, GL_UNSIGNED_BYTE,
                          bytes);
    }
    if (texture.isScaledDown) gl->GenerateMipmap(GL_TEXTURE_2D);
    // An empty range tells FindCopy() that nothing is left to upload.
    texture.changedFrom = texture.changedTo = 0;
}

// Binds the list's vertex array for the following draw calls and keeps the matrix for their
// uniforms. The vertices are uploaded again only if the list was rebuilt since.
void GraphicsDevice::UseGeometry(const DrawList& list, const glm::mat4& matrix) {
    worldToClip = matrix;
    const Handle owner = list.GetHandle();
    Copies::Geometry& geometry = copies->geometries[owner.slot];
    if (geometry.owner != owner) {
        if (geometry.owner != Handle{}) copies->Delete(*gl, geometry);
        geometry = {owner};
        gl->GenVertexArrays(1, &geometry.vertexArray);
        gl->GenBuffers(2, geometry.buffers);
    }
    // Must be bound before the upload, because the binding of the index buffer is stored in it.
    gl->BindVertexArray(geometry.vertexArray);
    if (geometry.buildCount == list.GetBuildCount()) return;
    geometry.buildCount = list.GetBuildCount();

    const auto upload = [&](GLenum kind, GLuint buffer, const auto& data) {
        gl->BindBuffer(kind, buffer);
        gl->BufferData(kind, static_cast<GLsizeiptr>(data.size() * sizeof(data[0])), data.data(),
                       GL_STREAM_DRAW);
    };
    upload(GL_ARRAY_BUFFER, geometry.buffers[0], list.GetVertices());
    upload(GL_ELEMENT_ARRAY_BUFFER, geometry.buffers[1], list.GetIndices());
    frame.vertices += static_cast<int>(list.GetVertices().size());

    // Refers to the vertex buffer that is still bound from the upload; the vertex array remembers
    // it from then on.
    SetAttributes(*gl);
}

// Finds or compiles the variant for this pass, these keywords and whether it draws a mask. Throws
// if the shader can't be compiled or linked.
GraphicsDevice::Program& GraphicsDevice::FindProgram(const Shader& shader, const DrawCall& call) {
    const Handle handle = shader.GetHandle();
    const uint32_t keywords = call.material.GetKeywordBits();
    const bool cutsEmpty = call.maskStep != MaskStep::None;
    const Copies::ProgramKey key{handle.slot, handle.generation, static_cast<uint32_t>(call.pass), keywords,
                                 cutsEmpty ? 1u : 0u};
    const auto [found, isNew] = copies->programs.try_emplace(key);
    Program& program = found->second;
    if (!isNew) return program;

    // Stays set if a step below throws. The entry remains in the map, so later calls skip the
    // shader instead of compiling it and failing in each frame.
    program.isBroken = true;
    program.id = gl->CreateProgram();
    AttachShader(*gl, program.id, GL_VERTEX_SHADER, shader.GetName(), shader.MakeVertexText());
    AttachShader(*gl, program.id, GL_FRAGMENT_SHADER, shader.GetName(),
                 shader.MakeFragmentText(call.pass, keywords, cutsEmpty));
    LinkProgram(*gl, program.id, shader.GetName());

    program.worldToClip = gl->GetUniformLocation(program.id, "worldToClip");
    program.pictureSize = gl->GetUniformLocation(program.id, "pictureSize");
    program.time = gl->GetUniformLocation(program.id, "time");
    program.fogColor = gl->GetUniformLocation(program.id, "fogColor");
    program.fogPlace = gl->GetUniformLocation(program.id, "fogPlace");
    for (const Shader::Property& property : shader.GetProperties()) {
        const GLint location = gl->GetUniformLocation(program.id, GetName(property.id).c_str());
        // Properties that this variant doesn't use have no location and are left out, which saves
        // setting them for each draw call.
        if (location >= 0) program.values.push_back({property, location});
    }
    // Uniforms are set on the program in use. The units of the pictures never change, so setting
    // them once is enough: picture1 reads unit 9.
    gl->UseProgram(program.id);
    for (int i = 1; shader.DrawsPictures() && i < Shader::maxPictures; ++i)
        gl->Uniform1i(gl->GetUniformLocation(program.id, ("picture" + std::to_string(i)).c_str()),
                      pictureUnit + i);
    program.isBroken = false;
    return program;
}

// Null gives the white texture. The unit is chosen first because FindTexture() may bind textures
// itself while uploading; the binding here comes last and so prevails.
void GraphicsDevice::UseTexture(int unit, const Texture* texture) {
    gl->ActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));
    gl->BindTexture(GL_TEXTURE_2D, FindTexture(texture ? *texture : GetWhiteTexture()).texture);
}

// Needs the program in use. Looking up the textures can mark the frame as not whole, which Draw()
// checks afterwards.
void GraphicsDevice::SetValues(const Program& program, const DrawCall& call) {
    const glm::ivec2 size = GetTargetSize();
    gl->UniformMatrix4fv(program.worldToClip, 1, GL_FALSE, &worldToClip[0][0]);
    gl->Uniform2f(program.pictureSize, static_cast<float>(size.x), static_cast<float>(size.y));
    gl->Uniform1f(program.time, time);
    // The fourth component is a switch: 1 if this call takes fog, otherwise 0.
    const glm::vec4 color(glm::vec3(fog.color), fog.isOn && call.takesFog);
    const glm::vec4 place(fog.start, fog.end, fog.density, fog.isLinear);
    gl->Uniform4fv(program.fogColor, 1, &color.x);
    gl->Uniform4fv(program.fogPlace, 1, &place.x);

    static const int mainTexture = GetNameId("_MainTex");
    // Picture 0 isn't set here: it takes the place of the material's main texture below. An empty
    // slot falls back to that main texture.
    for (size_t i = 1; i < call.pictures.size(); ++i) {
        const Texture* texture = call.pictures[i].Get();
        UseTexture(pictureUnit + static_cast<GLint>(i), texture ? texture : call.material.GetMainTexture());
    }
    GLint unit = 0;
    for (const auto& [property, location] : program.values) {
        if (property.kind == Shader::Kind::Texture) {
            const Texture* texture = property.id == mainTexture ? call.pictures[0].Get() : nullptr;
            UseTexture(unit, texture ? texture : call.material.GetTexture(property.id));
            // The material's textures take the units from 0 up, in the order of the program's
            // values.
            gl->Uniform1i(location, unit++);
        } else {
            const glm::vec4 value = call.material.GetVector(property.id);
            if (property.kind == Shader::Kind::Float)
                gl->Uniform1f(location, value.x);
            else
                gl->Uniform4fv(location, 1, &value.x);
        }
    }
}

void GraphicsDevice::SetState(const Shader::Pass& pass, const DrawCall& call) {
    const auto set = [this](GLenum what, bool isOn) { isOn ? gl->Enable(what) : gl->Disable(what); };
    set(GL_BLEND, pass.blend != Shader::Blend::None);
    // Added light keeps the target's opacity: otherwise a render texture would hide what lies behind it.
    if (pass.blend == Shader::Blend::Add)
        gl->BlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE);
    else
        gl->BlendFuncSeparate(GL_ONE, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    set(GL_DEPTH_TEST, pass.testsDepth || pass.writesDepth);
    // Depth is written only while the depth test is on, which is why a pass that writes depth
    // turns the test on too. Shapes that open or close a mask leave no depth.
    gl->DepthMask(pass.writesDepth && call.maskStep == MaskStep::None);
    set(GL_CULL_FACE, pass.cullsBack);
    set(GL_SCISSOR_TEST, call.clip.has_value());
    if (call.clip)
        gl->Scissor(call.clip->x, call.clip->y, std::max(0, call.clip->width),
                    std::max(0, call.clip->height));
}

// The stencil of each pixel counts the masks that leave it visible.
void GraphicsDevice::SetMask(const DrawCall& call) {
    // An opening at depth 0 raises the stencil from 0 to 1 where its shape is; items inside have
    // depth 1 and pass only there. An opening inside it raises 1 to 2, and its closing, with depth
    // 2, lowers 2 to 1 again. The shapes of masks write no color.
    const bool isSeen = call.maskStep == MaskStep::None;
    gl->ColorMask(isSeen, isSeen, isSeen, isSeen);
    if (isSeen && call.maskDepth == 0) {
        gl->Disable(GL_STENCIL_TEST);
        return;
    }
    // In the order of MaskStep: None, Open, Close.
    static constexpr GLenum steps[] = {GL_KEEP, GL_INCR, GL_DECR};
    gl->Enable(GL_STENCIL_TEST);
    gl->StencilFunc(GL_EQUAL, call.maskDepth, 0xff);
    gl->StencilOp(GL_KEEP, GL_KEEP, steps[static_cast<int>(call.maskStep)]);
}

// Draws one pass of a batch with the geometry from UseGeometry(). The pass has to exist in the
// shader. A call without a shader or indices does nothing.
void GraphicsDevice::Draw(const DrawCall& call) {
    const Shader* shader = call.material.GetShader();
    if (!shader || call.indexCount == 0) return;
    const Program& program = FindProgram(*shader, call);
    if (program.isBroken) return;
    gl->UseProgram(program.id);
    const bool wasWhole = frame.isWhole;
    SetValues(program, call);
    // The frame has just stopped being whole, so a placeholder was bound. A faint batch is then
    // left out, and the frame still counts as whole.
    if (call.isFaint && frame.isWhole != wasWhole) {
        frame.isWhole = wasWhole;
        return;
    }
    SetState(shader->GetPasses()[static_cast<size_t>(call.pass)], call);
    SetMask(call);
    // The driver wants the start in bytes: index 300 is at 1200.
    gl->DrawElements(GL_TRIANGLES, call.indexCount, GL_UNSIGNED_INT,
                     reinterpret_cast<const void*>(static_cast<size_t>(call.firstIndex) * sizeof(uint32_t)));
    ++frame.drawCalls;
}

}  // namespace engine
