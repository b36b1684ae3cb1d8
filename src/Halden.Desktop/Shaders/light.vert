layout(location = 0) in vec2 position;
uniform mat4 toShadow;
out vec4 nearest;   // where the ray of a pixel begins, seen from the sun

void main()
{
    nearest = vec4(position, -1, 1) * toShadow;
    gl_Position = vec4(position, 0, 1);
}
