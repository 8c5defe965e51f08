namespace Mossmere.Game;

/// Whose happy and surprised sounds a figure uses.
public enum GenderType { none, boy, girl }
