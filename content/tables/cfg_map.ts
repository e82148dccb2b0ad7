/** From the followed hero to the camera. */
const view = [-12.9, 14.25, -11.6] as const;

export default [
  { id: 400001, explain: '休眠大厅', mapUrl: 'd3Res/d3Scenes/createrole.ls' },
  { id: 401001, explain: '曙光城', mapUrl: 'd3Res/d3Scenes/maincity.ls' },
  { id: 402101, explain: '曙光外环', mapUrl: 'd3Res/d3Scenes/jungle.ls', position: view },
  { id: 402105, explain: '辐射丛林', mapUrl: 'd3Res/d3Scenes/jungle.ls', position: view },
  { id: 403102, explain: '锈蚀荒原', mapUrl: 'd3Res/d3Scenes/wasteland.ls', position: view },
  { id: 403105, explain: '雾霾工厂', mapUrl: 'd3Res/d3Scenes/factory.ls', position: view },
  { id: 405101, explain: '深蓝遗迹', mapUrl: 'd3Res/d3Scenes/factory.ls', position: view },
  { id: 404301, explain: '钢铁竞技场', mapUrl: 'd3Res/d3Scenes/arena.ls' },
] satisfies Tables['cfg_map'][];
