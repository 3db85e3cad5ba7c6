// Slanting stripes over a picture. They use its second texture coordinates.
vec4 Shade() {
    vec4 base = texture(_MainTex, uv0.xy) * color;
    float along = uv1.x + uv1.y;
    float soft = 4.0 * fwidth(along);
    float wave = 4.0 * abs(fract(along) - 0.5) - 1.0;
    return vec4(base.rgb * mix(0.8, 1.0, smoothstep(-soft, soft, wave)), base.a);
}
