namespace Qel;

// What is special about single effects and textures. Maps, creatures and the caster add entries of their own.
public sealed partial class OndaraFxEffect
{
    static StringComparer AnyCase => StringComparer.OrdinalIgnoreCase;

    public static readonly HashSet<string> WingFx = new(AnyCase) { "PFX_MSP", "PFX_MSP2", "PFX_MSP3", "PFX_MSP4", "PFX_MSP5", "PFX_MSP6" };

    public static readonly HashSet<string> SkillGlowFx = new(AnyCase) { "PAR23_CST", "PAR23_ATK", "PFX_FireWorks4", "PFX_MS", "PFX_UCN" };

    public static readonly Dictionary<string, float> SkillGlowFxIntensity = new(AnyCase)
    {
        ["PAR23_CST"] = 3, ["PAR23_ATK"] = 2, ["PFX_MS"] = 1.25f,
    };

    /// <summary>The alpha tells how far a model's colour moves towards it.</summary>
    public static readonly Dictionary<string, Colour> SkillGlowFxTint = new(AnyCase)
    {
        ["PFX_MS"] = new(0.78f, 0.6f, 1), ["PAR13_STA"] = new(0.78f, 0.6f, 1, 0.5f),
    };

    /// <summary>The textures of the first tier of glow, each with its brightest level out of 255.</summary>
    public static readonly Dictionary<string, int> SkillGlowTextures = new(AnyCase)
    {
        ["Alare1.tga"] = 126, ["Alare3.tga"] = 255, ["Alare4.tga"] = 109, ["Alare5.tga"] = 255, ["ArrowRing.tga"] = 252,
        ["CloudStars.tga"] = 246, ["EcloudRing.tga"] = 255, ["Flare6.tga"] = 255, ["Flare7.tga"] = 192,
        ["GradientPlane.tga"] = 240, ["IceTex.tga"] = 232, ["MagicWord4.tga"] = 255, ["MagicWord6.tga"] = 255,
        ["zurorud4.tga"] = 255, ["zurorud5.tga"] = 255, ["ZurorudC.tga"] = 255, ["ZurorudE.tga"] = 255, ["ZurorudRing.tga"] = 255,
        ["Point.tga"] = 255, ["RaysOfLight.tga"] = 232, ["SizzlingRed.tga"] = 254, ["Spirit2.tga"] = 255, ["Steaks.tga"] = 225,
        ["Swirl2.tga"] = 204, ["tSP2.tga"] = 248, ["windstreak.tga"] = 255, ["wing.tga"] = 255,
    };

    /// <summary>The textures of the second tier.</summary>
    public static readonly Dictionary<string, int> SkillEmissiveTextures = new(AnyCase)
    {
        ["Agnew6.tga"] = 255, ["Alare2.tga"] = 241, ["FireBlue.tga"] = 255, ["FireYellow.tga"] = 255, ["Light.tga"] = 255,
        ["LighteningDraw.tga"] = 252, ["ZurorudJ.tga"] = 214, ["PranaP.tga"] = 255, ["Sizzling.tga"] = 220,
        ["sizzling2.tga"] = 208, ["Spirit.tga"] = 255, ["tLightBar.tga"] = 255, ["tLine.tga"] = 255, ["Waterfall2.tga"] = 250,
        ["wing2.tga"] = 255, ["ww3.tga"] = 255,
    };

    public static readonly HashSet<string> SkillEffectFx = new(AnyCase)
    {
        "PAR11_ATV", "PAR11_STA2", "PAR12_ATV", "PAR13_STA", "PAR22_ATK", "PAR22_CST", "PAR23_ATK", "PAR23_CST", "PAR24_ATV",
        "PAR24_CST", "PAR25_ATV", "PAR25_CST", "PAR26_ATK", "PAR26_CST", "PAR27_ATV", "PAR28_ATK", "PAR28_CSTT", "PAR28_FLW",
        "PAR44_RDY", "PAR45_ATV", "PAR46_CST", "PAR46_FLW", "PAR47_ATV", "PAR48_STA", "PAR49_STA", "PAR50_FLW", "PAR50_RDY",
        "PAR51_ATV", "PDG102_ATK01", "PDG103_ATK01", "PDG103_ATV", "PDG103_FLW", "PDG104_ATK", "PDG105_ATV", "PDG106_ATV",
        "PDG106_STA01", "PDG108_ATV", "PDG111_ATV", "PDG112_RDY", "PDG114_FLW", "PDG11_STA2", "PDG21_ATK", "PDG22_ATK",
        "PDG31_FLW", "PDG3226_FLW", "PDG33_ATK", "PDG34_ATK", "PDG34_ATV", "PDG41_FLW", "PDG41_RDY", "PDG42_FLW", "PDG43_ATV",
        "PDG44_ATV", "PDG45_STA", "PNK11_STA2", "PNK13_ATV", "PNK21_ATV", "PNK21_CST", "PNK22_ATV", "PNK22_STA", "PNK23_ATV",
        "PNK24_ATK", "PNK25_FLW", "PNK27_ATK", "PNK31_ATV", "PNK32_STA", "PNK33_ATV", "PNK34_ATV", "PNK35_ATV", "PNK40_ATV",
        "PNK41_RDY", "PNK42_ATV", "PNK43_ATV", "PNK44_IPT", "PYG11_ATV", "PYG11_STA01", "PYG12_ATV", "PYG12_ATV1", "PYG12_CST",
        "PYG12_NEW", "PYG12_STA01", "PYG21_ATV", "PYG21_STA", "PYG22_ATV", "PYG22_CST", "PYG23_ATK", "PYG25_ATK", "PYG27_ATK",
        "PYG31_ATK", "PYG31_STA", "PYG32_ATK", "PYG32_STA", "PYG33_ATK", "PYG33_STA", "PYG41_ATK", "PYG43_ATV", "PYG45_ATV",
        "PYG46_ATV", "PYG48_ATV", "PYG49_ATV", "PYG49_RDY", "PYG51_ATV", "PYG54_CST",
    };

    /// <summary>Their models give the turn about the upright axis first.</summary>
    public static readonly HashSet<string> ModelYawFirstFx = new(AnyCase) { "KALA_ALW" };

    /// <summary>Their models move on across the end of a cycle.</summary>
    public static readonly HashSet<string> ModelFreeRunFx = new(AnyCase) { "KALA_ALW" };

    public static readonly Dictionary<string, float> MapModelGlowFx = new(AnyCase) { ["KALA_ALW"] = 2 };

    /// <summary>Effects of maps and creatures that are to look like those of players.</summary>
    public static readonly HashSet<string> SkillLookMapFx = new(AnyCase);

    /// <summary>
    /// The bones to try, in this order, where a rig has none of a socket's name. Effects with a root of their own have another table,
    /// <see cref="OndaraEffectRoot.Aliases"/>. The two differ on purpose, so that neither can stand for both.
    /// </summary>
    public static readonly Dictionary<string, string[]> Aliases = new(AnyCase)
    {
        ["RightHand"] = ["RightHand", "RWeapon", "R_WPN", "R_Wrist"],
        ["LeftHand"] = ["LeftHand", "LWeapon", "L_WPN", "L_Wrist"],
        ["RightClaw"] = ["RightHand", "RWeapon"],
        ["LeftClaw"] = ["LeftHand", "LWeapon"],
        ["R_WPN"] = ["RWeapon", "RightHand"],
        ["L_WPN"] = ["LWeapon", "LeftHand"],
        ["S_Hand1"] = ["RightHand"],
        ["S_Leg"] = ["R_Foot", "RKnee"],
        ["S1"] = ["Din", "Front_Din"],
        ["S2"] = ["Din", "Back_Din"],
        ["FX_ES"] = ["Cast01", "Din"],
        ["Din"] = ["Din", "Front_Din", "Spine_02"],
        ["Dout"] = ["Dout", "Spine_03", "Din"],
        ["SFX1"] = ["SFX1", "Pelvis", "Din"],
        ["Hat"] = ["Hat", "Head"],
    };

    /// <summary>Degrees a second about the upright axis.</summary>
    public static readonly Dictionary<string, float> SpinFx = new(AnyCase) { ["IFX_Defence"] = 90 };

    public static readonly Dictionary<string, Vector3> HandSocketTurn = new(AnyCase) { ["PDG43_ATV"] = new(90, 0, 0) };

    /// <summary>The sizes of planes, by the effect's name, or by that, a slash and a texture.</summary>
    public static readonly Dictionary<string, float> PlaneSizeFx = new(AnyCase)
    {
        ["PYG32_STA/ZurorudC.tga"] = 0.55f, ["PYG33_STA/ZurorudC.tga"] = 0.55f,
        ["PYG32_STA/Alare3.tga"] = 0.8f, ["PYG33_STA/Alare3.tga"] = 0.8f,
    };

    /// <summary>Their planes do not fade with the alpha of their colour.</summary>
    public static readonly HashSet<string> PlaneAlphaKeepFx = new(AnyCase) { "PAR23_ATK" };

    /// <summary>The only table in which case matters.</summary>
    public static readonly Dictionary<string, int[]> MuteStagesFx = new() { ["PFX_FireWorks4"] = [2], ["IFX_Defence"] = [2] };
}
