/** The roles whose models and titles answer taps, one bit each. */
export enum EMapCollider {
  no = 0,
  npc = 1,
  player = 2,
  boss = 4,
  playerTitle = 8,
  all = 15,
}
