using Selvane;

namespace Qel;

/// <summary>A reply on a <see cref="VerbChannel"/>. Numbers may come in any width or as text; what is missing or does not fit is 0.</summary>
public readonly struct ChannelReply(ReplyReader reply)
{
    public bool Has(string key) => reply.Has(key);
    public string S(string key) => reply.Text(key);
    public int I(string key) => reply[key].Is(out string? text) ? TextList.Int(text) : reply[key].ToInt();
    public long L(string key) => reply[key].Is(out string? text) ? TextList.Long(text) : reply[key].ToLong();
    public bool Flag(string key) => I(key) == 1;

    /// <inheritdoc cref="TextList.Rows(string, int)"/>
    public IEnumerable<TextRow> Rows(string key, int fields) => TextList.Rows(S(key), fields);
}
