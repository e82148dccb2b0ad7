/*
 * Lists the game's functions with their names and the way their unlocking is announced, then adds
 * the main task that unlocks each. The rows are assembled by spreading small fragments: told and
 * presented supply an announcement, serverGated and fullTeam supply conditions. The fragments set
 * different keys, so their order within a row does not matter. Unlock tasks are not written here
 * but looked up in openings by function id, so moving an unlock is done in the main tasks.
 */
import { func } from '#content/features/tasks/ids';
import { openings } from '#content/features/tasks/mainTasks';

type Row = Tables['cfg_functionopen'];

/**
 * Announcement with an icon and a line of text. Only the middle of the file name is passed:
 * 'suzhan' becomes uiRes/main-view/icon_sys_suzhan.png. Some texts also speak for functions that
 * have no announcement of their own, such as the one for equipment crafting, which says that item
 * crafting and automatic melting open at the same time. If the main tasks separate such functions,
 * the text has to change with them.
 */
const told = (icon: string, open_des: string) => ({
  open_type: 2,
  open_icon: `uiRes/main-view/icon_sys_${icon}.png`,
  open_state: '已开启',
  open_des,
});
/**
 * Announcement with a 3D model in place of the icon, used by the field and the mounts. The model
 * is given by its bare name: 'ride_tieji' becomes d3Res/d3Models/ride_tieji.lh. Unlike told, it
 * sets no open_state.
 */
const presented = (model: string, open_des: string) => ({
  open_type: 3,
  open_model: `d3Res/d3Models/${model}.lh`,
  open_des,
});

/** Also needs to be enabled by the server, which does so through a view's button. */
const serverGated = { type: 2 };
/**
 * Shared by the assistants and the barrier, so a change here alters the condition of both. The
 * const assertion keeps the pair a fixed tuple, where a plain literal would widen to a number
 * array.
 */
const fullTeam = { lvl_num: [5, 1] } as const;

/** A second announcement would replace the first, so functions that unlock together with another have none. */
const functions: Row[] = [
  { id: func.field, name: '野外', ...presented('mon_liegou', '走出城墙，清剿野外的怪物') },
  { id: func.strengthening, name: '强化', ...told('zhuangbeiqianghua', '强化英雄穿戴装备的部位，更换装备也不会丢失') },
  { id: func.genes, name: '基因', ...told('jiyin', '让英雄吸收基因，获得新的技能') },
  { id: func.training, name: '速战训练', ...told('suzhan', '立即获得半小时以上的挂机收益') },
  { id: func.signIn, name: '每日签到', ...told('meiriqiandao', '每天签到领好礼，升级还有等级奖励') },
  { id: func.levelAwards, name: '等级奖励', ...serverGated },
  { id: func.personalBoss, name: '个人首领', ...told('gerenboss', '每个序列都有自己的宿敌，战胜它们') },
  { id: func.shop, name: '商城', ...told('shangcheng', '礼包、道具与基因，明码标价') },
  { id: func.mounts, name: '座驾', ...presented('ride_tieji', '收集座驾，驾着它在城里兜风') },
  { id: func.dailyTasks, name: '日常任务', ...told('meirirenwu', '每天的任务带来活跃度，活跃度换来宝箱') },
  { id: func.friends, name: '好友', ...told('haoyouliebiao', '添加好友，在频道里和大家聊天') },
  { id: func.chat, name: '聊天' },
  { id: func.arena, name: '竞技场', ...told('huangyejingjichang', '与实力相近的玩家一决高下') },
  { id: func.composeEquipment, name: '装备合成', ...told('hecheng', '合成更好的装备，道具合成与自动分解同时开启') },
  { id: func.composeItems, name: '道具合成' },
  { id: func.autoMelt, name: '自动分解' },
  { id: func.achievements, name: '成就', ...told('chengjiu', '每一步成长都值得记下来') },
  { id: func.military, name: '军阶', ...told('junjie', '完成军阶任务，从列兵一路晋升到将军') },
  {
    id: func.territory,
    name: '领地征服',
    ...serverGated,
    ...told('lingdizhengfu', '九日一轮，比一比谁的主线走得最远'),
  },
  { id: func.expDungeon, name: '经验副本', ...told('jingyanfuben', '在虫潮中坚持得越久，获得的经验越多') },
  { id: func.reagents, name: '强化试剂', ...told('yaoji', '服用试剂，永久提升全体英雄的属性') },
  { id: func.moneyTree, name: '摇钱树', ...told('yaoqianshu', '每天来摇一摇，金币落满地') },
  { id: func.worldBoss, name: '世界首领', ...told('shijieboss', '和其他玩家一起讨伐荒原上的巨兽') },
  { id: func.wishingWell, name: '许愿机', ...serverGated, ...told('xuyuanjiqi', '许个愿，奖品存进许愿仓库') },
  { id: func.wishStorage, name: '许愿仓库' },
  { id: func.vip, name: '贵宾', ...told('guibin', '成为贵宾，享受更多特权') },
  { id: func.firstCharge, name: '首充', ...serverGated, ...told('shouchong', '第一次充值，三天好礼') },
  { id: func.suits, name: '套装' },
  { id: func.tower, name: '变种危楼', ...told('patajingyan', '一层一层往上打，看看楼顶住着谁') },
  { id: func.guild, name: '兵团', ...told('gonghui', '加入兵团，共建兵团大厅，分享兵团宝箱') },
  { id: func.guildHall, name: '兵团大厅' },
  { id: func.guildBoxes, name: '兵团宝箱' },
  { id: func.mecha, name: '装甲', ...told('chibang', '穿上外骨骼装甲，用精炼唤醒它的潜能') },
  { id: func.talents, name: '天赋', ...told('tianfu', '为每名英雄培养一棵天赋树') },
  { id: func.mountMastery, name: '座驾精通', ...told('zuojiajingtong', '研读驾驶手册，座驾改装同时开启') },
  { id: func.mountRefit, name: '座驾改装' },
  { id: func.races, name: '冲榜', ...serverGated, ...told('chongbang', '限时冲榜，赢取丰厚奖励') },
  { id: func.rating, name: '积分竞技', ...told('jifenpaiming', '挑战名次相近的玩家，登上积分榜首') },
  { id: func.blackMarket, name: '黑市', ...told('heishi', '老鸦从不问来路，货物每天不同') },
  { id: func.teams, name: '组队', ...told('duiwu', '和其他玩家组成队伍，一起挑战副本') },
  { id: func.teamTrial, name: '异种试炼', ...told('zuduizuozhan', '独自或组队深入收容所，逐层通过考核') },
  { id: func.bloodlines, name: '血脉', ...told('xuemai', '唤醒沉睡的血脉，让全体英雄一同变强') },
  { id: func.jungle, name: '辐射丛林', ...told('fusheconglin', '顶着辐射，争夺丛林深处的珍宝') },
  { id: func.treasures, name: '宝藏', ...serverGated, ...told('shenmibaozang', '击败洞窟守卫，用钥匙翻开藏宝图') },
  { id: func.energyStones, name: '能量石', ...told('nengliangshi', '在英雄的装甲上开孔，吸收冰与火的能量石') },
  { id: func.guildBoss, name: '兵团首领', ...told('shijieboss', '合力迎战首领，研发中心与兵团商店同时开启') },
  { id: func.guildResearch, name: '研发中心' },
  { id: func.guildShop, name: '兵团商店' },
  { id: func.tactics, name: '战术', ...told('zhanshu', '排兵布阵，让全体英雄一同变强') },
  { id: func.forgeWeapons, name: '武器打造', ...told('wuqidazao', '打造更好的武器，饰品打造同时开启') },
  { id: func.forgeJewellery, name: '饰品打造' },
  { id: func.wardrobe, name: '时装', ...told('shizhuang', '换上新装，踏出属于自己的足迹') },
  { id: func.appraise, name: '鉴宝', ...serverGated, ...told('jianbao', '十六只宝箱，考一考你的眼力') },
  { id: func.neutralBoss, name: '战力训练', ...told('zhongliboss', '和其他玩家一起围攻首领，比一比谁的伤害更高') },
  { id: func.drones, name: '无人机', ...told('anqi', '激活无人机，让它在战斗中为你助阵') },
  { id: func.lair, name: '丧尸巢穴', ...told('sangshichaoxue', '深入地下的巢穴，逐关清剿丧尸') },
  { id: func.soulMachines, name: '科研匣', ...told('keyanxia', '解析旧时代的科研匣，让全体英雄一同变强') },
  { id: func.exploration, name: '废土探索', ...told('tansuo', '沿着旧日公路前进，每一步都由你选择') },
  { id: func.talentShop, name: '天赋商店', ...serverGated, ...told('tianfu', '用天赋碎片换取稀有物资') },
  { id: func.waterShop, name: '纯水商店', ...serverGated, ...told('chunshui', '用纯水换取军需物资') },
  { id: func.boosterArmor, name: '装甲零件', ...told('zhuangjialingjian', '为英雄镶嵌零件，凑齐套装获得新的技能') },
  { id: func.composeMecha, name: '装甲合成', ...told('chibanghecheng', '合成更强的外骨骼装甲') },
  { id: func.assistants, name: '助战', ...fullTeam, ...told('zhuzhan', '让更多英雄加入队伍，随时替换上阵') },
  { id: func.barrier, name: '突破屏障', ...fullTeam, ...told('danrenfuben', '五名英雄轮番上阵，逐层突破能量屏障') },
  {
    id: func.groupPvp,
    name: '巅峰对决',
    ...serverGated,
    ...told('dianfengduijue', '三人一队，轮番上阵，争夺赛季之巅'),
  },
  {
    id: func.questionnaire,
    name: '问卷调查',
    ...serverGated,
    ...told('wenjuandiaocha', '说说你的想法，让游戏变得更好'),
  },
  { id: func.limitedGifts, name: '限时礼包', ...serverGated },
];

/** The main tasks define which functions they unlock. */
export default functions.map((row): Row => {
  // Not every function has to be unlocked by a main task. The lookup gives undefined for an id
  // that no task opens, and that row then goes out without a task_id.
  const opening = openings.get(row.id);
  // The spread makes a new row and leaves the one in functions untouched.
  return opening ? { ...row, task_id: opening.taskId } : row;
});
