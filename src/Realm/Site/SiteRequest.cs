using System.Text.Json;
using System.Web;

namespace Realm;

/// <summary>A request to the web site.</summary>
public sealed class SiteRequest
{
    internal SiteRequest(string method, string address, Dictionary<string, string> headers, string body)
    {
        var pathAndQuery = address.Split('?', 2);
        Method = method;
        Path = Uri.UnescapeDataString(pathAndQuery[0]);
        Headers = headers;
        Body = body;
        var isForm = headers.GetValueOrDefault("Content-Type", "").StartsWith("application/x-www-form-urlencoded", StringComparison.Ordinal);
        var fields = HttpUtility.ParseQueryString(string.Join('&', [.. pathAndQuery[1..], isForm ? body : ""]));
        Fields = fields.AllKeys.OfType<string>().ToDictionary(static key => key, key => fields.GetValues(key)![^1]);
    }

    public string Method { get; }

    /// <summary>Without the query.</summary>
    public string Path { get; }

    /// <summary>Capitals in their names do not matter.</summary>
    public IReadOnlyDictionary<string, string> Headers { get; }

    /// <summary>Those of the query and of a posted form.</summary>
    public IReadOnlyDictionary<string, string> Fields { get; }

    public string Body { get; }

    /// <summary>A field; empty when it was not sent.</summary>
    public string this[string field] => Fields.GetValueOrDefault(field, "");

    /// <summary>The record that was posted as JSON.</summary>
    public T Read<T>()
    {
        try
        {
            return JsonSerializer.Deserialize<T>(Body, JsonSerializerOptions.Web) ?? throw new JsonException();
        }
        catch (JsonException)
        {
            throw new Refusal("The request cannot be read.");
        }
    }
}
