layout(location = 0) in vec3 position;
uniform mat4 toClip;
uniform float gap;   // how far behind the surface its shadow begins, in clip space

void main()
{
    gl_Position = vec4(swayed(position), 1) * toClip;
    gl_Position.z += gap;
}
