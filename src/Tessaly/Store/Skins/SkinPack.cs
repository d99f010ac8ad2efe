using Tessaly.Texts;

namespace Tessaly.Store;

/// <summary>Skins that share one sheet and can be bought together.</summary>
public sealed class SkinPack(string id)
{
    private readonly Account _account = Account.Instance;
    private bool _isUnlocked;

    /// <summary>Also the id of the pack's store item and the name of its icon. Players never read it.</summary>
    public string Id => id;

    public string Name => Language.Get("SKIN_PACK_" + id.ToUpperInvariant());

    /// <summary>Shows the whole sheet. Everybody shares it: <see cref="SkinHelper.GetMaterial"/> makes one to wear.</summary>
    public Material Material => PlayerMaterialsLibrary.Get(id);

    public List<Skin> Skins { get; set; } = [];

    /// <summary>True when there is nothing left to buy in the pack.</summary>
    public bool IsUnlocked
    {
        get
        {
            Update();
            return _isUnlocked;
        }
    }

    private bool IsFree => id == SkinPackSet.DefaultSkinPackId;

    public SkinPack Init(IEnumerable<Skin> skins)
    {
        foreach (Skin skin in skins.Where(skin => skin.IsAvailable))
        {
            skin.IsUnlocked |= IsFree || _account.IsItemAlreadyBought(skin.Id);
            Skins.Add(skin);
        }
        return this;
    }

    /// <summary>Unlocks the skins that the wallet owns by now.</summary>
    public void Update()
    {
        int unlocked = 0, offered = 0;
        foreach (Skin skin in Skins)
        {
            if (!IsFree && StoreManager.Instance.GetItem(skin.Id) == null)
                continue;
            if (skin.IsAvailable)
                offered++;
            if (IsFree || _account.IsItemAlreadyBought(skin.Id))
            {
                skin.IsUnlocked = true;
                unlocked++;
            }
        }
        _isUnlocked = unlocked == offered;
    }

    /// <summary>The pack was bought. The wallet records its skins, never the pack.</summary>
    public void OnUnlockSkinPack()
    {
        foreach (Skin skin in Skins.Where(skin => skin.IsAvailable))
        {
            _account.AddPurchase(skin.Id);
            skin.IsUnlocked = true;
        }
    }

    /// <summary>Returns -1 for a skin of another pack.</summary>
    public int GetSkinIndx(string skinId) => Skins.Find(skin => skin.Id == skinId)?.Index ?? -1;
}
