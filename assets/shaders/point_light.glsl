// Adds one point light to the light map. The pass Shadowed takes away what lies behind walls.

noperspective VARYING vec2 vOffset;     // from the light, in units
flat VARYING vec4 vColor;               // with the strength of the shadows as alpha
flat VARYING vec4 vShape;               // inner radius, 1 / (outer - inner), falloff, first row of the ring of shadows

#ifdef VERTEX
uniform vec4 _Area;         // corner and size of the map, in units

layout(location = 0) in vec2 aCenter;
layout(location = 1) in vec2 aOffset;
layout(location = 2) in vec4 aColor;
layout(location = 3) in vec4 aShape;

void main()
{
    vOffset = aOffset;
    vColor = aColor;
    vShape = aShape;
    gl_Position = vec4(2.0 * (aCenter + aOffset - _Area.xy) / _Area.zw - 1.0, 0.0, 1.0);
}
#else
const float Gain = 1.65;
const float Steepness = 8.0;        // enough for dark to stay between two torches six cells apart
const float CoreWhiteness = 0.2;    // whoever carries a light keeps their own colours

const int Rays = 256;
const float RaysPerRadian = float(Rays) / 6.2831853;
const int SearchedRays = 6;         // to each side
const float Penumbra = 0.125;       // its width for each unit behind the corner
const float FadeIn = 0.25;          // units over which a shadow sets in

uniform samplerBuffer _Rings;       // for each ray the distance to its wall and to its shadow

out vec4 oColor;

// Each ray near by that has ended casts shadow by its share of a fan, which opens with the distance behind its wall.
float shadow(int ring, float distance)
{
    // The very centre has no angle, and what a graphics card makes of that is not defined.
    float ray = vOffset == vec2(0.0) ? 0.0 : atan(vOffset.y, vOffset.x) * RaysPerRadian;
    int nearest = int(round(ray));
    vec2 rays[2 * SearchedRays + 1];
    float corner = distance;
    for (int i = -SearchedRays; i <= SearchedRays; i++)
    {
        rays[i + SearchedRays] = texelFetch(_Rings, ring + ((nearest + i) & (Rays - 1))).xy;
        corner = min(corner, rays[i + SearchedRays].x);
    }

    float halfFan = max(1.0, Penumbra * (1.0 - corner / distance) * RaysPerRadian);
    float covered = 0.0, total = 0.0;
    for (int i = -SearchedRays; i <= SearchedRays; i++)
    {
        float weight = max(0.0, 1.0 - abs(float(nearest + i) - ray) / halfFan);
        covered += weight * clamp((distance - rays[i + SearchedRays].y) / FadeIn + 0.5, 0.0, 1.0);
        total += weight;
    }

    return covered / total;
}

void main()
{
    float distance = max(length(vOffset), 1e-4);
    float ramp = clamp((distance - vShape.x) * vShape.y, 0.0, 1.0);
    float square = ramp * ramp;

    // A hot core, a long soft tail, nothing at the rim.
    float share = (1.0 - square) * (1.0 - square) / (1.0 + Steepness * vShape.z * square);
    vec3 color = mix(vColor.rgb, vec3(max(vColor.r, max(vColor.g, vColor.b))), CoreWhiteness * share * share);
    float weight = Gain * share;
#ifdef PASS_Shadowed
    weight *= 1.0 - vColor.a * shadow(int(vShape.w), distance);
#endif
    oColor = vec4(color * weight, 0.0);
}
#endif
