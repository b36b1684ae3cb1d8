// Draws one triangle that covers the whole image.
layout(location = 0) in vec2 position;
uniform mat4 toWorld;
out vec2 at;
out vec3 ray;

void main()
{
    at = position * 0.5 + 0.5;
    vec4 far = vec4(position, 1, 1) * toWorld;
    ray = far.xyz / far.w;
    gl_Position = vec4(position, 1, 1);
}
