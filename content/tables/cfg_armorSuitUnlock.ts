/**
 * Lists nine rows: three without conditions, then levels rising by 10, joined from the fifth by
 * `instance_unlock` in steps of 4.
 */
export default [
  { id: 1 },
  { id: 2 },
  { id: 3 },
  { id: 4, lv_unlock: 20 },
  { id: 5, lv_unlock: 30, instance_unlock: 200008 },
  { id: 6, lv_unlock: 40, instance_unlock: 200012 },
  { id: 7, lv_unlock: 50, instance_unlock: 200016 },
  { id: 8, lv_unlock: 60, instance_unlock: 200020 },
  { id: 9, lv_unlock: 70, instance_unlock: 200024 },
] satisfies Tables['cfg_armorSuitUnlock'][];
