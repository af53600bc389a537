/*
 * Gives made-up answers of the redeem service to RedeemOutcome and checks whether the code counts
 * as accepted and how the sentence for the player begins.
 */
using System.Text;
using Qel;

namespace Tests.Menu;

public class RedeemOutcomeTests
{
    /// <summary>
    /// Acceptance needs both ok in a readable body and a status of the 200s: 201 passes, 300 does
    /// not. A known reason is found despite capitals or a trailing space and outranks status 500,
    /// whereas 401 outranks even ok and its message. Status 0 stands for no answer.
    /// </summary>
    [Theory]
    [InlineData(201, """{"ok":true}""", true, "Code redeemed.")]
    [InlineData(200, """{"ok":true,"message":"Enjoy!"}""", true, "Enjoy!")]
    [InlineData(300, """{"ok":true}""", false, "That code could not be redeemed.")]
    [InlineData(200, """{"ok":false,"reason":"EXPIRED "}""", false, "This code has expired.")]
    [InlineData(500, """{"reason":"used","message":null}""", false, "You have already redeemed")]
    [InlineData(401, """{"ok":true,"message":"Enjoy!"}""", false, "Redeem is not enabled")]
    [InlineData(404, "", false, "That code is not recognised.")]
    [InlineData(200, "<html>ok</html>", false, "That code could not be redeemed.")]
    [InlineData(200, "null", false, "That code could not be redeemed.")]
    [InlineData(502, """{"reason":"gateway"}""", false, "The server could not process")]
    [InlineData(0, "", false, "Could not reach the server.")]
    public void Every_answer_becomes_one_sentence(int status, string body, bool isAccepted, string begins)
    {
        var outcome = RedeemOutcome.Of(new(status, Encoding.UTF8.GetBytes(body), ""));
        Assert.Equal(isAccepted, outcome.IsAccepted);
        Assert.StartsWith(begins, outcome.Sentence);
    }
}
