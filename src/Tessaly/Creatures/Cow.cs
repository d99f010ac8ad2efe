/*
 * Adds no members to LivingEntity and, being abstract, can't be created itself.
 */
namespace Tessaly.Creatures;

public abstract class Cow : LivingEntity;
