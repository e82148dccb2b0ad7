/*
 * Defines a weekly and a monthly card, each with goods on purchase and goods for each day. Their
 * descriptions share one text about perks, whose grades are read from `cfg_viplv` so that the
 * words follow that table.
 */
import { goodsIds } from '#content/features/shopGoods';
import grades from './cfg_viplv';

const [diamond, gold] = [1, 2];

/**
 * Takes the first row that has the column at all, whatever its value, so the rows must be in
 * ascending order for this to be the lowest grade.
 */
const gradeWith = (column: 'auto_inspire' | 'vip_challenge') => grades.find((grade) => column in grade)?.lvl;
const perks =
  `持有期间，贵宾${gradeWith('auto_inspire')}级起可[t=color:$Green]自动鼓舞[/t]，<br/>` +
  `贵宾${gradeWith('vip_challenge')}级起可[t=color:$Green]多倍挑战[/t]。`;

export default [
  {
    id: 1,
    type: 1,
    name: '周卡',
    day: 7,
    recharge_id: 201,
    price: 18,
    buy_reward_prop: [
      [diamond, 180],
      [goodsIds.strongPotion, 3],
    ],
    daily_reward_prop: [
      [diamond, 30],
      [goodsIds.nano, 10],
    ],
    v4_only: [[goodsIds.sample, 1]],
    return_multiple: '2倍',
    detail: `[t=color:$Yellow]周卡特权[/t]<br/>购买后立即获得钻石与药剂，<br/>七天内每天可领取补给。<br/>${perks}`,
  },
  {
    id: 2,
    type: 2,
    name: '月卡',
    day: 30,
    recharge_id: 202,
    price: 30,
    buy_reward_prop: [
      [diamond, 300],
      [goodsIds.injection, 1],
    ],
    daily_reward_prop: [
      [diamond, 60],
      [gold, 2000],
    ],
    v4_only: [[goodsIds.mystery, 1]],
    return_multiple: '7倍',
    detail: `[t=color:$Yellow]月卡特权[/t]<br/>购买后立即获得钻石与突破针剂，<br/>三十天内每天可领取补给。<br/>${perks}`,
  },
] satisfies Tables['cfg_armamentsupply'][];
