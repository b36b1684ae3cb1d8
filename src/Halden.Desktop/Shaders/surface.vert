// Draws solid surfaces in flat colours, to which light.frag adds shadows and mist.
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 normal;
layout(location = 3) in vec4 color;

uniform mat4 toClip;
uniform vec3 sunFromHere;
uniform vec4 tint, shade, sunColor;
uniform vec3 fire;       // the colour of lanterns and lit windows
uniform float sunShare;  // 0 if the sun doesn't reach the surface

out vec4 surface;   // the colour, and how much the surface faces the sun

// The light is the same for all pixels. With software rendering, reading these values is faster than reading uniforms.
flat out vec3 inShade, inSun;

#ifdef CLOTH
uniform float pixels;   // the length of a metre at a distance of one metre, in pixels
#endif
#ifdef PRINTED
uniform float firstPattern;   // the number of the first pattern in the texture
out vec2 onCloth;
flat out vec4 print;   // 1 for the pattern on this surface, 0 for all others
flat out vec3 tone;    // how much the pattern changes the colour
#ifdef ALL_PRINTS
flat out vec4 morePrint;
#endif
#endif

#ifdef RICH
uniform mat4 place;
uniform vec3 eye;

// The lamps' positions with their range, and their colours.
uniform int lamps;
uniform vec4 lampAt[8], lampColor[8];

#ifdef HOLES
out vec2 surfaceUv;
#endif
#ifdef FADING
uniform mat4 toMap;   // from the world to the shadow map
out vec3 inMap;
#endif
out vec4 lampLight;   // the light of all lamps, and how much the surface faces the camera
#endif

void main()
{
    inShade = shade.rgb;
    inSun = sunColor.rgb;
    vec4 at = vec4(swayed(position), 1);
    gl_Position = at * toClip;
    vec3 ink = color.rgb;
#ifdef CLOTH
    // A line thinner than a pixel would break up into dots. Instead it fades into the colour of its background, which its texture
    // coordinates contain.
    if (uv.x < 0.0)
    {
        vec3 ground = mod(floor((1.0 - uv.y) / vec3(4096, 64, 1)), 64.0) / 63.0;
        ink = mix(ground, ink, smoothstep(0.0, 1.1, -0.001 * uv.x * pixels / gl_Position.w));
    }
#endif
    surface = vec4(ink * tint.rgb, sunShare > 0.0 ? dot(normal.xyz, sunFromHere) : -1.0);
#ifdef PRINTED
    float number = floor((uv.x - 950.0) / 100.0);
    onCloth = vec2(uv.x - 1000.0 - 100.0 * number, -uv.y);
    print = vec4(equal(vec4(0, 1, 2, 3), vec4(number - firstPattern)));
#ifdef ALL_PRINTS
    morePrint = vec4(equal(vec4(4, 5, 6, 7), vec4(number)));
#endif
    // The pattern is a darker and richer tone of the same ink, or a lighter one on a nearly black surface.
    float bright = dot(surface.rgb, vec3(0.3, 0.6, 0.1)), most = max(surface.r, max(surface.g, surface.b)) + 0.001;
    tone = bright > 0.27 ? pow(surface.rgb / most, vec3(0.4)) * (0.72 + 0.15 * bright) - 1.0 : vec3(0.09 / (bright + 0.04));
#endif
#ifdef RICH
#ifdef HOLES
    surfaceUv = uv;
#endif
    vec3 inWorld = (at * place).xyz, up = normalize(normal.xyz * mat3(place));
#ifdef FADING
    inMap = (vec4(inWorld, 1) * toMap).xyz;
#endif
    lampLight = vec4(0, 0, 0, dot(up, normalize(eye - inWorld)));
    for (int i = 0; i < lamps; i++)
    {
        vec3 way = lampAt[i].xyz - inWorld;
        float reach = max(0.0, 1.0 - length(way) / lampAt[i].w);
        lampLight.rgb += lampColor[i].rgb * reach * reach * max(0.25, dot(up, normalize(way)));
    }
#endif
    // Lanterns and lit windows have an outline of a certain width. They count as shaded, but are bright enough to make up for that.
    if (abs(color.a - 0.25) < 0.01)
    {
        vec3 glare = fire / max(shade.rgb, 0.01);
        surface = vec4(surface.rgb * glare, -1);
#ifdef RICH
        lampLight.rgb /= glare;
#endif
    }
}
