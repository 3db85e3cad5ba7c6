// An object on the map. It is grey and dim while it is off.
#pragma pass Normal behind
#pragma each _MainTex _OffOn
#pragma initial _OffOn 1
vec4 Shade() {
    vec4 base = Picture(uv0.xy) * color;
    float grey = dot(base.rgb, vec3(0.3, 0.59, 0.11));
    return vec4(mix(vec3(grey) * 0.62, base.rgb, clamp(_OffOn, 0.0, 1.0)), base.a);
}
