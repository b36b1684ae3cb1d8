in vec3 line;
#ifdef FADING
uniform vec4 tint;
#endif
out vec4 result;

void main()
{
#ifdef FADING
    if (faded(gl_FragCoord.xy, tint.a))
        discard;
#endif
    // No shadow darkens it.
    result = vec4(line, 1.0 / 255.0);
}
