layout(location = 0) in vec2 position;
uniform mat4 toShadow;
uniform vec4 deeper;     // how far the ray moves from a depth of 0 to one of 1
uniform vec3 shade;      // how much of each colour a shadow leaves
uniform vec4 mist, ground;
uniform vec2 mistRange;
uniform vec3 mapMiddle;
uniform float mapSize;   // in texels; 0 without shadows
uniform vec2 pixel;      // the size of a pixel, as a share of the image

noperspective out vec4 nearest;   // where the ray of a pixel begins, as seen from the sun

// These values are the same for all pixels. With software rendering, reading them is faster than reading uniforms.
flat out vec4 ray, haze, bare;
flat out vec3 lost, middle;
flat out vec3 scale;
flat out vec2 onePixel;

void main()
{
    nearest = vec4(position, -1, 1) * toShadow;
    ray = deeper;
    onePixel = pixel;
    haze = mist;
    bare = ground;
    lost = 1.0 - shade;
    middle = mapMiddle;
    scale = vec3(mapSize, vec2(1.0, -mistRange.x) / (mistRange.y - mistRange.x));
    gl_Position = vec4(position, 0, 1);
}
