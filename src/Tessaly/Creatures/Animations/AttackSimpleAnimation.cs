namespace Tessaly.Creatures;

/// <summary>One blow or bite.</summary>
public sealed class AttackSimpleAnimation() : SimpleIdleAnimation("Attack");
