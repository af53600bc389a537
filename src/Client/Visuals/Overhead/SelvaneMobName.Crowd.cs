namespace Selvane;

// In a crowd the nearest names can be read; what they cover steps back.
public sealed partial class SelvaneMobName
{
    const float CrowdTickSeconds = 0.1f, StepBackSeconds = 0.25f;
    /// <summary>By so large a share of its area a plate may be covered and stay as it is, and from the second on it is not seen.</summary>
    const float StillClear = 0.08f, Lost = 0.35f;

    static readonly List<SelvaneMobName> crowd = [];
    static readonly Comparison<SelvaneMobName> nearestFirst = static (one, other) => one.rank.CompareTo(other.rank);
    static double crowdAt;

    Rect onScreen;
    float rank, clarity = 1, wantedClarity = 1;

    /// <summary>The marks of quests and services stay: they are looked for from afar.</summary>
    void StandInCrowd(Camera camera)
    {
        if (Clock.Time >= crowdAt || Clock.Time < crowdAt - CrowdTickSeconds)
        {
            crowdAt = Clock.Time + CrowdTickSeconds;
            ThinOut(camera);
        }
        if (clarity == wantedClarity) return;
        clarity = Maths.MoveTowards(clarity, wantedClarity, Clock.Step / StepBackSeconds);
        // Not their opacity, which goes with the body's.
        NameRichLabel!.Colour = NameRichLabel.Colour.WithAlpha(clarity);
        emblem.Colour = emblem.Colour.WithAlpha(clarity);
    }

    static void ThinOut(Camera camera)
    {
        crowd.Clear();
        foreach (var plate in s_liveNameplates)
            if (plate.NameRichLabel.Live() is { Enabled: true } label && plate.IsInView(camera, label)) crowd.Add(plate);
        crowd.Sort(nearestFirst);
        for (var i = 0; i < crowd.Count; i++)
        {
            var (plate, covered) = (crowd[i], 0f);
            for (var k = 0; k < i && covered < Lost; k++)
                if (crowd[k].wantedClarity > 0.5f) covered = MathF.Max(covered, ShareOf(plate.onScreen, crowd[k].onScreen));
            plate.wantedClarity = 1 - Maths.Clamp01((covered - StillClear) / (Lost - StillClear));
        }
    }

    /// <summary>Finds out where on the screen its text and emblem are, and who has to make room for whom.</summary>
    bool IsInView(Camera camera, WorldText label)
    {
        var foot = camera.WorldToScreen(label.Object.Position);
        if (foot.Z <= camera.Near) return false;
        var (size, scale) = (label.TextSize, label.Object.Scale.Y);
        var metre = camera.WorldToScreen(label.Object.Position + camera.Object.Up).Y - foot.Y;
        var (width, height) = (size.X * scale * metre, (size.Y * scale + (emblem.Sprite is null ? 0 : EmblemHeight)) * metre);
        onScreen = new(foot.X - width / 2, foot.Y, width, height);
        // The player looks for friends and for the target first.
        rank = node is not null && (node.IsPlayer() || node.Oid == ClientAPI.GetTargetOid() || GroupMemberTracker.IsGroupMember(node.Oid))
            ? 0
            : foot.Z;
        return width > 0;
    }

    static float ShareOf(in Rect area, in Rect other)
    {
        var across = MathF.Min(area.Right, other.Right) - MathF.Max(area.X, other.X);
        var up = MathF.Min(area.Bottom, other.Bottom) - MathF.Max(area.Y, other.Y);
        return across > 0 && up > 0 ? across * up / (area.Width * area.Height) : 0;
    }
}
