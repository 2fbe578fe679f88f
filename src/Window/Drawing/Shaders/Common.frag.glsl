in vec2 uv;
in vec2 extra;
in vec4 colour;
flat in float page;
out vec4 result;

uniform sampler2DArray pages;
uniform sampler2D alone;
uniform bool standsAlone;

// Reads a little finer than one point a pixel: outlines of two pixels would turn grey otherwise.
const float sharpness = 0.6;

// How fine a picture to read. The pieces between the borders of a sliced picture are squeezed or stretched in one direction; the
// other one then tells how large the picture is drawn, so that outlines look the same all the way round.
float detail(vec2 at, ivec2 size)
{
    vec2 across = dFdx(at) * vec2(size);
    vec2 along = dFdy(at) * vec2(size);
    vec2 levels = 0.5 * log2(max(vec2(dot(across, across), dot(along, along)), 0.0001));
    return (abs(levels.x) < abs(levels.y) ? levels.x : levels.y) - sharpness;
}

// The picture at this place, multiplied by alpha. A quad without a picture is white before it is coloured.
vec4 picture(vec2 at)
{
    if (page < 0.0)
    {
        return vec4(1.0);
    }
    return standsAlone
        ? textureLod(alone, at, detail(at, textureSize(alone, 0)))
        : textureLod(pages, vec3(at, page), detail(at, textureSize(pages, 0).xy));
}

// What a mask with round corners lets through: its place in the window (left, bottom, right, top) and the radius.
uniform vec4 window;
uniform float corners;

// Each shader gives its result here.
void draw();

void main()
{
    draw();
    if (corners > 0.0)
    {
        vec2 beyond = max(window.xy + corners - gl_FragCoord.xy, gl_FragCoord.xy - window.zw + corners);
        result *= clamp(corners - length(max(beyond, 0.0)) + 0.5, 0.0, 1.0);
    }
}
