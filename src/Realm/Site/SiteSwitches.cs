using System.Net;

namespace Realm;

/// <summary>How the web site can be made to behave badly, at any time, by a test or by hand.</summary>
public sealed class SiteSwitches
{
    /// <summary>How long every answer is held back.</summary>
    public TimeSpan Delay { get; set; }

    /// <summary>When set, the answer to everything; no feature is asked.</summary>
    public HttpStatusCode? FailsWith { get; set; }

    /// <summary>Requests are carried out, and their answers make no sense.</summary>
    public bool Garbled { get; set; }
}
