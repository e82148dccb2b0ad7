const flame = {
  part: 1,
  type: 1,
  rare: 3,
  lv_limit: 20,
  resolve_item: [[300103, 10]] as const,
  conbination_property: 1,
};

export default [
  { ...flame, id: 300101, subclass: 1, name: '烈焰能量石', sort: 1, energystone_attribute: [[11009, 30]] },
  { ...flame, id: 300102, subclass: 2, name: '余烬能量石', sort: 2, energystone_attribute: [[11001, 300]] },
] satisfies Tables['cfg_energystone'][];
