/** Ids in the state table. */
export enum StateId {
  stunned = 1001,
  taunted,
  silenced,
  poisoned,
  burning,
  bleeding,
  cracked,
  slowed,
  hardened = 1011,
  shielded,
  eager,
  mending,
  bloodthirsty,
  keenEyed,
  cleansed,
  raging,
}
