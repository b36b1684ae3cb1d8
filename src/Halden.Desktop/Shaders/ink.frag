in vec3 line;
#ifdef FADING
uniform vec4 tint;
uniform float nearest;   // in metres
#endif
out vec4 result;

void main()
{
#ifdef FADING
    if (faded(gl_FragCoord.xy, tint.a) || 1.0 / gl_FragCoord.w < nearest)
        discard;
#endif
    // No shadow darkens it.
    result = vec4(line, 1.0 / 255.0);
}
