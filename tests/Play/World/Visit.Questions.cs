namespace Tests;

public sealed partial class Visit
{
    /// <summary>Says yes to the question on the overlay, once it has been there long enough to be read.</summary>
    public Task Agree() => Decide("ov_cnf_yes");

    public Task Decline() => Decide("ov_cnf_no");

    async Task Decide(string button)
    {
        await Game.Seconds(0.5);
        await Game.Click(Above(button));
        await Answered();
    }
}
