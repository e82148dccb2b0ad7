import { DAILY_ENERGY, runAwards } from '#content/features/exploration';
import { jungleTonic } from '#content/features/fieldBosses';
import { HIGHEST_GRADE } from '#content/features/shopGoods';
import { trialPreview } from '#content/features/teamTrial';
import { EXTRA_CLIMB } from '#content/features/tower';
import { duelMaps } from '#content/maps/arena';

/** Revival in shared fights: the wait grows with each death, or the player pays diamonds. */
const revival = {
  reborn_time: [
    [1, 15],
    [2, 20],
    [3, 30],
    [4, 45],
    [5, 60],
  ],
  reborn_lag: 10,
  reborn_cost: [[1, 20]],
} as const;

/** Allows full-screen skill effects. */
const stunts = { special_eff: 1 };

/** The price in diamonds of each further challenge of the day. */
const prices = (...diamonds: readonly number[]) => diamonds.map((price, index) => [index + 1, price] as const);

const trainingPurchases = (vipGrade: number): number => 2 + Math.floor(vipGrade / 2);

export default [
  {
    instance_type: 1,
    instance_name: '变种危楼',
    challenge_num: 3,
    challenge_buy: 3,
    challenge_price: prices(EXTRA_CLIMB, EXTRA_CLIMB, EXTRA_CLIMB),
  },
  { instance_type: 2, instance_name: '世界首领', tired_limit: 5, ...revival },
  { instance_type: 3, instance_name: '个人首领' },
  {
    instance_type: 7,
    instance_name: '辐射丛林',
    challenge_num: 5,
    radiation_limit: 600,
    ...revival,
    // Cost of each entry of the day. The first entry is free.
    item_cost: [1, 1, 1, 2, 2].map((count) => [jungleTonic, count] as const),
  },
  { instance_type: 8, instance_name: '主线关卡', ...stunts },
  { instance_type: 9, instance_name: '任务副本', ...stunts },
  {
    instance_type: 10,
    instance_name: '战力训练',
    challenge_num: 3,
    // Seconds to regain one challenge.
    challenge_cd: 3600,
    challenge_buy: Array.from({ length: HIGHEST_GRADE + 1 }, (_, grade) => [grade, trainingPurchases(grade)]),
    // There is one more price than anyone can buy, because the dialog also shows a price when no purchase is left.
    challenge_price: prices(...Array.from({ length: trainingPurchases(HIGHEST_GRADE) + 1 }, () => 20)),
  },
  {
    instance_type: 13,
    instance_name: '经验副本',
    challenge_num: 3,
    challenge_buy: 3,
    challenge_cd: 180,
    challenge_price: prices(12, 12, 12),
    award_buy: [1, 12],
  },
  { instance_type: 16, instance_name: '废土探索', tired_limit: DAILY_ENERGY, award_preview: runAwards },
  // Entered by teams.
  {
    instance_type: 11,
    instance_name: '异种试炼',
    short_name: '试炼',
    vip_function: 1,
    form_team: 1,
    challenge_num: 2,
    challenge_buy: 3,
    challenge_price: prices(10, 10, 10),
    award_preview: trialPreview,
  },
  {
    instance_type: 18,
    instance_name: '巅峰对决',
    short_name: '对决',
    form_team: 1,
    map_id: duelMaps.stadium,
    challenge_num: 3,
    challenge_buy: 3,
    challenge_price: prices(20, 20, 20),
    open_duration: [1, 2, 3, 4, 5, 6, 7].map((weekday) => [weekday, '00:00:00', '24:00:00'] as const),
    // A duel takes up to 55 seconds, after both sides have walked in.
    duration: 65,
    ...stunts,
  },
  {
    instance_type: 19,
    instance_name: '积分竞技',
    map_id: duelMaps.rooftop,
    challenge_num: 10,
    duration: 60,
    ...stunts,
  },
  {
    instance_type: 101,
    instance_name: '竞技场',
    map_id: duelMaps.arena,
    challenge_num: 10,
    challenge_buy: 5,
    duration: 60,
    challenge_price: prices(10, 10, 10, 10, 10),
    ...stunts,
  },
] satisfies Tables['cfg_instance'][];
