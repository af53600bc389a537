using static Qel.KitElements;
using static Qel.RewardPieces;

namespace Qel;

// What every page is made of: task cards, and wells with what they pay.
public sealed partial class QelAlmanacWindow
{
    const string EventReward = "EVENT REWARD";

    /// <summary>What stands at the end of a task card.</summary>
    enum CardEnd { None, Go, Soon, Claim, Claimed, Done }

    /// <summary>The well that was tapped last, whose words are shown.</summary>
    Element? selWell;

    /// <param name="act">What its button does; without it, a card has none.</param>
    /// <param name="need">0 for a task without a count.</param>
    /// <param name="from">Whose task it is.</param>
    Element TaskCard(
        string title, IEnumerable<Element> wells, CardEnd end = CardEnd.None, Action? act = null,
        long have = 0, long need = 0, string from = "")
    {
        Element[] pays = [.. wells];
        var head = Group("tkc__head", Words(title, "tkc__t"), from.Length > 0 ? Words("FROM " + Capitals(from), "tkc__from") : null);
        var card = Group("k-card tkc", head).With("tkc--done", end is CardEnd.Claimed or CardEnd.Done);
        if (pays.Length == 0 && need <= 0 && end == CardEnd.None) return card.With("tkc--text");
        card.Add(Group("tkc__row",
            Group("tkc__wells", pays), Spacer(),
            need > 0 ? Words($"{QelNum.N(Math.Min(have, need))}/{QelNum.N(need)}", "tkc__count num") : null,
            EndOf(end, act)));
        return card;
    }

    static CardEnd EndFor(Action? go) => go is null ? CardEnd.None : CardEnd.Go;

    Element? EndOf(CardEnd end, Action? act) => end switch
    {
        CardEnd.Go when act is not null => GoButton(act),
        CardEnd.Soon => Words(SoonWord(), "k-pip k-pip--warn"),
        CardEnd.Claim => Verb("CLAIM", "k-b k-b--go tkc__claim", act),
        CardEnd.Claimed => Words("CLAIMED", "k-pip k-pip--on"),
        CardEnd.Done => Words("DONE", "k-pip k-pip--on"),
        _ => null,
    };

    static Button GoButton(Action act)
    {
        var go = Verb("", "k-b tkc__go", act);
        go.Add(Group("tkc__go-i"));
        return go;
    }

    /// <summary>Those that name something.</summary>
    static List<QelEventFeed.Reward> Rewards(QelEventFeed.Ev one) => one.rewards.FindAll(static reward => reward.Pays);

    IEnumerable<Element> RewardWells(QelEventFeed.Ev one) => Rewards(one).Select(reward => Well(reward, EventReward));

    /// <summary>A reward in its cell. A tap says what it is, unless it has a deed of its own.</summary>
    /// <param name="where">The second line of those words.</param>
    Element Well(QelEventFeed.Reward? reward, string where, bool locked = false, string extra = "", Action? tap = null)
    {
        if (reward is not { Pays: true }) return Locked(Group("k-well ew ew--empty").With(extra), locked);
        var well = new Button().With($"k-well ew {extra} {PlateOf(reward)}");
        well.Add(Icon(reward, "k-ico ew__i"));
        if (CountOn(reward) is { Length: > 0 } count) well.Add(Words(count, "k-count ew__n num"));
        well.Clicked += tap ?? (() =>
        {
            SelectWell(well);
            Tip(well, TipOf(reward, where));
            QelUIAudio.Tick();
        });
        return Locked(well, locked);
    }

    static Element Locked(Element well, bool locked)
    {
        if (locked) well.With("ew--locked").Add(Group("ew__lock"));
        return well;
    }

    static Element TakenMark() => Group("ew__tick");

    static string TipOf(QelEventFeed.Reward reward, string where)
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
        var tip = Need<Label>("ev_tip");
        tip.Plain = QelLocalize.T(text);
        tip.Displayed = text.Length > 0;
        tip.BringToFront();
        tip.Schedule.AfterLayout(() =>
        {
            var stage = evStage.PanelArea;
            var at = well.PanelArea;
            tip.Style.Left = Math.Clamp(at.X - stage.X, 0, MathF.Max(0, stage.Width - tip.Box.Width - Margin));
            tip.Style.Top = MathF.Max(0, at.Y - stage.Y - tip.Box.Height - Above);
        });
    }

    void HideTip()
    {
        if (!IsBuilt) return;
        Need("ev_tip").Displayed = false;
        SelectWell(null);
    }
}
