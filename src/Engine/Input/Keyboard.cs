namespace Wuvi.Engine.Input;

/// <summary>The keys that move about in a text, or take from it.</summary>
public enum EditKey { Left, Right, Up, Down, Home, End, Backspace, Delete }

/// <summary>A component that can be typed into.</summary>
public interface ITypist
{
    void OnTyped(string text);

    void OnKey(EditKey key);
}

/// <summary>Collects what is typed, and hands it at the start of the next tick to the one component that is being written in.</summary>
public sealed class Keyboard
{
    readonly Queue<(string? Text, EditKey Key)> typed = new();

    /// <summary>The <see cref="ITypist"/> that has the keyboard; without one, typing does nothing.</summary>
    public Link<Component> Focus { get; set; }

    /// <summary>A letter, a new line ("\n") or a whole text that is pasted.</summary>
    public void Type(string text) => typed.Enqueue((text, default));

    public void Press(EditKey key) => typed.Enqueue((null, key));

    internal void Dispatch()
    {
        while (typed.TryDequeue(out var next))
        {
            if (Focus.Value is not { IsLive: true } focus || focus is not ITypist typist) continue;
            if (next.Text != null) typist.OnTyped(next.Text);
            else typist.OnKey(next.Key);
        }
    }
}
