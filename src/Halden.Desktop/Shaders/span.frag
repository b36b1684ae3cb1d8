// The nearest and the farthest that the sun sees within a block of the shadow map, and two texels around it.
uniform sampler2D shadowMap;
uniform int block;
out vec4 result;

void main()
{
    ivec2 first = ivec2(gl_FragCoord.xy) * block - 1, last = textureSize(shadowMap, 0) - 1;
    vec2 span = vec2(1.0, 0.0);
    for (int y = 0; y < block + 3; y++)
        for (int x = 0; x < block + 3; x++)
        {
            float depth = texelFetch(shadowMap, clamp(first + ivec2(x, y), ivec2(0), last), 0).r;
            span = vec2(min(span.x, depth), max(span.y, depth));
        }
    result = vec4(span, 0.0, 1.0);
}
