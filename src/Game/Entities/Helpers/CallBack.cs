/*
 * Declares void delegates; MyAssetLoader.LoadAsync passes its loaded asset to one.
 */
namespace Mossmere.Game;

public delegate void CallBack();
public delegate void CallBack<in T>(T t);
public delegate void CallBack<in T, in V>(T t, V v);
public delegate void CallBack<in T, in V, in U>(T t, V v, U u);
