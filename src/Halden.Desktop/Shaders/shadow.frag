#ifdef FADING
uniform float darkness;

void main()
{
    // A shadow can't be transparent, so it loses its texels in a pattern of three by three. Soft shadows show the mean of just as many
    // texels, which is the same everywhere in the pattern.
    ivec2 at = ivec2(gl_FragCoord.xy);
    int turn = 3 * ((at.x + at.y) % 3) + (2 * at.x + at.y) % 3;
    if (darkness * 9.0 < float(turn) + 0.5)
        discard;
}
#else
void main() { }
#endif
