// Draws flat shapes in the world: sprites, trails, particles and texts.
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 3) in vec4 color;

uniform mat4 toClip;
out vec2 at;
out vec4 fill;
out float depth;

void main()
{
    gl_Position = vec4(position, 1) * toClip;
    at = uv;
    fill = color;
    depth = gl_Position.w;
}
