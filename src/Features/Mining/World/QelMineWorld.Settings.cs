namespace Qel;

// In metres, degrees and seconds: what a miner or the minimap reads, and what several parts of the mining world do.
public sealed partial class QelMineWorld
{
    public const float AutoFloorGap = 6;
    public static bool ShowWarden { get; set; }

    internal const float TreeScaleMul = 2, FruitDropHeight = 2.6f, FruitPickupScale = 2.2f;

    // The miner: how fast each clip plays, and at which share of it the node is touched.
    public const float MiningSpeed = 0.55f, ImpactPhase = 0.48f;
    public const float GatherSpeed = 1, GatherImpactPhase = 0.25f;
    public const float ShakeSpeed = 1, ShakeImpactPhase = 0.25f;
    /// <summary>A one-handed weapon whose place in the hand serves a pickaxe that the library has no fit for.</summary>
    public const string PickRefWrapper = "Content/EquipmentDisplay/Weapons/_00OFFICIAL/_1HAXE/00 Rodo 68";
    public const float GripScale = 1;
    public static readonly Vector3 GripPos = Vector3.Zero, GripEuler = Vector3.Zero;
}
