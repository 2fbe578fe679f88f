/*
 * Shows the hero's worn equipment, towers and statue, and switches between saved sets. Init wraps
 * each cell in a Place, which reports taps through Inventory_Ui_Click and remembers what it showed
 * last, so it must run before the setters. SetEquipents, SetTower and SetStatue fill the cells and
 * finish with Place.Note, which decides whether the change deserves a pulse. A tap on a set button
 * only asks LoadoutManager to switch; the button is marked when the reply reports success.
 */
using System.Numerics;
using MessageStruct;

namespace Game;

/// <summary>The hero with everything he wears and uses, and the choice between the saved sets of it.</summary>
public sealed class UiEquipment : Component
{
    [Authored] private Label m_roleName;
    [Authored] private Image m_role;

    /// <summary>In the order of their places; so are the towers.</summary>
    [Authored] private ComItem[] m_equipments = [];

    [Authored] private ComItem[] m_towers = [];
    [Authored] private ComItem m_statue;
    [Authored] private SceneObject[] m_equipmentLoadoutButtonObjects = [];

    private LoadoutButton[] m_equipmentLoadoutButtons = [];
    private Place[] m_equipmentPlaces = [];
    private Place[] m_towerPlaces = [];
    private Place m_statuePlace;

    public void Init()
    {
        m_equipmentPlaces = [.. m_equipments.Select(static cell => new Place(cell, InventoryClick.WornEquipment))];
        m_towerPlaces = [.. m_towers.Select(static cell => new Place(cell, InventoryClick.TowerInUse))];
        m_statuePlace = new Place(m_statue, InventoryClick.PlacedStatue);
        // Buttons beyond the largest number of sets are hidden here and left out by Take below, so
        // an index means the same button in both arrays.
        for (var i = LoadoutManager.MaxLoadoutCount; i < m_equipmentLoadoutButtonObjects.Length; i++)
        {
            m_equipmentLoadoutButtonObjects[i].SetActive(false);
        }
        m_equipmentLoadoutButtons =
            [.. m_equipmentLoadoutButtonObjects.Take(LoadoutManager.MaxLoadoutCount).Select(static button => new LoadoutButton(button))];
        for (var i = 0; i < m_equipmentLoadoutButtons.Length; i++)
        {
            // Each callback needs its own copy. A captured i would be shared by all of them and
            // equal the array length once the loop is over.
            var index = i;
            ButtonEvent.Get(m_equipmentLoadoutButtonObjects[i]).OnClick(() => OnClickEquipmentLoadout(index));
        }
        SetEquipmentLoadoutSlotId(LoadoutManager.Instance.GetActiveLoadoutSlotId());
    }

    /// <param name="playChangeAnimation">Lets the places pulse whose content has changed.</param>
    public void SetEquipents(InventoryItem[] items, bool playChangeAnimation)
    {
        // Runs over the places and not the items: a place past the end of the array gets a default
        // item with id 0 and is shown empty.
        for (var i = 0; i < m_equipmentPlaces.Length; i++)
        {
            var item = items.ElementAtOrDefault(i);
            // An empty place has rarity 0, which is raised to 1 before it reaches the cell.
            m_equipmentPlaces[i].Cell.ShowPiece(item.ItemID, Math.Max(1, item.rarity), LevelText(item.ItemID, item.level));
            // Compared by the server's id, so another piece with the same ItemID still counts as a
            // change.
            m_equipmentPlaces[i].Note(item.msgItemID, playChangeAnimation);
        }
    }

    public void SetTower(InventoryItem[] items, bool playChangeAnimation)
    {
        for (var i = 0; i < m_towerPlaces.Length; i++)
        {
            var item = items.ElementAtOrDefault(i);
            var cell = m_towerPlaces[i].Cell;
            cell.Init(item.ItemID);
            if (!item.Empty)
            {
                cell.SetText(ComItem.GetLevelText(item.level));
                cell.SetRarityType(AssetBundleManager.Instance.GetItemTowerRaritySprite(item.rarity));
            }
            // Compared by item id, so a tower that merely gained a level does not pulse.
            m_towerPlaces[i].Note(item.ItemID, playChangeAnimation);
        }
    }

    public void SetStatue(Statue statue, bool playChangeAnimation)
    {
        m_statue.ShowPiece(statue.tid, Math.Max(1, statue.rarity), LevelText(statue.tid, statue.level));
        // A tid of 0 means that no statue is placed, so there is no statue id to tie a red point
        // to.
        if (statue.tid == 0)
        {
            m_statue.ClearRedPoint();
        }
        else
        {
            m_statue.SetRedPoint(RedPointType.Inventory_Statue_IsNew, [statue.id]);
        }
        m_statuePlace.Note(statue.id, playChangeAnimation);
    }

    public void SetRoleInfo(int heroId)
    {
        // Without a picture for this hero the former one stays, whereas a missing config row
        // empties the name.
        if (AssetBundleManager.Instance.GetArmedRoleSprite(heroId) is { } picture)
        {
            m_role.Sprite = picture;
        }
        m_roleName.Text = CsvConfigManager.GetConfig<CsvHero>(heroId)?.Name_L ?? "";
    }

    /// <param name="slotId">Counts from 1.</param>
    public void SetEquipmentLoadoutSlotId(int slotId)
    {
        // Slot 1 marks button 0. Numbers outside the range are clamped: with three buttons, slot 7
        // marks the third. The inner Max keeps the upper bound at 1 when there are no buttons,
        // because Clamp throws if it lies below the lower one.
        var chosen = Math.Clamp(slotId, 1, Math.Max(1, m_equipmentLoadoutButtons.Length)) - 1;
        for (var i = 0; i < m_equipmentLoadoutButtons.Length; i++)
        {
            m_equipmentLoadoutButtons[i].SetSelected(i == chosen);
        }
    }

    protected override void Disabled()
    {
        // The cast gives the collection expression a type, which foreach cannot infer. The
        // statue's place is null until Init has run, and the null check below lets the panel be
        // hidden before that.
        foreach (var place in (Place[])[.. m_equipmentPlaces, .. m_towerPlaces, m_statuePlace])
        {
            place?.Rest();
        }
    }

    private static string LevelText(int itemId, int level) => itemId == 0 ? "" : ComItem.GetLevelText(level);

    /// <summary>What the places hold then comes with the events of the inventory.</summary>
    private void OnClickEquipmentLoadout(int index) => LoadoutManager.Instance.SwitchLoadout(index + 1, reply =>
    {
        // Marks the slot that the server names as active, which need not be the one tapped. On any
        // other result the marking stays as it was.
        if (reply.ret == 1)
        {
            SetEquipmentLoadoutSlotId(reply.active_slot);
        }
        UiToast.ShowTrouble(reply.ret, reply.err);
    });

    /// <summary>The button of one saved set.</summary>
    private sealed class LoadoutButton(SceneObject button)
    {
        /// <summary>
        /// Both children are looked up once by name. A missing one is logged and stays null, and
        /// SetSelected then passes over it.
        /// </summary>
        private readonly SceneObject? m_on = FindChild(button, "on");
        private readonly SceneObject? m_off = FindChild(button, "off");

        public void SetSelected(bool selected)
        {
            m_on?.SetActive(selected);
            m_off?.SetActive(!selected);
        }

        private static SceneObject? FindChild(SceneObject button, string name)
        {
            if (button.Find(name) is { } child)
            {
                return child;
            }
            ZyLog.LogWarning(LogModule.Sys, $"Loadout button is missing child '{name}'.");
            return null;
        }
    }

    /// <summary>One place on the panel. It pulses and flashes when something else comes into it.</summary>
    private sealed class Place
    {
        /// <summary>
        /// As long as a full cycle of the pulse, 2 × 0.12 seconds; change both together to keep
        /// them in step.
        /// </summary>
        private const float FlashSeconds = 0.24f;

        private readonly ScaleLoopTweenAnimation m_pulse;

        /// <summary>What it shows: a piece by the server's id, a tower by its item; -1 before the first time.</summary>
        private int m_identity = -1;

        public Place(ComItem cell, int click)
        {
            Cell = cell;
            cell.SetClickCallback(id => EventManager.sendEvent(EventName.Inventory_Ui_Click, click, id));
            m_pulse = cell.Object.GetOrAdd<ScaleLoopTweenAnimation>();
            m_pulse.AutoPlay = false;
            // The component may already have been on the object, so it is stopped before its
            // settings change.
            m_pulse.StopAnimation();
            m_pulse.IgnoreTimeScale = true;
            m_pulse.StartScaleMultiplier = Vector2.One;
            m_pulse.ScaleMultiplier = new Vector2(1.12f);
            m_pulse.HalfCycleDuration = 0.12f;
            m_pulse.Ease = Ease.InOutSine;
            m_pulse.LoopCount = 2;
            m_pulse.RefreshInitialState();
        }

        public ComItem Cell { get; }

        public void Note(int identity, bool mayPlay)
        {
            // An empty place still leads to the page where something for it is.
            Cell.SetInteractable(true);
            // The first fill (-1 to 17), the emptying of a place (17 to 0) and a repeat (17 to 17)
            // stay quiet. Only 0 to 17 or 17 to 23 pulses, and only if the caller allows it.
            if (mayPlay && m_identity >= 0 && identity != 0 && identity != m_identity)
            {
                m_pulse.RestartAnimation();
                Flash();
            }
            // Noted even when no animation is allowed, so that a quiet update is what the next
            // call compares with.
            m_identity = identity;
        }

        public void Rest()
        {
            m_pulse.StopAnimation();
            // Get and not GetOrAdd, so that stopping does not put a flash on a frame that has
            // none.
            Cell.Frame?.Get<UiWhiteFlash>()?.Stop();
        }

        private void Flash()
        {
            if (Cell.Frame is { } frame)
            {
                var flash = frame.Object.GetOrAdd<UiWhiteFlash>();
                flash.Init(FlashSeconds, endVisible: true, startProgress: 0, endProgress: 1);
                flash.Play();
            }
        }
    }
}
