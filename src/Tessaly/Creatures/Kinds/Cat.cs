/*
 * Adds nothing to Pet but a type of its own.
 */
namespace Tessaly.Creatures;

public sealed class Cat(MobTemplate template) : Pet(template);
