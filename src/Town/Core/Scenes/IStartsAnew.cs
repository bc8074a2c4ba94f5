namespace Wuvi.Core.Scenes;

/// <summary>
/// It begins afresh at every visit, on purpose: a game, a puzzle, a stain. Of everything else the tests expect that it is found looking
/// as it was left; of this node and its parts they do not.
/// </summary>
public interface IStartsAnew;
