// Cast gold in a dark rim, polished above its middle.
uniform float _Rim;
#pragma initial _Rim 0.26
float Cover(float distance, float line, float softness) {
    return smoothstep(line - softness, line + softness, distance);
}
vec4 Shade() {
    vec2 texels = fwidth(uv0.xy) * vec2(textureSize(_MainTex, 0));
    float softness = clamp(max(texels.x, texels.y) * 0.6 / 16.0, 0.002, 0.5);
    float distance = texture(_MainTex, uv0.xy).a + uv0.z;
    vec3 gold = mix(vec3(0.90, 0.46, 0.07), vec3(1.0, 0.80, 0.30), smoothstep(0.2, 0.52, place.y));
    gold = mix(gold, vec3(1.0, 0.95, 0.72), smoothstep(0.50, 0.53, place.y) * 0.75);
    gold *= mix(0.62, 1.0, Cover(distance, 0.56, 0.03 + softness));
    vec4 seen = vec4(gold, 1.0) * Cover(distance, 0.5, softness);
    vec4 rim = vec4(0.13, 0.07, 0.14, 1.0);
    seen += rim * Cover(distance, 0.5 - _Rim, softness) * (1.0 - seen.a);
    vec2 below = vec2(0.0, 5.0) / vec2(textureSize(_MainTex, 0));
    seen += rim * Cover(texture(_MainTex, uv0.xy - below).a + uv0.z, 0.5 - _Rim, softness) * (1.0 - seen.a);
    return seen * color.a;
}
