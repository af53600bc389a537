using Brightfen.Selvane;
using Qel;
using Selvane;

namespace Tests.Canvases;

/// <summary>The account's characters on the canvas, and the making of new ones.</summary>
public class CharacterRoadTests
{
    static CharacterSelectionCreationManager Manager => CharacterSelectionCreationManager.Instance!;
    static ModularCustomizationManager Body => Manager.Character!.Get<ModularCustomizationManager>()!;

    [Fact]
    public void A_newcomer_makes_a_character_and_enters_the_world_with_it() => CanvasLogin.ToTheForm(async login =>
    {
        await login.InTheHall();
        Assert.Equal(LoginState.CharacterCreate, Manager.State);
        await login.Click("Asura");
        await login.Click("Female");
        foreach (var slider in Scenes.FindComponents<ModularCharacterSlider>(inactive: true)) Console.Error.WriteLine($"XX {slider.dna} {slider.Label} {slider.slider.Low} {slider.slider.High}");
        await login.Write("Name", "Anjali");
        await login.Click("Create");
        await login.Game.Until(() => Manager.State == LoginState.CharacterSelect);
        Assert.Equal("Anjali", Manager.SelectedEntry!.Text("characterName"));
        await login.Game.Frames(2);
        await login.Click("Enter world");
        await login.Game.Until(() => GameWindow.IsWorldReady);
        Assert.Equal("Anjali", ClientAPI.GetPlayerObject()!.Name);
    });
}
