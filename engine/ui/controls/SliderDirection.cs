namespace Veyldrift.Engine;

/// <summary>The way in which a slider's value grows.</summary>
public enum SliderDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom }
