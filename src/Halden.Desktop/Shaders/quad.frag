#include light.glsl
in vec2 at;
in vec4 fill;
in float depth;

uniform sampler2D picture;
uniform vec4 tint;
out vec4 result;

void main()
{
    vec4 color = pick(picture, at) * fill * tint;
#ifdef BRUSHED
    // at.x is the age of the stroke, and at.y its position across the brush. The hairs of the brush run dry one after the other.
    float hair = 0.6 * noise(vec2(at.x * 2.5, at.y * 46.0)) + 0.4 * noise(vec2(at.x * 9.0, at.y * 17.0));
    float edge = smoothstep(0.0, 0.10, at.y) * fall(0.97, 1.0, at.y);
    color.a = fill.a * edge * smoothstep(at.x - 0.12, at.x + 0.12, hair * 1.15);
#endif
    result = vec4(misty(color.rgb, depth), color.a);
}
