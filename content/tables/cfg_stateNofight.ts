export default [
  { id: 1, state_name: '速战训练', describe: '模拟舱里的两小时，现实中只过去一眨眼。' },
] satisfies Tables['cfg_stateNofight'][];
