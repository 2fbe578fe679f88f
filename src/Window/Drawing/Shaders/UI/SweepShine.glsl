// A band of light that crosses the picture. extra is the place within the picture, from the lower left corner.
uniform float _ShineProgress;
uniform vec4 _ShineColor;
uniform float _ShineIntensity;
uniform float _ShineWidth;
uniform float _ShineAngle;

void draw()
{
    result = picture(uv) * colour;
    if (_ShineProgress < 0.0)
    {
        return;
    }
    float turn = radians(_ShineAngle);
    vec2 direction = vec2(cos(turn), sin(turn));
    // The band starts and ends outside of the picture, whatever its angle.
    float reach = (abs(direction.x) + abs(direction.y)) / 2.0 + _ShineWidth;
    float distance = abs(dot(extra - 0.5, direction) - mix(-reach, reach, _ShineProgress));
    float light = smoothstep(_ShineWidth, 0.0, distance) * _ShineIntensity * _ShineColor.a;
    result.rgb += _ShineColor.rgb * light * result.a;
}
