using System.Text.Json.Serialization;

namespace Diya.Art;

/// <summary>Where a map's file puts something: at a named place, moved by an offset.</summary>
public class Site
{
    public string At = "Gate";
    public Vector3 Offset;
    /// <summary>In degrees: 0 is +Z, 90 is +X.</summary>
    public float Facing;

    /// <summary>Where that is in the world. It is worked out when the file is read.</summary>
    [JsonIgnore] public Vector3 Position;

    public Quaternion Rotation => Quaternion.About(Vector3.Up, Facing);
}

/// <summary>A piece of ground around a site: a rectangle along X and Z, grown by a radius. Without a size it is a circle.</summary>
public class Patch : Site
{
    public Vector2 Size;
    public float Radius;

    /// <summary>The rectangle around it; its Y is the world's Z.</summary>
    public Rect Frame => new Rect(Position.X - Size.X / 2, Position.Z - Size.Y / 2, Size.X, Size.Y).Grown(Radius);

    /// <summary>How far a point lies outside its edge, in metres; negative within.</summary>
    public float Distance(float x, float z)
    {
        var beyond = new Vector2(MathF.Abs(x - Position.X), MathF.Abs(z - Position.Z)) - Size / 2;
        return Vector2.Max(beyond, Vector2.Zero).Length + MathF.Min(MathF.Max(beyond.X, beyond.Y), 0) - Radius;
    }

    /// <summary>Whether a point of X and Z lies on one of them, or within a margin of it.</summary>
    internal static bool AnyHolds(Patch[] patches, Vector2 at, float margin)
    {
        foreach (var patch in patches)
            if (patch.Distance(at.X, at.Y) < margin) return true;
        return false;
    }
}
