// The area in which the squad can be placed, 8 units wide and 10 long. _Lerp sets how red it is.
#pragma pass Normal behind
uniform float _Lerp;
uniform float _Alpha;
#pragma initial _Alpha 1
vec4 Shade() {
    const float corner = 0.6;
    vec2 outside = abs(place - 0.5) * vec2(8.0, 10.0) - vec2(4.0, 5.0) + corner;
    float inward = corner - length(max(outside, 0.0)) - min(max(outside.x, outside.y), 0.0);
    float soft = fwidth(inward);
    float line = smoothstep(0.0, soft, inward) * smoothstep(0.13 + soft, 0.13, inward);
    float ground = step(0.0, inward) * mix(0.12, 0.4, exp(-2.5 * inward));
    vec3 tone = mix(vec3(0.45, 0.75, 1.0), vec3(1.0, 0.25, 0.15), clamp(_Lerp, 0.0, 1.0));
    float cover = max(0.85 * line, ground) * clamp(_Alpha, 0.0, 1.0);
    return vec4(tone * cover, cover);
}
