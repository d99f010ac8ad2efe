/*
 * Creatures take their health, movement and tick from LivingEntity.
 */
namespace Tessaly.Creatures;

public abstract class Mob : LivingEntity;
