/*
 * Sends the game master's orders for GM mode and experience, and test orders for the companion.
 * The first two go out as slash commands through Console.Command, while the companion's are
 * network requests built from companionRows. PaintGm reads the mode from AdminReadouts, so
 * pressing the toggle does not change its caption by itself; the next repaint does.
 */
using Selvane;
using static System.FormattableString;

namespace Qel;

/// <summary>The game master's own mode and experience, and states to try the companion in.</summary>
sealed class PlayerPage : AdminPage
{
    const string Resync = "get";

    /// <summary>
    /// Data is both the order that is sent and the end of the button's name: level=5 makes
    /// adm_pet_level=5. Changing it therefore renames the button as well.
    /// </summary>
    static readonly (string Caption, string Data)[][] companionRows =
    [
        [("LV 5", "level=5"), ("LV 10", "level=10"), ("LV 15", "level=15"), ("LV 1 RESET", "reset")],
        [("HUNGER 25", "hunger=25"), ("HUNGER 0", "hunger=0"), ("HP 1", "hp=1"), ("KILL", "kill")],
        [("FULL", "full"), ("EXP +1000", "exp=1000"), ("RESYNC", Resync)],
    ];

    readonly TextField expF;
    readonly Label gmV, gmToggleT;

    public PlayerPage(QelAdminWindow console, Wiring wiring) : base(console, "adm_page_player")
    {
        expF = Need<TextField>("adm_exp");
        gmV = Need<Label>("adm_gm_v");
        gmToggleT = Need<Label>("adm_gm_toggle_t");
        OnEnterOrClick(wiring, expF, "adm_exp_go", GetExperience);
        wiring.Click(Need<Button>("adm_gm_toggle"), ToggleGmMode);
        BuildCompanionGm(wiring);
    }

    public override void Show() => PaintGm();
    public override void PaintReadouts() => PaintGm();

    void PaintGm()
    {
        gmV.Text = AdminReadouts.GmMode;
        gmV.Classes.Set("readout__v--on", AdminReadouts.GmActive);
        gmToggleT.Text = AdminReadouts.GmActive ? "TURN OFF" : "TURN ON";
    }

    void ToggleGmMode() => Console.Command(AdminReadouts.GmActive ? "/gm 0" : "/gm 1");

    void GetExperience()
    {
        // The fallback 0 fails the test for at least 1, so zero, a negative amount and a text that
        // yields the fallback all end in the same hint.
        if (ParseInt(expF, 0) is >= 1 and var amount) Console.Command(Invariant($"/getExp {amount}"));
        else Console.Foot("Type an experience amount.");
    }

    /// <summary>
    /// Called once, from the constructor; another call would add the same rows to Root again.
    /// </summary>
    void BuildCompanionGm(Wiring wiring)
    {
        var layout = Layout.Need("admin/button");
        foreach (var entries in companionRows)
        {
            var row = new Element { Classes = { "row", "row--gap" } };
            foreach (var (caption, data) in entries)
            {
                var button = layout.CreateOne();
                button.Name = $"adm_pet_{data}";
                button.Need<Label>("text").Text = caption;
                wiring.Click(button, () => CompanionGm(data));
                row.Add(button);
            }
            Root.Add(row);
        }
    }

    /// <summary>The answer goes to the pet's page and the chat.</summary>
    void CompanionGm(string data)
    {
        var player = ClientAPI.GetPlayerOid();
        if (player == 0)
        {
            Console.Foot("Not in the world.");
            return;
        }
        // RESYNC is a verb of its own and carries no data. The others share the verb gm and put
        // their order in data, such as hunger=25.
        Dictionary<string, EncodedValue> request = data == Resync ? new() { ["verb"] = Resync } : new() { ["verb"] = "gm", ["data"] = data };
        try
        {
            NetworkAPI.SendRequest("sv.QEL_PET", request);
            // Tells that the request went out without an exception, not that the server has
            // carried it out.
            Console.Foot($"sent  companion {data}");
        }
        catch (Exception failure)
        {
            Console.Foot($"companion: {failure.Message}");
        }
    }
}
