layout(location = 0) in vec2 position;
uniform mat4 toShadow;   // from clip space to the shadow map
noperspective out vec4 nearest;

void main()
{
    nearest = vec4(position, -1, 1) * toShadow;
    gl_Position = vec4(position, 0, 1);
}
