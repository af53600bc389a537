/*
 * Works the chakra window with key presses and clicks, and reads its state back from the text of
 * its elements. OpenSanctum comes before the rest, since Sanctum and the lookups built on it need
 * the window's instance. Awaken only sets the levels going, so AwakeningIsOver has to follow
 * before their outcome is read.
 */
using Qel;

namespace Tests;

public sealed partial class Visit
{
    /// <summary>
    /// Each number is also the place of a card among the children of "Cards": Heart, 2, gives the
    /// third.
    /// </summary>
    public const int Muscle = 0, Nerve = 1, Heart = 2, Mental = 3;

    public Element Sanctum => QelChakraWindow.Instance!.Root;

    public string SanctumText(string name) => ((TextElement)Sanctum.Need(name)).Text;

    public Element ChakraCard(int chakra) => Sanctum.Need("Cards").Children[chakra];

    public string ChakraText(int chakra, string label) => ChakraCard(chakra).Need<Label>(label).Text;

    /// <summary>What the sheet's list says of a property.</summary>
    public string Attribute(string property) => Sanctum.Need("AttrList").Need(property).Need<Label>("value").Text;

    public async Task OpenSanctum()
    {
        await Game.Until(() => GameWindow.IsWorldReady);
        await Game.Press(Key.L);
        await Game.Until(() => QelChakraWindow.IsOpen);
        await Game.Seconds(0.7);
    }

    public async Task OpenFoundations()
    {
        await OpenSanctum();
        await ClickInSanctum("Tab_Foundation");
        await Game.Until(() => QelFoundationClient.Ready);
        await Game.Seconds(0.7);
    }

    public async Task ClickInSanctum(string name, Element? within = null)
    {
        await Game.Click((within ?? Sanctum).Need(name));
        await Game.Frames(2);
    }

    public async Task TypeLevels(int chakra, string text)
    {
        // The search for "count" starts at the card, so that the field belongs to the chakra asked
        // for.
        await ClickInSanctum("count", ChakraCard(chakra));
        await Game.Type(text);
        await Game.Press(Key.Return);
        await Game.Frames(2);
    }

    /// <summary>Presses AWAKEN and agrees.</summary>
    public async Task Awaken()
    {
        await ClickInSanctum("Btn_Awaken");
        await Game.Seconds(0.5);
        await Game.Click(Above("ov_cnf_yes"));
    }

    /// <summary>The window gives up on levels by the frames' time, which must therefore not run ahead of the realm.</summary>
    public async Task AwakeningIsOver()
    {
        // The button's own caption tells whether levels are still under way, so it is read again
        // on each turn.
        while (SanctumText("ck_awaken_t") == "AWAKENING…")
        {
            await Answered();
            await Game.Frames();
        }
        await Answered();
        await Game.Seconds(0.6);
    }

    public async Task RaiseFoundation()
    {
        await ClickInSanctum("fd_upgrade");
        await Answered();
        // An answered upgrade can still leave the old price standing, so both flags must clear.
        await Game.Until(() => !QelFoundationClient.UpgradePending && !QelFoundationClient.IsPriceStale);
    }
}
