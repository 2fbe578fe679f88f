const float glyph = 1024.0;

// The field falls from 0.75 at the glyph's edge to 0 at 8 texels outside of it.
const float fieldPerTexel = 0.75 / 8.0;

// extra.x is the value of the field at which the drawn edge lies: 0.75 for the glyph itself, less for an outline.
// extra.y is the colour channel that holds the glyph: a page has four layers of them.
vec4 letter()
{
    vec3 at = vec3(uv, page - glyph);
    vec2 size = vec2(textureSize(pages, 0).xy);
    vec2 across = dFdx(uv) * size;
    vec2 along = dFdy(uv) * size;
    float texelsPerPixel = sqrt(abs(across.x * along.y - across.y * along.x));
    vec4 fields = textureLod(pages, at, 0.0);
    float field = fields[int(extra.y + 0.5)];
    return colour * clamp((field - extra.x) / (texelsPerPixel * fieldPerTexel) + 0.5, 0.0, 1.0);
}

void draw()
{
    if (page >= glyph)
    {
        result = letter();
        return;
    }
    vec4 shown = picture(uv) * colour;
    // extra.x is the amount of white flash.
    result = vec4(mix(shown.rgb, vec3(shown.a), extra.x), shown.a);
}
