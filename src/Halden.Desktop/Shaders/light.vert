layout(location = 0) in vec2 position;
uniform mat4 toShadow;
uniform vec4 deeper;     // what a whole depth adds to the ray
uniform vec3 shade;      // what a shadow leaves of each colour
uniform vec4 mist, ground;
uniform vec2 mistRange;
uniform vec3 mapMiddle;
uniform float mapSize;   // in texels; 0 without shadows
uniform vec2 pixel;      // its width and height as shares of the picture

noperspective out vec4 nearest;   // where the ray of a pixel begins, seen from the sun

// The same for all pixels. Software drawing looks up a uniform again for each pixel, which takes longer than reading these.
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
