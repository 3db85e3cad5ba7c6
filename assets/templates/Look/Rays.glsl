// A light that turns slowly and sends out rays.
vec4 Shade() {
    vec2 fromCenter = place * 2.0 - 1.0;
    float far = length(fromCenter);
    float turn = atan(fromCenter.y, fromCenter.x) + time * 0.25;
    float ray = smoothstep(0.3, 0.7, 0.5 + 0.5 * sin(turn * 12.0));
    float glow = smoothstep(1.0, 0.0, far);
    return color * (glow * (0.45 * ray + 0.3) + 0.5 * glow * glow * glow);
}
