namespace Selvane;

// Emotes and sitting of other characters. The player's own body does these before the server has heard of them.
public sealed partial class SelvaneMobAppearance
{
    const string SitDown = "Sitdown", StandUp = "Standup";
    const int FramesToWaitForAnimator = 600;
    const float StandUpSeconds = 1.1f;

    Routine? sitStandupCo;

    bool IsSomebodyElse => OwnNode?.IsPlayer() is false;

    void HandleEmoteAnim(SelvaneObjectNode sender, PropertyChangeEventArgs args) => ApplyEmoteAnimFromProperty();

    void ApplyEmoteAnimFromProperty()
    {
        if (IsSomebodyElse) ApplyEmoteAnim(Text("emoteAnim"));
    }

    /// <summary>"t:Wave" fires a trigger, "b:Dance:1" sets a flag.</summary>
    public void ApplyEmoteAnim(string? emote)
    {
        var animator = GetInChildren<Animator>();
        if (emote?.Split(':') is ["b", { Length: > 0 } flag, var value, ..]) animator?.SetBool(flag, value == "1");
        if (emote is not ['t', ':', _, ..]) return;
        // Where there is a driver, the animator is not seen.
        if (GetInChildren<Qel.SelvaneClipMixerDriver>()?.PlayByTrigger(emote[2..]) is not true) animator?.SetTrigger(emote[2..]);
    }

    void HandleSitState(SelvaneObjectNode sender, PropertyChangeEventArgs args) => ApplySitStateFromProperty();

    void ApplySitStateFromProperty()
    {
        if (!IsSomebodyElse || !OwnNode!.PropertyExists("sitState")) return;
        const int Unreadable = int.MinValue;
        var value = OwnNode.GetProperty("sitState");
        var state = value.Is(out long wide) ? unchecked((int)wide) : value.IsNull ? 0 : value.ToInt(Unreadable);
        if (state == Unreadable) return;
        sitStandupCo?.Stop();
        sitStandupCo = IsActive ? StartRoutine(ApplySitWhenReady(sits: state == 1)) : null;
    }

    /// <summary>The flags are only pulses: the animator holds the pose by itself.</summary>
    IEnumerator<Wait?> ApplySitWhenReady(bool sits)
    {
        Animator? animator;
        for (var waited = 0; (animator = GetInChildren<Animator>()) is null; waited++)
        {
            if (waited == FramesToWaitForAnimator) yield break;
            yield return null;
        }
        yield return null;
        if (animator.Destroyed) yield break;
        animator.SetBool(SitDown, sits);
        animator.SetBool(StandUp, !sits);
        yield return sits ? Wait.Frames(2) : Wait.Seconds(StandUpSeconds);
        animator.Live()?.SetBool(sits ? SitDown : StandUp, false);
    }
}
