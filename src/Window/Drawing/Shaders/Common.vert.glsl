layout(location = 0) in vec2 inPosition;
layout(location = 1) in vec2 inUv;
layout(location = 2) in vec2 inExtra;
layout(location = 3) in vec4 inColour;
layout(location = 4) in float inPage;

// Two rows of the matrix from positions to the window.
uniform vec3 viewX;
uniform vec3 viewY;

out vec2 uv;
out vec2 extra;
out vec4 colour;
flat out float page;

void main()
{
    uv = inUv;
    extra = inExtra;
    colour = inColour;
    page = inPage;
    vec3 position = vec3(inPosition, 1.0);
    gl_Position = vec4(dot(viewX, position), dot(viewY, position), 0.0, 1.0);
}
