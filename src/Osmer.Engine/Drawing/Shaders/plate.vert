// The unit square around an entity, as a strip of two triangles.
uniform mat4 toView;
uniform vec4 projection;
uniform vec2 shift;

out vec2 place;

void main()
{
    place = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    vec3 seen = (toView * vec4(place.x - 0.5, 0.5 - place.y, 0.0, 1.0)).xyz;
    gl_Position = vec4(seen.xy * projection.xy + shift * seen.z, seen.z * projection.z + projection.w, seen.z);
}
