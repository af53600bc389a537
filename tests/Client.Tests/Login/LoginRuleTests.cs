/*
 * Checks the rules behind the login screens as tables of input and result: build numbers, account
 * faults, progress texts, shouted messages, queue estimates and camera angles. All but the stamp
 * test call the rules directly, without a game. A null in a table means that nothing is to be
 * reported or changed.
 */
using Qel;
using Selvane;

namespace Tests.Logins;

public class LoginRuleTests
{
    /// <summary>
    /// The number is major x 10000 + minor x 100 + patch, so 1.2.3 gives 10203. Missing parts count
    /// as 0 and a fourth is ignored. A lone 7 is a major version, whereas 2024 is taken as the
    /// build itself; too large a number ends at 999999.
    /// </summary>
    [Theory]
    [InlineData("1.2.3", 10203), InlineData("v1.2.3-beta", 10203), InlineData("1.2.3.4", 10203), InlineData("1.2", 10200), InlineData(".5", 500)]
    [InlineData("7", 70000), InlineData("2024", 2024), InlineData("abc", 0), InlineData("", 0), InlineData("99999999999", 999999)]
    public void A_version_has_a_build_number(string version, int build) => Assert.Equal(build, SelvaneVersionChecker.BuildNumber(version));

    /// <summary>
    /// The bracketed number fills the patch place when the version has just two parts: 1.2 with (7)
    /// gives 10207. A stamp of 100 would spill into the minor's digits and is ignored, as are
    /// brackets in the wrong order.
    /// </summary>
    [Theory]
    [InlineData("1.2", "build (7)", 10207), InlineData("1.2.3", "(7)", 10203), InlineData("1.2", "(100)", 10200), InlineData("1.2", "7)(", 10200)]
    public void The_stamp_stands_in_for_a_missing_third_part(string version, string stamp, int build) => Play(async game =>
    {
        Resources.Add("UI/QelBuildStamp", stamp);
        await game.Frames();
        Assert.Equal(build, SelvaneVersionChecker.ClientBuild);
    }, new() { Screen = ScreenKind.None, Version = version, Assemblies = [typeof(Client).Assembly] });

    /// <summary>
    /// The last two columns hold words from the fault named by each rule set. For "se*" the two
    /// disagree, as one names the forbidden character first and the other the length. An empty
    /// repeated address is a fault for the first set alone.
    /// </summary>
    [Theory]
    [InlineData("Ann", "secret", "secret", "a@b.io", "a@b.io", "at least 4", "4-20")]
    [InlineData("An_na", "secret", "secret", "a@b.io", "a@b.io", "only contain", "4-20")]
    [InlineData("Anna", "se*", "se*", "a@b.io", "a@b.io", "cannot contain", "at least 6")]
    [InlineData("Anna", "sec ret", "sec ret", "a@b.io", "a@b.io", "cannot contain", "cannot contain")]
    [InlineData("Anna", "secret", "secret ", "a@b.io", "a@b.io", "must match", "Passwords do not match")]
    [InlineData("Anna", "secret", "secret", "a@b.c", "a@b.c", "valid email", "valid email")]
    [InlineData("Anna", "secret", "secret", "a@b.museum", "a@b.museum", "valid email", "valid email")]
    [InlineData("Anna", "secret", "secret", "a@b.io", "c@b.io", "addresses must match", "addresses do not match")]
    [InlineData("Anna", "secret", "secret", "a@b.io", "", "addresses must match", null)]
    [InlineData("Anna", "secret", "secret", "a.n-n@b.co.uk", "a.n-n@b.co.uk", null, null)]
    public void The_first_fault_of_a_new_account_is_named(
        string name, string password, string again, string email, string emailAgain, string? atTheMaster, string? atTheSite)
    {
        // A null demands that there be no fault at all; otherwise a missing fault fails as well,
        // since null is not true.
        static void Names(string? words, string? fault) => Assert.True(words is null ? fault is null : fault?.Contains(words) is true, fault);
        var typed = new NewAccount(name, password, again, email, emailAgain);
        Names(atTheMaster, AccountRules.RegistrationFault(typed));
        Names(atTheSite, AccountRules.WebRegistrationFault(typed));
    }

    /// <summary>
    /// The start of a text is not enough: "Checking" is progress, but "Checking failed" is a
    /// refusal and gives null. Trailing dots become a single ellipsis, and one is added where there
    /// are none.
    /// </summary>
    [Theory]
    [InlineData("", "WORKING…"), InlineData("Logging In ...", "LOGGING IN…"), InlineData("Checking", "CHECKING…")]
    [InlineData("Could not connect to Authentication Server", null), InlineData("Checking failed", null)]
    public void Progress_is_told_from_refusals(string status, string? shown) =>
        Assert.Equal(shown, QelLoginUI.IsLoginStatusChatter(status) ? QelLoginUI.BeautifyStatus(status) : null);

    /// <summary>
    /// A text with small letters in it is left alone, and so is SERVER DOWN, so capitals by
    /// themselves do not make a text shouted.
    /// </summary>
    [Theory]
    [InlineData("ACCOUNT CREATED. WELCOME!", "Account created. Welcome!"), InlineData("WAIT A LITTLE. 5 MINUTES", "Wait a little. 5 minutes")]
    [InlineData("SERVER DOWN", "SERVER DOWN"), InlineData("INVALID PASSWORD for Ann", "INVALID PASSWORD for Ann")]
    public void Shouting_is_calmed(string sent, string shown) =>
        Assert.Equal(shown, QelDialogUI.LooksShouted(sent) ? QelDialogUI.SentenceCase(sent) : sent);

    /// <summary>
    /// From 10 to 8 in 20 s leaves 80 s for the other 8, told as 2 minutes; the share is 2 of 10.
    /// No progress or a place further back gives no estimate and a share of 0, and -1 stands for an
    /// unknown place.
    /// </summary>
    [Theory]
    [InlineData(new[] { 10 }, "ESTIMATING…", "10 TRAVELERS", 1, 0)]
    [InlineData(new[] { 10, 10 }, "ESTIMATING…", "10 TRAVELERS", 1, 0)]
    [InlineData(new[] { 10, 8 }, "ABOUT 2 MIN", "8 TRAVELERS", 1, 0.2)]
    [InlineData(new[] { 10, 1 }, "UNDER A MINUTE", "1 TRAVELER", 2, 0.9)]
    [InlineData(new[] { 10, 0 }, "ENTERING NOW", "NONE", 3, 1)]
    [InlineData(new[] { 10, 20 }, "ESTIMATING…", "20 TRAVELERS", 1, 0)]
    [InlineData(new[] { -1 }, "ESTIMATING…", "—", 3, 0)]
    public void The_wait_follows_from_places_twenty_seconds_apart(int[] places, string eta, string ahead, int step, double share)
    {
        var estimate = new QueueEstimate();
        // Index supplies the running number, so the places are noted at 0 s, 20 s and so on.
        foreach (var (n, place) in places.Index()) estimate.Note(place, 20 * n);
        Assert.Equal(places[^1] < 0 ? "—" : $"{places[^1]}", estimate.Position);
        Assert.Equal((eta, ahead, step, share), (estimate.Eta, estimate.Ahead, estimate.Step, Math.Round(estimate.Share, 3)));
    }

    /// <summary>
    /// The angles fit 30 degrees at 16:9: for 4:3, tan 15° x (16/9) / (4/3) = 0.357, which is 39.3
    /// degrees in full. HorizontalOnNarrow leaves wider screens at 30, AlwaysHorizontal narrows
    /// them to 23.1, and an extreme aspect stops at 80.
    /// </summary>
    [Theory]
    [InlineData(QelCameraAspectFit.FitMode.HorizontalOnNarrow, 4f / 3, 39.3), InlineData(QelCameraAspectFit.FitMode.HorizontalOnNarrow, 21f / 9, 30)]
    [InlineData(QelCameraAspectFit.FitMode.AlwaysHorizontal, 21f / 9, 23.1), InlineData(QelCameraAspectFit.FitMode.AlwaysHorizontal, 0.2f, 80)]
    public void A_camera_keeps_the_width_of_its_view(QelCameraAspectFit.FitMode mode, float aspect, double degrees) =>
        Assert.Equal(degrees, new QelCameraAspectFit { mode = mode }.FieldOfViewFor(aspect), 1);
}
