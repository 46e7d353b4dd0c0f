// What mist, water light and light shafts share: the clock, the grain of the art, and light in a few steps.

#define PER_QUAD
#include "quad.glsl"

const float Tau = 6.2831853;
const float ArtPixels = 16.0;
const float Steps = 8.0;

// How much of the light that falls on it a floor gives back, as a display value.
const float FloorShade = 0.36;

uniform float _GodrayTime;      // starts over at 4096; every speed arrives snapped to a whole number of rounds in that time

// Four waves from -1 to 1 that are out of step from quad to quad. The phase is in rounds.
vec4 waves(vec4 angularSpeeds, float phase)
{
    return sin(Tau * fract(_GodrayTime * angularSpeeds / Tau + phase * vec4(1.0, 2.0, 3.0, 5.0)));
}

// Three waves as one that never seems to repeat.
float swell(vec3 angularSpeeds, float phase)
{
    return dot(waves(vec4(angularSpeeds, 0.0), phase).xyz, vec3(0.5, 0.3, 0.2));
}

vec2 pixelCenter(vec2 world, float pixelsPerUnit)
{
    return (floor(world * pixelsPerUnit) + 0.5) / pixelsPerUnit;
}

float inSteps(float share, float steps)
{
    return floor(clamp(share, 0.0, 1.0) * steps + 0.5) / steps;
}

// The display value that a floor has here, roughly.
float groundAt(vec2 point)
{
    vec3 light = lightAt(point);
    return FloorShade * sqrt(max(light.r, max(light.g, light.b)));
}

// The light that lifts this display value by so much. Added plainly, a glow would glare on a dark floor and be lost on a bright one.
vec3 lightToLift(float ground, vec3 lift)
{
    return lift * (2.0 * ground + lift);
}
