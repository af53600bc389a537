/*
 * Compares the level in SelvaneVip with the one last shown on every frame, and changes number,
 * seal and visibility only when they differ. Hovering shows the text from VipTerms, in QelTooltip
 * if its diversion is on and it is ready, otherwise in CanvasTooltip.
 */
using Qel;

namespace Selvane;

/// <summary>The player's level of patronage. Its card tells what that grants, and a click opens the levels.</summary>
[Needs(typeof(CanvasGroup))]
public sealed class CanvasVip : ListeningComponent, IHoverable
{
    static readonly Colour runOut = new(0.5f, 0.5f, 0.5f);

    /// <summary>One for each level.</summary>
    public List<Picture> backgrounds = [];

    public CanvasPicture? background;
    public CanvasLabel? level;

    /// <summary>Whether those see it who are no patrons.</summary>
    public bool showZeroLevel;

    /// <summary>
    /// Null until the first level has been drawn, which keeps that one from being announced as
    /// "VIP_LEVELUP".
    /// </summary>
    int? shown;

    public void ShowTooltip()
    {
        if (SelvaneVip.Instance is not { } vip) return;
        var text = VipTerms.Describe();
        if (!QelTooltip.LegacyDiversion || !QelTooltip.Ready) CanvasTooltip.Instance?.Show(Object, text);
        else QelTooltip.ShowSimple(vip.GetName, "PATRON'S SEAL", vip.GetDescription, null, QelTooltip.AnchorFor(Object),
            [.. text.Rows.Select(static row => new KeyValuePair<string, string?>(row.Label, row.Value))]);
    }

    public void HideTooltip() => CanvasTooltip.Instance?.HideUnlessPinned();

    public void OnPointerEnter(CanvasPointer pointer) => ShowTooltip();
    public void OnPointerExit(CanvasPointer pointer) => HideTooltip();

    protected override void Listen(Wiring wiring) => wiring.Arrived(() => SelvaneVip.Instance!.GetVipStatus());

    protected override void OnFrame() => UpdateDisplay();

    void UpdateDisplay()
    {
        if (SelvaneVip.Instance is not { GetLevel: var reached }) return;
        if (reached != shown)
        {
            if (shown is not null) SelvaneEventSystem.DispatchEvent("VIP_LEVELUP", "");
            shown = reached;
            level?.Text = $"{reached}";
            // A level without a picture keeps the one before: with 3 pictures, level 3 finds none,
            // as the index starts at 0.
            if (backgrounds.ElementAtOrDefault(reached) is { } seal) background?.Picture = seal;
            Get<CanvasGroup>()!.Shown = reached != 0 || showZeroLevel;
        }
        // Stands outside the test above, because patronage can run out while the level stays the
        // same.
        background?.Colour = VipTerms.IsExpired ? runOut : Colour.White;
    }
}
