/** Each reagent's bonus to every hero, and how many more uses each military rank allows. */
const reagents = [
  { id: 200105, adds: [11009, 3], more: 10 },
  { id: 200181, adds: [11001, 30], more: 10 },
  { id: 200182, adds: [11012, 2], more: 10 },
  { id: 200183, adds: [11022, 1], more: 2 },
  { id: 200184, adds: [12003, 30], more: 2 },
] as const;
const ranks = 12;

export default reagents.map(({ id, adds, more }) => ({
  id,
  up_limit: Array.from({ length: ranks }, (_, index) => [index + 1, more * (index + 1)] as const),
  attribute: [adds],
})) satisfies Tables['cfg_reagent'][];
