export default [
  { id: 401001, explain: '曙光城', mapUrl: 'd3Res/d3Scenes/maincity.ls', position: [-8.8, 6.1, -8.8] },
  { id: 402105, explain: '辐射丛林', mapUrl: 'd3Res/d3Scenes/jungle.ls' },
] satisfies Tables['cfg_map'][];
