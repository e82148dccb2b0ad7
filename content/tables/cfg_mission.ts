import { dailyMissions } from '#content/features/dailyTasks';
import { equipmentId } from '#content/features/equipment';
import { medal, medalsFor, ranks, tasksOf } from '#content/features/military';
import { cardOf } from '#content/features/mounts';
import { Deed } from '#src/config/deeds';
import { guides } from './cfg_guide';

type Mission = Tables['cfg_mission'];

const line = { main: 1, team: 2, military: 3 };
const guide = { openView: 1, goToNpc: 2, newPlayer: 4, place: 6 };
const view = { city: 390101, expPool: 390601, recruit: 390801, geneScan: 390104, stage: 390203, training: 391401 };
const npc = { commander: 44101, doctor: 44102, technician: 44103, merchant: 44104 };
/** Absorbed by any class. */
const FIRST_GENE = 41006;
const item = {
  armour: 100101,
  rifle: equipmentId(6, 1),
  supplies: 200101,
  nano: 200102,
  chip: 200103,
  expPotion: 200104,
  mountCard: cardOf(1002),
};
const currency = { diamonds: 1, gold: 2 };

/** Talk to somebody in the city. A line of the player begins with "[P]". */
const talk = (npcId: number, ...lines: string[]) => ({
  target1_type: Deed.talk,
  guide_type: [guide.goToNpc],
  guide_parameter: [[view.city, npcId]],
  mis_dialog: lines.join(';'),
});

const walk = (x: number, z: number) => ({
  target1_type: Deed.talk,
  guide_type: [guide.place],
  guide_parameter: [[x, z]],
});

/** Have won so many stages of the main line in all. */
const stages = (count: number) => ({
  target1_type: Deed.stage,
  guide_type: [guide.openView],
  guide_parameter: [[view.stage]],
  progress_detection: [count],
});

/** The guide for new players shows how: one in the city, another one in the field, or the same in both. */
const shown = (target1_type: number, city: number, field?: number) => ({
  target1_type,
  guide_type: [guide.newPlayer],
  guide_parameter: [[city], ...(field ? [[field]] : [])],
  guide_auto: 1,
});

const MISSION_COPY = 9;
/** A talk that ends in a fight: a row of cfg_instanceMission. */
const battle = (instance: number, npcId: number, ...lines: string[]) => ({
  ...talk(npcId, ...lines),
  target1_type: Deed.battle,
  target1_type_parameter: [[MISSION_COPY, instance]],
});

/** First chapter: the sleeper wakes. */
const chapter: Omit<Mission, 'mis_id' | 'mis_line'>[] = [
  {
    mis_name: '十一年后',
    mis_introduction: '休眠舱的盖子开了，城市的灯还亮着。',
    mis_goal: '向指挥官林岚报到',
    prompt: 1,
    ...talk(
      npc.commander,
      '你醒了？比医生说的早了三天。',
      '[P]我睡了多久？天上那是什么声音？',
      '十一年。那是辐射风在刮防护罩，别怕，它还撑得住。',
      '[P]我的手……在发光。',
      '那是破晓序列醒了。去找老莫，这一天他等了很久。',
    ),
    award_gold: [[currency.gold, 100]],
    award_exp: 100,
  },
  {
    mis_name: '破晓序列',
    mis_introduction: '灾变那天出生的孩子，血里都藏着一段没人读得懂的基因。',
    mis_goal: '请老莫检测基因',
    prompt: 1,
    ...talk(
      npc.doctor,
      '别动……心跳一百四。换了别人，早就晕过去了。',
      '[P]博士，我到底怎么了？',
      '你血里那段基因睡了十一年，现在它饿了。',
      '把手按到48号机上，看看你能长成什么样子。',
    ),
    ui_id: view.geneScan,
    award_item: [[item.chip, 2]],
    award_exp: 150,
  },
  {
    mis_name: '新人补给',
    mis_introduction: '在曙光城，水比金币贵，人情比水贵。',
    mis_goal: '找七喜领取补给',
    ...talk(
      npc.merchant,
      '新面孔！头一单免费，第二单双倍。',
      '[P]那我只买第一单。',
      '聪明人。水、绷带、半块压缩饼干，拿好。',
      '要是在城外遇见欠我钱的，替我问声好。',
    ),
    award_item: [
      [item.supplies, 1],
      [item.expPotion, 2],
    ],
    award_gold: [[currency.gold, 200]],
  },
  {
    mis_name: '它守过西门',
    mis_introduction: '没有装甲的人，在丛林里活不过一个晚上。',
    mis_goal: '找阿铁领取装甲',
    ...talk(
      npc.technician,
      '站直，我量一下肩宽。嗯，你比上一个穿它的人高。',
      '[P]他后来怎么样了？',
      '他守住了西门。装甲回来了，人没有。',
      '[P]……我会把它穿回来的。',
      '这话我爱听。螺丝也得一颗不少。',
    ),
    award_item: [[item.armour, 1]],
    award_exp: 200,
  },
  {
    mis_name: '城门外的灯',
    mis_introduction: '换岗的哨兵说，昨夜丛林深处有光在闪。',
    mis_goal: '去城门看看外面',
    ...walk(-33.5, 49.5),
    award_exp: 200,
  },
  {
    mis_name: '天亮出发',
    mis_introduction: '三短，三长，三短。有人还活着。',
    mis_goal: '把见闻告诉林岚',
    ...talk(
      npc.commander,
      '看你跑得这么急，门外有什么？',
      '[P]灯。三短，三长，三短。',
      '是七号哨站……他们三天没有回音了。',
      '[P]让我去。',
      '序列没有挑错人。好好准备，天一亮就开城门。',
    ),
    award_item: [
      [item.nano, 20],
      [item.mountCard, 1],
    ],
    award_gold: [
      [currency.gold, 500],
      [currency.diamonds, 50],
    ],
    award_exp: 300,
  },
  {
    mis_name: '第一步',
    mis_introduction: '城门升起来的声音，整座城都听得见。',
    mis_goal: '通关1个主线关卡',
    ...shown(Deed.stage, guides.firstStage, guides.firstStageInField),
    award_item: [
      [item.rifle, 1],
      [item.nano, 10],
    ],
    award_exp: 400,
  },
  {
    mis_name: '全副武装',
    mis_introduction: '阿铁说，枪不会自己跳到手里，装甲也一样。',
    mis_goal: '穿戴2件装备',
    ...shown(Deed.wear, guides.equipment),
    progress_detection: [2],
    award_gene: [[FIRST_GENE, 1]],
    award_gold: [[currency.gold, 300]],
  },
  {
    mis_name: '第一段基因',
    mis_introduction: '老莫把试管举到灯下：“它比你还着急。”',
    mis_goal: '让英雄吸收1个基因',
    ...shown(Deed.absorb, guides.gene),
    award_item: [[item.chip, 5]],
    award_exp: 400,
  },
  {
    mis_name: '七号哨站',
    mis_introduction: '灯还亮着，打灯的人不见了。',
    mis_goal: '击退占据哨站的怪物',
    prompt: 1,
    ...battle(
      1,
      npc.commander,
      '侦察机拍到了哨站。门口那东西，不像是来换岗的。',
      '[P]里面还有人吗？',
      '灯每隔十分钟亮一次。有人在里面数着秒等我们。',
      '[P]那就别让他再数了。',
    ),
    award_gold: [[currency.gold, 800]],
    award_exp: 500,
  },
  {
    mis_name: '养精蓄锐',
    mis_introduction: '训练舱里的两个小时，外面只过了一眨眼。',
    mis_goal: '完成1次速战训练',
    ...shown(Deed.train, guides.training),
    award_item: [[item.expPotion, 2]],
    award_gold: [[currency.diamonds, 30]],
  },
  {
    mis_name: '把路走宽',
    mis_introduction: '哨站守住了，可补给还运不出城。',
    mis_goal: '累计通关4个主线关卡',
    ...stages(4),
    award_item: [[item.chip, 3]],
    award_gold: [
      [currency.gold, 1000],
      [currency.diamonds, 50],
    ],
  },
  {
    mis_name: '虫巢深处',
    mis_introduction: '地铁里的虫鸣一夜比一夜整齐，像是有谁在指挥。',
    mis_goal: '累计通关9个主线关卡',
    ...stages(9),
    award_item: [[item.expPotion, 5]],
    award_gold: [[currency.gold, 2000]],
    award_exp: 1000,
  },
];

const firstId = 310001;

const mainLine: Mission[] = chapter.map((task, i) => ({
  mis_id: firstId + i,
  mis_line: line.main,
  progress_detection: [1],
  ...(i + 1 < chapter.length && { next_mis: [firstId + i + 1] }),
  ...task,
}));

type Way = Pick<Mission, 'target1_type' | 'guide_type' | 'guide_parameter'>;

/** Something that begins on a screen. */
const on = (viewId: number, target1_type: number): Way => ({
  target1_type,
  guide_type: [guide.openView],
  guide_parameter: [[viewId]],
});
const mainTasks = on(view.city, Deed.mainTask);
const levels = on(view.expPool, Deed.levelUp);
const newHero = on(view.recruit, Deed.createHero);

/** A task of the team's level. */
const forTeam = (mis_id: number, mis_goal: string, count: number, what: Way, award: Partial<Mission>): Mission => ({
  mis_id,
  mis_line: line.team,
  mis_name: mis_goal,
  mis_goal,
  progress_detection: [count],
  ...what,
  ...award,
});

const gold = (amount: number): Partial<Mission> => ({ award_gold: [[currency.gold, amount]] });
const diamonds = (amount: number): Partial<Mission> => ({ award_gold: [[currency.diamonds, amount]] });

/** From each rank to the next: grow, fight, train. */
const forRanks = ranks.flatMap((_, order): Mission[] => {
  const step = order + 1;
  const deeds: readonly (readonly [name: string, goal: string, count: number, what: Way])[] = [
    ['体能考核', `提升英雄等级${step + 1}次`, step + 1, levels],
    ['实战考核', `累计通关${3 * step}个主线关卡`, 3 * step, on(view.stage, Deed.stage)],
    ['战术考核', `完成${step}次速战训练`, step, on(view.training, Deed.train)],
  ];
  return tasksOf(order).map((mis_id, index) => {
    const [mis_name, mis_goal, count, what] = deeds[index]!;
    return {
      mis_id,
      mis_line: line.military,
      mis_name,
      mis_goal,
      progress_detection: [count],
      ...what,
      need_level: [1, step],
      award_item: [[medal, medalsFor(order)]],
      award_gold: [[currency.gold, 300 * step]],
    };
  });
});

export default [
  ...mainLine,
  ...forRanks,
  ...dailyMissions,
  forTeam(320001, '完成主线任务', 3, mainTasks, gold(300)),
  forTeam(320002, '提升英雄等级', 2, levels, diamonds(20)),
  forTeam(320003, '继续完成主线任务', 5, mainTasks, { award_exp: 300, need_mis: [firstId + 2] }),
  forTeam(320101, '累计提升英雄等级', 7, levels, gold(500)),
  forTeam(320102, '招募新的英雄', 1, newHero, { ...diamonds(50), need_level: [1, 5] }),
  forTeam(320201, '累计提升英雄等级', 17, levels, diamonds(50)),
  forTeam(320202, '累计招募英雄', 2, newHero, { ...gold(2000), need_level: [2, 10] }),
  forTeam(320301, '累计提升英雄等级', 37, levels, diamonds(80)),
  forTeam(320302, '累计招募英雄', 3, newHero, { ...gold(5000), need_level: [3, 25] }),
] satisfies Mission[];
