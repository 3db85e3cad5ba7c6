// The next tower on the map, with a light that moves over it.
#pragma pass Normal behind
#pragma each _MainTex _OffOn
#pragma initial _OffOn 1
vec4 Shade() {
    vec4 base = Picture(uv0.xy) * color;
    float grey = dot(base.rgb, vec3(0.3, 0.59, 0.11));
    float distance = abs(place.x + 0.5 * place.y - mix(-0.5, 5.0, fract(time / 3.2)));
    // The light must not fall on the shadow beside the tower.
    float light = (0.08 + 0.45 * smoothstep(0.25, 0.0, distance)) * smoothstep(0.85, 1.0, base.a);
    return vec4(mix(vec3(grey) * 0.62, base.rgb + (vec3(base.a) - base.rgb) * light, clamp(_OffOn, 0.0, 1.0)), base.a);
}
