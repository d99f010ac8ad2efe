/*
 * Differs from Pet only in having its own type.
 */
namespace Tessaly.Creatures;

public sealed class Dog(MobTemplate template) : Pet(template);
