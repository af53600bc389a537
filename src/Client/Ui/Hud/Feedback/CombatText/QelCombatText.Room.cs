using Selvane;

namespace Qel;

// Where a number begins, it is found room for its whole way up: nothing that rises may also swerve.
public sealed partial class QelCombatText
{
    /// <summary>In layout units: how far a number begins above its place, or beside it, to leave a name readable.</summary>
    const float FarthestAbove = 150, FarthestBeside = 240;
    /// <summary>Between a name and a number, and between two numbers.</summary>
    const float Gap = 10;
    /// <summary>A number that stands nearer to another moves: side by side, 34 and 7 would be read as 347.</summary>
    const float LeastGap = 9;
    /// <summary>In seconds: until it has faded so far that it may cross a name.</summary>
    const float ReadFor = 1.4f;

    void FindRoom(Floaty floaty, Camera camera)
    {
        if (floaty.Origin(camera) is null) return;
        RiseFromAboveTheName(floaty);
        PassTheTarget(floaty);
        ClimbOverOthers(floaty);
    }

    /// <summary>A foe's name stays readable while it is struck. The player's own makes room: it is known, and the wound is news.</summary>
    void RiseFromAboveTheName(Floaty floaty)
    {
        if (floaty.Oid == QelSafeClient.PlayerOid || AreaOfName(floaty.Oid) is not { } name) return;
        var higher = floaty.Area.Bottom - (name.Y - Gap);
        if (higher > 0 && higher < FarthestAbove) floaty.Move(new(0, higher));
    }

    /// <summary>Moves a number aside that rises from the player's head, where it would cover the name of the foe behind.</summary>
    void PassTheTarget(Floaty floaty)
    {
        var target = ClientAPI.GetTargetOid();
        if (target == floaty.Oid || AreaOfName(target) is not { } name) return;
        var way = floaty.Area;
        way.Y -= riseSpeed * ReadFor;
        way.Height += riseSpeed * ReadFor;
        if (!way.Overlaps(name)) return;
        float left = name.X - Gap - way.Right, right = name.Right + Gap - way.X;
        var beside = -left < right ? left : right;
        if (MathF.Abs(beside) <= FarthestBeside) floaty.Move(new(beside, 0));
    }

    void ClimbOverOthers(Floaty floaty)
    {
        // Each time it passes one of them at least, so it comes to an end.
        for (var i = 0; i < pool.Count; i++)
        {
            var other = pool[i];
            var area = floaty.Area;
            if (other == floaty || !other.Active || !area.Grown(LeastGap).Overlaps(other.Area)) continue;
            floaty.Move(new(0, area.Bottom - other.Area.Y + Gap));
            i = -1;
        }
    }

    /// <summary>In layout units; null when it is not to be seen.</summary>
    Rect? AreaOfName(long oid)
    {
        if (ClientAPI.GetObjectNode(oid)?.SceneObject.Live()?.Get<SelvaneMobName>()?.AreaOnScreen is not { } seen) return null;
        if (Get<Document>()?.Root?.Panel is not { } panel) return null;
        var corner = panel.FromScreen(new(seen.X, seen.Bottom));
        return new(corner.X, corner.Y, seen.Width / panel.PixelsPerUnit, seen.Height / panel.PixelsPerUnit);
    }
}
