#ifdef FADING
#include light.glsl
#endif
in vec3 line;
#ifdef FAR
uniform vec4 tint;
uniform float nearest;   // outlines nearer than this many metres are left out
#endif
out vec4 result;

void main()
{
#ifdef FAR
    float distance = 1.0 / gl_FragCoord.w;
    if (distance < nearest)
        discard;
#endif
#ifdef FADING
    result = vec4(misty(line, distance), tint.a);
#else
    // An alpha of nearly 0 keeps the outline from being darkened by shadows.
    result = vec4(line, 1.0 / 255.0);
#endif
}
