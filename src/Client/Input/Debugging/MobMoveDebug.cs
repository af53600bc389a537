/*
 * Turns four kinds of server reply into marks in the scene. Each handler reads its points by key
 * and passes them to Mark with the template and lifetime for that kind, and the marks then remove
 * themselves. Nothing is kept between replies, so repeated reports add further marks beside the
 * older ones.
 */
namespace Selvane;

/// <summary>For developers: marks where the server has its creatures, where they head, and along which points.</summary>
public sealed class MobMoveDebug : ListeningComponent
{
    public Template? positionPrefab, dstPositionPrefab, plyPositionPrefab, plyPositionPrefab2, pathPositionPrefab;
    /// <summary>How long marks of places and of goals stay, in seconds.</summary>
    public float positionMarkerDestroyDealy = 25, dstPositionMarkerDestroyDealy = 40;

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply("mobposition", HandleMobPositionMessage);
        wiring.Reply("mobdstposition", HandleMobDstPositionMessage);
        wiring.Reply("debugMobMoveTarget", HandleDebugMobMoveTargetMessage);
        wiring.Reply("pathPoints", HandleDebugMobMovePathMessage);
    }

    void HandleMobPositionMessage(ReplyReader reply) => Mark(positionPrefab, Place(reply), positionMarkerDestroyDealy);
    void HandleMobDstPositionMessage(ReplyReader reply) => Mark(dstPositionPrefab, Place(reply), dstPositionMarkerDestroyDealy);

    void HandleDebugMobMoveTargetMessage(ReplyReader reply)
    {
        var place = Place(reply);
        // This is an offset from the place, not a place itself: from (10, 0, 5), an offset of (3,
        // 0, -1) puts the second mark at (13, 0, 4).
        var way = reply.NeedPoint("dx", "dy", "dz");
        // Without the first template there is nothing to turn, and the second mark is left out as
        // well.
        if (Mark(plyPositionPrefab, place, dstPositionMarkerDestroyDealy) is not { } mark) return;
        mark.LookAt(place + way);
        Mark(plyPositionPrefab2, place + way, dstPositionMarkerDestroyDealy);
    }

    void HandleDebugMobMovePathMessage(ReplyReader reply)
    {
        // Row 2, for example, is read from p2X, p2Y and p2Z. All points are read before the first
        // is marked.
        Vector3[] points = [.. reply.NeedRows("numPoints").Select(i => reply.NeedPoint($"p{i}"))];
        Log.Info($"HandleDebugMobMovePathMessage points={points.Length}");
        foreach (var point in points) Mark(pathPositionPrefab, point, positionMarkerDestroyDealy);
    }

    static Vector3 Place(ReplyReader reply) => reply.NeedPoint("x", "y", "z");

    /// <summary>
    /// Gives null when no template is set.
    /// </summary>
    static SceneObject? Mark(Template? look, Vector3 place, float seconds)
    {
        var mark = look?.Make(place, Quaternion.Identity);
        mark?.DestroyAfter(seconds);
        return mark;
    }
}
