/*
 * Reads the engine's own lines out of a GLSL text and assembles the complete program texts. The
 * constructor scans the text once, line by line, and fills the properties, keywords, passes and
 * values for each draw; the text itself is kept whole. MakeFragmentText() later puts the version,
 * the defines and a common start before it, whose main() calls the shader's Shade(). ReadShader()
 * puts off the construction until its returned function is called, and FollowLike() lets one file
 * reuse the text of another.
 */
#include "engine/graphics/Shader.h"

#include <algorithm>
#include <deque>
#include <map>
#include <sstream>
#include <stdexcept>

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(Shader);

namespace {

// GLSL ES wants the version on the very first line, so defines can only follow this text. Fragment
// shaders have no default precision for floats, so it must be given.
constexpr std::string_view versionText = "#version 300 es\nprecision highp float;\nprecision highp int;\n";

// The outputs must agree with the inputs of fragmentText in name, type and "flat". A fragment
// shader without EACH_PICTURE doesn't declare "picture", which GLSL allows for an output.
constexpr std::string_view vertexText = R"(
uniform mat4 worldToClip;
layout(location = 0) in vec3 inPosition;
layout(location = 1) in vec4 inColor;
layout(location = 2) in vec4 inUv0;
layout(location = 3) in vec4 inUv1;
layout(location = 4) in vec2 inPlace;
layout(location = 5) in float inPicture;
out vec4 color;
out vec4 uv0;
out vec4 uv1;
out vec2 place;
flat out float picture;
void main() {
    gl_Position = worldToClip * vec4(inPosition, 1.0);
    // Multiplied here, so that a fade to transparent keeps its color on the way.
    color = vec4(inColor.rgb * inColor.a, inColor.a);
    uv0 = inUv0;
    uv1 = inUv1;
    place = inPlace;
    picture = inPicture;
}
)";

// The start of every fragment shader. All colors, also those of textures, are multiplied by their opacity.
constexpr std::string_view fragmentText = R"(
uniform sampler2D _MainTex;
uniform vec2 pictureSize;  // pixels
uniform float time;        // seconds
uniform vec4 fogColor;     // w is 0 without fog
uniform vec4 fogPlace;     // start, end, density, and 1 for linear fog
in vec4 color;
in vec4 uv0;
in vec4 uv1;
in vec2 place;             // from 0 to 1 over the mesh
out vec4 result;
#ifdef EACH_PICTURE
uniform sampler2D picture1, picture2, picture3, picture4, picture5, picture6, picture7;
flat in float picture;
// All pixels of a triangle take the same branch, because texture() compares neighbours to choose mipmaps.
vec4 Picture(vec2 at) {
    if (picture < 0.5) return texture(_MainTex, at);
    if (picture < 1.5) return texture(picture1, at);
    if (picture < 2.5) return texture(picture2, at);
    if (picture < 3.5) return texture(picture3, at);
    if (picture < 4.5) return texture(picture4, at);
    if (picture < 5.5) return texture(picture5, at);
    if (picture < 6.5) return texture(picture6, at);
    return texture(picture7, at);
}
#endif
vec4 Shade();
void main() {
    result = Shade();
    if (fogColor.w > 0.0) {
        float away = 1.0 / gl_FragCoord.w;
        float thick = fogPlace.w > 0.0 ? (away - fogPlace.x) / max(fogPlace.y - fogPlace.x, 0.001)
                                       : 1.0 - exp(-away * fogPlace.z);
        result.rgb = mix(result.rgb, fogColor.rgb * result.a, clamp(thick, 0.0, 1.0));
    }
#ifdef CUTS_EMPTY
    // Pixels less than half as opaque as the graphic don't belong to the mask, however faint the graphic is.
    if (result.a < max(0.5 * color.a, 0.004)) discard;
#endif
}
#line 1
)";

}  // namespace

Shader::Shader(std::string name, std::string text) : Asset(std::move(name)), text(std::move(text)) {
    // The common start declares _MainTex for every shader, so it is a property without a uniform
    // line, and the first one.
    properties.push_back({GetNameId("_MainTex"), Kind::Texture});
    // Reads the member, because the parameter of the same name has been moved from.
    std::istringstream lines(this->text);
    for (std::string line; std::getline(lines, line);) ReadLine(line);
    // Without a pass line there is still one pass to draw, with the defaults of Pass: blended
    // over, without depth.
    if (passes.empty()) passes.push_back({"Normal"});
}

void Shader::ReadLine(const std::string& line) {
    std::istringstream words(line);
    std::string first, second;
    words >> first >> second;
    const bool isGood = first == "uniform"   ? ReadUniform(second, words)
                        : first == "#pragma" ? ReadPragma(second, words)
                                             : true;
    if (!isGood) throw std::runtime_error("The shader " + GetName() + " has a wrong line: " + line);
}

// The name must touch its semicolon: "uniform float _Heat;" is stored as "_Heat", while "_Heat ;"
// or a list of names is refused. So is a precision word before the type.
bool Shader::ReadUniform(const std::string& kindName, std::istream& words) {
    static const std::map<std::string, Kind> kinds{
        {"float", Kind::Float}, {"vec4", Kind::Vector}, {"sampler2D", Kind::Texture}};
    std::string word;
    words >> word;
    const auto kind = kinds.find(kindName);
    if (kind == kinds.end() || word.size() < 2 || word.back() != ';') return false;
    word.pop_back();
    properties.push_back({GetNameId(word), kind->second});
    return true;
}

bool Shader::ReadPragma(const std::string& what, std::istream& words) {
    std::string word;
    if (what == "pass") return ReadPass(words);
    if (what == "keywords") {
        while (words >> word) keywords.push_back(GetNameId(word));
        // Each keyword takes the bit of its index in keywordBits. The limit counts the keywords of
        // all such lines together.
        return keywords.size() <= 16;
    }
    if (what == "each") return ReadEach(words);
    if (what != "initial") return false;
    words >> word;
    const auto property = std::ranges::find(properties, GetNameId(word), &Property::id);
    if (property == properties.end()) return false;
    for (int i = 0; i < 4 && words >> property->initial[i];) ++i;
    return true;
}

bool Shader::ReadEach(std::istream& words) {
    for (std::string word; words >> word;) {
        if (word == "_MainTex") {
            drawsPictures = true;
            continue;
        }
        each.push_back(GetNameId(word));
        // The name becomes a property here and a define in MakeFragmentText(). It must not be
        // declared as a uniform too, because the define would turn that declaration into "uniform
        // float uv1.x;".
        properties.push_back({each.back(), Kind::Float});
    }
    return each.size() <= EachValues().size();
}

bool Shader::ReadPass(std::istream& words) {
    static const std::map<std::string, void (*)(Pass&)> changes{
        {"add", [](Pass& pass) { pass.blend = Blend::Add; }},
        {"opaque", [](Pass& pass) { pass.blend = Blend::None; }},
        {"depth", [](Pass& pass) { pass.testsDepth = pass.writesDepth = true; }},
        {"behind", [](Pass& pass) { pass.testsDepth = true; }},
        {"cull", [](Pass& pass) { pass.cullsBack = true; }},
    };
    Pass& pass = passes.emplace_back();
    words >> pass.name;
    for (std::string word; words >> word;) {
        const auto change = changes.find(word);
        if (change == changes.end()) return false;
        change->second(pass);
    }
    return true;
}

const Shader::Property* Shader::FindProperty(int id) const {
    const auto found = std::ranges::find(properties, id, &Property::id);
    return found == properties.end() ? nullptr : &*found;
}

// The same for all shaders: passes and keywords change only the fragment text.
std::string Shader::MakeVertexText() const { return std::string(versionText).append(vertexText); }

std::string Shader::MakeFragmentText(int pass, uint32_t keywordBits, bool cutsEmpty) const {
    std::string whole(versionText);
    const auto define = [&whole](const std::string& word) { whole += "#define " + word + "\n"; };
    define("PASS_" + passes.at(static_cast<size_t>(pass)).name);
    for (size_t i = 0; i < keywords.size(); ++i)
        if (keywordBits >> i & 1) define(engine::GetName(keywords[i]));
    if (cutsEmpty) define("CUTS_EMPTY");
    if (drawsPictures) define("EACH_PICTURE");
    static constexpr const char* places[] = {"uv1.x", "uv1.y", "uv1.z", "uv1.w", "uv0.z", "uv0.w"};
    for (size_t i = 0; i < each.size(); ++i) define(engine::GetName(each[i]) + " " + places[i]);
    return whole.append(fragmentText).append(text);
}

namespace {

// Follows a line "#pragma like Effects/Fire.glsl COLD": returns the text of that file, with COLD defined.
std::string FollowLike(const std::string& text) {
    constexpr std::string_view mark = "#pragma like ";
    // When nothing is found, npos + 1 wraps to 0, which the next line tells apart from a text that
    // begins with the mark.
    const size_t begin = text.starts_with(mark) ? 0 : text.find("\n" + std::string(mark)) + 1;
    if (begin == 0 && !text.starts_with(mark)) return text;
    std::istringstream words(text.substr(begin + mark.size()));
    std::string file, keyword;
    words >> file >> keyword;
    const Resources& resources = Engine::Get().resources;
    if (!resources.Has(file) || keyword.empty()) throw std::runtime_error("There is no shader like " + file);
    return "#define " + keyword + "\n" + resources.ReadFile(file);
}

}  // namespace

MakeAsset ReadShader(const PackedFile& file) {
    return
        [name = file.name, text = file.read()] { return std::make_unique<Shader>(name, FollowLike(text)); };
}

}  // namespace engine
