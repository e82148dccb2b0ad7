/** Moves that earn goods without a fight. */
import { func, item } from '#content/features/tasks/ids';
import { bagOf } from '#server/features/bag/index';
import { isPoolFull } from '#server/features/heroes/experience';
import {
  AchievementMsg,
  AppraiseMsg,
  BagMsg,
  DailyTaskMsg,
  LevelAwardMsg,
  MailMsg,
  MoneyTreeMsg,
  MysteryShopMsg,
  PrayMsg,
  QuestionnaireMsg,
  QuickBattleMsg,
  RaceMsg,
  ShopMsg,
  SignInMsg,
  StageMsg,
  VipMsg,
} from '#src/proto';
import { seconds } from '../seconds';
import { type Move, whenOpen } from './Move';

export const collectIdle = whenOpen(
  func.field,
  (me) => !isPoolFull(me.player) && !!me.tap(StageMsg.collectHangUp, { id: 0 }),
);

/** The later quick battles of a day are paid with earned diamonds. */
export const quickBattle = whenOpen(
  func.training,
  (me) =>
    !isPoolFull(me.player) && me.tap(QuickBattleMsg.CS_BATTLE_QUICK_ACCOUNT, { id: 0 }, seconds.screen)?.err_type === 0,
);

export const openBox: Move = (me) =>
  bagOf(me.player).all.some(({ id, kind, count }) => {
    const { dropid, buy_price } = me.game.st.GetItemData(kind) ?? {};
    if (!dropid || buy_price) return false;
    const [select_id = 0] = me.game.st.getGiftAllItemsAndGenes(dropid).items?.[0] ?? [];
    return me.tap(BagMsg.UseGoodsProto, { id, use_num: count, select_id });
  });

export const signIn = whenOpen(func.signIn, (me) => !!me.tap(SignInMsg.CS_SIGNIN_ACTION, {}));

export const claimDailyTask = whenOpen(func.dailyTasks, (me) => {
  const tasks = me.ask(DailyTaskMsg.list, {})?.task_msg ?? [];
  return (
    tasks.some(({ daily_id, award_num }) => award_num > 0 && me.tap(DailyTaskMsg.claimAward, { daily_id })) ||
    me
      .rows('cfg_missionDailyactive')
      .some((_, index) => me.tap(DailyTaskMsg.claimActivityAward, { award_id: index + 1 }))
  );
});

export const claimAchievement = whenOpen(func.achievements, (me) => {
  const steps = me.ask(AchievementMsg.list, {})?.achieve_list ?? [];
  return (
    steps.some(({ achieve_id }) => me.tap(AchievementMsg.claimReward, { achieve_id })) ||
    !!me.tap(AchievementMsg.claimPointsReward, {})
  );
});

export const claimLevelAward = whenOpen(func.levelAwards, (me) =>
  me.rows('cfg_levelAward').some(({ id }) => me.tap(LevelAwardMsg.claim, { stall_id: id })),
);

export const takeMail: Move = (me) =>
  (me.ask(MailMsg.CS_GET_MAIL_LIST_INFO, {})?.mail_list ?? []).some(({ id }) =>
    me.tap(MailMsg.CS_GET_EMAIL_EXTRA_GOODS, { mail_id: id }),
  );

export const shakeTree = whenOpen(func.moneyTree, (me) => !!me.tap(MoneyTreeMsg.shake, {}));

/** Buys the first shop item that the player can afford. */
export const buy = whenOpen(func.shop, (me) =>
  me.rows('cfg_marketItemgene').some(({ id }) => me.tap(ShopMsg.CS_SHOP_BUY_CARGO, { id, value: 1 })),
);

/** Makes a move that buys the first affordable thing in the mystery shop of a function. */
export const buyIn = (functionId: number): Move =>
  whenOpen(functionId, (me) => {
    const shop_id = me.rows('cfg_mysterystore').find(({ open_id }) => open_id === functionId)?.id;
    const shelf = me.ask(MysteryShopMsg.GetShopInfo, { shop_id })?.item_list ?? [];
    return shelf.some(({ id }) => me.tap(MysteryShopMsg.Getpurchase, { shop_id, id }));
  });

export const wish = whenOpen(func.wishingWell, (me) => !!me.tap(PrayMsg.pray, { times: 1 }, seconds.screen));

export const takeWish = whenOpen(func.wishStorage, (me) => !!me.tap(PrayMsg.takeAll, {}));

export const useVipCard = whenOpen(
  func.vip,
  (me) => !!me.tap(VipMsg.CS_USE_EXPdAN, { type: 0, goods_id: item.vipCard }),
);

export const claimRaceTarget = whenOpen(func.races, (me) =>
  me.rows('cfg_rankingActivityAwards').some(({ id }) => me.tap(RaceMsg.claimTargetReward, { finish_id: id })),
);

export const appraise = whenOpen(func.appraise, (me) => {
  const [stall_id] = me.tap(AppraiseMsg.deal, {}, seconds.screen)?.info_list ?? [];
  return stall_id !== undefined && !!me.tap(AppraiseMsg.openBox, { stall_id: Number(stall_id) });
});

export const answerQuestionnaire = whenOpen(func.questionnaire, (me) => {
  const { questionnaire_id, question = [] } = me.ask(QuestionnaireMsg.info, {}) ?? {};
  const answer_list = question.map(({ id }) => ({ id, answer: ['A'], advise: '没有' }));
  return !!me.tap(QuestionnaireMsg.submit, { questionnaire_id, answer_list }, seconds.screen * question.length);
});
