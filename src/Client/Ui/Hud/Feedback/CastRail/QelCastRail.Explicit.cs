namespace Qel;

// The casts that other features hand in, such as opening a door or mining.
public sealed partial class QelCastRail
{
    public sealed class CastSpec
    {
        public string verb = "", target = "";
        /// <summary>The first that is there is shown.</summary>
        public Picture? icon, sprite;
        public float seconds;
        /// <summary>From 0 to 1, in place of the time that has passed. With it the cast never ends by itself.</summary>
        public Func<float>? progress;
        public Func<float>? secondsLeft;
        /// <summary>Gives the bar a button to give up with.</summary>
        public Action? cancel;
        /// <summary>Stretches in which to strike: X is the start and Y the width, as shares of the bar.</summary>
        public List<Vector2>? glints;
        /// <summary>Which of them is live now; below 0 none.</summary>
        public Func<int>? liveGlint;
        /// <summary>Gets the live glint when the strike button is pressed.</summary>
        public Action<int>? strike;
        public Picture? strikeIcon;
        /// <summary>A short tag beside the verb.</summary>
        public string? chip;
        public bool chipRich;
    }

    static int tokenSeq;

    CastSpec? explicitSpec;
    int explicitToken;

    /// <summary>The token by which the cast is ended; 0 when there is no rail.</summary>
    public static int StartCast(CastSpec? spec)
    {
        if (Instance is not { } rail || spec is null) return 0;
        rail.Begin(spec.verb, spec.target, spec.seconds, spec.icon ?? spec.sprite);
        rail.bar?.Dress(spec);
        if (++tokenSeq == 0) tokenSeq++;
        rail.explicitSpec = spec;
        rail.explicitToken = tokenSeq;
        return tokenSeq;
    }

    /// <summary>Ends a cast, unless another has taken its place meanwhile.</summary>
    public static void EndCast(int token, bool completed)
    {
        if (!Owns(token) || Instance is not { } rail) return;
        rail.explicitSpec = null;
        rail.explicitToken = 0;
        if (completed) rail.Finish();
        else rail.Break();
    }

    public static bool Owns(int token) => token != 0 && Instance?.explicitToken == token;

    void RunExplicit(CastBar bar, CastSpec spec, float progress, float left)
    {
        if (spec.progress is not null)
        {
            progress = Maths.Clamp01(Ask(spec.progress, progress));
            left = (1 - progress) * MathF.Max(spec.seconds, 0);
        }
        bar.ShowProgress(progress, MathF.Max(Ask(spec.secondsLeft, left), 0));
        bar.Glints.Light(Ask(spec.liveGlint, -1), mayStrike: spec.strike is not null);
        if (progress >= 1 && spec.progress is null) EndCast(explicitToken, completed: true);
    }

    // Both buttons go with the press, and a second one would fall on the ground behind them and lead the player away.
    void TapCancel()
    {
        Router.CountOnce();
        Attempt("cancel", () => explicitSpec?.cancel?.Invoke());
    }

    void TapStrike()
    {
        Router.CountOnce();
        if (bar?.Glints.Live is >= 0 and var glint) Attempt("strike", () => explicitSpec?.strike?.Invoke(glint));
    }

    /// <summary>Asks the owner of a cast. The thing that is worked on may be gone before he has ended it; the bar then goes by the clock.</summary>
    static TValue Ask<TValue>(Func<TValue>? owner, TValue otherwise)
    {
        try
        {
            return owner is null ? otherwise : owner();
        }
        catch (Exception)
        {
            return otherwise;
        }
    }

    static void Attempt(string what, Action tap)
    {
        try
        {
            tap();
        }
        catch (Exception failure)
        {
            Log.Warning($"[Qel Cast Rail] {what} threw", failure);
        }
    }
}
