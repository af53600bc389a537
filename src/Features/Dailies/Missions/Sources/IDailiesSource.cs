namespace Qel;

/// <summary>All that a view of the dailies reads and asks for. Answers come in any order, and also unasked.</summary>
public interface IDailiesSource
{
    /// <summary>The player stands in the world, so that requests can be served.</summary>
    bool WorldReady { get; }
    string PlayerName { get; }
    /// <summary>0 without a player.</summary>
    int Level { get; }

    event Action<DailiesSnapshot>? OnSnapshot;
    event Action<DailiesResult>? OnResult;
    event Action<SpinResult>? OnSpinResult;
    event Action<List<CalendarSlot>>? OnCalendarSlots;
    event Action<List<SpinPrize>>? OnSpinPrizes;

    /// <summary>Answers are heard between this and <see cref="Detach"/>. Calling either twice does no harm.</summary>
    void Attach();
    void Detach();

    void RequestSnapshot();
    void ClaimMission(int slot);
    void Reroll(int slot);
    void ClaimChest(int tier);
    void ClaimCalendar();
    void RequestCalendarSlots();
    void Spin(bool paid);
    void RequestSpinPrizes();

    string CurrencyName(int id);
    /// <summary>Null while there is no real one.</summary>
    Picture? CurrencyIcon(int id);
    string ItemName(int id);
    /// <inheritdoc cref="CurrencyIcon"/>
    Picture? ItemIcon(int id);
    long Wallet(int currencyId);
    int ItemCount(int itemId);
}
