namespace Qel;

/// <summary>Keeps a crowd from starting more effects of a kind than can be drawn, or told apart.</summary>
public sealed class EffectBudget(int mostAlive, int mostInAFrame = int.MaxValue)
{
    readonly List<SceneObject> alive = [];
    int frame = -1, startedInFrame;

    public bool HasRoom
    {
        get
        {
            if (frame != Clock.Frame) (frame, startedInFrame) = (Clock.Frame, 0);
            alive.RemoveAll(static effect => effect.Destroyed);
            return startedInFrame < mostInAFrame && alive.Count < mostAlive;
        }
    }

    /// <summary>Counts an effect until it is destroyed.</summary>
    public void Add(SceneObject effect)
    {
        alive.Add(effect);
        startedInFrame++;
    }
}
