// Adds shadows and mist to the flat colours. Each pixel needs this only once, however many surfaces were drawn over each other there.
#include light.glsl

noperspective in vec4 nearest;   // where the ray of a pixel begins, as a place in the shadow map

uniform sampler2D flats, depths;
uniform vec4 deeper;   // how far the ray gets from a depth of 0 to one of 1
uniform vec4 ground;
out vec4 result;

void main()
{
    vec4 color = texelFetch(flats, ivec2(gl_FragCoord.xy), 0);
#ifdef OVER
    // Nothing was drawn here, so the image of the other cameras stays.
    if (color.a == 0.0)
        discard;
#endif
    vec4 place = nearest + deeper * texelFetch(depths, ivec2(gl_FragCoord.xy), 0).r;
    float distance = 1.0 / place.w;
    result = color.a == 0.0 ? ground : vec4(lighted(color, place.xyz * distance, distance), 1.0);
}
