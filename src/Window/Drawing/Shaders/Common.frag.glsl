in vec2 uv;
in vec2 extra;
in vec4 colour;
flat in float page;
out vec4 result;

uniform sampler2DArray pages;
uniform sampler2D alone;
uniform bool standsAlone;

// The picture at this place, multiplied by alpha. A quad without a picture is white before it is coloured.
vec4 picture(vec2 at)
{
    if (page < 0.0)
    {
        return vec4(1.0);
    }
    return standsAlone ? texture(alone, at) : texture(pages, vec3(at, page));
}
