using Qel;

namespace Selvane;

/// <summary>A button for whoever keeps a stall in person, which packs it up after a question.</summary>
public sealed class UISelvaneShopClose : ListeningComponent
{
    Button exitButton = null!;

    public void Click()
    {
        if (OwnShops.IsKeeping) OwnShops.AskToClose(this, OwnShops.Kept);
    }

    protected override void Listen(Wiring wiring)
    {
        exitButton = Get<Document>()!.Root!.Need<Button>("ExitButton");
        wiring.Click(exitButton, Click);
        OnFrame();
    }

    protected override void OnFrame() => exitButton.Displayed = OwnShops.IsKeeping;

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/stall-close", DocumentUi.Hud);
        owner.Add<UISelvaneShopClose>();
    }
}
