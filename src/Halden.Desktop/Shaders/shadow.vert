layout(location = 0) in vec3 position;
uniform mat4 toClip;

void main()
{
    gl_Position = vec4(swayed(position), 1) * toClip;
}
