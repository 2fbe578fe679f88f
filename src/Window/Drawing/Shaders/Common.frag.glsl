in vec2 uv;
in vec2 extra;
in vec4 colour;
flat in float page;
out vec4 result;

uniform sampler2DArray pages;
uniform sampler2D alone;
uniform bool standsAlone;

// The piece between two borders is often squeezed in one direction only: the other one decides how fine a picture to read, so
// that outlines stay sharp.
float detail(vec2 at, ivec2 size)
{
    vec2 across = dFdx(at) * vec2(size);
    vec2 along = dFdy(at) * vec2(size);
    return 0.5 * log2(max(min(dot(across, across), dot(along, along)), 0.0001));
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
