in vec3 line;
#ifdef FADING
uniform vec4 tint;
uniform float nearest;   // outlines nearer than this many metres are left out
#endif
out vec4 result;

void main()
{
#ifdef FADING
    if (faded(gl_FragCoord.xy, tint.a) || 1.0 / gl_FragCoord.w < nearest)
        discard;
#endif
    // An alpha of nearly 0 keeps the outline from being darkened by shadows.
    result = vec4(line, 1.0 / 255.0);
}
