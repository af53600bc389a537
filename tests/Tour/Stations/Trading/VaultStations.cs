/*
 * Puts things into Sisel's vault, searches it, fills it and sorts it, with pictures on the way.
 * Both stations arrange the bags and the vault before AtTheVault opens the window, and then work
 * it through the counter it returns.
 */
using Qel;

/// <summary>Sisel's vault.</summary>
static class VaultStations
{
    [Station]
    static async Task Things_go_into_the_vault(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("kit market", "vault", "vault");
        var vault = await visit.AtTheVault();
        await tour.Save("vault/open");

        var shells = vault.Cell("vt_baggrid", visit.BagSlotOf("Cracked Shell"));
        await visit.OpenCard(shells);
        await tour.Seconds(0.5);
        await tour.Save("vault/card");

        await visit.Choose(shells, "PUT SOME IN...");
        await tour.Seconds(0.6);
        await tour.Save("vault/amount");
        await vault.Agree();

        await vault.Click("vt_search");
        await tour.Type("iron");
        await tour.Seconds(0.3);
        await tour.Save("vault/search");

        await visit.Arrange("vault", "vault", "vault");
        await vault.Click("vt_cg_x");
        // The window was closed above; asking for the bank again is what brings it back.
        visit.Inventory.RequestBankInfo();
        await visit.Opened<QelVaultWindow>();
        ((TextField)vault["vt_search"]).Value = "";
        await tour.Seconds(0.4);
        await tour.Save("vault/full");
    }

    [Station]
    static async Task The_vault_is_sorted_and_a_patron_fills_the_second_page(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("kit market", "patron 1", "vault");
        var vault = await visit.AtTheVault();
        await tour.Click(vault["vt_sort"]);
        await tour.Seconds(0.4);
        await tour.Save("vault/sorting");
        // The picture before this shows the sorting under way, so its end is awaited by the toast.
        await vault.Says("vt_toast", "Sorted");
        await tour.Seconds(0.4);
        await tour.Save("vault/sorted");

        // Pages count from zero, so this is the second one, which patron 1 opens.
        await vault.Click("vt_page1");
        await vault.Click("vt_depall");
        await tour.Seconds(1.2);
        await tour.Save("vault/patron");
    }
}
