namespace Diya.Art;

/// <summary>How the air over the lake looks through the hours of a clear day.</summary>
public static class Daylight
{
    static readonly float[] hours =                 [    0,       4.6f,      5.6f,      6.6f,      8.5f,      12,        15.5f,     17.2f,     18.2f,     19.2f,     20.5f,     24     ];

    // The sky, straight above and at the horizon, and what the low sun lays over its side; alpha is how strong.
    public static readonly Gradient Zenith = Through("#24345A", "#24345A", "#4A64A0", "#5079C2", "#3A6BBC", "#3163B6", "#3C68B4", "#4670B2", "#40589C", "#343E7C", "#24345A", "#24345A");
    public static readonly Gradient Horizon = Through("#5E4F78", "#5E4F78", "#D89888", "#F4CDB0", "#E8D6DC", "#D6D2E6", "#EED2C8", "#ECC898", "#EC9C74", "#A06A84", "#5E4F78", "#5E4F78");
    public static readonly Gradient Glow = Through("#FF804000", "#FF804000", "#FF906090", "#FFA46880", "#FFC09010", "#FFC09000", "#FFB07010", "#FF9848A0", "#FF7838E0", "#FF684080", "#FF804000", "#FF804000");
    /// <summary>The colour of the clouds; without alpha they only take the sky's light.</summary>
    public static readonly Gradient Clouds = Through("#40446000", "#40446000", "#E0A0A0A0", "#FFD8C8D0", "#FFF2E4E8", "#FFF6E8E8", "#FFEEDCE8", "#FFD4A8E0", "#F09474C8", "#98607870", "#40446000", "#40446000");

    // What comes from above, from the sides and from the ground, and what lies between the eye and the distance.
    public static readonly Gradient Above = Through("#3D4066", "#3D4066", "#6A7098", "#8C98B4", "#A0A8BA", "#A2AABC", "#A2A6B4", "#9494A8", "#74708F", "#50527C", "#3D4066", "#3D4066");
    public static readonly Gradient Around = Through("#383047", "#383047", "#6E6478", "#94888E", "#A69C94", "#AAA298", "#AC9E90", "#A48E80", "#84646C", "#4E4058", "#383047", "#383047");
    public static readonly Gradient Below = Through("#241A1C", "#241A1C", "#403238", "#685A54", "#7C7064", "#847C70", "#847868", "#7C6450", "#543C3C", "#30242A", "#241A1C", "#241A1C");
    public static readonly Gradient Haze = Through("#4A364A", "#4A364A", "#8A6E80", "#C8A898", "#C6BED4", "#B9BCDA", "#CEBEC8", "#D0A888", "#A87068", "#644A60", "#4A364A", "#4A364A");

    /// <summary>The colour that shines up from the bottom of the lake.</summary>
    public static readonly Gradient Water = Through("#0D0B13", "#0D0B13", "#1A1E2C", "#20303C", "#1E4250", "#1C4658", "#22404C", "#24303A", "#20202E", "#12101C", "#0D0B13", "#0D0B13");

    public static readonly Gradient Sun = Through("#FF9060", "#FF9060", "#FF9060", "#FFC088", "#FFDCA8", "#FFE4B4", "#FFDCA4", "#FFBC74", "#FF8C50", "#FF8040", "#FF9060", "#FF9060");
    public static readonly Curve SunStrength = Over(0, 0, 0, 0.72f, 0.92f, 0.98f, 0.92f, 0.82f, 0.30f, 0, 0, 0);
    public static readonly Colour Moon = new(0.62f, 0.72f, 1);
    public static readonly Curve MoonStrength = Over(0.5f, 0.4f, 0, 0, 0, 0, 0, 0, 0, 0.1f, 0.5f, 0.5f);
    /// <summary>How much lamps and windows outshine the day.</summary>
    public static readonly Curve Lamps = Over(1, 1, 0.8f, 0.45f, 0.2f, 0.15f, 0.2f, 0.5f, 0.85f, 1, 1, 1);

    /// <summary>How far one sees, in metres, and how thick the mist lies over the lake.</summary>
    public static readonly Curve Sight = Over(260, 260, 260, 330, 520, 600, 560, 420, 320, 280, 260, 260);
    public static readonly Curve Mist = Over(0.5f, 0.5f, 0.6f, 0.6f, 0.2f, 0.1f, 0.12f, 0.25f, 0.4f, 0.5f, 0.5f, 0.5f);

    static Gradient Through(params string[] colours) => new([.. colours.Select((colour, i) => (hours[i] / 24, Colour.Parse(colour)))]);
    static Curve Over(params float[] values) => Curve.Linear([.. values.Select((value, i) => (hours[i] / 24, value))]);

    /// <summary>
    /// Towards the sun. It rises behind whoever walks to the temple, stands over his right shoulder at noon, and sets beside the towers.
    /// </summary>
    public static Vector3 SunWay(float hour)
    {
        var (sin, cos) = MathF.SinCos((hour - 5.6f) / 12.8f * MathF.PI);
        return (-cos * sunset + sin * noon).Normalised;
    }

    static readonly Vector3 sunset = Quaternion.About(Vector3.Up, 30) * Vector3.Forward;
    static readonly Vector3 noon = Quaternion.FromAngles(-52, 158, 0) * Vector3.Forward;

    /// <summary>Towards the moon, which passes low behind the towers and takes the whole night for it.</summary>
    public static Vector3 MoonWay(float hour)
    {
        var sinceMidnight = hour > 12 ? hour - 24 : hour;
        return Quaternion.FromAngles(-(15.5f - 0.78f * sinceMidnight * sinceMidnight), -15 + 3 * sinceMidnight, 0) * Vector3.Forward;
    }
}
