/*
 * Reads an effect, the slot it sits in, its multipliers and a byte of flags. The flags come before
 * the colour because they tell whether it is there.
 */
namespace Selvane;

/// <summary>Fastens a particle effect to an object.</summary>
public sealed class AddParticleEffectMessage() : TargetMessage(WorldMessageType.AddParticleEffect)
{
    [Flags]
    public enum Flags : byte { LocalSpace = 1, WorldOrientation = 2, HasColor = 4 }

    public string SlotName { get; set; } = "";
    public string EffectName { get; set; } = "";
    public Quaternion Orientation { get; set; } = Quaternion.Identity;
    public float VelocityMultiplier { get; set; } = 1;
    public float ParticleSizeMultiplier { get; set; } = 1;
    public Flags ParticleBooleans { get; set; }
    public Colour Color { get; set; }

    /// <summary>
    /// For a combination of flags, one set bit is enough to give true.
    /// </summary>
    public bool GetFlag(Flags flag) => (ParticleBooleans & flag) != 0;

    /// <summary>
    /// Clearing keeps the other bits: 5 without HasColor is 5 &amp; ~4 = 1.
    /// </summary>
    public void SetFlag(Flags flag, bool value) => ParticleBooleans = value ? ParticleBooleans | flag : ParticleBooleans & ~flag;

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        base.ParseMessage(incoming);
        SlotName = incoming.ReadString();
        EffectName = incoming.ReadString();
        Orientation = incoming.ReadQuaternion();
        VelocityMultiplier = incoming.ReadSingle();
        ParticleSizeMultiplier = incoming.ReadSingle();
        ParticleBooleans = (Flags)incoming.ReadByte();
        // Without the flag no colour is in the stream, and Color keeps its default.
        if (GetFlag(Flags.HasColor)) Color = incoming.ReadColor();
    }
}
