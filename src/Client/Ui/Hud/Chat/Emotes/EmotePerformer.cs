using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>Lets the player sit, stand and gesture, and knows when none of that is allowed.</summary>
public sealed class EmotePerformer
{
    // In seconds.
    const float AbilityLockout = 1.5f, EmoteFallback = 2, CastGrace = 0.25f, StandUpDuration = 1, SeatedLock = 86400;
    const float ClipStartsWithin = 0.5f, ShortestClip = 0.05f, LongestClip = 60, LockBeyondClip = 0.1f;
    /// <summary>The shortest lock that takes the place of a longer one.</summary>
    const float Unlocked = 0.11f;
    const float FadeBack = 0.25f;

    SelvanePlayer? player;
    bool rotationLocked, hasArrived;
    /// <summary>In game time, as casts count.</summary>
    double castEnds;
    // In unscaled time; null while nothing is waited for.
    double? emoteEnds, standsAt, clipAwaitedUntil;
    string? stateBefore, emoteState;
    int? satInFrame;
    double? lastSkillUsedAt;
    int lastKnownHealth;

    public bool Sitting { get; private set; }
    public bool Playing => emoteEnds is not null;
    /// <summary>It is on its way to its feet.</summary>
    public bool StandsUp => standsAt is not null;
    public bool Mounted => player?.Properties.GetValueOrDefault("mount").Boxed is string { Length: > 0 };

    bool Casting => Clock.Time < castEnds;
    static bool Lockout => Abilities.PlayerLastAbilityCastTime is > 0 and var last && Clock.Time - last < AbilityLockout;
    int Health => QelSafeClient.Stat(player, SelvaneCombat.Instance?.HealthStat ?? "health");
    Animator? Animator => player?.SceneObject?.GetInChildren<Animator>();
    /// <summary>People have one in place of an animator.</summary>
    SelvaneClipMixerDriver? Driver => player?.SceneObject?.GetInChildren<SelvaneClipMixerDriver>();

    /// <summary>The clip that the body shows, and its length in seconds; null between two.</summary>
    (string Name, float Length)? Shown => Driver is { } driver
        ? driver.OneShot is { } clip ? (clip.Name, clip.Length) : null
        : Animator is { IsChanging: false, Current: var state } ? (state.Name, state.Length) : null;

    public bool Can(QelEmote emote) => emote == QelEmote.Stand ? Sitting : !(Sitting || Playing || Casting || Lockout || Mounted);

    /// <summary>Why it is refused; else what it is.</summary>
    public string Why(QelEmote emote) =>
        Can(emote) ? emote.Description
        : emote == QelEmote.Stand ? "You are not sitting"
        : emote == QelEmote.Sit && Sitting ? "Already sitting"
        : Playing ? "Wait for the emote to finish"
        : Mounted ? "Not while mounted"
        : Casting ? "Not while casting"
        : Lockout ? "Just used an ability"
        : "Stand up first";

    public void Fire(QelEmote emote)
    {
        if (player is null || !Can(emote)) return;
        if (emote.IsGesture) DoTrigger(emote.Key);
        else DoSit(emote == QelEmote.Sit);
    }

    /// <summary>Call once a frame.</summary>
    public void Tick()
    {
        if (player != QelSafeClient.Player) TakeNewPlayer();
        if (!hasArrived && GameWindow.IsWorldReady) Arrive();
        WatchForTrouble();
        var now = Clock.UnscaledTime;
        // The flags are only pulses: the animator holds the pose by itself.
        if (Clock.Frame > satInFrame + 1)
        {
            satInFrame = null;
            Animator?.SetBool("Sitdown", false);
        }
        if (now >= standsAt) FinishStandUp();
        if (now <= clipAwaitedUntil) SyncEmoteDuration();
        if (now >= emoteEnds) EndEmote();
    }

    /// <summary>Lets the player go: nobody could free one who was left seated.</summary>
    public void Release()
    {
        if (Sitting && Stay.IsOn && player == QelSafeClient.Player) DoSit(false);
        CutEmoteShort();
        LockRotation(false);
    }

    public void OnCastingEvent(bool started, string?[] args)
    {
        if (args is [_, var casterText, ..] && CombatArgs.ParseOid(casterText) is not 0 and var caster && caster != player?.Oid) return;
        var seconds = float.TryParse(args.FirstOrDefault(), CultureInfo.InvariantCulture, out var read) && float.IsFinite(read) ? read : 0;
        castEnds = started ? Clock.Time + MathF.Max(0, seconds) + CastGrace : 0;
        if (started) Interrupt();
    }

    /// <summary>Ends the emote when something has come up that a body cannot do while it sits or gestures.</summary>
    void Interrupt()
    {
        CutEmoteShort();
        if (Sitting) DoSit(false);
    }

    /// <summary>Ends the emote when the player is hurt or uses a skill, also one that needs no cast.</summary>
    void WatchForTrouble()
    {
        var usedAt = Abilities.PlayerLastAbilityCastTime;
        var health = Health;
        if (usedAt > lastSkillUsedAt || health < lastKnownHealth) Interrupt();
        lastSkillUsedAt = usedAt;
        lastKnownHealth = health;
    }

    void TakeNewPlayer()
    {
        LockRotation(false);
        player = QelSafeClient.Player;
        hasArrived = false;
        Sitting = false;
        emoteEnds = standsAt = clipAwaitedUntil = lastSkillUsedAt = null;
        lastKnownHealth = 0;
    }

    /// <summary>A server does not listen while a scene loads, and may still show the player seated to the others.</summary>
    void Arrive()
    {
        hasArrived = true;
        if (!Sitting && QelSafeClient.Stat(player, "sitState") == 1) TellServer(sits: false);
    }

    void DoSit(bool sit)
    {
        Animator?.SetBool("Sitdown", sit);
        Animator?.SetBool("Standup", !sit);
        NoMove(sit ? SeatedLock : StandUpDuration);
        if (sit) LockRotation(true);
        Sitting = sit;
        satInFrame = sit ? Clock.Frame : null;
        standsAt = sit ? null : Clock.UnscaledTime + StandUpDuration;
        TellServer(sit);
    }

    static void TellServer(bool sits) =>
        NetworkAPI.SendRequest("sv.SET_AVATAR_STATE", new() { ["prop"] = "sitState", ["value"] = sits ? 1 : 0 });

    void FinishStandUp()
    {
        standsAt = null;
        Animator?.SetBool("Standup", false);
        if (!Playing) LockRotation(false);
    }

    void DoTrigger(string key)
    {
        AnimationCommands.Play($"Play{char.ToUpperInvariant(key[0])}{key[1..]}Animation");
        NoMove(EmoteFallback);
        LockRotation(true);
        emoteEnds = Clock.UnscaledTime + EmoteFallback;
        stateBefore = Shown?.Name;
        emoteState = null;
        clipAwaitedUntil = Clock.UnscaledTime + ClipStartsWithin;
    }

    /// <summary>The server starts the clip. When it comes in time, the emote lasts as long as that does.</summary>
    void SyncEmoteDuration()
    {
        if (Shown is not var (name, length) || name == stateBefore) return;
        clipAwaitedUntil = null;
        emoteState = name;
        if (length is not (> ShortestClip and < LongestClip)) return;
        emoteEnds = Clock.UnscaledTime + length;
        NoMove(length + LockBeyondClip);
    }

    /// <summary>Cuts the clip short, so that nobody dances on, or stands rooted, once the emote has been given up.</summary>
    void CutEmoteShort()
    {
        if (!Playing) return;
        EndEmote();
        NoMove(Unlocked);
        // What has interrupted it may show by now.
        if (emoteState is null || Shown?.Name != emoteState) return;
        if (Driver is { } driver) driver.ReturnToLocomotion();
        else if (stateBefore is { } before) Animator?.CrossFade(before, FadeBack);
    }

    void EndEmote()
    {
        if (!Playing) return;
        emoteEnds = null;
        clipAwaitedUntil = null;
        LockRotation(false);
    }

    void NoMove(float seconds) => player?.SceneObject?.Send("NoMove", seconds);

    void LockRotation(bool locked)
    {
        if (player is not null && locked != rotationLocked) (rotationLocked, player.CanBeRotated) = (locked, !locked);
    }
}
