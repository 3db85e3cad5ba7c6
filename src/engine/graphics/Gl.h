#pragma once

// Only for .cpp files of this folder.

#include <GLES3/gl3.h>

#include <memory>

namespace engine {

// clang-format off
#define ENGINE_GL_FUNCTIONS(X) \
    X(ActiveTexture) X(AttachShader) X(BindBuffer) X(BindFramebuffer) X(BindRenderbuffer) X(BindTexture) \
    X(BindVertexArray) X(BlendFuncSeparate) X(BlitFramebuffer) X(BufferData) X(CheckFramebufferStatus) X(Clear) \
    X(ClearColor) X(ClearStencil) X(ColorMask) X(CompileShader) X(CreateProgram) X(CreateShader) \
    X(CullFace) X(DeleteBuffers) X(DeleteFramebuffers) X(DeleteProgram) X(DeleteRenderbuffers) \
    X(DeleteShader) X(DeleteTextures) X(DeleteVertexArrays) X(DepthFunc) X(DepthMask) X(Disable) \
    X(DrawElements) X(Enable) X(EnableVertexAttribArray) X(Finish) X(FramebufferRenderbuffer) \
    X(FramebufferTexture2D) X(FrontFace) X(GenBuffers) X(GenFramebuffers) X(GenRenderbuffers) \
    X(GenTextures) X(GenVertexArrays) X(GenerateMipmap) X(GetIntegerv) X(GetProgramInfoLog) \
    X(GetProgramiv) X(GetShaderInfoLog) X(GetShaderiv) X(GetUniformLocation) X(LinkProgram) \
    X(PixelStorei) X(ReadPixels) X(RenderbufferStorage) X(Scissor) X(ShaderSource) X(StencilFunc) \
    X(StencilOp) X(TexImage2D) X(TexParameteri) X(TexSubImage2D) X(Uniform1f) X(Uniform1i) X(Uniform2f) \
    X(Uniform4fv) X(UniformMatrix4fv) X(UseProgram) X(VertexAttribPointer) X(Viewport)
// clang-format on

// The driver's functions, found at run time. Those of MakeNullGl() only count their calls.
struct Gl {
#define ENGINE_GL_MEMBER(name) decltype(&gl##name) name = nullptr;
    ENGINE_GL_FUNCTIONS(ENGINE_GL_MEMBER)
#undef ENGINE_GL_MEMBER
    const int* calls = nullptr;  // the number of calls, or null when they aren't counted
};

// Throws std::runtime_error when a function is missing.
std::unique_ptr<Gl> LoadGl(void* (*find)(const char* name));
std::unique_ptr<Gl> MakeNullGl();

}  // namespace engine
