// The mean of four points around the pixel, at a distance in pixels of the picture.
uniform float _Offset;
vec4 Shade() {
    vec2 away = _Offset / vec2(textureSize(_MainTex, 0));
    vec2 across = vec2(away.x, -away.y);
    vec4 sum = texture(_MainTex, uv0.xy + away) + texture(_MainTex, uv0.xy - away) + texture(_MainTex, uv0.xy + across) + texture(_MainTex, uv0.xy - across);
    return color * sum * 0.25;
}
