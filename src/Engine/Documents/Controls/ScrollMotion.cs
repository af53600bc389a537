namespace Diya;

/// <summary>How a scroll view moves by itself: it glides after the wheel, runs on after a finger, and springs back from beyond its ends.</summary>
sealed class ScrollMotion
{
    const float GlideSeconds = 0.06f, RunSeconds = 0.33f, SpringSeconds = 0.08f, SlowestRun = 25;

    readonly ScrollView view;
    ScheduledJob? job;
    Vector2? goal;
    Vector2 speed, beyond;
    double lastTime;

    /// <summary>The finger's way in this frame, and the speed before it.</summary>
    Vector2 frameWay, speedBefore;
    float frameSeconds = 1;

    public ScrollMotion(ScrollView view) => this.view = view;

    /// <summary>Moves softly by so much. False when the end is reached already.</summary>
    public bool Glide(Vector2 way)
    {
        var from = goal ?? view.Offset;
        var to = Within(from + way);
        if (to.Equals(from)) return false;
        speed = default;
        goal = to;
        Run();
        return true;
    }

    /// <summary>Moves with a finger.</summary>
    public void Follow(Vector2 way)
    {
        var wanted = view.Offset + beyond + way;
        var reached = Within(wanted);
        beyond = view.TouchScrolling == TouchScrolling.Elastic ? wanted - reached : default;
        view.MoveTo(reached);
        view.Overshoot = Soften(beyond);
        // A finger tells of its steps more often than there are frames, and all of one frame's come at once.
        if (Clock.UnscaledTime > lastTime)
        {
            speedBefore = speed;
            frameWay = default;
            frameSeconds = MathF.Max(1e-3f, (float)(Clock.UnscaledTime - lastTime));
            lastTime = Clock.UnscaledTime;
        }
        frameWay += way;
        speed = Vector2.Lerp(speedBefore, frameWay / frameSeconds, 0.6f);
    }

    public void Release()
    {
        // A finger that rested before it was lifted throws nothing.
        if (Clock.UnscaledTime - lastTime > 0.1) speed = default;
        Run();
    }

    /// <summary>Stays where it is. True when it was on its way.</summary>
    public bool Stop()
    {
        var moved = job is { IsRunning: true } && (goal is not null || speed.Length > SlowestRun);
        job?.Pause();
        goal = null;
        speed = default;
        beyond = default;
        view.Overshoot = default;
        lastTime = Clock.UnscaledTime;
        // The next finger may come down and move within this frame.
        speedBefore = default;
        frameWay = default;
        frameSeconds = MathF.Max(1e-3f, Clock.UnscaledStep);
        return moved;
    }

    void Run()
    {
        lastTime = Clock.UnscaledTime;
        if (job is null) job = view.Schedule.Every(1, Step);
        else if (!job.IsRunning) job.Resume();
    }

    void Step()
    {
        var passed = (float)Math.Min(0.1, Clock.UnscaledTime - lastTime);
        lastTime = Clock.UnscaledTime;
        if (goal is { } to)
        {
            var next = to + (view.Offset - to) * MathF.Exp(-passed / GlideSeconds);
            if ((to - next).Length < 0.5f)
            {
                next = to;
                goal = null;
            }
            view.MoveTo(next);
        }
        else
        {
            var wanted = view.Offset + speed * passed;
            var reached = Within(wanted);
            if (!wanted.Equals(reached)) speed = default;
            view.MoveTo(reached);
            speed *= MathF.Exp(-passed / RunSeconds);
            beyond *= MathF.Exp(-passed / SpringSeconds);
            if (beyond.Length < 0.5f) beyond = default;
            view.Overshoot = Soften(beyond);
        }
        if (goal is null && speed.Length <= SlowestRun && beyond.Equals(default)) job!.Pause();
    }

    Vector2 Within(Vector2 offset) => Vector2.Max(Vector2.Zero, Vector2.Min(view.LargestOffset, offset));

    /// <summary>The further it is pulled, the less it gives way.</summary>
    Vector2 Soften(Vector2 way) => new(Soften(way.X, view.Viewport.Place.Width), Soften(way.Y, view.Viewport.Place.Height));
    static float Soften(float way, float room) => room > 0 ? way * 0.5f / (1 + MathF.Abs(way) / room) : 0;
}
