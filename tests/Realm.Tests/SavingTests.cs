/*
 * Checks what survives when a realm is closed, killed or kept from writing, and what becomes of
 * damaged files. Most tests change something, call Close and use World or Ann again, which opens a
 * new realm on the same folder. Others put broken, outdated or blocking files there between two
 * openings. The last one runs the realm as a process of its own and kills it.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.Json.Nodes;

namespace Tests;

public class SavingTests : RealmTest
{
    [Saved("diary")]
    sealed record Diary
    {
        public List<string> Pages { get; init; } = [];
    }

    /// <summary>
    /// Claims the same section as Diary but with a number where that has a list, so a saved diary
    /// cannot be read as this.
    /// </summary>
    [Saved("diary")]
    sealed record Reshaped
    {
        public int Pages { get; set; }
    }

    /// <summary>
    /// Gathers members a serializer may miss: a field, a list without a setter, a private setter, a
    /// tuple and an infinite number.
    /// </summary>
    [Saved("sundries")]
    sealed record Sundries
    {
        public int Field;
        /// <summary>
        /// Starts with 7 so that loading must replace the content; adding to it would give 7, 7, 8.
        /// </summary>
        public List<int> Fixed { get; } = [7];
        public int Guarded { get; private set; }
        public (int Id, string Name) Pair { get; set; }
        public double Rate { get; set; }
        /// <summary>
        /// Throws while Field is 0, so saving must not evaluate it.
        /// </summary>
        public int[] Computed => [100 / Field];

        public void Raise() => Guarded++;
    }

    /// <summary>
    /// Puts the page into three places, the character, the account and the world, so it stands
    /// three times in the saved file.
    /// </summary>
    void Write(string page) => World.Do(world =>
    {
        foreach (var diary in new[] { Ann.State<Diary>(), Ann.Account.State<Diary>(), world.State<Diary>() }) diary.Pages.Add(page);
    });

    [Fact]
    public void State_and_belongings_survive_even_a_start_that_never_asks_for_them()
    {
        Write("one");
        World.Try(Ann, "level 45");
        World.Try(Ann, "god Shiva");
        // Fills every kind of belonging at once: a worn item, the purse, a deposit and a letter
        // with goods. Of the 70 Verida, 30 move into the deposit.
        Deal(deal => deal
            .Give(Ann, Ledger.Make("Reedcutter") with { Level = 3, IsBound = true }, Spot.Worn("Main Hand"))
            .Give(Ann, "Verida", 70).Hold(Ann, "bid", "Verida", 30)
            .Send(Ann, new("Post", "Hello") { Expires = Noon }, Ledger.Make("Lampwort", 4)));
        var before = Ann.Belongings;
        var lastId = World.Do(world => world.NextId());
        Close();
        // Opens the realm and closes it again without asking for a diary. The second save must
        // therefore carry along sections that nobody has read.
        Ann.Leave();
        Close();

        Assert.All([Ann.State<Diary>(), Ann.Account.State<Diary>(), World.State<Diary>()], diary => Assert.Equal(["one"], diary.Pages));
        Assert.Equal((45, 11), (Ann.Level, Ann.Properties["faction"]));
        Assert.Equal(before.Items, Ann.Belongings.Items);
        Assert.Equal(before.Mail, Ann.Belongings.Mail);
        Assert.Equal(before.Purse, Ann.Belongings.Purse);
        Assert.Equal(before.Deposits, Ann.Belongings.Deposits);
        Assert.True(World.Do(world => world.NextId()) > lastId);
    }

    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("""{ "accounts": [{ "id": 1000""")]
    [InlineData("""{ "accounts": null }""")]
    [InlineData("""{ "accounts": [null] }""")]
    [InlineData("""{ "sections": 5 }""")]
    [InlineData("""{ "accounts": [{ "id": 1, "name": "Ann", "characters": [{ "id": 2, "properties": { "level": "" } }] }] }""")]
    [InlineData("""{ "accounts": [{ "id": 1, "name": "Ann", "characters": [{ "id": 2, "properties": { "level": null } }] }] }""")]
    public void A_saved_state_that_cannot_be_read_is_set_aside_and_never_overwritten(string broken)
    {
        Directory.CreateDirectory(Options.DataFolder);
        for (var time = 0; time < 2; time++)
        {
            // The second round adds a space to tell the two files apart; setting it aside must not
            // overwrite the first.
            File.WriteAllText(SavedFile, broken + new string(' ', time));
            Write("anew");
            Close();
        }
        Assert.Equal([broken, broken + " "], Directory.GetFiles(Options.DataFolder, "*unreadable*").Order().Select(File.ReadAllText));
    }

    [Fact]
    public void A_realm_that_clients_elsewhere_know_refuses_to_open_without_its_state()
    {
        Directory.CreateDirectory(Options.DataFolder);
        File.WriteAllText(SavedFile, "{ broken");
        Options = Options with { KeepsDamagedState = true };
        Assert.Contains(SavedFile, Assert.Throws<InvalidDataException>(() => new PracticeRealm(Options)).Message);
        Assert.Equal("{ broken", File.ReadAllText(SavedFile));
        // With the damaged file gone the realm opens, so the failed start has not kept the folder
        // locked.
        File.Delete(SavedFile);
        Write("anew");
    }

    [Fact]
    public void A_section_that_no_longer_fits_is_kept_and_costs_no_other()
    {
        Write("precious");
        World.Try(Ann, "level 45");
        Close();
        // Uses and changes the section in its new shape, while the old content must stay in the
        // file.
        World.Do(_ => Ann.State<Reshaped>().Pages++);
        Assert.Equal(45, Ann.Level);
        Close();
        // Splitting gives one piece more than there are matches, hence the 1 taken off. All three
        // copies remain, even the one Reshaped was asked for in place of.
        Assert.Equal(3, File.ReadAllText(SavedFile).Split("precious").Length - 1);
    }

    [Fact]
    public void All_that_a_record_stores_comes_back_however_it_is_declared()
    {
        // Leaves a record with Field at 0, whose Computed would throw if the save touched it.
        Ann.State<Sundries>();
        var before = World.State<Sundries>();
        before.Field = 4;
        before.Pair = (5, "five");
        before.Rate = double.PositiveInfinity;
        before.Fixed.Add(8);
        before.Raise();
        Close();

        var after = World.State<Sundries>();
        Assert.Equal((4, 1, (5, "five"), double.PositiveInfinity), (after.Field, after.Guarded, after.Pair, after.Rate));
        Assert.Equal([7, 8], after.Fixed);
    }

    string Unfinished(int number) => Path.Combine(Options.DataFolder, $"realm.unfinished-{number}.json");

    [Fact]
    public void What_a_killed_realm_wrote_down_last_counts_unless_the_file_was_replaced_since()
    {
        Write("one");
        Close();
        var before = File.ReadAllText(SavedFile);
        Write("two");
        Close();
        // Imitates a kill before the last step of a save: 7 holds the whole newer state, 8 is cut
        // short by nine characters, and the saved file is older than both. The newest readable one
        // must win.
        File.Move(SavedFile, Unfinished(7));
        File.WriteAllText(Unfinished(8), before[..^9]);
        File.WriteAllText(SavedFile, before);
        File.SetLastWriteTimeUtc(SavedFile, File.GetLastWriteTimeUtc(Unfinished(7)).AddSeconds(-1));
        Assert.Equal(["one", "two"], World.State<Diary>().Pages);
        Close();
        Assert.Single(Directory.GetFiles(Options.DataFolder, "realm.*json"));

        File.Copy(SavedFile, Unfinished(7));
        // Now the leftover is the older one. Its time is set before the saved file is rewritten,
        // so the replaced file counts and page "two" is gone.
        File.SetLastWriteTimeUtc(Unfinished(7), File.GetLastWriteTimeUtc(SavedFile).AddSeconds(-1));
        File.WriteAllText(SavedFile, before);
        Assert.Equal(["one"], World.State<Diary>().Pages);
    }

    [Fact]
    public void Players_are_told_once_that_nothing_can_be_saved_and_once_that_it_works_again()
    {
        // Notes may arrive from another thread while the test waits, hence the concurrent queue.
        var noted = new ConcurrentQueue<string>();
        Options = Options with { DataIsThrownAway = false, Noted = noted.Enqueue };
        // No state can be written down where a folder has its name, as on a disk that is full.
        var inTheWay = Directory.CreateDirectory(Unfinished(1));
        void Give(int times)
        {
            for (var time = 0; time < times; time++) World.Try(Ann, "give Verida 7");
        }
        // Waits in real time, as the realm's own clock stands still here. One note too many also
        // fails, since the count must match exactly.
        void Await(int notes) => Assert.True(SpinWait.SpinUntil(() => noted.Count == notes, TimeSpan.FromSeconds(30)));

        Assert.NotNull(Ann);
        Await(1);
        // More changes and a short wait give further failed saves the chance to repeat the
        // warning, which they must not.
        Give(3);
        Thread.Sleep(100);
        // In the chat, and above whatever may lie over that.
        Assert.Equal(2, Lines(Ann).Count(static line => line.Contains("NOTHING IS BEING SAVED")));
        // Ben is first asked for here, after the failure was noted, and must still be told.
        Assert.Equal(2, Lines(Ben).Count(static line => line.Contains("NOTHING IS BEING SAVED")));

        inTheWay.Delete();
        Await(2);
        Give(3);
        Assert.Single(Lines(Ann), static line => line.Contains("is being saved again"));
        Assert.Equal(2, noted.Count);
        Close();
        // Six gifts of 7, including the three made while nothing could be written.
        Assert.Equal(42, Ledger.Count(Ann, "Verida"));
    }

    [Fact]
    public void A_character_that_cannot_be_saved_is_not_made()
    {
        Options = Options with { DataIsThrownAway = false, Noted = static _ => { } };
        var inTheWay = Directory.CreateDirectory(Unfinished(1));
        Assert.Contains("disk", Forge());
        Assert.Null(World.Accounts.FindCharacter("Vinata"));
        inTheWay.Delete();
        // Null means success. The same wishes work once the way is clear, so the failed attempt
        // has not kept the name.
        Assert.Null(Forge());
        Close();
        Assert.NotNull(World.Accounts.FindCharacter("Vinata"));

        string? Forge() => World.Do(world => world.Get<Welcome>().Forge(Ann.Account, NewcomerTests.Wishes, out _));
    }

    [Fact]
    public void A_saved_state_that_is_out_of_reach_ends_the_start_and_stays_as_it_is()
    {
        // Whoever is root may read every file, but nobody a folder.
        Directory.CreateDirectory(SavedFile);
        Assert.Contains($"\"{SavedFile}\" cannot be read", Assert.Throws<IOException>(() => Realm).Message);
        // Nothing was set aside or created: out of reach is not treated as damaged.
        Assert.Equal([SavedFile], Directory.GetDirectories(Options.DataFolder));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(700)]
    public void A_damaged_key_is_set_aside_and_made_anew(int bytesLeft)
    {
        Write("precious");
        Close();
        var key = Path.Combine(Options.DataFolder, "realm.key");
        // Leaves either an empty file or a beginning; the whole key must be longer than 700
        // characters for the second case to damage it.
        File.WriteAllText(key, File.ReadAllText(key)[..bytesLeft]);
        List<string> noted = [];
        Options = Options with { Noted = noted.Add };
        // The loss of the key must not cost the state.
        Assert.Equal(["precious"], World.State<Diary>().Pages);
        Close();
        Assert.Contains("realm.unreadable-1.key", Assert.Single(noted));
        Assert.NotNull(Realm);
        // Opening again adds no second note, so the new key can be read.
        Assert.Single(noted);
    }

    [Fact]
    public void Two_realms_never_share_a_folder()
    {
        // Opens the realm and leaves it open, so the next one meets a folder in use.
        Write("first");
        Assert.Contains("is open already", Assert.Throws<IOException>(() => new PracticeRealm(Options)).Message);
    }

    [Fact]
    public async Task A_realm_that_is_killed_starts_again_from_a_whole_and_recent_state()
    {
        // Reads the purse entry "13" from the file, or 0 while there is no file or entry. A
        // half-written file would make the parser throw and fail the test.
        long Saved() => !File.Exists(SavedFile) ? 0 : JsonNode.Parse(File.ReadAllText(SavedFile))!["accounts"]!.AsArray()
            .Single(account => (string?)account!["name"] == "(Ana)")!["characters"]![0]!["belongings"]!["purse"]?["13"]?.GetValue<long>() ?? 0;
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Realm"), ["--data", Options.DataFolder])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        };
        long given = 0, first = 0, last = 0;
        using (var process = Process.Start(start)!)
        {
            using var patience = new CancellationTokenSource(TimeSpan.FromMinutes(1));
            try
            {
                // Whenever it is read, the file is whole; and it follows while the realm is busy.
                while (first == 0 || last == first)
                {
                    await process.StandardInput.WriteLineAsync("try Ana give Freebie Coin 7");
                    given += 7;
                    await Task.Delay(5, patience.Token);
                    last = Saved();
                    // Keeps the first amount seen. The loop ends only when a later save shows
                    // another, so at least two saves happened under load.
                    if (first == 0) first = last;
                }
            }
            finally
            {
                // Gives the realm no chance to save on its way out. Waiting for the exit matters,
                // because the same folder is opened next.
                process.Kill();
                await process.WaitForExitAsync();
            }
        }
        var ana = Realm.Accounts.FindCharacter("Ana")!;
        // Lines sent last may be lost, but nothing already seen in the file: with 21 read and 35
        // sent, anything between is right.
        Assert.InRange(Ledger.Count(ana, "Freebie Coin"), last, given);
        Assert.True(World.Do(world => world.NextId()) > ana.Id + 1000, "Ids that were given out after the last save could come again.");
    }
}
