export default [
  {
    id: 1,
    title_name: '曙光新星',
    title_type: 1,
    sort: 1,
    title_path: 'uiRes/title/shuguangxinxing.png',
    title_access: '创建角色后获得',
    activation_attributes: [[11001, 100]],
    wear_attributes: [[11009, 10]],
  },
] satisfies Tables['cfg_title'][];
