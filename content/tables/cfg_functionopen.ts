/** A whole team of the highest level: nobody has it yet. */
const never = [5, 100] as const;

export default [
  { id: 380001, name: '敬请期待', lvl_num: never },
  { id: 380101, name: '野外', task_id: 310006, open_des: '走出城墙，清剿野外的怪物' },
  { id: 380107, name: '自动分解', instanceplot: 200003, open_des: '挂机时自动分解低阶装备' },
  { id: 380905, name: '个人首领', task_id: 310006, open_des: '每个序列都有自己的宿敌，战胜它们' },
  { id: 380301, name: '基因', task_id: 310002, open_des: '让英雄吸收基因，获得新的技能' },
  { id: 380904, name: '速战训练', task_id: 310006, open_des: '立即获得两小时的挂机收益' },
  { id: 382001, name: '强化', task_id: 310003, open_des: '强化英雄穿戴装备的部位，更换装备也不会丢失' },
  { id: 382005, name: '强化试剂', task_id: 310004, open_des: '服用试剂，永久提升全体英雄的属性' },
] satisfies Tables['cfg_functionopen'][];
