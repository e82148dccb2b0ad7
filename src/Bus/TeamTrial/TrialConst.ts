/*
 * Holds the trial's ids, texts and image paths, together with the states of its overlay and the
 * lookups from a grade index to its word and image.
 */
import { MainButton } from '#src/config/buttonIds';

export const TrialConst = {
  viewId: 391803 as ViewId,
  btnId: MainButton.teamTrial,
  str: {
    resultLvl: '第{0}考',
    resultTime: '考核时长:{0}分{1}秒',
    loseTips: '下次努力,{0}分{1}秒内完成,可进入下一考',
    leaveSureLabel: '离开({0})',
    nextSureLabel: '下一考({0})',
    autoManageActiveTips: '通关评价达到{0}级激活自动托管',
    openAutoManageBtnStr: '开启托管',
    closeAutoManageBtnStr: '关闭托管',
    LvStrs: ['完美', '优秀', '良好', '中等', '普通'] as readonly string[],
    buyChallengeNumTipsStr: "是否消耗[钻石]{0}{1}[-]购买1次挑战次数<br/>(今日可购买[color='#2CE402']{2}次[-])",
  },
  progBarSkin: { bloodSkin: 'uiRes/teamTrial/progress_team_b.png', progSkin: 'uiRes/teamTrial/m_jy.png' },
  layerAutoIconRoot: 'uiRes/teamTrial/',
} as const;

/** The letter of each grade index. */
export enum TeamTrialScoreChar {
  /**
   * The order must match LvStrs, as one index serves both: 0 is S and 完美, 4 is D and 普通.
   */
  S,
  A,
  B,
  C,
  D,
}

export enum TeamTrialUIViewState {
  NONE,
  IN_COPY,
  IN_BATTLE,
}

/** Returns an empty string for a time that has earned no grade. */
export const gradeText = (grade: number | undefined): string => TrialConst.str.LvStrs[grade ?? -1] ?? '';

/**
 * Grade 1 gives img_flatfont_score_A.png. Zero is a real grade, so the check is for undefined and
 * not for a falsy value.
 */
export const gradeImage = (grade: number | undefined): string =>
  grade === undefined ? '' : `uiRes/battleWin/img_flatfont_score_${TeamTrialScoreChar[grade]}.png`;
