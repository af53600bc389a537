using Qel;

namespace Selvane;

// The plate on the screen, among all else that hangs in the world.
public sealed partial class SelvaneMobName : IHangs
{
    /// <summary>How far a plate may step aside to be read beside another, as a share of the screen's height.</summary>
    const float FarthestStep = 0.05f;
    /// <summary>The same for a sign: a head is higher than a line.</summary>
    const float FarthestStepOfSign = 0.12f;
    /// <summary>In metres: how wide and how high a head is.</summary>
    static readonly Vector2 head = new(0.24f, 0.28f);
    /// <summary>In pixels. A sign whose letters are lower cannot be read, and only lies about.</summary>
    const float LeastLetters = 7;

    /// <summary>A line that stands on the name, and comes and goes with it: a totem's time.</summary>
    internal WorldText? Above { get; set; }

    Hanging? room;
    Vector2 besides;

    /// <summary>In pixels from the bottom left: its letters and emblem; null while they are not to be seen.</summary>
    internal Rect? AreaOnScreen => room is { Clarity: > 0 } && NameRichLabel.Live() is { Enabled: true } ? room.Text.Moved(room.Step) : null;

    /// <summary>Whoever has the name or the mark at a point of the screen; the nearest of several, and never the player.</summary>
    /// <param name="around">In pixels: how far beside it a fingertip may fall.</param>
    internal static SelvaneMobName? At(Vector2 point, float around) => s_liveNameplates
        .Where(plate => plate.node?.IsPlayer() is false && (plate.AreaOnScreen?.Grown(around).Contains(point) is true
            || plate.MarkOnScreen?.Grown(around).Contains(point) is true))
        .MinBy(static plate => plate.room!.Distance);

    Rect? MarkOnScreen => room is { MarkClarity: > 0, Mark.IsEmpty: false } && NameRichLabel.Live() is { Enabled: true } ? room.Mark.Moved(room.Step) : null;

    bool IHangs.Wish(Camera camera, Hanging place)
    {
        if (!IsActive || NameRichLabel.Live() is not { Enabled: true } label) return false;
        var stand = anchor.WorldPoint(NameTextLocalPosition());
        var foot = camera.WorldToScreen(stand);
        if (foot.Z <= camera.Near) return false;
        var metre = camera.WorldToScreen(stand + camera.Object.Up).Y - foot.Y;
        var size = label.TextSize;
        var scale = label.Object.Scale.Y;
        if (isPlayerShopCached && label.Size * 0.1f * scale * metre < LeastLetters) return false;
        var (width, height) = (size.X * scale * metre, (size.Y * scale + (emblem.Sprite is null ? 0 : EmblemHeight)) * metre);
        if (Above.Live() is { IsActive: true, TextSize: var more })
        {
            width = MathF.Max(width, more.X * scale * metre);
            height += more.Y * scale * metre;
        }
        place.Text = new(foot.X - width / 2, foot.Y, width, height);
        var mark = string.IsNullOrEmpty(shownMark) ? default : QuestRichLabel!.TextSize * metre;
        place.Mark = new(foot.X - mark.X / 2, foot.Y + (size.Y * scale + MarkGap) * metre - mark.Y / 2, mark.X, mark.Y);
        place.Face = stature.Head is null
            ? default
            : new(foot.X - head.X / 2 * metre, foot.Y - (HeadGapHumanoid + head.Y) * metre, head.X * metre, head.Y * metre);
        place.Weight = WeightOf();
        place.Distance = foot.Z;
        // The player's own name has the middle of the view, and stays over the head.
        place.Reach = node?.IsPlayer() is true ? 0 : (isPlayerShopCached ? FarthestStepOfSign : FarthestStep) * Screen.Height;
        return width > 0 || mark.X > 0;
    }

    Weight WeightOf()
    {
        if (node is null) return Weight.Name;
        if (node.Oid == ClientAPI.GetTargetOid()) return Weight.Target;
        if (!node.IsPlayer() && GroupMemberTracker.IsGroupMember(node.Oid)) return Weight.Companion;
        return !string.IsNullOrEmpty(shownMark) ? Weight.Offer : IsShop ? Weight.Sign : Weight.Name;
    }

    void KeepToItsRoom(Camera camera, WorldText label)
    {
        if (room is null) return;
        // Not their opacity, which goes with the body's.
        if (label.Colour.A != room.Clarity) label.Colour = label.Colour.WithAlpha(room.Clarity);
        if (emblem.Colour.A != room.Clarity) emblem.Colour = emblem.Colour.WithAlpha(room.Clarity);
        if (QuestRichLabel!.Colour.A != room.MarkClarity) QuestRichLabel.Colour = QuestRichLabel.Colour.WithAlpha(room.MarkClarity);
        if (room.Step == default && besides == default) return;
        besides = room.Step;
        var stand = anchor.WorldPoint(NameTextLocalPosition());
        var away = Vector3.Dot(stand - camera.Object.Position, camera.Object.Forward);
        var pixel = 2 * away * MathF.Tan(camera.FieldOfView * Maths.Radians / 2) / camera.PixelArea.Height;
        label.Object.Position = stand + (camera.Object.Right * besides.X + camera.Object.Up * besides.Y) * pixel;
    }
}
