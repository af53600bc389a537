/*
 * Draws what the server reports to developers into the scene. Each reply name is tied to one
 * handler, which reads points from the reply by key and hands them to Mark for a place or to Draw
 * for a line. Marks and lines destroy themselves after raycastPointsDestroyDelay, whereas the
 * shapes from DNM_colliders are kept in a list until such a reply clears them.
 */
namespace Selvane;

/// <summary>For developers: shows the shapes that the server walks around, its lines of sight, and where its abilities strike.</summary>
public sealed partial class DebugDynamidNavMesh : ListeningComponent
{
    static readonly Colour cyan = new(0, 1, 1), yellow = new(1, 0.9215686f, 0.01568628f), red = new(1, 0, 0);
    static readonly Colour magenta = new(1, 0, 1), green = new(0, 1, 0);
    /// <summary>
    /// Lifts lines one metre above the reported points, and is also the axis from which capsules
    /// are turned.
    /// </summary>
    static readonly Vector3 up = Vector3.Up;

    /// <summary>Marks a point.</summary>
    public Template? raycastPoints;
    /// <summary>How long points and lines stay, in seconds.</summary>
    public float raycastPointsDestroyDelay = 25;
    /// <summary>How wide lines are, in metres.</summary>
    public float raycastSize = 0.05f;
    public Colour raycastHitColor = magenta, raycastNoHitColor = green;

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply("DNM_colliders", HandleNMMessage);
        wiring.Reply("DNM_visibility", HandleNMVisibilityMessage);
        wiring.Reply("ability_targets_aoe", HandleAbilityTargetsAOEMessage);
        wiring.Reply("ability_targets_angle", HandleAbilityTargetsAngleMessage);
        wiring.Reply("behavior_target", HandleMobTargetMessage);
    }

    /// <summary>
    /// On a hit the line stops at the point under hitX, hitY and hitZ, which is read only then, so
    /// a reply without a hit need not carry it. The far end is marked either way.
    /// </summary>
    void HandleNMVisibilityMessage(ReplyReader reply)
    {
        var start = reply.NeedPoint("sPx", "sPy", "sPz");
        var end = reply.NeedPoint("ePx", "ePy", "ePz");
        var hit = reply.Need<bool>("hit");
        Draw(start, hit ? reply.NeedPoint("hit") : end, hit ? raycastHitColor : raycastNoHitColor);
        Mark(start);
        Mark(end);
    }

    void HandleAbilityTargetsAOEMessage(ReplyReader reply)
    {
        var centre = Location(reply);
        Log.Info("HandleAbilityTargetsAOEMessage");
        Mark(centre);
        Draw(centre + up, Location(reply, "1") + up, cyan);
        Draw(centre + up, Location(reply, "2") + up, yellow);
        Draw(centre + up, Location(reply, "3") + up, red);
    }

    /// <summary>
    /// The target is optional and is recognised by its key locXT. A reply that has it must carry
    /// the TF point too, while the caster, RF, R60 and R300 are needed in both cases.
    /// </summary>
    void HandleAbilityTargetsAngleMessage(ReplyReader reply)
    {
        var caster = Location(reply);
        Log.Info("HandleAbilityTargetsAngleMessage");
        if (reply.Has("locXT"))
        {
            var target = Location(reply, "T");
            Draw(caster + up, target + up, red);
            Draw(target + up, Location(reply, "TF") + up, magenta);
            Mark(target);
        }
        Mark(caster);
        Draw(caster + up, Location(reply, "RF") + up, cyan);
        Draw(caster + up, Location(reply, "R60") + up * 1.5f, green);
        Draw(caster + up, Location(reply, "R300") + up * 1.5f, green);
    }

    void HandleMobTargetMessage(ReplyReader reply)
    {
        var mob = Location(reply);
        Mark(mob);
        Draw(mob + up, Location(reply, "1") + up, magenta);
        Draw(mob + up, Location(reply, "2") + up, green);
    }

    /// <summary>
    /// With "T" this reads locXT, locYT and locZT; without a suffix, locX, locY and locZ.
    /// </summary>
    static Vector3 Location(ReplyReader reply, string which = "") => reply.NeedPoint("loc", which);

    void Mark(Vector3 place) => raycastPoints?.Make(place, Quaternion.Identity).DestroyAfter(raycastPointsDestroyDelay);

    /// <summary>
    /// Each line gets a material of its own, so its tint leaves the other lines alone.
    /// </summary>
    void Draw(Vector3 from, Vector3 to, Colour colour) => SceneObject.Build("LineObj", shown => shown.Add<Line>(line =>
    {
        line.Points = [from, to];
        line.StartWidth = raycastSize;
        line.EndWidth = raycastSize;
        line.Material = new("Sprites") { Tint = colour };
    })).DestroyAfter(raycastPointsDestroyDelay);
}
