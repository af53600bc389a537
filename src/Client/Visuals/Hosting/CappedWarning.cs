namespace Qel;

/// <summary>An effect that fails is left out and the game goes on. It may fail in every frame, so only the first few are logged.</summary>
/// <param name="tag">What each line begins with.</param>
public sealed class CappedWarning(string tag, int most)
{
    int written;

    public void Write(string where, Exception failure)
    {
        if (written >= most) return;
        written++;
        Log.Warning($"{tag} {where}", failure);
    }

    public void Guard(string where, Action step) => Guard(where, () =>
    {
        step();
        return true;
    });

    /// <summary>False also when the step has failed.</summary>
    public bool Guard(string where, Func<bool> step)
    {
        try
        {
            return step();
        }
        catch (Exception failure)
        {
            Write(where, failure);
            return false;
        }
    }
}
