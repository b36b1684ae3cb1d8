// Solid surfaces in flat colours, for light.frag to lay the light over.
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 normal;
layout(location = 3) in vec4 color;

uniform mat4 toClip;
uniform vec3 sunFromHere;
uniform vec4 tint, shade, sunColor;
uniform vec3 fire;       // the light of what burns
uniform float sunShare;  // 0 for what the sun doesn't reach

out vec4 surface;   // its colour, and how much it faces the sun

// The light, the same for all pixels: software drawing looks up a uniform again for each.
flat out vec3 inShade, inSun;

#ifdef CLOTH
uniform float pixels;   // of a metre at a distance of one
out vec2 onCloth;
flat out vec4 print, morePrint;   // 1 for its pattern
flat out vec3 tone;               // how much that changes its colour
#endif

#ifdef RICH
uniform mat4 place;
uniform vec3 eye;

// Lamps: place with range, and colour.
uniform int lamps;
uniform vec4 lampAt[8], lampColor[8];

#ifdef HOLES
out vec2 surfaceUv;
#endif
out vec4 lampLight;   // and how much the surface faces the eye
#endif

void main()
{
    inShade = shade.rgb;
    inSun = sunColor.rgb;
    vec4 at = vec4(swayed(position), 1);
    gl_Position = at * toClip;
    vec3 ink = color.rgb;
#ifdef CLOTH
    // A stroke that is thinner than a pixel would break up into dots: it fades into the ground, whose colour it bears.
    if (uv.x < 0.0)
    {
        vec3 ground = mod(floor((1.0 - uv.y) / vec3(4096, 64, 1)), 64.0) / 63.0;
        ink = mix(ground, ink, smoothstep(0.0, 1.1, -0.001 * uv.x * pixels / gl_Position.w));
    }
#endif
    surface = vec4(ink * tint.rgb, sunShare > 0.0 ? dot(normal.xyz, sunFromHere) : -1.0);
#ifdef CLOTH
    float number = floor((uv.x - 950.0) / 100.0);
    onCloth = vec2(uv.x - 1000.0 - 100.0 * number, -uv.y);
    print = vec4(equal(vec4(0, 1, 2, 3), vec4(number)));
    morePrint = vec4(equal(vec4(4, 5, 6, 7), vec4(number)));
    // A darker and fuller tone of the same ink; what is nearly black itself shows a lighter one.
    float bright = dot(surface.rgb, vec3(0.3, 0.6, 0.1)), most = max(surface.r, max(surface.g, surface.b)) + 0.001;
    tone = bright > 0.27 ? pow(surface.rgb / most, vec3(0.4)) * (0.72 + 0.15 * bright) - 1.0 : vec3(0.09 / (bright + 0.04));
#endif
#ifdef RICH
#ifdef HOLES
    surfaceUv = uv;
#endif
    vec3 inWorld = (at * place).xyz, up = normalize(normal.xyz * mat3(place));
    lampLight = vec4(0, 0, 0, dot(up, normalize(eye - inWorld)));
    for (int i = 0; i < lamps; i++)
    {
        vec3 way = lampAt[i].xyz - inWorld;
        float reach = max(0.0, 1.0 - length(way) / lampAt[i].w);
        lampLight.rgb += lampColor[i].rgb * reach * reach * max(0.25, dot(up, normalize(way)));
    }
#endif
    // Lanterns and lit windows are known by the width of their outline. They count as shaded, in a colour that makes up for it.
    if (abs(color.a - 0.25) < 0.01)
    {
        vec3 glare = fire / max(shade.rgb, 0.01);
        surface = vec4(surface.rgb * glare, -1);
#ifdef RICH
        lampLight.rgb /= glare;
#endif
    }
}
