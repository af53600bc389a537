using static Qel.KitElements;
using static Qel.RewardPieces;

namespace Qel;

/// <summary>The rewards of a page in their wells, and the words over the one that was tapped.</summary>
sealed class EventWells
{
    public const string EventReward = "EVENT REWARD";

    readonly Element stage;
    readonly Label tip;
    /// <summary>The well that was tapped last, whose words are shown.</summary>
    Element? selWell;

    /// <param name="stage">The words stay within it, and go when the player presses anything on it.</param>
    public EventWells(Wiring wiring, Element stage)
    {
        this.stage = stage;
        tip = stage.Need<Label>("ev_tip");
        wiring.On<PointerDown>(stage, _ => HideTip(), Way.Down);
    }

    public IEnumerable<Element> RewardWells(QelEventFeed.Ev one) =>
        one.rewards.Where(static reward => reward.Pays).Select(reward => Well(reward, EventReward));

    /// <summary>A reward in its cell. A tap says what it is, unless it has a deed of its own.</summary>
    /// <param name="where">The second line of those words.</param>
    public Element Well(QelEventFeed.Reward? reward, string where, bool locked = false, string extra = "", Action? tap = null)
    {
        if (reward is not { Pays: true }) return Locked(Group("k-well ew ew--empty").With(extra), locked);
        var well = new Button().With($"k-well ew {extra} {PlateOf(reward)}");
        well.Add(Icon(reward, "k-ico ew__i"));
        if (CountOn(reward) is { Length: > 0 } count) well.Add(Words(count, "k-count ew__n num"));
        well.Clicked += tap ?? (() =>
        {
            Tip(well, TipOf(reward, where));
            QelUIAudio.Tick();
        });
        return Locked(well, locked);
    }

    /// <summary>Points for the pass.</summary>
    public Element XpWell(long points)
    {
        var well = new Button().With("k-well ew ew--xp");
        well.Add(Group("k-ico ew__i--xp"));
        well.Add(Words(AlmanacTexts.Short(points), "k-count num"));
        well.Clicked += () => Tip(well, $"+{QelNum.N(points)} EVENT EXP");
        return well;
    }

    static Element Locked(Element well, bool locked)
    {
        if (locked) well.With("ew--locked").Add(Group("ew__lock"));
        return well;
    }

    public static Element TakenMark() => Group("ew__tick");

    public static string TipOf(QelEventFeed.Reward reward, string where)
    {
        var what = Either(ItemName(reward.item), reward.label) + (reward.count > 1 ? $"  x{QelNum.N(reward.count)}" : "");
        return where.Length > 0 ? $"{what}\n{where}" : what;
    }

    void SelectWell(Element? well)
    {
        selWell?.Classes.Remove("ew--sel");
        selWell = well;
        well?.Classes.Add("ew--sel");
    }

    /// <summary>A few words above a well, until the player presses anything.</summary>
    void Tip(Element well, string text)
    {
        const float Above = 14, Margin = 12;
        SelectWell(well);
        tip.Plain = QelLocalize.T(text);
        tip.Displayed = text.Length > 0;
        tip.BringToFront();
        tip.Schedule.AfterLayout(() =>
        {
            var room = stage.PanelArea;
            var at = well.PanelArea;
            tip.Style.Left = Math.Clamp(at.X - room.X, 0, MathF.Max(0, room.Width - tip.Box.Width - Margin));
            tip.Style.Top = MathF.Max(0, at.Y - room.Y - tip.Box.Height - Above);
        });
    }

    public void HideTip()
    {
        tip.Displayed = false;
        SelectWell(null);
    }
}
