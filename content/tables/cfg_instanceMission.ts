import { eliteOf, normalsOf } from '#content/maps/monsters';

/** Column `view`: the window that tells how it ended. */
const result = { stage: 0, mission: 1, none: 2 };

export default [
  {
    id: 1,
    mis_id: 310010,
    name: '七号哨站',
    map_id: 402101,
    monster: [
      [eliteOf(0), 1],
      [normalsOf(0)[0], 2],
    ],
    gold_award: [[2, 500]],
    view: result.mission,
  },
] satisfies Tables['cfg_instanceMission'][];
