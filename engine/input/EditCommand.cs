namespace Veyldrift.Engine;

/// <summary>What an editing key asks of a text field.</summary>
public enum EditCommand { None, Left, Right, Up, Down, Home, End, Backspace, Delete, Enter, Escape, Copy, Cut, Paste, SelectAll }
