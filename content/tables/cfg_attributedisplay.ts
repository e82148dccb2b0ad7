/** The attributes of the role screen by group, in their order. The first three are the totals of the equipment page. */
const groups = [
  [11003, 11011, 11014, 11023],
  [11015, 11017, 11018, 12015, 12019, 12023],
  [12001, 12003, 12004, 13001, 13002],
];

export default groups
  .flatMap((ids, index) => ids.map((id, place) => ({ id, group: index + 1, sort: place + 1 })))
  .sort((a, b) => a.id - b.id) satisfies Tables['cfg_attributedisplay'][];
