/*
 * Lets callers have a setting load itself without knowing its concrete type.
 */
namespace Tessaly.Saves;

internal interface ISetting
{
    void Load();
}
