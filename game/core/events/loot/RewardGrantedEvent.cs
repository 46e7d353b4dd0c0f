/*
 * Pairs a granted reward with a text saying what it was for.
 */
using Veyldrift.Data;

namespace Veyldrift.Contracts;

public readonly record struct RewardGrantedEvent(RewardDef Reward, string Reason);
