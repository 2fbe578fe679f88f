// The picture goes away in crumbs with a bright edge. extra.y is how much of it is left, from 1 to 0.
uniform vec4 _Edge;

const float crumb = 14.0;
const float edge = 0.25;

float chance(vec2 cell)
{
    return fract(sin(dot(cell, vec2(12.9898, 78.233))) * 43758.5453);
}

// Soft hills, a crumb apart.
float hills(vec2 at)
{
    vec2 cell = floor(at);
    vec2 way = smoothstep(0.0, 1.0, at - cell);
    return mix(
        mix(chance(cell), chance(cell + vec2(1.0, 0.0)), way.x),
        mix(chance(cell + vec2(0.0, 1.0)), chance(cell + vec2(1.0, 1.0)), way.x), way.y);
}

void draw()
{
    vec4 shown = picture(uv) * colour;
    vec2 size = vec2(standsAlone ? textureSize(alone, 0) : textureSize(pages, 0).xy);
    float left = extra.y * (1.0 + edge) - hills(uv * size / crumb);
    vec3 bright = mix(shown.rgb, _Edge.rgb * shown.a, _Edge.a * (1.0 - smoothstep(0.0, edge, left)));
    result = vec4(bright, shown.a) * smoothstep(0.0, 0.03, left);
}
