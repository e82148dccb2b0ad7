/** A whole team of the highest level: nobody has it yet. */
const never = [5, 100] as const;

/** How the player hears of it. Of what opens at the same moment only the last announcement stays on the screen. */
const told = (icon: string) => ({
  open_type: 2,
  open_icon: `uiRes/main-view/icon_sys_${icon}.png`,
  open_state: '已开启',
});
const presented = (model: string) => ({ open_type: 3, open_model: `d3Res/d3Models/${model}.lh` });

export default [
  { id: 380001, name: '敬请期待', lvl_num: never },
  { id: 380101, name: '野外', task_id: 310006, open_des: '走出城墙，清剿野外的怪物', ...presented('mon_liegou') },
  { id: 380107, name: '自动分解', instanceplot: 200003, open_des: '挂机时自动分解低阶装备' },
  { id: 380905, name: '个人首领', task_id: 310006, open_des: '每个序列都有自己的宿敌，战胜它们' },
  { id: 380910, name: '世界首领', task_id: 310006, open_des: '和其他玩家一起讨伐荒原上的巨兽', ...told('shijieboss') },
  { id: 380911, name: '辐射丛林', instanceplot: 200002, open_des: '顶着辐射，争夺丛林深处的珍宝' },
  {
    id: 380914,
    name: '竞技场',
    instanceplot: 200001,
    open_des: '与实力相近的玩家一决高下',
    ...told('huangyejingjichang'),
  },
  { id: 380915, name: '积分竞技', instanceplot: 200003, open_des: '挑战名次相近的玩家，登上积分榜首' },
  { id: 380916, name: '冲榜', instanceplot: 200002, open_des: '限时冲榜，赢取丰厚奖励' },
  { id: 380301, name: '基因', task_id: 310002, open_des: '让英雄吸收基因，获得新的技能', ...told('jiyin') },
  { id: 380904, name: '速战训练', task_id: 310006, open_des: '立即获得两小时的挂机收益' },
  { id: 380501, name: '聊天', task_id: 310002, open_des: '在频道里和其他玩家聊天' },
  {
    id: 382006,
    name: '好友',
    task_id: 310003,
    open_des: '添加好友，随时私聊',
    ...told('haoyouliebiao'),
  },
  { id: 381001, name: '每日签到', task_id: 310002, open_des: '每天来签到，礼物一天比一天好' },
  {
    id: 381002,
    name: '日常任务',
    task_id: 310004,
    open_des: '每天的任务带来活跃度，活跃度换来宝箱',
    ...told('meirirenwu'),
  },
  { id: 382701, name: '成就', task_id: 310003, open_des: '每一步成长都值得记下来' },
  { id: 400710, name: '限时礼包', type: 2, open_des: '成长到新的阶段时限时开启' },
  { id: 400501, name: '等级奖励', type: 2, open_des: '限时活动，活动期间开启' },
  { id: 380601, name: '装备合成', task_id: 310004, open_des: '把多余的装备合成更高品质的装备' },
  { id: 380602, name: '装甲合成', task_id: 310006, open_des: '合成更强的外骨骼装甲' },
  { id: 380603, name: '道具合成', task_id: 310004, open_des: '把零散的药剂和材料合成珍品' },
  { id: 380604, name: '武器打造', task_id: 310005, open_des: '在锻造台上打造更好的武器' },
  { id: 380605, name: '首饰打造', task_id: 310006, open_des: '用宝石打造更好的首饰' },
  {
    id: 382001,
    name: '强化',
    task_id: 310003,
    open_des: '强化英雄穿戴装备的部位，更换装备也不会丢失',
    ...told('zhuangbeiqianghua'),
  },
  { id: 382004, name: '血脉', task_id: 310006, open_des: '唤醒沉睡的血脉，让全体英雄一同变强' },
  { id: 382011, name: '能量石', task_id: 310005, open_des: '在英雄的装甲上开孔，镶嵌冰与火的能量石' },
  { id: 382005, name: '强化试剂', task_id: 310004, open_des: '服用试剂，永久提升全体英雄的属性', ...told('yaoji') },
  {
    ...{ id: 381301, name: '军阶', task_id: 310007, open_des: '完成军阶任务，从列兵一路晋升到将军' },
    ...told('junjie'),
  },
  {
    ...{ id: 381501, name: '座驾', task_id: 310006, open_des: '收集座驾，驾着它在城里兜风' },
    ...told('zuojia'),
  },
  { id: 381502, name: '座驾精通', task_id: 310006, open_des: '读懂驾驶手册，让每一辆座驾都发挥所长' },
  { id: 381503, name: '座驾改装', task_id: 310006, open_des: '为每名英雄改装座驾的八个部件' },
  {
    ...{ id: 383901, name: '时装', task_id: 310004, open_des: '换上新装，踏出属于自己的足迹' },
    ...told('shizhuang'),
  },
  { id: 383601, name: '天赋', instanceplot: 200002, open_des: '为每名英雄培养一棵天赋树', ...told('tianfu') },
  { id: 383401, name: '战术', instanceplot: 200003, open_des: '排兵布阵，让全体英雄一同变强', ...told('zhanshu') },
  { id: 380102, name: '贵宾', task_id: 310004, open_des: '成为贵宾，享受更多特权' },
  { id: 380902, name: '商城', task_id: 310003, open_des: '礼包、道具与基因，明码标价' },
  { id: 380906, name: '天赋商店', type: 2, instanceplot: 200003, open_des: '用天赋碎片换取稀有物资' },
  { id: 381701, name: '兵团', task_id: 310005, open_des: '加入或创建兵团，和伙伴们并肩作战', ...told('gonghui') },
  { id: 381708, name: '兵团首领', lvl_num: never },
  { id: 380907, name: '纯水商店', type: 2, instanceplot: 200005, open_des: '用纯水换取军需物资' },
  { id: 380908, name: '黑市', instanceplot: 200002, open_des: '老鸦从不问来路，货物每天不同' },
] satisfies Tables['cfg_functionopen'][];
