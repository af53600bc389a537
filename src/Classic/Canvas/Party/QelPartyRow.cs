using Selvane;

namespace Qel;

/// <summary>
/// One member in the party's frames: who it is, how well he is, and what lasts on him. A left click makes him the target, a right one opens his
/// menu.
/// </summary>
public sealed class QelPartyRow : ListeningComponent, IClickable
{
    /// <summary>The opacity of a member who is not there.</summary>
    const float Faint = 0.4f;
    const float LookSeconds = 0.25f;

    /// <summary>The member's place in the party's list.</summary>
    public int slotIndex;

    public CanvasLabel memberName = null!;
    public CanvasPicture portrait = null!, leaderIcon = null!, health = null!, mana = null!;
    public QelCarvedNumeral carvedLevel = null!;
    /// <summary>Further effects are not shown.</summary>
    public List<CanvasEffect> effects = [];
    public QelPartyMemberMenu menu = null!;

    readonly List<PartyFx> shown = [];
    object? told;
    bool isStale;
    double looksAgainAt;

    public GroupMember? Member() => SelvaneGroup.Instance?.Members.ElementAtOrDefault(slotIndex);

    public void ToggleMenu() => menu.Toggle(this);

    public void OnPointerClick(CanvasPointer pointer)
    {
        if (pointer.Button == 1) ToggleMenu();
        else if (Member() is { } member) ClientAPI.SetTarget(member.oid.ToLong());
    }

    protected override void OnCreated() => carvedLevel.TakeKitGlyphs();

    protected override void Listen(Wiring wiring)
    {
        // In a fight many come in one frame.
        wiring.Event(EVENTS.GROUP_UPDATE, () => isStale = true);
        Paint();
    }

    protected override void OnLateFrame()
    {
        // The face is known only once its owner is in sight, of which the party says nothing.
        if (isStale || !portrait.Enabled && Clock.UnscaledTime >= looksAgainAt) Paint();
    }

    void Paint()
    {
        isStale = false;
        looksAgainAt = Clock.UnscaledTime + LookSeconds;
        var member = Member();
        Get<CanvasGroup>()!.Shown = member is not null;
        if (member is null) return;
        var isOffline = member.status == 0;
        Get<CanvasGroup>()!.Opacity = isOffline ? Faint : 1;
        memberName.Plain = member.name;
        portrait.Picture = QelPartyFrame.PortraitFor(member);
        portrait.Enabled = portrait.Picture is not null;
        leaderIcon.Object.Active = Portrayed.Leads(member.oid.ToLong());
        health.FillAmount = isOffline ? 0 : QelPartyCore.ShareOf(member, "health");
        mana.FillAmount = isOffline ? 0 : QelPartyCore.ShareOf(member, "mana");
        if (QelPartyCore.PropInt(member, "level") is > 0 and var level)
            carvedLevel.SetLevel(QelLevel.IsRidez(level) ? QelLevel.Ridez(level) : level, QelLevel.IsRidez(level));
        PaintEffects(member);
    }

    void PaintEffects(GroupMember member)
    {
        // Most updates are of other things, and each icon would begin its countdown anew.
        var news = member.properties.GetValueOrDefault("effects").Boxed;
        if (news == told) return;
        told = news;
        PartyFx.Decode(member, shown);
        foreach (var (place, icon) in effects.Index())
        {
            icon.Object.Active = place < shown.Count;
            if (place < shown.Count) icon.SetEffect(Running(shown[place]), place);
        }
    }

    static SelvaneEffect Running(PartyFx fx)
    {
        var running = fx.effect.Clone();
        running.isBuff = !fx.debuff;
        running.stackSize = fx.stack;
        running.passive = fx.left <= 0;
        running.expiration = Clock.Time + fx.left;
        return running;
    }
}
