namespace Zephra;

/// <summary>
/// Shows the sprite that belongs to a key in the player's language, for pictures with words in them. By default, the key is the name of the
/// picture's first sprite.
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
