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
    int vertices = 0;         // sent to the driver; what stays the same is not sent again
    int glCalls = 0;          // counted by a device without a driver
    double milliseconds = 0;  // from BeginFrame to EndFrame
    // Of those in files: whose copies were made.
    std::vector<std::string> newTextures = {};
    // False when a texture was still being read: then this frame isn't to be shown.
    bool isWhole = true;
};

// Draws with OpenGL ES 3.0. Textures, shaders and lists are copied to the driver when they are first drawn
// with, and forgotten soon after they end; so a new device can take over from a lost one at any time.
class GraphicsDevice {
public:
    // A device without a driver: everything happens but the drawing itself, whose calls are only counted.
    GraphicsDevice(int width, int height);
    GraphicsDevice(std::unique_ptr<Gl> gl, int width, int height);
    ~GraphicsDevice();

    void BeginFrame();
    void EndFrame();
    // Of the last frame that ended.
    const FrameStatistics& GetStatistics() const { return lastFrame; }

    // In pixels.
    void SetScreenSize(int width, int height) { screenSize = {width, height}; }
    // Frames are drawn in another size, and stretched over the screen at their end. None is the screen's own.
    void SetFrameSize(const std::optional<glm::ivec2>& size) { frameSize = size; }
    // What is drawn into; none is the screen.
    void SetTarget(RenderTexture* texture);
    glm::ivec2 GetTargetSize() const;
    // Seconds, for what moves by itself.
    void SetTime(double seconds);
    // For what is drawn in the world from now on.
    void SetFog(const Fog& value) { fog = value; }

    // The part that is cleared and drawn into.
    void SetViewport(const PixelRect& rect);
    // Always clears depth and masks, and the picture when there is a color.
    void Clear(const std::optional<Color>& color);
    // The whole target.
    Picture ReadPicture();
    // Returns when the driver has drawn everything.
    void Finish();

    // Textures in files are read on other threads, and drawing waits for them. For a player it doesn't: he
    // keeps the last whole frame before him, while the game goes on.
    bool waitsForTextures = true;
    // Has one read that will be seen soon.
    void Expect(const Texture& texture);
    // Makes the driver's copy now, so that the first drawing with the texture takes no longer than others.
    void Prepare(const Texture& texture);

    // Lets go of the copies that the last frame didn't show, except of those that are kept and of so many
    // bytes, the last seen ones. They are read again when they are drawn with. Each frame ends with it, and
    // leaves a few screens' worth.
    void LetGoUnseen(size_t spare = 0);
    // Of all copies.
    size_t CountTextureBytes() const;

    // A texture to draw into, from a pool; its old picture may still be in it. Give it back when done.
    RenderTexture& TakeTemporary(int width, int height);
    void ReleaseTemporary(RenderTexture& texture);

    struct DrawCall {
        const Material& material;
        int pass;
        std::span<const Ref<Texture>> pictures;  // none is the material's own
        const std::optional<PixelRect>& clip;
        int maskDepth;
        MaskStep maskStep;
        bool takesFog;
        bool isFaint;  // and can wait for its textures where the frame can't
        int firstIndex;
        int indexCount;
    };
    // For DrawList: the vertices of the calls that follow.
    void UseGeometry(const DrawList& list, const glm::mat4& worldToClip);
    void Draw(const DrawCall& call);

private:
    struct Copies;
    struct Program;
    struct TextureCopy;

    Program& FindProgram(const Shader& shader, const DrawCall& call);
    TextureCopy& FindTexture(const Texture& texture);
    TextureCopy& WaitForTexture(const Texture& texture);
    // None when the driver has none yet.
    TextureCopy* FindCopy(const Texture& texture);
    void MakeCopy(const Texture& texture, const uint8_t* pixels);
    // Copies what has been read of textures in files.
    void CopyRead(bool waits);
    void Upload(const Texture& texture, const uint8_t* pixels, int from, int to, bool isNew);
    // White for none.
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
    // Stands for the screen until the end of a frame of another size.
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
