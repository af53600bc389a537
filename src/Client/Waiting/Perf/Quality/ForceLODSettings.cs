namespace Selvane;

/// <summary>Draws everything finely however far away it is, whatever the player has chosen. For trials: no played scene has it.</summary>
public sealed class ForceLODSettings : Component
{
    const float Bias = 6;

    protected override void OnStarted() => Force("has been set");

    protected override void OnFrame()
    {
        if (Quality.DetailBias != Bias) Force("reset");
    }

    static void Force(string how)
    {
        Quality.DetailBias = Bias;
        Log.Info($"LOD bias {how} to {Bias}");
    }
}
