// A cup that isn't won yet. _Lerp sets how grey it is.
uniform float _Lerp;
vec4 Shade() {
    vec4 base = texture(_MainTex, uv0.xy) * color;
    vec3 grey = vec3(dot(base.rgb, vec3(0.3, 0.59, 0.11))) * 0.55;
    return vec4(mix(base.rgb, grey, clamp(_Lerp, 0.0, 1.0)), base.a);
}
