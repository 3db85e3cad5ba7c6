#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/graphics/DrawList.h"
#include "engine/graphics/Fog.h"
#include "engine/graphics/RenderTexture.h"

namespace engine {

struct Gl;

struct FrameStatistics {
    int drawCalls = 0;
    int vertices = 0;         // uploaded in this frame; unchanged draw lists upload none
    int glCalls = 0;          // only counted by a device without a driver
    double milliseconds = 0;  // from BeginFrame to EndFrame
    // The names of the textures from files that were uploaded in this frame.
    std::vector<std::string> newTextures = {};
    // Whether all textures were loaded. Otherwise the frame isn't shown.
    bool isWhole = true;
};

// Draws with OpenGL ES 3.0. Textures, shaders and draw lists are uploaded when they are first used, and freed
// soon after they are destroyed; so a new device can replace a lost one at any time.
class GraphicsDevice {
public:
    // Makes a device without a driver, which does everything but draw, and counts the OpenGL calls.
    GraphicsDevice(int width, int height);
    GraphicsDevice(std::unique_ptr<Gl> gl, int width, int height);
    ~GraphicsDevice();

    void BeginFrame();
    void EndFrame();
    // The statistics of the last finished frame.
    const FrameStatistics& GetStatistics() const { return lastFrame; }

    // In pixels.
    void SetScreenSize(int width, int height) { screenSize = {width, height}; }
    // Draws frames in this size and stretches them over the screen; nullopt for the size of the screen.
    void SetFrameSize(const std::optional<glm::ivec2>& size) { frameSize = size; }
    // Sets the texture to draw into; null for the screen.
    void SetTarget(RenderTexture* texture);
    glm::ivec2 GetTargetSize() const;
    // The time in seconds for shaders that animate by themselves.
    void SetTime(double seconds);
    // Sets the fog for the following draw calls in the world.
    void SetFog(const Fog& value) { fog = value; }

    // Sets the part of the target that is cleared and drawn into.
    void SetViewport(const PixelRect& rect);
    // Clears the depth and the masks. With a color, also fills the picture.
    void Clear(const std::optional<Color>& color);
    // Reads the whole target.
    Picture ReadPicture();
    // Returns when the driver has drawn everything.
    void Finish();

    // Whether drawing waits for textures that other threads are still reading. In a window it doesn't: the
    // player sees the last whole frame until they are loaded, while the game goes on.
    bool waitsForTextures = true;
    // Starts reading a texture that will be visible soon.
    void Expect(const Texture& texture);
    // Uploads a texture now, so that its first draw call isn't slower than others.
    void Prepare(const Texture& texture);

    // Frees the textures from files that the last frame didn't use; they are read again when needed. Textures
    // in a KeptTextures list stay, and so do the most recently used ones, up to "spare" bytes. EndFrame()
    // calls this with enough "spare" for a few pages.
    void LetGoUnseen(size_t spare = 0);
    // The size of all uploaded textures.
    size_t CountTextureBytes() const;

    // Takes a render texture from a pool, to be given back when done. It may still hold an old picture.
    RenderTexture& TakeTemporary(int width, int height);
    void ReleaseTemporary(RenderTexture& texture);

    struct DrawCall {
        const Material& material;
        int pass;
        std::span<const Ref<Texture>> pictures;  // null for the material's own texture
        const std::optional<PixelRect>& clip;
        int maskDepth;
        MaskStep maskStep;
        bool takesFog;
        bool isFaint;  // hardly visible: skipped until its textures are loaded
        int firstIndex;
        int indexCount;
    };
    // Sets the vertices for the following calls of Draw(). Both are called by DrawList.
    void UseGeometry(const DrawList& list, const glm::mat4& worldToClip);
    void Draw(const DrawCall& call);

private:
    struct Copies;
    struct Program;
    struct TextureCopy;

    Program& FindProgram(const Shader& shader, const DrawCall& call);
    TextureCopy& FindTexture(const Texture& texture);
    TextureCopy& WaitForTexture(const Texture& texture);
    // Returns null when the texture isn't uploaded.
    TextureCopy* FindCopy(const Texture& texture);
    void MakeCopy(const Texture& texture, const uint8_t* pixels);
    // Uploads the textures that have been read from files. With "waits", waits for at least one.
    void CopyRead(bool waits);
    void Upload(const Texture& texture, const uint8_t* pixels, int from, int to, bool isNew);
    // Binds a texture to a unit, or a white one for null.
    void UseTexture(int unit, const Texture* texture);
    void SetValues(const Program& program, const DrawCall& call);
    void SetState(const Shader::Pass& pass, const DrawCall& call);
    void SetMask(const DrawCall& call);
    void StretchFrame();
    void ForgetEnded();

    std::unique_ptr<Gl> gl;
    std::unique_ptr<Copies> copies;
    glm::ivec2 screenSize;
    std::optional<glm::ivec2> frameSize;
    // Replaces the screen as the target while a frame is drawn in another size.
    RenderTexture* stretched = nullptr;
    Ref<RenderTexture> target;
    PixelRect viewport;
    glm::mat4 worldToClip{1};
    float time = 0;
    Fog fog;
    FrameStatistics frame;
    FrameStatistics lastFrame;
    int frameNumber = 0;
    bool isInFrame = false;
    double frameStart = 0;
    int callsAtStart = 0;
};

}  // namespace engine
