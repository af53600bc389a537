using Qel;

namespace Selvane;

/// <summary>How long a message takes to the server.</summary>
public sealed class UISelvaneLag : ListeningComponent
{
    public float updateInterval = 0.5f;
    /// <summary>In milliseconds: below the first it is low, from the second on high.</summary>
    public int lagLimitGreen = 100, lagLimitYellow = 500;

    protected override void Listen(Wiring wiring)
    {
        var textOutput = Get<Document>()!.Root!.Need<Label>("lag");
        wiring.Every(textOutput, updateInterval * 1000, () => Show(textOutput, (int)MathF.Round(NetworkAPI.GetLag() * 1000)));
    }

    public void Show(Label textOutput, int ms)
    {
        textOutput.Text = $"{ms} ms";
        textOutput.Classes.Set("lag-low", ms < lagLimitGreen);
        textOutput.Classes.Set("lag-medium", ms >= lagLimitGreen && ms < lagLimitYellow);
        textOutput.Classes.Set("lag-high", ms >= lagLimitYellow);
    }

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/lag", DocumentUi.Hud);
        owner.Add<UISelvaneLag>();
    }
}
