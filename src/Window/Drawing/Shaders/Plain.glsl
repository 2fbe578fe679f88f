const float glyph = 1024.0;

// The field falls from 0.75 at the glyph's edge to 0 at 8 texels outside of it.
const float fieldPerTexel = 0.75 / 8.0;

// extra.x is the value of the field at which the drawn edge lies: 0.75 for the glyph itself, less for an outline.
// extra.y widens the soft seam, for glows and shadows.
vec4 letter()
{
    vec3 at = vec3(uv, page - glyph);
    vec2 size = vec2(textureSize(pages, 0).xy);
    vec2 across = dFdx(uv) * size;
    vec2 along = dFdy(uv) * size;
    float texelsPerPixel = sqrt(abs(across.x * along.y - across.y * along.x));
    float seam = max(texelsPerPixel * fieldPerTexel, extra.y);
    float field = textureLod(pages, at, 0.0).a;
    return colour * clamp((field - extra.x) / seam + 0.5, 0.0, 1.0);
}

void main()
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
