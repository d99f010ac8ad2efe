namespace Tessaly.Settings;

/// <summary>The texture packs, numbered as the settings store them.</summary>
public enum AtlasTypeEnum
{
    Classic = 0,
    Medieval = 1,
    Modern = 2,
    Technology = 3,
}
