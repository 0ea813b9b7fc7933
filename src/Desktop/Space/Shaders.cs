namespace Musette.Desktop.Space;

/// <summary>The programs that the graphics card runs. All places in them are measured from the eye.</summary>
static class Shaders
{
    public const string MeshVertex = """
        #version 330
        layout(location = 0) in vec3 position;
        layout(location = 1) in vec3 normal;
        layout(location = 2) in vec4 tint;
        layout(location = 3) in vec2 onPicture;
        layout(location = 4) in mat4 place;
        layout(location = 8) in vec4 first;
        layout(location = 9) in vec4 second;
        layout(location = 10) in vec4 third;
        uniform mat4 projection;
        uniform vec3 eye, toSun, sun, fromSky, fromGround;
        uniform vec3 sinking; // from, to, strength
        out vec3 point;
        centroid out vec2 uv;
        flat out vec3 facing, sunlit, shaded;

        void main() {
            mat3 turn = mat3(place);
            point = turn * position + (place[3].xyz - eye);
            facing = normalize(mat3(cross(turn[1], turn[2]), cross(turn[2], turn[0]), cross(turn[0], turn[1])) * normal);
            if (dot(facing, point) > 0.0) facing = -facing;

            int slot = int(tint.a * 255.0 + 0.5);
            vec3 own = slot == 1 ? first.rgb : slot == 2 ? second.rgb : slot == 3 ? third.rgb : vec3(1.0);
            vec3 colour = pow(tint.rgb * own, vec3(2.2));
            sunlit = colour * sun * max(dot(facing, toSun), 0.0);
            shaded = colour * mix(fromGround, fromSky, facing.y * 0.5 + 0.5);

            // What faces away from the sun gets some of it back from the road, or faces and banners seen from the front go black.
            shaded += colour * sun * 0.26 * max(dot(facing, normalize(vec3(-toSun.x, 0.0, -toSun.z))), 0.0);
            if (slot == 4) { shaded = colour * 0.95; sunlit = vec3(0.0); }
            uv = onPicture;

            float beyond = sinking.z * max(length(point.xz) - sinking.x, 0.0) / (sinking.y - sinking.x);
            gl_Position = projection * vec4(point - vec3(0.0, beyond * beyond * (max(point.y, 0.0) + 90.0), 0.0), 1.0);
        }
        """;

    public const string MeshFragment = """
        #version 330
        in vec3 point;
        centroid in vec2 uv;
        flat in vec3 facing, sunlit, shaded;
        uniform sampler2D picture, nearShadow, farShadow;
        uniform mat4 toNear, toFar;
        uniform vec3 shadowTexels; // near and far in world units, then texels to a side
        uniform vec3 haze;
        uniform float hazeDistance;
        out vec4 result;

        // Nine texels, weighted as a box two texels wide that slides over them.
        float light(sampler2D map, vec3 at) {
            vec2 texel = (at.xy * 0.5 + 0.5) * shadowTexels.z, share = fract(texel);
            vec3 across = vec3(1.0 - share.x, 1.0, share.x), down = vec3(1.0 - share.y, 1.0, share.y);
            float depth = at.z * 0.5 + 0.5 - 0.00004, sum = 0.0;
            for (int y = 0; y < 3; y++)
                for (int x = 0; x < 3; x++)
                    sum += across[x] * down[y] * step(depth, texelFetch(map, ivec2(texel) + ivec2(x - 1, y - 1), 0).r);
            return sum / 4.0;
        }

        float inside(vec3 at) { return 1.0 - smoothstep(0.85, 0.98, max(abs(at.x), abs(at.y))); }

        float sunshine() {
            vec3 near = (toNear * vec4(point + facing * shadowTexels.x * 2.0, 1.0)).xyz;
            vec3 far = (toFar * vec4(point + facing * shadowTexels.y * 2.0, 1.0)).xyz;
            float inNear = inside(near), inFar = inside(far), lit = 1.0;
            if (inNear < 1.0 && inFar > 0.0) lit = mix(lit, light(farShadow, far), inFar);
            if (inNear > 0.0) lit = mix(lit, light(nearShadow, near), inNear);
            return lit;
        }

        void main() {
            vec3 painted = pow(texture(picture, uv).rgb, vec3(2.2));
            vec3 colour = (shaded + sunlit * sunshine()) * (uv.x < -0.5 ? vec3(1.0) : painted);

            // Bright colours in full sun are dimmed as a whole: cut off channel by channel, skin would turn white.
            float over = max(max(colour.r, max(colour.g, colour.b)) - 0.7, 0.0);
            colour *= (0.7 + over / (1.0 + over * 2.4)) / (0.7 + over);
            colour = mix(haze, colour, exp(-pow(length(point) / hazeDistance, 1.15)));
            result = vec4(pow(colour, vec3(1.0 / 2.2)), 1.0);
        }
        """;

    public const string DepthFragment = """
        #version 330
        void main() {}
        """;

    public const string SkyVertex = """
        #version 330
        uniform vec3 ahead, right, up;
        out vec3 ray;

        void main() {
            vec2 corner = vec2(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0);
            ray = ahead + right * corner.x + up * corner.y;
            gl_Position = vec4(corner, 1.0, 1.0);
        }
        """;

    public const string SkyFragment = """
        #version 330
        in vec3 ray;
        uniform vec3 haze, horizon, midSky, zenith, clouds;
        out vec4 result;

        const vec3 puffs[7] = vec3[](vec3(0.0, 0.0, 1.0), vec3(-1.1, -0.25, 0.7), vec3(1.15, -0.22, 0.75), vec3(0.45, 0.4, 0.7),
            vec3(-0.5, 0.28, 0.6), vec3(2.0, -0.4, 0.45), vec3(-1.9, -0.42, 0.4));

        // A ring of clouds around the sky: one to each sector, at a height and of a size of its own.
        float cloudRing(vec2 sky, float sectors, float lowest, float highest) {
            float width = 6.2831853 / sectors, sector = floor(sky.x / width);
            vec3 luck = fract((sector + sectors) * (sector + 3.0) * vec3(0.618, 0.377, 0.859));
            vec2 centre = vec2((sector + 0.35 + 0.3 * luck.x) * width, mix(lowest, highest, luck.y));
            vec2 at = (sky - centre) / (width * mix(0.06, 0.13, luck.z)) * vec2(luck.x < 0.5 ? -1.0 : 1.0, 1.0);
            float edge = 1.0;
            for (int i = 0; i < 7; i++) edge = min(edge, length((at - puffs[i].xy) / vec2(1.0, 0.72)) - puffs[i].z);
            return 1.0 - smoothstep(-0.03, 0.03, max(edge, -0.58 - at.y));
        }

        void main() {
            vec2 sky = vec2(atan(ray.x, -ray.z) + 3.1415927, ray.y / length(ray.xz));
            vec3 colour = mix(haze, horizon, smoothstep(-0.06, 0.0, sky.y));
            colour = mix(colour, midSky, clamp(sky.y / 0.11, 0.0, 1.0));
            colour = mix(colour, zenith, clamp((sky.y - 0.11) / 0.24, 0.0, 1.0));
            colour = mix(colour, clouds, max(0.6 * cloudRing(sky, 17.0, 0.08, 0.15), 0.85 * cloudRing(sky, 11.0, 0.19, 0.36)));
            result = vec4(pow(colour, vec3(1.0 / 2.2)), 1.0);
        }
        """;

    public const string LabelVertex = """
        #version 330
        uniform vec3 topLeft, size;
        out vec2 uv;

        const vec2 corners[6] = vec2[](vec2(0, 0), vec2(0, 1), vec2(1, 1), vec2(0, 0), vec2(1, 1), vec2(1, 0));

        void main() {
            uv = corners[gl_VertexID];
            gl_Position = vec4(((topLeft.xy + uv * size.xy) * 2.0 - 1.0) * vec2(1.0, -1.0), 0.0, 1.0);
        }
        """;

    public const string LabelFragment = """
        #version 330
        in vec2 uv;
        uniform sampler2D picture;
        uniform float opacity;
        out vec4 result;

        void main() { result = texture(picture, uv, -0.6) * opacity; }
        """;
}
