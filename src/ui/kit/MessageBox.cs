namespace QarthPlatform.Trovan.Kit;

/// <summary>A speech bubble with a tail that points to the speaker.</summary>
public sealed class MessageBox(Picture boxImage, Picture arrowImage) : Component
{
    public Picture ArrowImage => arrowImage;

    public void SetBoxWidth(float width) => boxImage.Owner.Width = width;
}
