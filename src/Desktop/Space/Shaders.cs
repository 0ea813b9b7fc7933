namespace Musette.Desktop.Space;

/// <summary>The programs that the graphics card runs. All places in them are measured from the eye.</summary>
static class Shaders
{
    const string Placing = """
        layout(location = 0) in vec3 position;
        layout(location = 4) in mat4 place;
        uniform mat4 projection;
        uniform vec3 eye;

        vec3 placed() { return mat3(place) * position + (place[3].xyz - eye); }

        """;

    const string Finishing = """
        uniform vec3 haze;

        vec3 finished(vec3 colour, float clearness) {
            // Bright colours in full sun are dimmed as a whole: cut off channel by channel, skin would turn white.
            float over = max(max(colour.r, max(colour.g, colour.b)) - 0.7, 0.0);
            colour *= (0.7 + over / (1.0 + over * 2.4)) / (0.7 + over);
            return pow(mix(haze, colour, clearness), vec3(1.0 / 2.2));
        }

        """;

    // Without a picture a colour is finished here, at the corners, which leaves next to nothing to do for each pixel.
    const string MeshVertex = Placing + Finishing + """
        layout(location = 1) in vec3 normal;
        layout(location = 2) in vec4 tint;
        layout(location = 3) in vec2 onPicture;
        layout(location = 8) in vec4 first;
        layout(location = 9) in vec4 second;
        layout(location = 10) in vec4 third;
        uniform vec3 toSun, sun, fromSky, fromGround;
        uniform vec3 sinking; // from, to, strength
        uniform mat4 toNear, toFar;
        uniform vec3 shadowTexels; // near and far in world units, then texels to a side
        uniform float hazeDistance;
        centroid out vec3 sunny, shady, onCloth; // onCloth: the place on the picture, then the clearness of the air
        out vec3 inNear, inFar;

        void main() {
            mat3 turn = mat3(place);
            vec3 point = placed();
            vec3 facing = normalize(mat3(cross(turn[1], turn[2]), cross(turn[2], turn[0]), cross(turn[0], turn[1])) * normal);
            if (dot(facing, point) > 0.0) facing = -facing;

            int slot = int(tint.a * 255.0 + 0.5);
            vec3 own = slot == 1 ? first.rgb : slot == 2 ? second.rgb : slot == 3 ? third.rgb : vec3(1.0);
            vec3 colour = pow(tint.rgb * own, vec3(2.2));
            shady = colour * mix(fromGround, fromSky, facing.y * 0.5 + 0.5);

            // What faces away from the sun gets some of it back from the road, or faces and banners seen from the front go black.
            shady += colour * sun * 0.26 * max(dot(facing, normalize(vec3(-toSun.x, 0.0, -toSun.z))), 0.0);
            sunny = shady + colour * sun * max(dot(facing, toSun), 0.0);
            if (slot == 4) sunny = shady = colour * 0.95;

            float clearness = exp(-pow(length(point) / hazeDistance, 1.15));
            onCloth = vec3(onPicture, clearness);
        #if !PICTURED
            sunny = finished(sunny, clearness);
            shady = finished(shady, clearness);
        #endif
            inNear = (toNear * vec4(point + facing * shadowTexels.x * 2.0, 1.0)).xyz;
            inFar = (toFar * vec4(point + facing * shadowTexels.y * 2.0, 1.0)).xyz;

            float beyond = sinking.z * max(length(point.xz) - sinking.x, 0.0) / (sinking.y - sinking.x);
            gl_Position = projection * vec4(point - vec3(0.0, beyond * beyond * (max(point.y, 0.0) + 90.0), 0.0), 1.0);
        }
        """;

    const string MeshFragment = Finishing + """
        centroid in vec3 sunny, shady, onCloth;
        in vec3 inNear, inFar;
        uniform sampler2D picture, nearShadow, farShadow;
        uniform vec3 shadowTexels;
        out vec4 result;

        float weight(int tap, float share) { return tap == 0 ? 1.0 - share : tap == TAPS - 1 ? share : 1.0; }

        // TAPS texels to a side, weighted as a box that is one texel narrower and slides over them.
        float light(sampler2D map, vec3 at) {
            vec2 texel = (at.xy * 0.5 + 0.5) * shadowTexels.z - float(TAPS - 1) / 2.0, share = fract(texel);
            float depth = at.z * 0.5 + 0.5 - 0.00004, sum = 0.0;
            for (int y = 0; y < TAPS; y++)
                for (int x = 0; x < TAPS; x++)
                    sum += weight(x, share.x) * weight(y, share.y) * step(depth, texelFetch(map, ivec2(texel) + ivec2(x, y), 0).r);
            return sum / float((TAPS - 1) * (TAPS - 1));
        }

        float inside(vec3 at) { return 1.0 - smoothstep(0.85, 0.98, max(abs(at.x), abs(at.y))); }

        void main() {
            float lit = 1.0, near = inside(inNear), far = inside(inFar);
        #if SHADOWS > 1
            if (near < 1.0 && far > 0.0) lit = mix(lit, light(farShadow, inFar), far);
        #endif
        #if SHADOWS > 0
            if (near > 0.0) lit = mix(lit, light(nearShadow, inNear), near);
            vec3 colour = mix(shady, sunny, lit);
        #else
            vec3 colour = sunny;
        #endif
        #if PICTURED
            vec3 painted = pow(texture(picture, onCloth.xy).rgb, vec3(2.2));
            colour = finished(colour * (onCloth.x < -0.5 ? vec3(1.0) : painted), onCloth.z);
        #endif
            result = vec4(colour, 1.0);
        }
        """;

    public const string DepthVertex = "#version 330\n" + Placing + "void main() { gl_Position = projection * vec4(placed(), 1.0); }";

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
        uniform float cloudCover;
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
            float cloud = max(0.6 * cloudRing(sky, 17.0, 0.08, 0.15), 0.85 * cloudRing(sky, 11.0, 0.19, 0.36));
            colour = mix(colour, clouds, cloud * cloudCover);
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

    /// <summary>One for each kind of mesh: a renderer without a graphics card also pays for the branches that it doesn't take.</summary>
    public static ShaderProgram ForMeshes(bool pictured, int shadows)
    {
        var head = $"""
            #version 330
            #define PICTURED {(pictured ? 1 : 0)}
            #define SHADOWS {shadows}
            #define TAPS {(shadows > 1 ? 3 : 2)}

            """;
        return new(head + MeshVertex, head + MeshFragment);
    }
}
