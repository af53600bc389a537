namespace Qel;

/// <summary>One concern of the HUD. A module that fails is named once in the log and left out, so that the others go on.</summary>
public abstract class QelHudModule
{
    readonly Wiring wiring = new();
    bool broken;

    public void SafeAttach()
    {
        try
        {
            Attach(wiring);
        }
        catch (Exception failure)
        {
            GiveUp("to attach", failure);
        }
    }

    public void SafeTick(double now)
    {
        if (broken) return;
        try
        {
            Tick(now);
        }
        catch (Exception failure)
        {
            GiveUp("in tick", failure);
        }
    }

    /// <summary>Takes back what was wired, also by an attaching that failed half-way.</summary>
    public void Detach() => wiring.Dispose();

    protected abstract void Attach(Wiring wiring);

    /// <param name="now">Unscaled seconds.</param>
    protected virtual void Tick(double now) { }

    void GiveUp(string when, Exception failure)
    {
        broken = true;
        Log.Error($"[QEL HUD] {GetType().Name} failed {when}: {failure}");
    }
}
