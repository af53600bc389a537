/*
 * Reads and writes a light whose layout depends on its type. The target, type, name, colours and
 * attenuation are common to all; then a point light has a location, a directional light an
 * orientation, and a spotlight both, followed by three floats. Both methods test the type by the
 * same conditions, so a change to one must be made in the other.
 */
namespace Selvane;

/// <summary>
/// The numbers 0, 1 and 2 travel in the message, so the order of the names must not change.
/// </summary>
public enum LightNodeType { Point, Directional, Spotlight }

public sealed class NewLightMessage() : TargetMessage(WorldMessageType.NewLight)
{
    public LightNodeType LightType { get; set; }
    public string Name { get; set; } = "";
    public Colour Diffuse { get; set; }
    public Colour Specular { get; set; }
    public float AttenuationRange { get; set; }
    public float AttenuationConstant { get; set; }
    public float AttenuationLinear { get; set; }
    public float AttenuationQuadratic { get; set; }
    public Vector3 Location { get; set; }
    public Quaternion Orientation { get; set; }
    public float SpotlightInnerAngle { get; set; }
    public float SpotlightOuterAngle { get; set; }
    public float SpotlightFalloff { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        base.ParseMessage(incoming);
        LightType = (LightNodeType)incoming.ReadInt32();
        Name = incoming.ReadString();
        Diffuse = incoming.ReadColor();
        Specular = incoming.ReadColor();
        AttenuationRange = incoming.ReadSingle();
        AttenuationConstant = incoming.ReadSingle();
        AttenuationLinear = incoming.ReadSingle();
        AttenuationQuadratic = incoming.ReadSingle();
        // Must come before the conditions below: a type of 3 is neither Directional nor Point, so
        // it would otherwise read a location and an orientation that may not be there.
        CheckType();
        if (LightType is not LightNodeType.Directional) Location = incoming.ReadVector();
        if (LightType is not LightNodeType.Point) Orientation = incoming.ReadQuaternion();
        if (LightType is not LightNodeType.Spotlight) return;
        SpotlightInnerAngle = incoming.ReadSingle();
        SpotlightOuterAngle = incoming.ReadSingle();
        SpotlightFalloff = incoming.ReadSingle();
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        base.WriteMessage(outgoing);
        outgoing.Write((int)LightType);
        outgoing.Write(Name);
        outgoing.Write(Diffuse);
        outgoing.Write(Specular);
        outgoing.Write(AttenuationRange);
        outgoing.Write(AttenuationConstant);
        outgoing.Write(AttenuationLinear);
        outgoing.Write(AttenuationQuadratic);
        CheckType();
        if (LightType is not LightNodeType.Directional) outgoing.Write(Location);
        if (LightType is not LightNodeType.Point) outgoing.Write(Orientation);
        if (LightType is not LightNodeType.Spotlight) return;
        outgoing.Write(SpotlightInnerAngle);
        outgoing.Write(SpotlightOuterAngle);
        outgoing.Write(SpotlightFalloff);
    }

    void CheckType()
    {
        // A cast from int accepts any number, so only this test catches an undefined type.
        if (!Enum.IsDefined(LightType)) throw new InvalidDataException($"Invalid light node type: {(int)LightType}");
    }
}
