namespace Qel;

/// <summary>Lets the sanctum's rig serve as the stage of the bags. It shows the character alone, and cannot turn it.</summary>
public sealed class QelSanctumStageAdapter(QelSanctumStageRig? rig) : ICharacterStage
{
    /// <summary>In pixels: less is no drag.</summary>
    const float SmallestSpin = 0.5f;

    bool active, saidNoSpin, saidNoPet;

    public event Action? OutputChanged;

    public Texture? Output => rig.Live()?.Texture;

    public void Focus(InvStageSubject subject)
    {
        if (subject != InvStageSubject.Pet || saidNoPet) return;
        saidNoPet = true;
        Log.Info("[Qel Satchel] stage: the sanctum rig renders the character only — pet focus keeps the character.");
    }

    public void Spin(float deltaPixels)
    {
        if (MathF.Abs(deltaPixels) < SmallestSpin || saidNoSpin) return;
        saidNoSpin = true;
        Log.Info("[Qel Satchel] stage: QelSanctumStageRig exposes no yaw control — drag-to-turn is a rig ask.");
    }

    public void SetActive(bool on)
    {
        if (rig.Live() is not { } stage || on == active) return;
        active = on;
        if (on) stage.Open();
        else stage.Close();
        try
        {
            OutputChanged?.Invoke();
        }
        catch (Exception failure)
        {
            Log.Error("[Qel Satchel] stage: a listener for the picture failed", failure);
        }
    }
}
