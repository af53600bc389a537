using System.Globalization;

namespace Selvane;

// Where the plate stands: it follows the head of a person, and rests over the top of anything else.
public sealed partial class SelvaneMobName
{
    /// <summary>From the top of the body to the foot of the text, in metres.</summary>
    const float HeadGapHumanoid = 0.2f, HeadGapPerMetre = 0.07f, HeadGapMin = 0.03f, HeadGapMax = 0.35f;
    /// <summary>A head that only breathes or bobs leaves the name still; one that has leapt takes it along at once. In metres.</summary>
    const float FollowDeadBand = 0.06f, FollowSnapWorld = 0.8f;
    /// <summary>In seconds: until whoever has just come is measured.</summary>
    const float HeightTakes = 0.25f;
    const float FollowTau = 0.18f, LongestFollowStep = 0.5f;
    const float playerShopNameY = 0.06f, playerShopScale = 0.27f;
    const float DebugWithin = 15;

    /// <summary>Logs once a second how each plate near the camera came by its height.</summary>
    public static bool DebugNameHeight { get; set; }

    /// <summary>The height of a character that has no mover.</summary>
    public float textheight;
    /// <summary>A stall's sign is measured for a tiny box that is scaled up. For one of life size: by how much it would have been.</summary>
    public float shopScale = 1;

    Stature stature = null!;
    /// <summary>Where the anchor belongs, in the character's own space.</summary>
    Vector3 top;
    double? followAt;
    /// <summary>Before, the name would stand over a body that is not built yet, and then drop.</summary>
    double heightKnownAt;
    double lastDbgLog = double.NegativeInfinity;
    bool isPlayerShopCached;

    bool IsShop => Is("playerShop");

    /// <summary>The plate is the sign of a player who keeps a stall in person, as large as a name.</summary>
    bool IsStallBox => IsShop && !Is("combat.userflag");

    void InitialPlateHeight()
    {
        stature = new(Object, anchor, textheight);
        top = Vector3.Up * stature.ColliderTopLocal();
        followAt = null;
        heightKnownAt = Clock.Time + HeightTakes;
        isPlayerShopCached = false;
        PlaceAnchor();
    }

    void RefreshNameHeight()
    {
        stature.Measure();
        if (stature.Head is not null) FollowHead();
        else if (stature.Height is { } height) (top, followAt) = (Vector3.Up * height, null);
        if (DebugNameHeight) LogNameHeightDebug();
    }

    void PlaceAnchor()
    {
        if (IsStallBox != isPlayerShopCached) NameRichLabel!.Size = IsStallBox ? minFontSize : nameBaseSize;
        isPlayerShopCached = IsStallBox;
        anchor.LocalPosition = isPlayerShopCached ? Vector3.Up * (playerShopNameY * shopScale) : top;
        // The plate is as large over a giant as over a mouse.
        if (isPlayerShopCached) anchor.LocalScale = Vector3.One * (playerShopScale * shopScale);
        else if (Object.Scale is { X: not 0, Y: not 0, Z: not 0 } size) anchor.LocalScale = new(1 / size.X, 1 / size.Y, 1 / size.Z);
        // Whoever has stepped aside is placed in every frame.
        if (besides == default) NameRichLabel!.Object.LocalPosition = NameTextLocalPosition();
    }

    Vector3 NameTextLocalPosition()
    {
        var gap = stature.Head is null ? Math.Clamp(top.Y * stature.ScaleY * HeadGapPerMetre, HeadGapMin, HeadGapMax) : HeadGapHumanoid;
        var beside = Settings?.MobNamePosition ?? default;
        return new(beside.X, isPlayerShopCached ? gap / shopScale : gap, beside.Z);
    }

    void FollowHead()
    {
        if (isPlayerShopCached || stature is not { Head: { } head, Crown: { } crown }) return;
        var target = Object.LocalPoint(head.Position);
        target.Y = (head.Position.Y + crown - Object.Position.Y) / stature.ScaleY;
        var share = followAt is { } last ? Maths.Approach(1 / FollowTau, MathF.Min((float)(Clock.Time - last), LongestFollowStep)) : 1;
        var rise = MathF.Abs((target.Y - top.Y) * stature.ScaleY);
        var upwards = followAt is null || rise > FollowSnapWorld ? 1 : rise > FollowDeadBand ? share : 0;
        followAt = Clock.Time;
        top = new(Maths.Lerp(top.X, target.X, share), Maths.Lerp(top.Y, target.Y, upwards), Maths.Lerp(top.Z, target.Z, share));
        if ((anchor.LocalPosition - top).SquaredLength > 1e-8f) anchor.LocalPosition = top;
    }

    void LogNameHeightDebug()
    {
        if (Clock.Time - lastDbgLog < 1 || Camera.Main is not { } camera || DistanceTo(camera) > DebugWithin) return;
        lastDbgLog = Clock.Time;
        static string F2(float? number) => number?.ToString("F2", CultureInfo.InvariantCulture) ?? "n/a";
        var origin = Object.Position.Y;
        var scale = stature.ScaleY;
        var text = NameRichLabel!.Bounds;
        Log.Info($"[NameHt] {Object.Name} | originY={F2(origin)} ls={F2(scale)} rule={(stature.Head is null ? "silhouette" : "head")}"
            + $" headY={F2(stature.Head?.Position.Y)} crown={F2(stature.Crown)} mobLocalY={F2(anchor.LocalPosition.Y)}"
            + $" bodyH={F2(top.Y * scale)} nameBottomWorldY={F2(NameRichLabel.Object.Position.Y)}"
            + $" textC/Top={F2(text.Centre.Y)}/{F2(text.Max.Y)} bodyTopY={F2(stature.MeshTop())}"
            + $" colTopY={F2(origin + stature.ColliderTopLocal() * scale)}");
    }
}
