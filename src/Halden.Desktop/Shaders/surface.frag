// Draws the colours of surfaces. Shadows and mist are added later by light.frag: small triangles take as long as larger ones, so this
// shader has to be short.
#ifdef FADING
#include light.glsl
in vec3 inMap;
#endif
in vec4 surface;
flat in vec3 inShade, inSun;

#ifdef PRINTED
in vec2 onCloth;
flat in vec4 print;
flat in vec3 tone;
uniform sampler2D patterns;
#ifdef ALL_PRINTS
flat in vec4 morePrint;
uniform sampler2D morePatterns;
#endif
#endif

#ifdef RICH
in vec4 lampLight;
uniform vec4 glow;
uniform float rim;
#endif

#ifdef HOLES
in vec2 surfaceUv;
uniform sampler2D picture;
uniform vec4 tint;
#endif

out vec4 result;   // the colour in the sun, and how much a shadow darkens it

void main()
{
    float light = smoothstep(0.02, 0.10, surface.a);
    vec3 lit = mix(inShade, inSun, light);
    vec3 ink = surface.rgb;
#ifdef PRINTED
    float pattern = dot(texture(patterns, onCloth), print);
#ifdef ALL_PRINTS
    pattern += dot(texture(morePatterns, onCloth), morePrint);
#endif
    ink *= 1.0 + tone * pattern;
#endif
#ifdef HOLES
    vec4 base = pick(picture, surfaceUv);
    if (base.a < 0.4)
        discard;
    ink *= base.rgb;
#endif
#ifdef RICH
    // A thin rim of light, for a fighter who is about to strike.
    vec3 more = rim * fall(0.15, 0.55, lampLight.a) * vec3(1.0, 0.85, 0.55) + glow.rgb + ink * lampLight.rgb;
    vec3 sunlit = min(ink * lit + more, 1.0), shaded = min(ink * inShade + more, 1.0);
    // The light of lamps stays in the shade, so a shadow takes less away there.
    const vec3 bright = vec3(0.3, 0.6, 0.1);
    float lost = 1.0 - dot(shaded, bright) / max(dot(sunlit, bright), 0.001);
    light = light > 0.0 ? clamp(lost / max(1.0 - dot(inShade, bright) / dot(inSun, bright), 0.001), 0.0, 1.0) : 0.0;
    result = vec4(sunlit, max(light, 1.0 / 255.0));
#else
    result = vec4(ink * lit, max(light, 1.0 / 255.0));
#endif
#ifdef FADING
    // Transparent surfaces are drawn over the finished image, so they need their light at once.
    result = vec4(lighted(min(result, 1.0), inMap, 1.0 / gl_FragCoord.w), tint.a);
#endif
}
