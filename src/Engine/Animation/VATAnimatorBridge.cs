namespace Diya;

/// <summary>Lets a state machine lead a body of baked clips: whatever clip it plays is shown, by name.</summary>
[Needs(typeof(VATPlayer))]
public sealed class VATAnimatorBridge : Component
{
    readonly List<(Clip Clip, float Weight)> playing = [];
    VATPlayer? vat;
    bool deathFired;

    /// <summary>The leader; the first one at or below this object when not set.</summary>
    public Animator? animator;

    /// <summary>A part of the dying clip's name, by which it is found.</summary>
    public string deathClipToken = "_DIE";

    /// <summary>Called each time the clip of dying has come to its end.</summary>
    public Action? OnDeathPoseReached;

    protected internal override void OnEnabled()
    {
        vat = Get<VATPlayer>();
        vat?.externalDrive = true;
        animator ??= GetInChildren<Animator>();
    }

    protected internal override void OnFrame()
    {
        if (vat is null || animator.Live() is not { Table: not null } leader) return;
        leader.CopyClips(playing);
        Clip? shown = null;
        var most = 0f;
        foreach (var (clip, weight) in playing)
        {
            if (shown is not null && weight <= most) continue;
            shown = clip;
            most = weight;
        }
        if (shown is null) return;
        var time = leader.Current.NormalTime;
        vat.SetFrameByClip(shown.Name, time, shown.Loops);
        var dead = !shown.Loops && deathClipToken.Length > 0 && shown.Name.Contains(deathClipToken, StringComparison.Ordinal) && time >= 1;
        if (dead && !deathFired) OnDeathPoseReached?.Invoke();
        deathFired = dead;
    }
}
