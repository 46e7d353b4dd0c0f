// The world is lit and blended in the squares of display values. Above 1 a value stays as it is, so that glows do not explode.

vec3 toLight(vec3 color)
{
    return color * clamp(color, 0.0, 1.0);
}

vec3 toDisplay(vec3 light)
{
    return sqrt(clamp(light, 0.0, 1.0));
}
