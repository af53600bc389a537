/*
 * Shows a countdown for the player's cast and tells the server late in it where the cast was
 * aimed. Listen finds the parts in the layout, hides the bar and subscribes to the start and the
 * cancelling of casts. Begin notes the times and the ability, then makes the bar visible. From
 * there OnFrame counts down by the clock and hides the bar at the end. Visibility is also the
 * running state: while the bar is hidden, OnFrame does nothing.
 */
using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>The player's cast: what it is, and how long it still takes.</summary>
public sealed class UISelvaneSpellCastingBar : ListeningComponent
{
    /// <summary>Seconds before its end at which the server hears where a cast was aimed.</summary>
    const float AimLead = 0.2f;

    Element m_Root = null!, icon = null!, iconFrame = null!;
    UIProgressBar m_bar = null!;
    Label m_SpellName = null!, m_castTimeLabel = null!;
    double startTime, endTime;
    int abilityId;
    bool isAimTold;

    public static UISelvaneSpellCastingBar? Instance { get => field.Live(); private set; }

    protected override void OnCreated() => Instance = this;

    protected override void Listen(Wiring wiring)
    {
        m_Root = Get<Document>()!.Root!.Need("castbar");
        m_bar = m_Root.Need<UIProgressBar>("castbar-progress");
        icon = m_Root.Need("icon");
        iconFrame = m_Root.Need("icon-frame");
        m_SpellName = m_Root.Need<Label>("spell-name");
        m_castTimeLabel = m_Root.Need<Label>("duration-label");
        m_Root.Displayed = false;
        wiring.Event(EVENTS.CASTING_STARTED, Begin);
        wiring.Event(EVENTS.CASTING_CANCELLED, cast =>
        {
            // Hiding also stops the countdown, so a cast cancelled before its last 0.2 seconds
            // sends no aim.
            if (Concerns(cast)) m_Root.Displayed = false;
        });
    }

    protected override void OnFrame()
    {
        if (!m_Root.Displayed) return;
        var left = endTime - Clock.Time;
        // Checked before the bar is hidden, so a long frame that jumps from 0.3 seconds left to
        // -0.1 still sends the aim. A cast shorter than AimLead sends it in its first frame.
        if (left < AimLead && !isAimTold)
        {
            isAimTold = true;
            Abilities.SendAim(abilityId);
        }
        m_Root.Displayed = left > 0;
        if (left <= 0) return;
        // High goes first, because setting Value writes the title from both. A cast of 2 seconds
        // starts near 2/2 and runs down.
        m_bar.High = (float)(endTime - startTime);
        m_bar.Value = (float)left;
        m_castTimeLabel.Text = left.ToString("0.0", CultureInfo.InvariantCulture) + "s";
    }

    /// <summary>A cast that names nobody is the player's.</summary>
    static bool Concerns(SelvaneEventData cast) => cast.eventArgs.ElementAtOrDefault(1) is not { Length: > 0 } caster || CombatArgs.IsPlayer(caster);

    void Begin(SelvaneEventData cast)
    {
        if (!Concerns(cast)) return;
        startTime = Clock.Time;
        // The arguments are the duration, the caster and the ability's id, in that order.
        endTime = Clock.Time + CombatArgs.ParseSeconds(cast.eventArgs.FirstOrDefault());
        abilityId = CombatArgs.ParseId(cast.eventArgs.ElementAtOrDefault(2));
        var ability = abilityId > 0 ? Abilities.Instance?.GetAbility(abilityId) : null;
        // Without a known ability there is no aim to send, so it counts as told from the start.
        isAimTold = ability is null;
        iconFrame.Displayed = ability is not null;
        m_SpellName.Text = ability is null ? "" : AbilityText.Of(ability).Title;
        if (ability is not null) LateIcon.Show(icon, () => ability.Icon);
        m_Root.Displayed = true;
    }

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/cast-bar", DocumentUi.Hud);
        owner.Add<UISelvaneSpellCastingBar>();
    }
}
