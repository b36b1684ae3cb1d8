#ifdef FADING
uniform vec4 tint;
void main()
{
    if (faded(gl_FragCoord.xy, tint.a))
        discard;
}
#else
void main() { }
#endif
