/*
 * Sells pickaxes during a battle, for an advertisement or for currency, and counts them in
 * m_curPayPickaxe. That count alone decides the next price, and ShowPayPickaxe must run whenever
 * it or the board changes. A click sends message 1063 through m_pickaxe, at once for currency or
 * after the advertisement, and GrantPickaxe puts the item into the hand when the answer comes.
 */
using MessageStruct;

namespace Game;

// Pickaxes that the player buys while he fights, a few in each battle. The server knows their prices and the player's purse.
public sealed partial class UiGameMain
{
    /// <summary>A price that stands for an advertisement.</summary>
    private const int ByAd = -1;

    private const int m_payPickaxeMax = 3;

    // What message 1063 calls the two ways to pay.
    private const int PaidByAd = 1;
    private const int PaidByCurrency = 2;

    [Authored] private SceneObject m_btnPayPickaxe;
    [Authored] private SceneObject m_payPickaxeAd;
    [Authored] private SceneObject m_payPickaxeCost;
    [Authored] private Label m_txtPayPickaxe;
    [Authored] private Label m_payPickaxeCount;
    [Authored] private SceneObject m_payPickaxeSold;

    private BattlePurchase<S_To_C_1063> m_pickaxe = new();
    private int m_curPayPickaxe;

    /// <summary>
    /// Prices stand in consecutive rows: the first purchase reads FirstPickaxeCost, the third
    /// FirstPickaxeCost + 2. After three it is null, which means sold out; a missing row gives null
    /// as well.
    /// </summary>
    private int? PayPickaxePrice =>
        m_curPayPickaxe < m_payPickaxeMax ? CsvConfigManager.GetConfig<CsvFunc>((int)GameFuncId.FirstPickaxeCost + m_curPayPickaxe)?.Value : null;

    private void InitPayPickaxe()
    {
        m_pickaxe = new BattlePurchase<S_To_C_1063>();
        m_curPayPickaxe = 0;
        ShowPayPickaxe();
    }

    /// <summary>
    /// A tower that is being destroyed no longer counts, so the button can go as the last one
    /// falls.
    /// </summary>
    private static bool IsAnythingToDig() => TowerManager.Instance.GetAllTower().Exists(
        static tower => !tower.IsDestroying && !tower.m_towerType.IsPlayers());

    /// <summary>Nobody shall buy one where there is nothing to dig.</summary>
    private void ShowPayPickaxe()
    {
        m_btnPayPickaxe.SetActive(PayPickaxePrice != null && IsAnythingToDig());
        m_payPickaxeSold.SetActive(PayPickaxePrice == null);
        m_payPickaxeAd.SetActive(PayPickaxePrice == ByAd);
        m_payPickaxeCost.SetActive(PayPickaxePrice != ByAd);
        // A null price gives an empty text here and does not throw, because ToString is called on
        // the nullable itself.
        m_txtPayPickaxe.Text = PayPickaxePrice.ToString()!;
        m_payPickaxeCount.Text = $"{m_payPickaxeMax - m_curPayPickaxe}/{m_payPickaxeMax}";
    }

    private void OnClickPayPickaxe()
    {
        // A second tap while the server has yet to answer must not buy twice.
        if (m_pickaxe.IsOnItsWay)
        {
            return;
        }
        if (PayPickaxePrice == ByAd)
        {
            WatchAd(AdManager.Placement_PayPickaxe, () => SendMsg1063(PaidByAd, _ => GrantPickaxe()));
        }
        else if (PayPickaxePrice != null)
        {
            SendMsg1063(PaidByCurrency, reply =>
            {
                if (reply.ret == 1)
                {
                    GrantPickaxe();
                }
                else
                {
                    UiToast.ShowRefusal(reply.ret, reply.info, CommonTextKeys.NotEnough);
                }
            });
        }
    }

    private void SendMsg1063(int way, Action<S_To_C_1063> answered) => m_pickaxe.Send(new C_To_S_1063 { cat = way }, answered, lost: () =>
    {
        // The player has already watched the advertisement, so it is noted as owed even when the
        // screen is gone. Only the message needs a living screen.
        if (way == PaidByAd)
        {
            AdManager.Instance.Owe(AdManager.Placement_PayPickaxe);
        }
        // The battle may be over by then.
        if (IsValid())
        {
            UiToast.ShowText(CommonTextKeys.GeneralError);
        }
    });

    private void GrantPickaxe()
    {
        GameManager.Instance.Hand.AddActiveItem(ActiveItemID.Pickaxe, [], isPaid: true);
        // Must be raised before the refresh, which reads the next price and the count left from
        // it: after the first purchase the label says 2/3.
        m_curPayPickaxe++;
        ShowPayPickaxe();
    }
}
