/*
 * Gives living entities their health and players their inventory, bed position and food values,
 * from which it works out whether a player can eat.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;

namespace Tessaly.Creatures
{
    public abstract partial class Entity
    {
        public virtual void DamageEntity(int damage, Entity? source) => throw new NotImplementedException();
    }

    public abstract class LivingEntity : Entity
    {
        public int Health { get; set; }

        public virtual bool IsChild => false;
    }
}

namespace Tessaly.Gameplay
{
    public abstract class PlayerEntity : LivingEntity
    {
        public const short MaxFoodLevel = 20;

        /// <summary>
        /// Has to be set before a hungry player is asked for ReadyToEat, which reads it.
        /// </summary>
        public InventoryPlayer Inventory { get; set; } = null!;

        public Vector3i SpawnBedPosition { get; set; } = new(-1, -1, -1);

        public short FoodLevel { get; set; } = 20;

        public float FoodSaturationLevel { get; set; }

        public float FoodExhaustionLevel { get; set; }

        /// <summary>
        /// A level of 19 is hungry; 20, the starting value, or more is not.
        /// </summary>
        public bool IsHungry => FoodLevel < MaxFoodLevel;

        /// <summary>
        /// Hunger is tested first, so a full player's inventory is not touched; an empty hand gives
        /// false.
        /// </summary>
        public bool ReadyToEat => IsHungry && Inventory.CurrentItem?.Item is ItemFood;

        public void AddPotionEffect(PotionEffect effect) => throw new NotImplementedException();

        public void CurePotionEffects(ItemStack curativeItem) => throw new NotImplementedException();

        public void DoNotifyAddPotionEffect(Potion potion) => throw new NotImplementedException();
    }
}
