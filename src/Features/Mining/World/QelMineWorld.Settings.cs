namespace Qel;

// In metres, degrees and seconds. Those that a miner or the minimap reads are public.
public sealed partial class QelMineWorld
{
    // Reach.
    const float PromptInset = 0.4f, FloorGap = 2.5f, MoveCancel = 1.2f, SettleSeconds = 0.25f;

    // Auto-mining.
    public const float AutoFloorGap = 6;
    const float AutoRange = 95, AutoPause = 0.7f, AutoWalkTimeout = 25, AutoSkipSeconds = 60;
    const float AutoStand = 1.1f, AutoStandPerScale = 0.45f, AutoArrive = 0.4f, GatherStand = 0.9f, ShakeStand = 1.2f;
    const int AutoGiveUp = 4;

    // Veins.
    const float NodeScaleMul = 1.2f, RichScaleMul = 1.3f, RichGlowMul = 2.2f, ConfluenceScale = 0.55f;
    /// <summary>For each shape of rock: its lowest and its highest point in its own units, and the share of it that is underground.</summary>
    static readonly float[] ShapeMinY = [-0.672f, -0.575f, -0.558f, -0.313f, -0.502f, -0.422f];
    static readonly float[] ShapeMaxY = [0.686f, 1.057f, 0.855f, 0.683f, 0.453f, 0.387f];
    static readonly float[] ShapeSink = [0.34f, 0.1f, 0.1f, 0.06f, 0.34f, 0.24f];

    // Plants.
    const float HerbScaleMul = 1, SacredScaleMul = 1.15f, SacredLift = 1.5f;
    const float TreeScaleMul = 2, TreeTrunkRadius = 0.35f, TreeTrunkHeight = 3.2f;
    static readonly Colour SacredTint = new(1, 0.86f, 0.5f), SacredSpark = new(1, 0.8f, 0.3f);

    // Vein stones and the warden.
    const float StoneHeight = 4.2f, StoneWidth = 1.2f, StoneFloat = 0.45f, RuneScale = 1;
    const string WardenModelGuid = "7c1e5a90d34b4f6e8a2b60c9e15d73f4";
    const float WardenScale = 1, WardenYaw = 200;
    public static bool ShowWarden { get; set; }

    // From how far each is seen.
    const float HerbCull = 90, VeinCull = 150, TreeCull = 250, CullHysteresis = 6, CullTick = 0.1f;
    const int CullSlices = 4;

    // What a blow and a find set off.
    const float KnockDegrees = 5, KnockSeconds = 0.22f, SwayDegrees = 2.5f, SwaySeconds = 0.6f;
    const float GemFlySeconds = 0.85f, GemPop = 1.6f, FruitDropHeight = 2.6f, FruitPickupScale = 2.2f, BunchPickupScale = 1.4f;
    const float SfxMaxDistance = 40;

    // The miner: how fast each clip plays, and at which share of it the node is touched.
    public const float MiningSpeed = 0.55f, ImpactPhase = 0.48f;
    public const float GatherSpeed = 1, GatherImpactPhase = 0.25f;
    public const float ShakeSpeed = 1, ShakeImpactPhase = 0.25f;
    /// <summary>A one-handed weapon whose place in the hand serves a pickaxe that the library has no fit for.</summary>
    public const string PickRefWrapper = "Content/EquipmentDisplay/Weapons/_00OFFICIAL/_1HAXE/00 Rodo 68";
    public const float GripScale = 1;
    public static readonly Vector3 GripPos = Vector3.Zero, GripEuler = Vector3.Zero;
}
