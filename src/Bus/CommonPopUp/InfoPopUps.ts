/*
 * Gathers config data for several info popups and opens them with records that are ready to show.
 * The methods are arrow functions held in fields, so the popup module can copy them to its own
 * fields and they still work without their object. The purchase dialog differs from the others: it
 * builds its text here and goes through the shared tips dialog.
 */
import { purchaseLimit } from '#src/config/challengePurchases';
import { rareFrameSrc } from '#src/config/quality';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { BossInfoDialogUIView } from './BossInfoDialogUIView';
import { CommonGetWayView } from './CommonGetWayView';
import { CommonRoleSkillView } from './CommonRoleSkillView';
import type { RoleSkills, SkillInfo } from './popUpTypes';
import { SkillInfoDialogUIView } from './SkillInfoDialogUIView';

/** Names indexed by `skill_type`. */
const skillTypes = ['普通攻击', '主动技能', '被动技能'];
const DIAMOND = "<img src='uiRes/common1/icon_diamond.png'></img>";
const NONE_LEFT = '#FD3F3F';
const SOME_LEFT = '#2ce309';

/** Info popups for bosses, skills, prices and item sources. */
export class InfoPopUps {
  readonly showBossInfoDialog = async (monsterId: number): Promise<void> => {
    const monster = m.st.getMonster(monsterId);
    if (!monster) return;
    const hero = m.st.GetHeroData(monster.profession ?? 0);
    // Initial skills come before passive ones. A monster whose profession has no hero data gets an
    // empty skill list but still has its dialog shown.
    const skills = [...(hero?.skill_initi ?? []), ...(hero?.skill_passive ?? [])];
    // An id without a skill row is left out.
    const skillItems = skills.flatMap((id): SkillInfo[] => {
      const row = m.st.getSkillItem(id);
      return row ? [{ id: row.id, icon: row.icon ?? '', name: row.name, frame: rareFrameSrc[0]! }] : [];
    });
    await m.uiMgr.showAndUpdateUI(BossInfoDialogUIView, {
      skillItems,
      bossDesc: monster.desc ?? '',
      bossIcon: m.st.getMonsterHeadIcon(monsterId),
      bossName: monster.monstername,
      bossTypeDesc: hero?.role_feature ?? '',
    });
  };

  readonly showSkillInfoDialog = async (skill: SkillInfo): Promise<void> => {
    const row = m.st.getSkillItem(skill.id);
    // A missing row or type gives index -1, which has no name, so the type text is empty. Type 1
    // gives "主动技能".
    const texts = { desc: row?.desc ?? '', typeDesc: skillTypes[row?.skill_type ?? -1] ?? '' };
    // The skill is spread last, so a description or type text that it brings along replaces the
    // one from the config.
    await m.uiMgr.showAndUpdateUI(SkillInfoDialogUIView, { ...texts, ...skill });
  };

  /**
   * The skill dialog is opened from the boss dialog, so it must not be left behind when that one
   * goes.
   */
  readonly hideBossInfoDialog = (): void => {
    m.uiMgr.hideUI(BossInfoDialogUIView);
    m.uiMgr.hideUI(SkillInfoDialogUIView);
  };

  readonly showRoleSkill = async (skills: RoleSkills): Promise<void> => {
    await m.uiMgr.showAndUpdateUI(CommonRoleSkillView, skills);
  };

  readonly showCommonGetWay = async (viewIds: readonly ViewId[], title?: string): Promise<void> => {
    await m.uiMgr.showAndUpdateUI(CommonGetWayView, { arr: viewIds, title });
  };

  /** Offers to buy another attempt. It asks even if no purchases are left; the server decides. */
  readonly showDiamondBuyTip = (copyId: number, bought: number, onSure: () => void): void => {
    const copy = m.st.getCopyOneData(copyId);
    // Prices are listed by the number of purchases already made: after two purchases, index 2
    // gives the third entry, and the price is the second value in it. A price of 0 is valid, and
    // only a missing one stops the dialog.
    const price = copy?.challenge_price?.[bought]?.[1];
    if (price === undefined) {
      ELog.e('此副本未配置购买价格， 副本表id为: ', copyId);
      return;
    }
    // With a limit of 5 and 2 bought, 3 are left and both numbers are green. At exactly 0 left,
    // the price and the count turn red.
    const left = purchaseLimit(copy, m.vip.vipGrade) - bought;
    const colored = (value: number) => RichTextUtil.HtmlDivFont(value, left === 0 ? NONE_LEFT : SOME_LEFT);
    const content = `是否消耗${DIAMOND}${colored(price)}购买一次挑战次数<br/>(今日可购买${colored(left)}次)`;
    void m.common_tips.showTipsDialog({
      title: '提示',
      content,
      sureBtn: { btnName: '确认', cb: onSure },
      cancelBtn: { btnName: '取消' },
    });
  };
}
