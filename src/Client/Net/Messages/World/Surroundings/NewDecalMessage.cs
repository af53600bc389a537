/*
 * Reads an image with its place, size, rotation, priority and expiry. The position is given in
 * whole numbers on X and Z only, without a height, while the sizes are floats.
 */
namespace Selvane;

/// <summary>A picture on the ground.</summary>
public sealed class NewDecalMessage() : BaseWorldMessage(WorldMessageType.NewDecal)
{
    public string ImageName { get; set; } = "";
    public int PositionX { get; set; }
    public int PositionZ { get; set; }
    public float SizeX { get; set; }
    public float SizeZ { get; set; }
    public float Rotation { get; set; }
    public int Priority { get; set; }
    public long ExpireTime { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        ImageName = incoming.ReadString();
        PositionX = incoming.ReadInt32();
        PositionZ = incoming.ReadInt32();
        SizeX = incoming.ReadSingle();
        SizeZ = incoming.ReadSingle();
        Rotation = incoming.ReadSingle();
        Priority = incoming.ReadInt32();
        // Read as a plain 64-bit number, not through ReadTimestamp as the times in other messages
        // are.
        ExpireTime = incoming.ReadInt64();
    }
}
