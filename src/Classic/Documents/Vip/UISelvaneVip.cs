/*
 * Polls SelvaneVip on each frame and rewrites the badge only when the level differs from the one
 * last shown. Listen finds the parts, wires the pointer and the click, and ends by calling
 * OnFrame, so the badge is filled at once. A click hides the tooltip and dispatches the event that
 * opens the levels window.
 */
using Qel;

namespace Selvane;

/// <summary>The player's level of patronage, beside the portrait. Its card tells what that grants, and a click opens the levels.</summary>
public sealed class UISelvaneVip : ListeningComponent
{
    /// <summary>Whether those see it who are no patrons.</summary>
    public bool showZeroLevel;

    /// <summary>One for each level.</summary>
    public List<Picture?> backgrounds = [];

    Element m_Root = null!, background = null!;
    Label level = null!;
    /// <summary>
    /// Null until a level has been read, so the first reading fills the badge without announcing a
    /// level-up.
    /// </summary>
    int? shown;

    public void ShowTooltip() => UISelvaneTooltip.Instance?.Show(m_Root, VipTerms.Describe());

    protected override void Listen(Wiring wiring)
    {
        var root = Get<Document>()!.Root!;
        m_Root = root.Need("vip-panel");
        background = root.Need("background");
        level = root.Need<Label>("level");
        wiring.On<PointerEnter>(m_Root, _ => ShowTooltip());
        wiring.On<PointerLeave>(m_Root, static _ => UISelvaneTooltip.Instance?.Hide());
        wiring.Click(m_Root, static () =>
        {
            UISelvaneTooltip.Instance?.Hide();
            SelvaneEventSystem.DispatchEvent(UISelvaneVipWindow.Opens);
        });
        wiring.Arrived(static () => SelvaneVip.Instance!.GetVipStatus());
        OnFrame();
    }

    protected override void OnFrame()
    {
        if (SelvaneVip.Instance is not { GetLevel: var reached }) return;
        if (reached != shown)
        {
            if (shown is not null) SelvaneEventSystem.DispatchEvent("VIP_LEVELUP", "");
            shown = reached;
            level.Text = $"{reached}";
            // A level without a picture keeps the one before: with four seals, going from 3 to 4
            // leaves the seal of 3.
            if (backgrounds.ElementAtOrDefault(reached) is { } seal) background.Style.BackgroundImage = seal;
            m_Root.Displayed = reached != 0 || showZeroLevel;
        }
        // Set outside the comparison, so that expiry shows even while the level stays the same.
        background.Classes.Set("vip-expired-icon", VipTerms.IsExpired);
    }

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/vip-badge", DocumentUi.Hud);
        string[] seals = ["seal", "seal", "seal-gold", "seal-foe"];
        owner.Add<UISelvaneVip>(badge => badge.backgrounds = [.. seals.Select(static seal => Resources.Load<Picture>($"kit/{seal}"))]);
    }
}
