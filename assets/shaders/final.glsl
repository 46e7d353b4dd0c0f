// From the world's light values to the picture. Plain only converts; Graded adds bloom, colour, vignette and grain.

#include "pass.glsl"

#ifdef FRAGMENT
#include "light_space.glsl"
#include "hash.glsl"

const vec3 Luminance = vec3(0.2126, 0.7152, 0.0722);
const float ContrastPivot = 0.12;     // a dungeon's floor away from all lamps, which must not sink any further
const float OuterSixth = 2.0 / 3.0;
const float FullAberration = 0.01;
const float MaxGrain = 4.0 / 255.0;
const float GrainResponse = 0.8;

uniform sampler2D _Bloom;
uniform vec3 _BloomColor;
uniform vec3 _Filter;
uniform vec3 _Grade;        // factors of contrast and saturation; aberration
uniform vec4 _Vignette;     // colour, intensity
uniform vec4 _Edge;         // colour, strength
uniform vec2 _EdgeSides;    // how much of that the left and the right have
uniform vec2 _Grain;        // on or off, the pattern's number

vec3 worldLight()
{
    vec3 light = texelFetch(_MainTex, ivec2(gl_FragCoord.xy), 0).rgb;
#ifdef PASS_Aberrated
    vec2 shift = (vUv - 0.5) * FullAberration * _Grade.z;
    light.r = texture(_MainTex, vUv - shift).r;
    light.b = texture(_MainTex, vUv + shift).b;
#endif
    return light;
}

vec3 graded(vec3 color)
{
    color = (color * _Filter - ContrastPivot) * _Grade.x + ContrastPivot;
    float luminance = dot(color, Luminance);
    color = mix(vec3(luminance), color, _Grade.y);

    float towardCorner = length(vUv - 0.5) * sqrt(2.0);
    color = mix(color, _Vignette.rgb, clamp(1.5 * _Vignette.a, 0.0, 1.0) * smoothstep(0.28, 1.05, towardCorner));

    vec2 aside = abs(2.0 * vUv - 1.0);
    float edge = _Edge.a * mix(_EdgeSides.x, _EdgeSides.y, smoothstep(0.3, 0.7, vUv.x));
    color = mix(color, _Edge.rgb, edge * smoothstep(OuterSixth, 1.0, max(aside.x, aside.y)));

    float grain = 2.0 * hash(ivec2(gl_FragCoord.xy), int(_Grain.y)) - 1.0;
    return color + grain * _Grain.x * MaxGrain * (1.0 - GrainResponse * sqrt(clamp(luminance, 0.0, 1.0)));
}

void main()
{
#ifdef PASS_Plain
    oColor = vec4(toDisplay(worldLight()), 1.0);
#else
    oColor = vec4(graded(toDisplay(worldLight() + texture(_Bloom, vUv).rgb * _BloomColor)), 1.0);
#endif
}
#endif
