#include "engine/graphics/Gl.h"

#include <stdexcept>

namespace engine {

namespace {

// Shared by the tables of MakeNullGl(), so callers have to compare two readings.
int callCount = 0;

template <class Function>
struct Counter;

template <class Result, class... Arguments>
struct Counter<Result(GL_APIENTRY*)(Arguments...)> {
    // Returns a zero of the result type, or nothing for void, and leaves output arguments
    // untouched.
    static Result GL_APIENTRY Call(Arguments...) {
        ++callCount;
        return Result();
    }
};

}  // namespace

// Stops at the first missing function, so a returned table has no null entries.
std::unique_ptr<Gl> LoadGl(void* (*find)(const char* name)) {
    auto gl = std::make_unique<Gl>();
#define ENGINE_GL_LOAD(name)                                           \
    gl->name = reinterpret_cast<decltype(gl->name)>(find("gl" #name)); \
    if (!gl->name) throw std::runtime_error("The graphics driver has no gl" #name);
    ENGINE_GL_FUNCTIONS(ENGINE_GL_LOAD)
#undef ENGINE_GL_LOAD
    return gl;
}

std::unique_ptr<Gl> MakeNullGl() {
    auto gl = std::make_unique<Gl>();
#define ENGINE_GL_COUNT(name) gl->name = Counter<decltype(gl->name)>::Call;
    ENGINE_GL_FUNCTIONS(ENGINE_GL_COUNT)
#undef ENGINE_GL_COUNT
    // These functions have to report success.
    gl->CreateShader = [](GLenum) -> GLuint { return ++callCount, 1; };
    gl->CreateProgram = []() -> GLuint { return ++callCount, 1; };
    gl->GetShaderiv = [](GLuint, GLenum, GLint* value) { ++callCount, *value = GL_TRUE; };
    gl->GetProgramiv = [](GLuint, GLenum, GLint* value) { ++callCount, *value = GL_TRUE; };
    gl->CheckFramebufferStatus = [](GLenum) -> GLenum { return ++callCount, GL_FRAMEBUFFER_COMPLETE; };
    gl->calls = &callCount;
    return gl;
}

}  // namespace engine
