const kind = { drawOne: 2, chooseOne: 3 };

export default [
  { id: 610111, type: kind.chooseOne },
  { id: 610112, type: kind.drawOne, rate: [40, 30, 20, 5, 5] },
] satisfies Tables['cfg_dropPackage'][];
