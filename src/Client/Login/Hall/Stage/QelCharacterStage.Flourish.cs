using Selvane;

namespace Qel;

// How a character answers when it is picked: it takes its seat or strikes once, and cries out.
public sealed partial class QelCharacterStage
{
    const float ShortestClip = 0.05f;

    /// <summary>Into the seat, the pose that is held there, and back to standing.</summary>
    public Clip? devaSitDown, devaSit, devaStandup;
    /// <summary>In seconds.</summary>
    public float sitCrossFade = 0.25f;

    Seat? seat;
    /// <summary>Takes the seated model into its seat, or out of it.</summary>
    Routine? seatRoutine;
    /// <summary>The seat whose character is still getting up.</summary>
    Seat? rising;

    public void PlayPickFlourish(QelCharacterStageAnchor anchor, CharacterEntry? entry)
    {
        if (ModelOn(anchor) is not { } model) return;
        var sits = (devaSit ?? devaSitDown) is not null && BeginSeat(model);
        if (!sits) StrikeOnce(model);
        PlayVoice(model, female: entry?.GetValueOrDefault("genderId").ToInt() is 1 or 458 or 460 or 462 or 464);
    }

    /// <summary>False for a model without bones. Only one sits at a time.</summary>
    public bool BeginSeat(SceneObject model)
    {
        if (model.GetInChildren<Skeleton>(inactive: true) is not { } skeleton) return false;
        StandSeated(instant: true);
        seat = new(model, skeleton, sitCrossFade);
        seatRoutine = StartRoutine(SitDown(seat));
        return true;
    }

    public void StandSeated(bool instant = false)
    {
        if (seat is null && !instant) return;
        seatRoutine?.Stop();
        rising?.ReleaseSeat();
        rising = seat;
        seat = null;
        if (rising is null) return;
        if (instant || devaStandup is null || !rising.IsInView) FinishRising();
        else seatRoutine = StartRoutine(StandUp(rising, devaStandup));
    }

    public static void PlayVoice(SceneObject model, bool female)
    {
        if (model.GetInChildren<MobSoundSet>(inactive: true) is not { } voice) return;
        var cries = female && voice.attackSoundFemale.Length > 0 ? voice.attackSoundFemale : voice.attackSound;
        if (cries.Length == 0) return;
        var source = model.Get<SoundSource>() ?? model.Add<SoundSource>(plain => (plain.PlaysAtStart, plain.Spatial) = (false, 0));
        source.Group = SelvaneSettings.Instance?.masterMixer?.Find("SFX") ?? source.Group;
        source.PlayOnce(cries[Chance.Range(0, cries.Length)]);
    }

    IEnumerable<Wait?> SitDown(Seat taken)
    {
        if (devaSitDown is { Length: > ShortestClip })
        {
            taken.Play(devaSitDown, fade: 0);
            yield return UntilItFades(devaSitDown);
        }
        taken.Play((devaSit ?? devaSitDown)!, sitCrossFade);
    }

    IEnumerable<Wait?> StandUp(Seat left, Clip clip)
    {
        left.Play(clip, sitCrossFade);
        yield return UntilItFades(clip);
        FinishRising();
    }

    void FinishRising()
    {
        rising?.ReleaseSeat();
        rising = null;
    }

    Wait UntilItFades(Clip clip) => Wait.Seconds(MathF.Max(ShortestClip, clip.Length - sitCrossFade));

    /// <summary>For a model whose moves are baked into its vertices.</summary>
    static void StrikeOnce(SceneObject model)
    {
        if (model.GetAllInChildren<VATPlayer>(inactive: true).Find(player => player.clips.Count > 0) is not { } player) return;
        string? Named(params string[] words) => player.clips
            .Select(clip => clip.name)
            .FirstOrDefault(name => words.Any(word => name.Contains(word, StringComparison.OrdinalIgnoreCase)));

        if (Named("ATK", "ATTACK") is not { } attack) return;
        var rest = Named("IDL") ?? Named("STD");
        player.OnClipComplete = _ =>
        {
            player.OnClipComplete = null;
            if (rest is not null) player.Play(rest, loopClip: true);
        };
        player.Play(attack, loopClip: false);
    }
}
