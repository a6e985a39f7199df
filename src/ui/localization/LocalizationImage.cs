namespace Zephra;

/// <summary>
/// Shows the sprite that the player's language has for a key, for pictures with words in them. The key is the first sprite's name.
/// </summary>
public sealed class LocalizationImage(string? spriteKey = null) : LocalizedComponent
{
    protected override void Reload()
    {
        if (Get<Picture>() is not { } picture) return;
        spriteKey ??= picture.Name;
        if (spriteKey != null && LocalizationHelper.GetSprite(spriteKey) is { } sprite) picture.Sprite = sprite;
    }
}
