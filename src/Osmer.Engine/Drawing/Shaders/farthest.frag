// How far one sees at most in a block of pixels.
uniform sampler2D depths;
uniform vec4 projection;
// Pixels along a side of it. A constant would make a long program, which takes long to compile.
uniform int block;

out float farthest;

void main()
{
    ivec2 first = ivec2(gl_FragCoord.xy) * block, last = textureSize(depths, 0) - 1;
    float depth = 0.0;
    for (int y = 0; y < block; y++)
        for (int x = 0; x < block; x++) depth = max(depth, texelFetch(depths, min(first + ivec2(x, y), last), 0).r);
    farthest = depth < 1.0 ? projection.w / (depth * 2.0 - 1.0 - projection.z) : 1e30;
}
