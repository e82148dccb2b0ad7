/** The hundreds digit of an id is its type. */
const type = { bubble: 1, frame: 2 };

export default [
  { id: 101, type: type.bubble, name: '标准气泡' },
  { id: 201, type: type.frame, name: '标准头像框', ui_path: 'uiRes/frame/frame_steel.png' },
] satisfies Tables['cfg_chatFashion'][];
