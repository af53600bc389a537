/*
 * Shows a strip on which the player rolls or passes, and sends at most one answer for each
 * question. OnDice reads the seconds and the item id from the server's event, builds the strip
 * unless one is already showing, and resets the answer and the end time. OnFrame then shrinks the
 * rail and hides the strip when time is up. Hide disposes the handlers and disables the document,
 * so a later question has to go through Build again.
 */
using Selvane;

namespace Qel;

/// <summary>Asks whether the player rolls for an item that the party has found. A new question replaces the last; silence sends nothing.</summary>
[StandsIn(Setups.Game)]
public sealed class QelLootDice : ListeningComponent
{
    public const float SortingOrder = 33500;
    const float LootBottom = 442, InsetAbsorbed = 80, UrgentSeconds = 5, RailEvery = 0.1f;
    const int Rolled = 1, Passed = 2;

    /// <summary>Those that the strip's sheet dresses.</summary>
    static readonly int[] Qualities = [0, 1, 2, 3, 4, 7, 16, 17, 18];

    readonly Wiring built = new();
    Document? document;
    bool showing;
    int answered, quality, rollTotal;
    double endAt, tickAt;

    public static QelLootDice? Instance { get => field.Live(); private set; }
    public static bool IsShowing => Instance is { showing: true };

    float Left => (float)(endAt - Clock.UnscaledTime);

    public static Colour QualityColour(int quality) => Colour.Parse(ItemQuality.Of(quality).Dice);

    protected override void OnCreated()
    {
        if ((Instance ??= this) == this) return;
        Log.Warning("[Qel Dice] duplicate host retired; the first strip remains authoritative.", this);
        Enabled = false;
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.GROUP_DICE, OnDice);
        wiring.AtEnd(Hide);
    }

    /// <param name="answer">1 rolls, 2 passes.</param>
    public void Answer(int answer)
    {
        // A press is dropped when no question is open, when one was already answered, or when time
        // has run out, even if the strip is still visible.
        if (!showing || answered != 0 || Left <= 0) return;
        if (SelvaneGroup.Instance is not { } group)
        {
            Log.Warning("[Qel Dice] no SelvaneGroup — the answer has nowhere to go.");
            return;
        }
        // Set only once a group is found, so a press that could not be sent leaves the question
        // open for another try.
        answered = answer;
        if (answer == Rolled) group.Roll();
        else group.Pass();
        PaintAnswer();
    }

    /// <summary>Ends the question without an answer. Between questions the strip has no elements.</summary>
    public void Hide()
    {
        showing = false;
        built.Dispose();
        document?.Enabled = false;
    }

    protected override void OnFrame()
    {
        if (!showing) return;
        var root = document!.Root!;
        // While the HUD is hidden the method returns before it looks at the time left. A question
        // that ran out meanwhile is therefore closed on the first frame after the HUD is back.
        root.Displayed = QelHudSystem.Instance is { IsDisplayed: true };
        if (!root.Displayed || Clock.UnscaledTime < tickAt) return;
        tickAt = Clock.UnscaledTime + RailEvery;
        PaintRail();
        if (Left > 0) return;
        if (answered == 0) Log.Info("[Qel Dice] window closed with no answer — nothing sent.");
        Hide();
    }

    void OnDice(SelvaneEventData dice)
    {
        var time = dice.eventArgs?.FirstOrDefault();
        // Needs a whole number of at least 1, which also keeps rollTotal from being a zero divisor
        // in PaintRail. A question already on the strip stays as it was.
        if (!int.TryParse(time, out var seconds) || seconds < 1)
        {
            Log.Warning($"[Qel Dice] GROUP_DICE with no time ({time}) — ignored.");
            return;
        }
        var id = dice.eventArgs!.ElementAtOrDefault(1).AsInt() ?? 0;
        var item = Inventory.Instance?.GetItemByTemplateID(id);
        // A question that replaces a showing one keeps its elements and handlers; building again
        // would wire the buttons twice.
        if (!showing) Build();
        showing = true;
        answered = 0;
        // For an unknown item -1 matches none of Qualities, so PaintItem removes the quality
        // classes left by the last item.
        quality = item?.quality ?? -1;
        rollTotal = seconds;
        endAt = Clock.UnscaledTime + seconds;
        // A press that was meant for the item before, or for the world behind the strip, answers nothing.
        document!.Root!.Meaning = endAt;
        // Lets the rail be painted on the next frame instead of after the rest of the old
        // interval.
        tickAt = 0;
        PaintItem(id, item);
        PaintAnswer();
    }

    Element Piece(string name) => document!.Root!.Need($"loot_{name}");
    Label Line(string name) => document!.Root!.Need<Label>($"loot_{name}");

    void Build()
    {
        document ??= WindowPanel.Show(Object, "loot/Qel_Dice", "Dice", SortingOrder);
        document.Enabled = true;
        var root = document.Root!;
        // Hidden until OnFrame has seen that the HUD is displayed.
        root.Displayed = false;
        QelHudFx.AttachFrameSweep(Piece("strip"), static () => new Colour(168 / 255f, 142 / 255f, 88 / 255f, 150 / 255f), 2.5f, 8);
        QelHudFx.AttachRadialGlow(Piece("sock"), () => QualityColour(quality).WithAlpha(0.42f), 1, 40);
        built.Click(Piece("roll"), () => Answer(Rolled));
        built.Click(Piece("pass"), () => Answer(Passed));
        // The first 80 of the bottom inset change nothing: an inset of 60 gives 442, one of 100
        // gives 462.
        built.On<GeometryChange>(root, _ =>
            Piece("root").Style.Bottom = LootBottom + MathF.Max(0, root.Panel!.InsetsOf(Screen.SafeArea).Bottom - InsetAbsorbed));
    }

    void PaintItem(int id, SelvaneInventoryItem? item)
    {
        Line("name").Plain = item is { name.Length: > 0 } ? item.ShownName : $"ITEM #{id}";
        if (item is null) LateIcon.Clear(Piece("ico"));
        else LateIcon.Show(Piece("ico"), () => item.Icon);
        foreach (var known in Qualities)
        {
            Line("name").Classes.Set($"lq--{known}", known == quality);
            Piece("sock").Classes.Set($"loot__sock--{known}", known == quality);
        }
    }

    void PaintAnswer()
    {
        Line("sub").Text = answered switch
        {
            Rolled => "ROLLED · WAITING ON THE PARTY",
            Passed => "PASSED",
            _ => "DICE ROLL · THE PARTY IS DECIDING",
        };
        Piece("roll").Classes.Set("loot__b--spent", answered != 0);
        Piece("pass").Classes.Set("loot__b--spent", answered != 0);
    }

    void PaintRail()
    {
        foreach (var layer in (ReadOnlySpan<string>)["fill", "trail"])
        {
            // With 15 of 20 seconds left both layers are 75 percent wide. The urgent class holds
            // from 5 seconds down and goes at zero.
            Piece(layer).Style.Width = Length.Percent(Math.Clamp(Left / rollTotal, 0, 1) * 100);
            Piece(layer).Classes.Set($"loot__{layer}--urgent", Left is > 0 and <= UrgentSeconds);
        }
    }
}
