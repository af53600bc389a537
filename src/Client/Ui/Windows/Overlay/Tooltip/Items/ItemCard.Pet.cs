using static Qel.QelTooltip;

namespace Qel;

// The sheet of a pet, which the server tells only when it is asked.
sealed partial class ItemCard
{
    bool IsPet => item.subType.Trim().Equals("Pet", StringComparison.OrdinalIgnoreCase);
    long Oid => item.itemId?.ToLong() ?? 0;

    /// <summary>Whether the sheet of a pet that has just come belongs on this card.</summary>
    public bool TellsOfPet(long itemOid, int templateId) => IsPet && (Oid != 0 ? itemOid == Oid : templateId == item.templateId);

    QelPetState? FindPet()
    {
        if (QelPetTooltipData.TryGet(Oid, out var own)) return own;
        QelPetTooltipData.AskPeek(Oid);
        return QelPetTooltipData.TryGetByTemplate(item.templateId, out var alike) ? alike : null;
    }

    void Companion(Element section)
    {
        if (FindPet() is not { } pet)
        {
            section.Row("Bond sheet", Oid != 0 ? "SYNCING..." : "NOT YET SYNCED", Dim);
            return;
        }
        section.Row("Level", $"{pet.level} / {QelPetState.MaxLevel}");
        section.Row("State", $"{pet.lifeState}".ToUpperInvariant(), BadIf(pet.lifeState != QelPetLifeState.Alive));
        section.Row("HP", $"{pet.hp:N0} / {pet.hpMax:N0}");
        section.Gauge(pet.hp, pet.hpMax, isLow: pet.lifeState == QelPetLifeState.Dead).Mark("petfill");
        section.Row("EXP", QelPetTooltipData.ExpPercent(pet.exp, pet.expForNextLevel), Gold);
        if (pet.hungerMax > 0) section.Row("Hunger", $"{Math.Round(pet.hunger * 100.0 / pet.hungerMax)}%");
    }
}
