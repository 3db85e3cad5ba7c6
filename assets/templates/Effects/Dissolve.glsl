// A figure that burns away in specks, with a bright rim, while _Dissolve goes from 0 to 1; with _Invert 1 it appears where
// the other one burns. The specks are fixed to the screen, so that parts that cover each other burn together. A figure
// that is WAITING is drawn in shades of blue.
#pragma pass Normal behind
uniform float _Dissolve;
uniform float _Invert;
uniform float _Alpha;
#pragma initial _Alpha 1
float Speck(vec2 cell) { return fract(sin(dot(cell, vec2(12.9898, 78.233))) * 43758.5453); }
vec4 Shade() {
    vec4 base = texture(_MainTex, uv0.xy) * color * clamp(_Alpha, 0.0, 1.0);
    float left = Speck(floor(gl_FragCoord.xy / pictureSize.y * 320.0)) * 0.9 + 0.1 - _Dissolve;
    bool isNew = _Invert > 0.5;
    if (isNew == (left > 0.0)) return vec4(0.0);
#ifdef WAITING
    float grey = dot(base.rgb, vec3(0.3, 0.59, 0.11));
    return vec4(mix(vec3(grey), base.rgb, 0.25) * vec3(0.62, 0.78, 1.15), base.a);
#endif
    // The last specks that appear have cooled down at the end.
    float cold = max(smoothstep(0.0, 0.1, abs(left)), isNew ? smoothstep(0.9, 1.0, _Dissolve) : 0.0);
    return vec4(mix(vec3(1.0, 0.6, 0.2) * base.a, base.rgb, cold), base.a);
}
