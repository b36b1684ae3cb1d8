in vec3 at;
uniform sampler2D picture;
uniform vec4 tint;
out vec4 result;

void main()
{
    if (abs(at.x) > 1.0 || abs(at.y) > 1.0 || at.z < 0.0 || at.z > 1.0)
        discard;
    result = pick(picture, vec2(at.x, -at.y) * 0.5 + 0.5) * tint;
    result.a *= fall(0.7, 1.0, at.z);
}
