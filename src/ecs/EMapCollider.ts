/** Bit flags for the roles whose models and titles can be tapped. */
export enum EMapCollider {
  no = 0,
  npc = 1,
  player = 2,
  boss = 4,
  playerTitle = 8,
  all = 15,
}
