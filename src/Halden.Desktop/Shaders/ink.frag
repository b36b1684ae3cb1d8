in float depth;
in vec3 line;
uniform vec4 mist;
uniform vec2 mistRange;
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
    float far = clamp((depth - mistRange.x) / (mistRange.y - mistRange.x), 0.0, 1.0);
    result = vec4(mix(line, mist.rgb, far * (2.0 - far) * mist.a), 1.0);
}
