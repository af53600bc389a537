/*
 * Turns the packs of the data into records and sends them to clients as one flat book. ReadPack
 * gives the rewards their ids and looks up the pass and the choices, and ReadReward settles
 * whether a reward is an item or a currency. TellBook then writes packs, rewards and choices as
 * three numbered lists, where rewards and choices name their pack by id.
 */
namespace Realm;

// The book of packs, as the file has it and as clients are told it.
public sealed partial class StarterPacks
{
    /// <summary>A reward's id is its place in its pack, and so many more for each pack: a pack can grow without renaming another's.</summary>
    const int IdsOfAPack = 100;

    /// <summary>Of <paramref name="Item"/> and <paramref name="Currency"/>, one is 0.</summary>
    sealed record Reward(int Id, int Level, string Name, long Count, int Item, int Currency, string Label);

    sealed record Pack(int Id, string Name, Definition Pass, int Enchant, int BestFrom, Reward[] Rewards, Definition[] Choices);

    /// <summary>
    /// Only the low 31 bits are kept, so the number fits an int and is never negative.
    /// </summary>
    int Revision => (int)(Data.Date & int.MaxValue);

    /// <summary>
    /// Places count from 0, so the first reward of pack 3 is 301 and its hundredth 400, just before
    /// 401 in pack 4. More than 100 in a pack would run into the next one's ids.
    /// </summary>
    Pack ReadPack(Definition pack) => new(
        pack.Id, pack.Name, World.Book.Find("items", pack.Link("pass", "items")) ?? Definition.Empty, pack.Int("enchant"), pack.Int("best from"),
        [.. pack.Parts("rewards").Select((reward, place) => ReadReward(reward, pack.Id * IdsOfAPack + place + 1))],
        [.. pack.Texts("choose from").SelectMany(list => Data.Links(list, "items")).Select(item => World.Book.Find("items", item)!)]);

    Reward ReadReward(Definition reward, int id)
    {
        // The name is tried as a currency first and looked up as an item only if that fails, which
        // keeps one of the two at 0.
        var currency = Ledger.FindCurrency(reward.Name)?.Id ?? 0;
        var item = currency > 0 ? 0 : reward.Link("name", "items");
        return new(id, reward.Int("level"), reward.Name, reward.Long("count", 1), item, currency, reward.Text("label"));
    }

    [Request(Subtype, "verb", "book")]
    void TellBook(Player player)
    {
        // The ladder's rewards come first, but it is not in packs: packN leaves it out and it
        // offers no choices.
        var rewards = packs.Prepend(ladder).SelectMany(static pack => pack.Rewards, static (pack, reward) => (pack.Id, reward)).ToArray();
        var choices = packs.SelectMany(static pack => pack.Choices, static (pack, item) => (pack.Id, item)).ToArray();
        var book = new Properties { ["bookRev"] = Revision, ["packN"] = packs.Length, ["rewardN"] = rewards.Length, ["pickN"] = choices.Length };
        foreach (var (i, pack) in packs.Index())
        {
            book[$"id{i}"] = pack.Id;
            book[$"name{i}"] = pack.Name;
            book[$"passItem{i}"] = pack.Pass.Id;
            book[$"url{i}"] = "";
            book[$"price{i}"] = pack.Pass.Int("pass price");
            book[$"enchant{i}"] = pack.Enchant;
            book[$"minLevel{i}"] = pack.BestFrom;
        }
        foreach (var (i, (pack, reward)) in rewards.Index())
        {
            book[$"rid{i}"] = reward.Id;
            book[$"rpack{i}"] = pack;
            book[$"rlvl{i}"] = reward.Level;
            book[$"rlabel{i}"] = reward.Label;
            book[$"ritem{i}"] = reward.Item;
            // The amount goes into one field and 0 into the other: 200 of a currency gives rqty 0
            // and ramt 200.
            book[$"rqty{i}"] = reward.Item > 0 ? (int)reward.Count : 0;
            book[$"rcur{i}"] = reward.Currency;
            book[$"ramt{i}"] = reward.Item > 0 ? 0 : reward.Count;
        }
        foreach (var (i, (pack, item)) in choices.Index())
        {
            book[$"kpack{i}"] = pack;
            book[$"kitem{i}"] = item.Id;
            // Any kind other than Heavy or Light counts as a weapon, including one that is new to
            // the data.
            book[$"kkind{i}"] = item.Text("kind") is "Heavy" or "Light" ? "gear" : "weapon";
        }
        player.Tell("qelStarter.book", book);
    }
}
