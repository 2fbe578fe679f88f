in vec2 uv;
in vec2 extra;
in vec4 colour;
flat in float page;
out vec4 result;

uniform sampler2DArray pages;
uniform sampler2D alone;
uniform bool standsAlone;

// The picture at this place, multiplied by alpha.
vec4 picture(vec2 at)
{
    return standsAlone ? texture(alone, at) : texture(pages, vec3(at, page));
}
