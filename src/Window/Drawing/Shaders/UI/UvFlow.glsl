// A texture that scrolls across the picture. extra is the place within the picture, from the lower left corner.
uniform sampler2D _FlowTex;
uniform vec4 _FlowColor;
uniform vec4 _FlowOffset;
uniform vec4 _FlowTiling;
uniform vec4 _FlowUvRect;
uniform float _FlowRotation;
uniform float _FlowIntensity;
uniform float _MaskByGraphicAlpha;
uniform float _ShowOriginalImage;
uniform float _UseImageUv;
uniform float _PreserveFlowTextureColor;

void draw()
{
    vec4 own = picture(uv) * colour;
    float turn = radians(_FlowRotation);
    vec2 place = (_UseImageUv > 0.5 ? uv : extra) - 0.5;
    place = (mat2(cos(turn), sin(turn), -sin(turn), cos(turn)) * place + 0.5) * _FlowTiling.xy;
    // The slope is taken before the coordinates jump back, or a seam would show there.
    vec2 across = dFdx(place) * _FlowUvRect.zw;
    vec2 along = dFdy(place) * _FlowUvRect.zw;
    vec4 flow = textureGrad(_FlowTex, _FlowUvRect.xy + fract(place + _FlowOffset.xy) * _FlowUvRect.zw, across, along);

    float strength = flow.a * _FlowColor.a * _FlowIntensity * mix(colour.a, own.a, _MaskByGraphicAlpha);
    vec3 shade = _PreserveFlowTextureColor > 0.5 ? flow.rgb / max(flow.a, 0.001) : vec3(1.0);
    result = own * _ShowOriginalImage * (1.0 - strength) + vec4(shade * _FlowColor.rgb, 1.0) * strength;
}
