namespace Qel;

// The prayer float of a body that has only its state machine.
public sealed partial class QelSanctumStageRig
{
    const string SIT_STATE = "02_ASU_SIT", SITDOWN_STATE = "02_ASU_SITDown";

    Animator? cloneAnimator;
    /// <summary>The state machine has been seated, and is watched from now on.</summary>
    bool legacyFloat;

    /// <summary>Puts the owner's clips in the place of the table's own, unless somebody has replaced clips before.</summary>
    void ApplyDevaSitOverride(Animator animator)
    {
        if (animator.Table is not { Base: null } table || (devaSit ?? devaSitDown ?? devaStandup) is null) return;
        var replaced = new StateTable(table);
        foreach (var clip in replaced.Clips)
        {
            bool Says(string word) => clip.Name.Contains(word, StringComparison.OrdinalIgnoreCase);
            if ((Says("sitdown") ? devaSitDown : Says("standup") ? devaStandup : Says("sit") ? devaSit : null) is not { } ours) continue;
            replaced.Replace(clip, ours);
            animator.Table = replaced;
        }
    }

    IEnumerable<Wait?> EnterPrayerFloatAnimator()
    {
        const float UsualSitDownSeconds = 1.1f;
        if (cloneAnimator.Live() is not { } animator) yield break;
        animator.SetBool("Standup", false);
        animator.SetBool("Sitdown", false);
        var length = devaSitDown?.Length ?? UsualSitDownSeconds;
        if (playSitDownTransition && length > ShortestSitDown && animator.Play(SITDOWN_STATE))
        {
            animator.Speed = SitDownRate;
            animator.Update(0);
            foreach (var wait in SitDown(length)) yield return wait;
            animator.Speed = 1;
            animator.Live()?.CrossFade(SIT_STATE, sitCrossFade);
        }
        else if (animator.Play(SIT_STATE))
        {
            animator.Update(0);
        }
        else
        {
            // The table's own transitions know the way.
            animator.SetBool("Sitdown", true);
            yield return Wait.Frames(2);
            animator.SetBool("Sitdown", false);
        }
    }

    void KeepAnimatorSeated()
    {
        if (cloneAnimator.Live() is { IsChanging: false } animator && animator.HasState(SIT_STATE) && !animator.Current.Is(SIT_STATE))
            animator.CrossFade(SIT_STATE, sitCrossFade);
    }
}
