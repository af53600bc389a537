/*
 * Measures typing in the mail window and then the opening and scrolling of a rankings board, both
 * over a world that is not drawn. The data is made up here and handed straight to the windows, so
 * no server's answer is part of the figures. Type can serve any window with a named text field,
 * and it prints a resting frame beside the cost of a letter.
 */
using Qel;
using Selvane;

namespace Bench;

/// <summary>
/// With 100 letters and 120 items a typed letter may cost 4 ms. A board of 201 standings is to open within 100 ms, and to scroll at
/// 60 frames a second.
/// </summary>
static class SocialBench
{
    const int Letters = 100, Items = 120, Standings = 250;

    [Measures("social")]
    public static void Run()
    {
        Yard.Start();
        Yard.ShowHud();
        // The windows cover the world, whose cost would only hide theirs.
        Camera.Main!.Mask = 0;
        Camera.Main.Clear = CameraClear.Colour;
        Pace.Rest();
        TypeIntoTheMail();
        ScrollABoard();
        Engine.Stop();
    }

    static void TypeIntoTheMail()
    {
        var mail = SceneObject.Build("Mail", static owner => owner.Add<QelMailWindow>()).Get<QelMailWindow>()!;
        // Letters, bag and draft are laid ready before the window opens, so that it opens with its
        // full load.
        QelMailWindow.ProbeBox = [.. Enumerable.Range(1, Letters).Select(static id => new MailEntry { mailId = id, subject = $"Letter {id}" })];
        QelMailWindow.ProbeBag = [.. Enumerable.Range(1, Items).Select(static id => new SelvaneInventoryItem { templateId = id, count = id })];
        QelMailWindow.ProbeDraft = new() { items = [.. Enumerable.Range(0, 10).Select(static _ => new MailItem())] };
        QelMailWindow.Open();
        Type(mail, "ml_search", "letter 1");
        mail.DebugCompose("", "", "", 0, asCod: false);
        foreach (var field in (string[])["ml_to", "ml_subj", "ml_msg"]) Type(mail, field, "Keepers of Lamps");
        QelMailWindow.Close();
    }

    internal static void Type(GameWindow window, string name, string text)
    {
        var field = window.Need<TextField>(name);
        field.Focus();
        Pace.Rest();
        // As many resting samples are taken as the text has letters: 8 for "letter 1", 16 for
        // "Keepers of Lamps". The medians keep a single slow frame from deciding either figure.
        var idle = Pace.Median(text.Select(static _ => Pace.Time(static () => { })));
        // Each sample lengthens the text by one letter, as typing does, so a search runs through
        // ever longer words.
        var typed = Pace.Median(text.Select(letter => Pace.Time(() => field.Value += letter)));
        Console.WriteLine($"a letter typed into {name}: {typed:0.0} ms, where a frame at rest takes {idle:0.0} ms");
    }

    static void ScrollABoard()
    {
        var window = SceneObject.Build("Fellows", static owner => owner.Add<QelFellowWindow>()).Get<QelFellowWindow>()!;
        Dictionary<string, EncodedValue> rows = new() { ["id"] = 1, ["num"] = Standings };
        for (var n = 0; n < Standings; n++)
        {
            rows[$"name{n}"] = $"Player {n}";
            // Values fall from 10000 to 9751, so the rows arrive already in order of rank.
            rows[$"value{n}"] = 10_000L - n;
            rows[$"level{n}"] = 45;
            rows[$"race{n}"] = "Deva";
        }
        // The list names a single board with id 1, and the rows carry the same id. The list is
        // handed over first.
        window.Rankings.TakeList(new(new() { ["num"] = 1, ["name0"] = "High Vedid — Brahma", ["id0"] = 1 }));
        window.Rankings.TakeRows(new(rows));
        foreach (var which in (string[])["first", "second"])
        {
            // The board is closed and left to settle outside the clock, so that both rounds time a
            // real opening.
            QelFellowWindow.Close();
            Pace.Rest();
            Console.WriteLine($"the {which} opening of a board: {Pace.Time(QelFellowWindow.OpenRankings):0.0} ms");
        }
        Pace.Rest();
        var list = window.Need<ListView>("fwz_list").ScrollView;
        // Moves 24 further each time and wraps near the end: with a largest offset of 1000, 984 is
        // followed by 8. The list must be longer than its view, for the remainder needs a largest
        // offset above zero.
        Pace.Measure("the board while it scrolls", () => list.Offset = new(0, (list.Offset.Y + 24) % list.LargestOffset.Y));
    }
}
