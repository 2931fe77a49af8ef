// Darkens the picture where little of the sky is seen, evened out over blocks of 4 x 4 pixels.
uniform sampler2D depths;
uniform sampler2D openness;
uniform vec4 projection;
uniform float strength;

out vec4 shown;

float depthAt(ivec2 pixel)
{
    return projection.w / (texelFetch(depths, pixel, 0).r * 2.0 - 1.0 - projection.z);
}

void main()
{
    ivec2 pixel = ivec2(gl_FragCoord.xy);
    if (texelFetch(depths, pixel, 0).r == 1.0) discard;
    float here = depthAt(pixel), sum = 0.0, weights = 0.0;
    ivec2 last = textureSize(depths, 0) - 1;
    for (int y = -2; y < 2; y++)
    {
        for (int x = -2; x < 2; x++)
        {
            ivec2 other = clamp(pixel + ivec2(x, y), ivec2(0), last);
            // What lies on another surface has no say.
            float weight = max(0.0, 1.0 - abs(depthAt(other) - here) * 60.0 / here) + 1e-4;
            sum += texelFetch(openness, other, 0).r * weight;
            weights += weight;
        }
    }

    float open = mix(1.0, sum / weights, strength);
    // Light that gets into hollows has bounced off the tissue: there is more of it, and it is warmer.
    open += 0.22 * (1.0 - open) * (1.0 - open);
    shown = vec4(pow(vec3(open), vec3(0.72, 1.0, 1.10)), 1.0);
}
