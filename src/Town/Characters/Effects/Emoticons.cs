namespace Wuvi.Characters.Effects;

public enum Emoji { Happy, Sad, Yakk, Love, Sleeping, Yummy, Hi }

/// <summary>Lets the symbol of a feeling rise beside the head.</summary>
public sealed class Emoticons : Component, IShowsSprites
{
    static readonly Vector2 BesideHead = new(-0.95f, 1.3f);

    /// <summary>One symbol for each <see cref="Emoji"/>, in its order.</summary>
    public Sprite[] emojiData = [];

    /// <summary>What lets them rise.</summary>
    [Own] public Particles particleSystem = null!;

    public IEnumerable<Sprite> Sprites => emojiData;

    /// <summary>The one that is in the air.</summary>
    public Emoji? Shown => particleSystem.Count > 0 ? (Emoji)Array.IndexOf(emojiData, particleSystem.sprite) : null;

    public void ShowEmotions(Emoji emoji)
    {
        if (Shown == emoji) return;
        particleSystem.Clear();
        particleSystem.sprite = emojiData[(int)emoji];
        particleSystem.Emit(Get<CharacterBehaviour>()!.Rig["head"].Node.ToWorld(new(BesideHead, 0)).AsVector2());
    }
}
