/*
 * Turns living particles into draws each time a camera's list is collected. With a live mesh, each
 * particle becomes one instance of it; otherwise each becomes a quad spanned by the camera's own
 * axes, and all quads go out as one mesh. Both ways take size and colour from the same look-up by
 * age, and both refill buffers that the emitter keeps.
 */
using System.Runtime.InteropServices;

namespace Diya;

public sealed partial class ParticleEmitter
{
    (float Size, Colour Colour) Look(in Particle particle)
    {
        var age = particle.Age / particle.Life;
        return (particle.Size * (SizeOverLife?.At(age) ?? 1), ColourOverLife is { } over ? particle.Colour * over.At(age) : particle.Colour);
    }

    internal override void Collect(DrawList list, in Viewpoint from)
    {
        if (particles.Count == 0) return;
        if (Mesh.Live() is { } mesh) CollectMeshes(list, mesh);
        else CollectPictures(list, from);
    }

    void CollectPictures(DrawList list, in Viewpoint from)
    {
        writer.Begin();
        var toWorld = Object.ToWorld;
        // Only X counts, without its sign: a negative size would turn the picture upside down and
        // push it below the floor.
        var scale = MovesParticles ? MathF.Abs(Object.Scale.X) : 1;
        foreach (ref var particle in CollectionsMarshal.AsSpan(particles))
        {
            var (size, colour) = Look(particle);
            var centre = MovesParticles ? toWorld.Point(particle.Position) : particle.Position;
            var (sin, cos) = MathF.SinCos(particle.Rotation.Z * Maths.Radians);
            // Halved, as it now reaches from centre to edge: size 2 at scale 1 gives arms of 1.
            size *= scale / 2;
            // Pictures that stood in the ground would be cut off along it.
            if (Floor is { } floor) centre.Y = MathF.Max(centre.Y, floor + Object.Position.Y + size * from.Up.Y);
            Vector3 right = (from.Right * cos + from.Up * sin) * size, up = (from.Up * cos - from.Right * sin) * size;
            writer.Quad(centre - right - up, centre - right + up, centre + right + up, centre + right - up, new(0, 0, 1, 1), colour, colour);
        }
        // The corners are in world space already, so the object's matrix must not be applied
        // again.
        list.Add(this, writer.End(), Matrix.Identity);
    }

    void CollectMeshes(DrawList list, Mesh mesh)
    {
        if (Material.Live() is not { } material) return;
        // Sized by the list's capacity, so 5 particles in room for 8 get arrays of 8, and the next
        // three need no new ones.
        if (places.Length < particles.Count) (places, tints) = (new Matrix[particles.Capacity], new Vector4[particles.Capacity]);
        var toWorld = MovesParticles ? Object.ToWorld : Matrix.Rotation(Object.Rotation);
        for (var i = 0; i < particles.Count; i++)
        {
            ref var particle = ref CollectionsMarshal.AsSpan(particles)[i];
            var (size, colour) = Look(particle);
            var own = Matrix.From(MovesParticles ? particle.Position : Vector3.Zero, Quaternion.FromAngles(particle.Rotation), Vector3.One * size);
            places[i] = toWorld * own;
            // Set after the product, or the object's rotation would swing the particle's world
            // position around the origin.
            if (!MovesParticles) places[i].W = new(particle.Position.X, particle.Position.Y, particle.Position.Z, 1);
            tints[i] = colour;
        }
        // The list copies these spans, so the next collection may overwrite the arrays. It sorts
        // the whole batch by the first particle's place.
        list.Add(mesh, 0, material, places.AsSpan(0, particles.Count), tints.AsSpan(0, particles.Count), OwnValues, Object.Layer);
    }
}
