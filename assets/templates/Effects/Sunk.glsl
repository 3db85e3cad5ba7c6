// A sprite that sinks behind a line. _Level is the part of its height that is hidden.
#pragma pass Normal behind
uniform vec4 _Color;
#pragma initial _Color 1 1 1 1
uniform float _Level;
vec4 Shade() {
    vec4 base = texture(_MainTex, uv0.xy) * color * vec4(_Color.rgb * _Color.a, _Color.a);
    return place.y < _Level ? vec4(0.0) : base;
}
