// A circle on the ground. _Line is the width of its line as a part of the radius, _Fill the opacity inside.
#pragma pass Normal behind
uniform float _Line;
uniform float _Fill;
vec4 Shade() {
    float inward = 1.0 - length(place * 2.0 - 1.0);
    float soft = fwidth(inward);
    float line = smoothstep(_Line + soft, _Line, inward);
    return color * smoothstep(0.0, soft, inward) * mix(_Fill, 1.0, line);
}
