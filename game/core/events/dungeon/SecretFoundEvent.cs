/*
 * Names a found secret by its id, without place or finder.
 */
namespace Veyldrift.Contracts;

public readonly record struct SecretFoundEvent(string SecretId);
