namespace Tessaly.Creatures;

/// <summary>Carries a task's wish to jump to the movement of the same tick, and no further.</summary>
public sealed class JumpEntityHelper(LivingEntity entity)
{
    private bool _isJumping;

    public void SetJumping() => _isJumping = true;

    public void DoJump()
    {
        entity.IsJumping = _isJumping;
        _isJumping = false;
    }
}
