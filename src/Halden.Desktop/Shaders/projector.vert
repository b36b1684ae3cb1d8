layout(location = 0) in vec3 position;
uniform mat4 toClip, toPicture;
out vec3 at;

void main()
{
    gl_Position = vec4(position, 1) * toClip;
    gl_Position.z -= 0.0002 * gl_Position.w;
    at = (vec4(position, 1) * toPicture).xyz;
}
