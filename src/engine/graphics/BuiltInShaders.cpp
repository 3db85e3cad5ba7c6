#include <map>
#include <stdexcept>

#include "engine/graphics/Shader.h"

namespace engine {

namespace {

struct Source {
    const char* name;
    const char* text;
};

constexpr Source sources[] = {
    {"UI", R"(
vec4 Shade() { return texture(_MainTex, uv0.xy) * color; }
)"},

    // A repeating pattern, with the first texture laid over it.
    {"UITwoTextures", R"(
uniform sampler2D _SecondTex;
vec4 Shade() {
    vec4 over = texture(_MainTex, uv0.xy);
    return (over + texture(_SecondTex, uv1.xy) * (1.0 - over.a)) * color;
}
)"},

    // Blends the picture towards white by _Intensity.
    {"UIFlash", R"(
uniform float _Intensity;
vec4 Shade() {
    vec4 base = texture(_MainTex, uv0.xy) * color;
    return vec4(mix(base.rgb, vec3(base.a), clamp(_Intensity, 0.0, 1.0)), base.a);
}
)"},

    // A light runs around the edge, starting at the angle _ShineBorderOffset. With SHINE_WAVE, a band of
    // light also sweeps over the picture while _ShineTime goes from 0 to 1.
    {"UIShine", R"(
#pragma keywords SHINE_WAVE
uniform float _ShineTime;
uniform float _ShineBorderOffset;
vec4 Shade() {
    vec4 base = texture(_MainTex, uv0.xy) * color;
    vec2 fromCenter = place * 2.0 - 1.0;
    float edge = smoothstep(0.75, 1.0, max(abs(fromCenter.x), abs(fromCenter.y)));
    float angle = atan(fromCenter.y, fromCenter.x) - radians(_ShineBorderOffset) - time;
    float light = 0.35 * edge * pow(0.5 + 0.5 * cos(angle), 8.0);
#ifdef SHINE_WAVE
    float distance = abs((place.x + 0.4 * place.y) - mix(-0.3, 1.7, _ShineTime));
    light += 0.6 * smoothstep(0.2, 0.0, distance);
#endif
    return vec4(base.rgb + (vec3(base.a) - base.rgb) * min(light, 1.0), base.a);
}
)"},

    // The main texture is a distance field: 0 is 8 texels outside of a glyph's outline, and 1 is 8 texels
    // inside. _TextRect is the text's area, as fractions of the screen: left, bottom, line height, width.
    {"Text", R"(
#pragma keywords UNDERLAY_ON OUTLINE_ON
uniform vec4 _TextRect;
uniform vec4 _OutlineColor;
#pragma initial _OutlineColor 0 0 0 1
uniform float _OutlineWidth;
#pragma initial _OutlineWidth 0.2
uniform vec4 _UnderlayColor;
#pragma initial _UnderlayColor 0 0 0 0.5
uniform vec4 _UnderlayOffset;
#pragma initial _UnderlayOffset 0 2
float Cover(float distance, float softness) {
    return smoothstep(0.5 - softness, 0.5 + softness, distance);
}
vec4 Shade() {
    // Blurs the outline by about half a pixel of the screen to each side.
    vec2 texels = fwidth(uv0.xy) * vec2(textureSize(_MainTex, 0));
    float softness = clamp(max(texels.x, texels.y) * 0.6 / 16.0, 0.002, 0.5);
    // uv0.z makes letters bolder.
    float cover = Cover(texture(_MainTex, uv0.xy).a + uv0.z, softness);
    // The strokes of small letters are thinner than a pixel, so each of its quarters is sampled.
    vec2 right = dFdx(uv0.xy) * 0.25, up = dFdy(uv0.xy) * 0.25;
    if (softness > 0.12) {
        cover = 0.0;
        for (int i = 0; i < 4; ++i) {
            vec2 at = uv0.xy + right * float((i & 1) * 2 - 1) + up * float((i & 2) - 1);
            cover += 0.25 * Cover(texture(_MainTex, at).a + uv0.z, softness * 0.5);
        }
    }
    vec4 letter = color * cover;
#ifdef UNDERLAY_ON
    if (_TextRect.w > 0.0) {
        vec2 at = (gl_FragCoord.xy / pictureSize - _TextRect.xy) / _TextRect.wz;
        float sweep = mix(-0.3, 4.0, fract(time / 3.0));
        float light = smoothstep(0.15, 0.0, abs(at.x + 0.1 * fract(at.y) - sweep));
        // The light is golden: a white one wouldn't show on white letters, and would hide dark ones.
        letter.rgb = mix(letter.rgb, vec3(1.0, 0.7, 0.2) * letter.a, 0.8 * light);
    }
#endif
#ifdef OUTLINE_ON
    // The outline around the letters. Its width is a fraction of the distance field's range.
    float around = Cover(texture(_MainTex, uv0.xy).a + uv0.z + _OutlineWidth, softness);
    letter += vec4(_OutlineColor.rgb, 1.0) * _OutlineColor.a * around * color.a * (1.0 - letter.a);
#endif
#ifdef UNDERLAY_ON
    vec2 texel = 1.0 / vec2(textureSize(_MainTex, 0));
    float below = Cover(texture(_MainTex, uv0.xy + _UnderlayOffset.xy * texel).a + uv0.z, softness + 0.1);
    vec4 shadow = vec4(_UnderlayColor.rgb, 1.0) * _UnderlayColor.a * below * color.a;
    letter += shadow * (1.0 - letter.a);
#endif
    return letter;
}
)"},

    // Draws sprites in the world with all their effects, so that a crowd takes few draw calls.
    //   _Flash   towards white
    //   _Alpha   how opaque it is
    //   _Light   1: added to what lies behind
    //   _Level   burns away in specks, with a bright rim, while it goes from 0 to 1
    //   _Cover   1: the whole sprite has _CoverColor, as frost or a shadow over a body
    {"Sprite", R"(
#pragma pass Normal behind
#pragma each _MainTex _Flash _Alpha _Light _Level _Cover
#pragma initial _Alpha 1
uniform vec4 _Color;
#pragma initial _Color 1 1 1 1
uniform vec4 _CoverColor;
#pragma initial _CoverColor 0.6 0.85 1 0.6
float Speck(vec2 cell) { return fract(sin(dot(cell, vec2(12.9898, 78.233))) * 43758.5453); }
vec4 Shade() {
    vec4 base = Picture(uv0.xy) * color * vec4(_Color.rgb * _Color.a, _Color.a) * clamp(_Alpha, 0.0, 1.0);
    if (_Cover > 0.0) return vec4(_CoverColor.rgb, 1.0) * _CoverColor.a * base.a;
    base.rgb = mix(base.rgb, vec3(base.a), clamp(_Flash, 0.0, 1.0));
    if (_Level > 0.0) {
        float left = Speck(floor(place * 48.0)) * 0.9 + 0.1 - _Level;
        base.rgb = mix(vec3(1.0, 0.6, 0.2) * base.a, base.rgb, smoothstep(0.0, 0.1, left));
        if (left <= 0.0) return vec4(0.0);
    }
    return vec4(base.rgb, base.a * (1.0 - _Light));
}
)"},

    // A sprite's shadow, which fades while the sprite burns away.
    {"SpriteShadow", R"(
#pragma pass Normal behind
#pragma each _MainTex _Level
vec4 Shade() { return vec4(0.0, 0.0, 0.0, Picture(uv0.xy).a * color.a * 0.35 * (1.0 - _Level)); }
)"},

    // A bar that is filled up to _BarValue; the rest has _EmptyColor.
    {"Bar", R"(
#pragma pass Normal behind
uniform float _BarValue;
#pragma initial _BarValue 1
uniform float _Alpha;
#pragma initial _Alpha 1
uniform vec4 _EmptyColor;
#pragma initial _EmptyColor 0.06 0.08 0.15 0.8
vec4 Shade() {
    vec4 full = texture(_MainTex, uv0.xy) * color;
    vec4 empty = vec4(_EmptyColor.rgb * _EmptyColor.a, _EmptyColor.a) * full.a;
    return (place.x <= _BarValue ? full : empty) * clamp(_Alpha, 0.0, 1.0);
}
)"},

    // Fades from _MainTex to _NewTex while _Lerp goes from 0 to 1.
    {"Blend", R"(
#pragma pass Normal behind
uniform sampler2D _NewTex;
uniform float _Lerp;
uniform float _Alpha;
#pragma initial _Alpha 1
vec4 Shade() {
    return mix(texture(_MainTex, uv0.xy), texture(_NewTex, uv0.xy), clamp(_Lerp, 0.0, 1.0)) * color * clamp(_Alpha, 0.0, 1.0);
}
)"},

    // Grey and dim while _OffOn is 0.
    {"OnOff", R"(
#pragma pass Normal behind
uniform float _OffOn;
#pragma initial _OffOn 1
vec4 Shade() {
    vec4 base = texture(_MainTex, uv0.xy) * color;
    float grey = dot(base.rgb, vec3(0.3, 0.59, 0.11)) * 0.5;
    return vec4(mix(vec3(grey), base.rgb, clamp(_OffOn, 0.0, 1.0)), base.a);
}
)"},
};

}  // namespace

Shader* Shader::FindBuiltIn(std::string_view name) {
    static std::map<std::string, Shader, std::less<>> shaders;
    if (const auto found = shaders.find(name); found != shaders.end()) return &found->second;
    for (const Source& source : sources)
        if (source.name == name)
            return &shaders.try_emplace(source.name, source.name, source.text).first->second;
    return nullptr;
}

Shader& Shader::GetBuiltIn(std::string_view name) {
    if (Shader* found = FindBuiltIn(name)) return *found;
    throw std::invalid_argument("There is no shader " + std::string(name));
}

std::vector<std::string_view> Shader::ListBuiltIn() {
    std::vector<std::string_view> names;
    for (const Source& source : sources) names.emplace_back(source.name);
    return names;
}

}  // namespace engine
