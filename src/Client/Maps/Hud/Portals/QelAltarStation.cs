/*
 * Turns its object into something that can be used from a distance, either an altar or an urn.
 * OnCreated offers the object under the id of its kind and gives it a trigger sphere, OnStarted
 * lights a fire in an urn, and BeUsed opens the window behind the matching door. All three read
 * `kind`, so it has to be set before OnCreated runs.
 */
using Diya.Art;
using Selvane;

namespace Qel;

/// <summary>Makes an altar or an urn in the world the door to its window.</summary>
public sealed class QelAltarStation : UsedInPlace
{
    public enum Kind { Forge, Urn }

    public const string UrnGlowPrefab = "Altar/Qel_UrnGlow_EnvFurnace";
    const string GlowName = "Urn Glow";

    public Kind kind;

    public QelAltarStation()
    {
        displayName = "The Altar";
        radius = 9;
    }

    protected override string LogTag => "QEL Altar";

    protected override void BeUsed()
    {
        HandWork.BeginAtWindow();
        if (kind == Kind.Urn) Door<IUrnDoor>.Window?.Open();
        else Door<IForgeDoor>.Window?.Open();
    }

    protected override void OnCreated()
    {
        InteractiveObject.Offer(Object, kind == Kind.Urn ? "QelUrn" : "QelAltar", null, radius, displayName);
        var reach = Object.GetOrAdd<SphereCollider>();
        reach.IsTrigger = true;
        // The sphere only ever grows: with a radius of 9, one of 5 becomes 9 and one of 12 stays
        // 12.
        reach.Radius = MathF.Max(reach.Radius, radius);
        reach.Centre = Vector3.Up * 0.8f;
    }

    protected override void OnStarted()
    {
        // The child's name is the mark that the fire already burns, so a second is not laid over
        // it.
        if (kind != Kind.Urn || Object.Children.Any(static child => child.Name == GlowName)) return;
        if (Resources.Load<Template>(UrnGlowPrefab) is not { } fire)
        {
            Log.Warning($"[QEL Altar] urn glow missing: Resources/{UrnGlowPrefab}");
            return;
        }
        var glow = new SceneObject(GlowName, Object);
        fire.Make(glow);
        // Together with the urn that it burns in.
        GivesWay.Past(Object, glow, Altars.UrnAndFire);
        glow.Add<OndaraFieldEffect>(static field =>
        {
            field.when = OndaraFieldEffect.When.Always;
            field.fxId = 1400026;
            field.effectName = "Env_Furnace";
            field.mapKey = "Zurorud1st";
            field.unitScale = 0.12f;
            field.activeDistance = 120;
        });
    }
}
