// Frosted glass. A panel shows its part of a light that spreads over the whole background. For canvases without a
// camera.
uniform vec4 _BackgroundRect;
uniform vec4 _Top;
#pragma initial _Top 0.55 0.72 0.95 1
uniform vec4 _Bottom;
#pragma initial _Bottom 0.16 0.24 0.16 1
vec4 Shade() {
    float high = clamp((gl_FragCoord.y - _BackgroundRect.y) / max(_BackgroundRect.w - _BackgroundRect.y, 1.0), 0.0, 1.0);
    return texture(_MainTex, uv0.xy) * color * vec4(mix(_Bottom.rgb, _Top.rgb, smoothstep(0.2, 0.8, high)), 1.0);
}
