namespace Diya.Art;

/// <summary>A hall below the ground. Its nave runs along Z between two arcades, and its sides are multiples of a bay.</summary>
public sealed class HallPlan : Patch
{
    /// <summary>In metres: from one pier to the next, how far the arcades stand from the walls, and how thick those are.</summary>
    public const float Bay = 8, Aisle = 5, HalfWall = 1;

    public float Height = 11;
    /// <summary>An arch in the middle of that end. Halls that share one lie a wall apart.</summary>
    public bool OpensNorth, OpensSouth;
    /// <summary>Something stands before the blind arch of that end, so that no small flames shine through it from behind.</summary>
    public bool IsDarkSouth;
}

/// <summary>The stone of one place's halls, and the light in them.</summary>
public sealed class HallLook
{
    public Colour Stone = Colour.Parse("#B08C74"), Floor = Colour.Parse("#94847C");
    /// <summary>The colour of the braziers' fire.</summary>
    public Colour Fire = Colour.Parse("#FF8F38");
    /// <summary>The colour of what runs in the channels along the walls.</summary>
    public Colour Stream = Colour.Parse("#FF6A1E");
    /// <summary>The colour of the light that falls through the roof.</summary>
    public Colour Shaft = Colour.Parse("#FFD9A0");
    /// <summary>The light that is everywhere, and the dark into which the far end sinks.</summary>
    public Colour Ambient = Colour.Parse("#5E505C"), Haze = Colour.Parse("#1E1218");
    /// <summary>How thickly mist lies on the floor, 0 to 1.</summary>
    public float Mist;
}
