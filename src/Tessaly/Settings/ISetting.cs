/*
 * Lets OptionsStorage.Init load settings of different value types from one list.
 */
namespace Tessaly.Settings;

internal interface ISetting
{
    void Load();
}
