/** Chapter 1: the sleeper wakes, follows a call for help and learns that somebody controls the swarm. */
import { equipmentId } from '#content/features/equipment';
import { cardOf } from '#content/features/mounts';
import { guides } from '#content/tables/cfg_guide';
import { Deed } from '#src/config/deeds';
import { func, item, npc, part, view } from './ids';
import {
  battle,
  call,
  giving,
  guided,
  level,
  on,
  opening,
  paying,
  prompted,
  recruit,
  stage,
  type Task,
  talk,
  task,
  walk,
} from './kit';

/** Any class can absorb it. */
const FIRST_GENE = 41006;

/**
 * Nothing but talk and a walk, because the field stays closed until the last task here opens it.
 * That task carries no award, as the tests demand of each task that opens a function. The armour
 * and the weapon handed out here are the first half of the four pieces that `firstSteps` asks the
 * player to wear.
 */
const inTheCity: Task[] = [
  talk(
    '十一年后',
    '向指挥官林岚报到',
    npc.commander,
    '你醒了？比医生说的早了三天。',
    '[P]我睡了多久？天上那是什么声音？',
    '十一年。那是辐射风在刮防护罩，别怕，它还撑得住。',
    '[P]我的手……在发光。',
    '那是破晓序列醒了。去找老莫，这一天他等了很久。',
  ),
  {
    ...talk(
      '破晓序列',
      '请老莫检测基因',
      npc.doctor,
      '别动……心跳一百四。换了别人，早就晕过去了。',
      '[P]博士，我到底怎么了？',
      '你血里那段基因睡了十一年，现在它饿了。',
      '把手按到48号机上，看看你能长成什么样子。',
    ),
    ui_id: view.geneScan,
  },
  giving(
    talk(
      '新人补给',
      '找七喜领取补给',
      npc.merchant,
      '新面孔！头一单免费，第二单双倍。',
      '[P]那我只买第一单。',
      '聪明人。水、绷带、半块压缩饼干，拿好。',
      '要是在城外遇见欠我钱的，替我问声好。',
    ),
    [item.supplies, 1],
  ),
  giving(
    talk(
      '它守过西门',
      '找阿铁领取装备',
      npc.technician,
      '站直，我量一下肩宽。嗯，你比上一个穿它的人高。',
      '[P]他后来怎么样了？',
      '他守住了西门。装甲回来了，人没有。',
      '[P]……我会把它穿回来的。',
      '这话我爱听。通讯器我修好了，有事呼你。',
    ),
    [item.firstArmour, 1],
    [equipmentId(part.weapon, 1), 1],
  ),
  walk('城门外的灯', '去城门看看外面', -33.5, 49.5),
  opening(
    talk(
      '天亮出发',
      '把见闻告诉林岚',
      npc.commander,
      '看你跑得这么急，门外有什么？',
      '[P]灯。三短，三长，三短。',
      '是七号哨站……他们三天没有回音了。',
      '[P]让我去。',
      '序列没有挑错人。开城门！',
    ),
    func.field,
  ),
];

/**
 * The first stage and the collecting of gear can start in the city or in the field, so the guide
 * for stage 1 has a variant for each. The helmet and boots come just before the task to wear four
 * items, which completes the set. The nano material likewise arrives before strengthening opens.
 * Recruiting has to stay right after stage 3, since the tests compare the number of stages before
 * it with the hero's unlock row.
 */
const firstSteps: Task[] = [
  stage(1, guided(Deed.stage, guides.firstStage, guides.firstStageInField)),
  giving(
    { ...level('初露锋芒', 2, guided(Deed.heroLevel, guides.levelUp)), guide_auto: 1 },
    [equipmentId(part.helmet, 1), 1],
    [equipmentId(part.boots, 1), 1],
  ),
  task('全副武装', '穿戴4件装备', guided(Deed.wear, guides.equipment), 4),
  giving(stage(2), [item.nano, 20]),
  call(
    '千锤百炼',
    [func.strengthening],
    npc.technician,
    '喂喂？我在城里都听见你的装甲在响。',
    '[P]被虫子啃了两口。',
    '拿纳米材料敲一敲。敲过的部位，换了装备也照样结实。',
  ),
  task('趁热打铁', '强化1次装备', on(view.strengthening, Deed.strengthen)),
  stage(3),
  paying(recruit('第二个醒来的人', 2), 50),
];

/**
 * Only the tasks of the two lists above get the arrow throughout; after them, just the calls have
 * it. A call opens a function and the next task uses it. What that function needs is awarded one
 * task earlier, since an opening task may not give anything: the gene comes from the battle, the
 * warrants from stage 6 and the mount card from stage 8. Counts include earlier actions, so the
 * goal of 5 strengthenings already contains the first one.
 */
export const chapter1: Task[] = [
  ...[...inTheCity, ...firstSteps].map(prompted),
  {
    ...battle(
      '七号哨站',
      '找林岚，夺回哨站',
      npc.commander,
      '侦察机拍到了哨站。门口那东西，不像是来换岗的。',
      '[P]里面还有人吗？',
      '灯每隔十分钟亮一次。有人在里面数着秒等我们。',
      '[P]那就别让他再数了。',
    ),
    award_gene: [[FIRST_GENE, 1]],
  },
  call(
    '哨兵的谢礼',
    [func.genes],
    npc.doctor,
    '哨兵都救回来了。怪的是，他们说那盏灯不是他们打的。',
    '[P]那是谁？',
    '我去查。你先把带回来的那段基因吸收了，它比你还着急。',
  ),
  task('第一段基因', '吸收1个基因', guided(Deed.absorb, guides.gene)),
  stage(4),
  call(
    '训练舱',
    [func.training],
    npc.commander,
    '前面的虫子越来越硬，别拿命去试。',
    '训练舱给你留好了。里面半个小时，外面一眨眼。',
  ),
  paying(task('养精蓄锐', '完成1次速战训练', guided(Deed.train, guides.training)), 30),
  level('脱胎换骨', 4),
  stage(5),
  call(
    '城防队的配给',
    [func.signIn, func.levelAwards],
    npc.merchant,
    '好消息，你上了城防队的配给名单！每天签个名就有东西拿。',
    '[P]你抽几成？',
    '一成都不抽！……所以我才说得这么小声。',
  ),
  task('每天报到', '完成1次签到', on(view.signIn, Deed.signIn)),
  task('步步有赏', '领取1次等级奖励', on(view.levelAwards, Deed.levelAward)),
  giving(stage(6), [item.warrant, 2]),
  call(
    '通缉令',
    [func.personalBoss],
    npc.commander,
    '旧医院的动静引来了一个大家伙，它盯上你了。',
    '[P]正好，我也在找它。',
    '通缉令发给你了。它身上的东西，都归你。',
  ),
  task('宿敌', '击败1次个人首领', on(view.personalBoss, Deed.personalBoss)),
  stage(7),
  paying(task('打扫战场', '在野外领取挂机收益', guided(Deed.collect, guides.collect, guides.collectInField)), 50),
  call(
    '七喜的货架',
    [func.shop],
    npc.merchant,
    '我闻到金币的味道了，是你吧？',
    '货架擦干净了，随便挑。说好的第二单双倍……先给你记着。',
  ),
  task('第二单', '在商城购买1次商品', on(view.propShop, Deed.buy)),
  giving(stage(8), [cardOf(1002), 1]),
  call(
    '信号塔下的车库',
    [func.mounts],
    npc.technician,
    '信号塔底下那台车还能打着火？别动，那是古董！',
    '[P]钥匙已经在我手里了。',
    '……那就开稳点。背包里要是还有座驾卡，先用了它。回城让我摸一下。',
  ),
  task('兜风', '使用座驾卡并驾驶', on(view.mounts, Deed.ride)),
  stage(9),
  task('厉兵秣马', '累计强化5次装备', on(view.strengthening, Deed.strengthen), 5),
  paying(stage(10), 100),
];
