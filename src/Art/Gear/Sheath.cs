namespace Diya.Art;

/// <summary>Where a weapon is carried while it is not in the hand, on a person who stands at rest.</summary>
public readonly record struct Sheath(Vector3 Place, Quaternion Turn)
{
    /// <summary>The socket of the main hand's weapon: on the left hip, the hilt ahead.</summary>
    public static Sheath AtHip => new(new(-0.215f, 1.03f, 0.05f), Quaternion.FromAngles(205, 0, 12));

    /// <summary>The socket of the other hand's.</summary>
    public static Sheath OnBack => new(new(0.10f, 1.42f, -0.175f), Quaternion.FromAngles(0, 0, 215));

    /// <summary>Flat on the back: where the grip is, and how far the blade leans from upright, to the left.</summary>
    public static Sheath Slung(float x, float y, float lean, float behind = 0.2f) => new(new(x, y, -behind), Quaternion.FromAngles(0, 0, lean));

    /// <summary>The same place as seen from a socket.</summary>
    public Sheath From(Sheath socket) => new(socket.Turn.Inverse * (Place - socket.Place), socket.Turn.Inverse * Turn);
}
