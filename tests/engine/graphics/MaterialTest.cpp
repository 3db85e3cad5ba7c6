/*
 * Checks how materials hold values over their shader's defaults, how a shader's text is read, and
 * how resources refer to both by name. The first tests work on objects made in code. The last one
 * adds files to the engine's resources, builds a scene from a template, draws it and compares
 * pixels, then checks the errors for wrong names and lines.
 */
#include "engine/graphics/Material.h"

#include "engine/Probe.h"
#include "engine/canvas/Graphic.h"
#include "engine/graphics/TestWindow.h"
#include "engine/resources/Resources.h"
#include "engine/types/DefineType.h"

namespace engine {
namespace {

// Draws with a shader that its template names.
class TestGlow : public RectComponent {
public:
    // The shader must be set by the time this runs; without one, no graphic is added. The graphic
    // gets a bare pointer to the material, which this component owns.
    void OnCreated() override {
        if (!shader) return;
        material = std::make_unique<Material>(*shader);
        GetSceneObject().AddComponent<MaskableGraphic>().SetMaterial(material.get());
    }

    Ref<Shader> shader;
    std::unique_ptr<Material> material;

    // Listing the shader here lets a template set it by name.
    ENGINE_CLASS(TestGlow, (RectComponent), (shader))
};
ENGINE_TYPE(TestGlow);

TEST(MaterialTest, HoldsValuesByPropertyAndFallsBackToTheShaders) {
    const int color = GetNameId("_Color");
    const int flash = GetNameId("_Flash");
    const int second = GetNameId("_SecondTex");
    Material material(Shader::GetBuiltIn("Sprite"));
    EXPECT_TRUE(material.HasProperty(flash));
    EXPECT_TRUE(material.HasProperty(GetNameId("_MainTex")));
    EXPECT_FALSE(material.HasProperty(second));
    // Nothing was set yet, so this is the shader's own initial value.
    EXPECT_EQ(material.GetColor(color), white);

    material.SetColor(color, {1, 0, 0, 1});
    material.SetFloat(flash, 0.5f);
    Material copy(material);
    EXPECT_TRUE(copy.IsSame(material));
    copy.SetFloat(flash, 1);
    EXPECT_FLOAT_EQ(material.GetFloat(flash), 0.5f);
    EXPECT_TRUE(copy.IsSame(material)) << "the value that differs is stored in the vertices";
    // Color is not among the values stored in the vertices, so a difference here keeps the two
    // materials apart.
    copy.SetColor(color, white);
    EXPECT_FALSE(copy.IsSame(material));

    {
        // The texture dies at the end of this block while the material still refers to it. The
        // material must then report none instead of a dangling pointer.
        Texture texture(1, 1, TextureFormat::Color);
        material.SetMainTexture(&texture);
        EXPECT_EQ(material.GetMainTexture(), &texture);
    }
    EXPECT_EQ(material.GetMainTexture(), nullptr);
}

TEST(ShaderTest, ReadsPropertiesKeywordsAndPasses) {
    Shader shader("Test", R"(
#pragma keywords FIRST SECOND
#pragma pass Base opaque depth cull
#pragma pass Glow add behind
uniform vec4 _Place;
#pragma initial _Place 1 2 3 4
vec4 Shade() { return _Place; }
)");
    Material material(shader);
    ASSERT_EQ(material.GetPassCount(), 2);
    EXPECT_EQ(material.GetPassName(1), "Glow");
    EXPECT_TRUE(shader.GetPasses()[0].writesDepth);
    EXPECT_FALSE(shader.GetPasses()[1].writesDepth);
    // No value was set, so the one from the initial line is returned.
    EXPECT_EQ(material.GetVector(GetNameId("_Place")), glm::vec4(1, 2, 3, 4));

    material.SetKeyword(GetNameId("SECOND"), true);
    material.SetKeyword(GetNameId("UNKNOWN"), true);
    // SECOND is the second keyword and has bit 1, which is the value 2. The unknown keyword
    // changes nothing.
    EXPECT_EQ(material.GetKeywordBits(), 2u);
    EXPECT_NE(shader.MakeFragmentText(0, 2, false).find("#define SECOND\n"), std::string::npos);
    EXPECT_EQ(shader.MakeFragmentText(0, 2, false).find("#define FIRST\n"), std::string::npos);

    for (const char* wrong :
         {"uniform int _Count;", "#pragma pass Base fast", "#pragma initial _Missing 1", "#pragma passes A"})
        EXPECT_THROW(Shader("Wrong", wrong), std::runtime_error) << wrong;
}

TEST(ShaderTest, LiesInAFileThatMaterialsAndComponentsName) {
    DrawnEngine drawn({200, 200});
    const auto add = [&](std::string name, std::string text) {
        // The text is handed over as a function, so a file may name another that is added after
        // it, as Blue.glsl does with Cold.glsl.
        drawn.engine.resources.Add(std::move(name), [text = std::move(text)] { return text; });
    };
    add("Effects/Tint.glsl",
        "uniform vec4 _Tint;\n#pragma initial _Tint 0 1 0 1\nvec4 Shade() { return _Tint; }");
    // The shader takes its code from Cold.glsl with COLD defined, which makes it blue. Without the
    // keyword it would be white.
    add("Effects/Blue.glsl", "// Cold.\n#pragma like Effects/Cold.glsl COLD\n");
    add("Effects/Cold.glsl",
        "vec4 Shade() {\n#ifdef COLD\nreturn vec4(0, 0, 1, 1);\n#endif\nreturn vec4(1); }");
    // The shader's name is relative to the material's own folder, Effects. The value replaces the
    // initial green with red.
    add("Effects/Red", R"({ "Material": { "shader": "Tint.glsl", "values": { "_Tint": "#ff0000" } } })");
    add("Screen", R"({ "Canvas": {}, "children": {
        "Left": { "rect": "left 60", "TestGlow": "Effects/Tint.glsl" },
        "Middle": { "rect": "fill 60 0 100 0", "TestGlow": "Effects/Blue.glsl" },
        "Right": { "rect": "right 100", "MaskableGraphic": { "material": "Effects/Red" } },
        "UIFlash": { "TestGlow": "UIFlash" } } })");
    const SceneObject& screen = Instantiate(drawn.engine.resources.Load<SceneObject>("Screen"));
    EXPECT_EQ(screen.FindChild("UIFlash")->FindComponent<TestGlow>()->shader, &Shader::GetBuiltIn("UIFlash"));
    // The fourth child only serves the check of the built-in name. It is switched off so that it
    // cannot cover the strips.
    screen.FindChild("UIFlash")->SetActive(false);
    const Picture picture = drawn.Draw();
    // The strips span 0 to 60, 60 to 100 and 100 to 200, and each point lies well inside one of
    // them.
    EXPECT_EQ(picture.At(30, 100), (Color8{0, 255, 0, 255}));
    EXPECT_EQ(picture.At(80, 100), (Color8{0, 0, 255, 255}));
    EXPECT_EQ(picture.At(150, 100), (Color8{255, 0, 0, 255}));

    add("Wrong.glsl", "uniform int _Count;");
    add("Bad", R"({ "TestGlow": "UIFlas" })");
    // Errors while loading are logged and leave an empty result instead of being thrown, so the
    // log has to exist before the two loads.
    const ErrorLog log;
    EXPECT_FALSE(drawn.engine.resources.Load<Shader>("Wrong.glsl"));
    EXPECT_FALSE(drawn.engine.resources.Load<SceneObject>("Bad"));
    EXPECT_EQ(log.errors, (std::vector<std::string>{
                              "Wrong.glsl: The shader Wrong.glsl has a wrong line: uniform int _Count;",
                              R"(Bad.json:1: unknown Shader "UIFlas"; did you mean "UIFlash"?)"}));
}

}  // namespace
}  // namespace engine
