// Pictures of things that aren't available yet.
vec4 Shade() {
    vec4 base = texture(_MainTex, uv0.xy) * color;
    return vec4(vec3(dot(base.rgb, vec3(0.3, 0.59, 0.11))) * 0.8, base.a);
}
