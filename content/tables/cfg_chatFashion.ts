const frame = 1;

export default [
  { id: 1, type: frame, name: '标准头像框', ui_path: 'uiRes/common2/ty_lab_head.png' },
] satisfies Tables['cfg_chatFashion'][];
