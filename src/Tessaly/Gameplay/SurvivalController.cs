/*
 * A component that adds no members of its own to Component.
 */
namespace Tessaly.Gameplay;

public sealed class SurvivalController : Component;
