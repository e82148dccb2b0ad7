export default [
  { id: 401001, explain: '曙光城', mapUrl: 'd3Res/d3Scenes/maincity.ls' },
  { id: 402105, explain: '辐射丛林', mapUrl: 'd3Res/d3Scenes/jungle.ls' },
  { id: 404301, explain: '钢铁竞技场', mapUrl: 'd3Res/d3Scenes/arena.ls' },
] satisfies Tables['cfg_map'][];
