// Bright takes what lies above 1 at a quarter of the size, Down halves, and Up blends a level over the next larger one.

#include "pass.glsl"

#ifdef FRAGMENT
const float Spread = 0.65;

vec3 tap(vec2 texels)
{
    vec3 light = texture(_MainTex, vUv + texels / vec2(textureSize(_MainTex, 0))).rgb;
#ifdef PASS_Bright
    return max(light - 1.0, 0.0);
#else
    return light;
#endif
}

vec3 around(float texels)
{
    return 0.25 * (tap(vec2(-texels, -texels)) + tap(vec2(texels, -texels)) + tap(vec2(-texels, texels)) + tap(vec2(texels, texels)));
}

void main()
{
#ifdef PASS_Up
    oColor = vec4(around(0.5), 1.0) * Spread;
#else
    oColor = vec4(around(1.0), 1.0);
#endif
}
#endif
