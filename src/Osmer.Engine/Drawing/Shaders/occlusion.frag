// How much of the sky a spot of the picture sees: near rises around it close off a share.
uniform sampler2D depths;
uniform vec4 projection;
uniform vec4 viewport;
uniform float reach;

out vec4 open;

const int DIRECTIONS = 6, STEPS = 4;

float depthAt(vec2 pixel)
{
    float z = texelFetch(depths, ivec2(pixel), 0).r * 2.0 - 1.0;
    return projection.w / (z - projection.z);
}

vec3 seenAt(vec2 pixel)
{
    float depth = depthAt(pixel);
    vec2 share = (pixel - viewport.xy) / viewport.zw * 2.0 - 1.0;
    return vec3(share / projection.xy * depth, depth);
}

void main()
{
    vec2 pixel = gl_FragCoord.xy;
    if (texelFetch(depths, ivec2(pixel), 0).r == 1.0)
    {
        open = vec4(1.0);
        return;
    }

    vec3 here = seenAt(pixel);
    // The slope comes from the nearer neighbour on each axis, so that it is right along edges too.
    vec3 right = seenAt(pixel + vec2(1, 0)) - here, left = here - seenAt(pixel - vec2(1, 0));
    vec3 above = seenAt(pixel + vec2(0, 1)) - here, below = here - seenAt(pixel - vec2(0, 1));
    vec3 n = normalize(cross(abs(above.z) < abs(below.z) ? above : below, abs(right.z) < abs(left.z) ? right : left));

    // Near views keep their fine folds.
    float near = min(reach, 0.22 * here.z / projection.y);
    float reachInPixels = near * projection.y / here.z * viewport.w * 0.5;
    // Each pixel of a block of 4 x 4 looks elsewhere; the blur puts them together.
    vec2 cell = mod(floor(pixel), 4.0);
    float turn = (cell.x * 4.0 + cell.y) / 16.0;
    float start = fract(turn * 5.0 + 0.5 / 16.0);

    float closed = 0.0;
    for (int d = 0; d < DIRECTIONS; d++)
    {
        float angle = (float(d) + turn) * (6.2831853 / float(DIRECTIONS));
        vec2 direction = vec2(cos(angle), sin(angle)) * max(reachInPixels, 6.0);
        float steepest = 0.0;
        for (int s = 0; s < STEPS; s++)
        {
            float share = (float(s) + start + 0.1) / float(STEPS);
            vec2 other = clamp(floor(pixel + direction * share * share) + 0.5, viewport.xy + 0.5, viewport.xy + viewport.zw - 0.5);
            vec3 across = seenAt(other) - here;
            float length2 = dot(across, across) + 1e-12;
            float rise = dot(across, n) * inversesqrt(length2) - 0.08;
            steepest = max(steepest, rise * max(0.0, 1.0 - length2 / (near * near)));
        }
        closed += steepest;
    }

    open = vec4(clamp(1.0 - closed * (1.5 / float(DIRECTIONS)), 0.0, 1.0));
}
