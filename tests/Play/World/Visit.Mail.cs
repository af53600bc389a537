/*
 * Works the mail window by pointer and keys as a player would, finding elements by name or class
 * under the window's root, while Letters reads the list behind it.
 */
using Qel;
using Selvane;

namespace Tests;

public sealed partial class Visit
{
    public Element Mail => QelMailWindow.Instance!.Root;

    public IReadOnlyList<MailEntry> Letters => Mailing.Instance!.MailList;

    public string MailText(string name) => Mail.Need<Label>(name).Text;

    /// <summary>The well of the bag beside the letter that shows a stack.</summary>
    public Element MailBagWell(SelvaneInventoryItem item) => Mail.Need($"ml_bag_{item.templateId}_{item.itemId!.ToLong()}");

    /// <summary>By the HUD's button.</summary>
    public async Task OpenMail()
    {
        await Game.Until(() => Hud.IsShown);
        await Game.Click(Hud.Need("hud_mail"));
        await Painted();
        await Game.Seconds(0.7);
    }

    /// <summary>
    /// Looks each name up only after the click before it is painted, so a name may belong to what
    /// that click brought up.
    /// </summary>
    public async Task ClickInMail(params string[] names)
    {
        foreach (var name in names)
        {
            await Game.Click(Mail.Need(name));
            await Painted();
        }
    }

    public async Task ReadLetter(string subject)
    {
        // The subject must match in full; the first of equal subjects wins, and First throws if
        // none matches.
        var row = Mail.FindAllByClass("mr").First(row => row.Need<Label>("subject").Text == subject);
        Mail.Need<ScrollView>("ml_rows").ScrollTo(row);
        await Game.Frames(2);
        await Game.Click(row);
        await Painted();
    }

    /// <summary>Clicks a field, and types over what it holds.</summary>
    public async Task FillIn(Element field, string text)
    {
        await Game.Click(field);
        await Game.Press(Key.A, Modifiers.Control);
        // Clears the selected text first, so an empty text still empties the field.
        await Game.Press(Key.Backspace);
        await Game.Type(text);
        await Game.Frames(2);
    }
}
