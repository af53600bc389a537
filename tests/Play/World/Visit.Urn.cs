using Qel;

namespace Tests;

public sealed partial class Visit
{
    /// <summary>Goes to the urn in the village and uses it, after some short cuts.</summary>
    public async Task<Counter> AtTheUrn(params string[] shortCuts)
    {
        await Arrange(shortCuts);
        await GoTo("Qel_MainWorld");
        await Settle();
        var urn = Scenes.FindComponents<QelAltarStation>().First(static station => station.kind == QelAltarStation.Kind.Urn);
        await StandAt(urn.Object.Position + new Vector3(0.6f, 0, -2));
        return await UseTheUrn();
    }

    public async Task<Counter> UseTheUrn()
    {
        await Game.Seconds(0.7);
        await Game.Press(Key.F);
        await Answered();
        return await Opened<QelUrnWindow>();
    }

    /// <summary>Presses a button of the urn or of its cards, and waits for the realm and the card that follows.</summary>
    public async Task InTheUrn(params string[] buttons)
    {
        foreach (var button in buttons)
        {
            await Game.Click(QelUrnWindow.Instance!.Need(button));
            await Answered();
            await Game.Seconds(0.3);
        }
    }
}
