namespace Diya;

/// <summary>The 32 layers of scene objects by name, and masks made of them.</summary>
public static class Layers
{
    public const int Default = 0, IgnoreRays = 2, Ui = 5, Targetable = 8, CameraObstacles = 9, Loot = 10,
        Alignment = 11, Markers = 16, Ground = 30, Stage = 31;
    public const int All = -1;
    /// <summary>All but the stages: what cameras see and lamps shine on unless they are told otherwise.</summary>
    public const int World = ~(1 << Stage);

    static readonly string[] names = MakeNames();

    static string[] MakeNames()
    {
        var made = new string[32];
        Array.Fill(made, "");
        made[Default] = "Default";
        made[IgnoreRays] = "Ignore Raycast";
        made[4] = "Water";
        made[Ui] = "UI";
        made[6] = "Player";
        made[Targetable] = "Targetable";
        made[CameraObstacles] = "CameraObstacles";
        made[Loot] = "Loot";
        made[Alignment] = "Alignment";
        made[12] = "VFXWings";
        made[13] = "VFXShield";
        made[14] = "VFXSpecialShield";
        made[15] = "VFX_Particles";
        made[Markers] = "Markers";
        made[Ground] = "Ground";
        made[Stage] = "Stage";
        return made;
    }

    /// <summary>The number of a layer; -1 when there is none of that name.</summary>
    public static int Number(string name) => name.Length == 0 ? -1 : Array.IndexOf(names, name);

    /// <summary>A mask of all layers with these names; unknown ones do not count.</summary>
    public static int Mask(params ReadOnlySpan<string> layers)
    {
        var mask = 0;
        foreach (var name in layers)
            if (Number(name) is >= 0 and var number) mask |= 1 << number;
        return mask;
    }

    public static int Mask(int number) => 1 << number;
    public static bool Contains(int mask, int layer) => (mask >> layer & 1) != 0;
}
