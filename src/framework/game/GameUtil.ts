import { DEFAULT_FONT, type DisplayNode, defaultTextStyle, type HtmlText, Label, services, set, timer } from '#engine';
import type { DetailPrefab } from '#src/Bus/Tip/detailTypes';
import { fillSystemText } from '#src/config/placeholders';
import { ViewIdConst } from '#src/config/viewIds';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { Toast } from '#src/ui/tips/Toast';
import { managerOf, methodOf } from '../app/managers';
import { chatCheckMaskWord, getWordFilterArr, inputCheckMaskWord } from './maskWords';

const HIGHEST_VIP = 15;
const TEXT_COLOR = '#E5E5E5';
/** Height of a line in a tip box, in font sizes. */
const LINE = 1.5;

/** The quick battle's dialogs. They would cover the screens that they link to. */
const quickBattleDialogs: ViewName[] = ['BattleQuickDialog', 'BattleAcountDialog'];

interface BoxContent {
  readonly title: string;
  readonly chilren: readonly { readonly text: string; readonly color: string }[];
}

function ask(content: string, btnName: string, cb: () => void): void {
  m.common_tips?.showTipsDialog({ title: '提示', content, sureBtn: { btnName, cb }, cancelBtn: {} });
}

function hideQuickBattle(): void {
  for (const dialog of quickBattleDialogs) m.uiMgr.hideUI(dialog);
}

const openRecharge = (): void => m.shop?.showReChargeView();

/** Helpers shared by the features: navigation, checks of what the player owns, and texts. */
export const GameUtil = {
  getWordFilterArr,
  chatCheckMaskWord,
  inputCheckMaskWord,

  goldNotEough: (): void => ask('金币不足，是否前往充值', '确认', openRecharge),
  honerNotEough: (): void => ask('荣誉值不足，是否前往充值', '确认', openRecharge),

  dimondNotEnough(): void {
    ask('钻石不足,是否前往充值', '确定', () => {
      hideQuickBattle();
      openRecharge();
    });
  },

  /** Tells the player that the purchase limit for quick battles is reached and that `vipGrade` allows more. */
  BattleQuickBuy(vipGrade: number): void {
    ask(`购买次数已达上限，升级到贵宾${vipGrade}可获取更多的购买次数，是否前往查看`, '确定', () => {
      hideQuickBattle();
      GameUtil.showVIPUiView();
    });
  },

  showVIPUiView: (_grade?: number): void => void m.main_m?.onVipBtnClick(),
  isHadNextVip: (): boolean => m.vip?.vipGrade !== HIGHEST_VIP,
  CheckHadNextVIP: (text: string): void => Toast.Show(text),

  async openItemsTip(itemId: number, showAccess = true): Promise<void> {
    await (await m.tip_m?.showDetail())?.items(itemId, null, showAccess);
  },
  async openSkillTip(...skill: Parameters<DetailPrefab['skill']>): Promise<void> {
    await (await m.tip_m?.showDetail())?.skill(...skill);
  },
  async openGenesTip(gene: Parameters<DetailPrefab['gene']>[0]): Promise<void> {
    await (await m.tip_m?.showDetail())?.gene(gene);
  },

  /** Opens the screen of a row of `cfg_uiview`. */
  openView(viewId: ViewId): void {
    if (viewId === ViewIdConst.CHARGE) {
      Toast.Show('充值系统尚未开启');
      return;
    }
    const row = m.st.table.cfg_uiview.row(viewId);
    m.common_tab?.hideETabView();
    if (!row?.module || !row.openfunc) return;
    const open = methodOf(managerOf(row.module), row.openfunc);
    if (open) open();
    else ELog.e(`no such method: ${row.module}.${row.openfunc}`);
  },

  /** Builds a system message: "$1" is the first argument, and references to game data are replaced by their values. */
  buildSystemChatMsg(args: readonly (string | number)[], template: string): string {
    ELog.d('.... 合成系统消息 ....', args, template);
    const text = RichTextUtil.convertSystemTable(fillSystemText(template, args));
    ELog.d('.... 拼接系统消息 ....', text);
    return text;
  },

  /** Whether at least `count` of the player's heroes have reached a level. */
  isGradleReachToNeed(count: number, grade: number): boolean {
    const roles = m.role_m?.getRolesMap();
    return roles !== undefined && [...roles.values()].filter((role) => role.grade >= grade).length >= count;
  },

  isCostMaterialEnough: (costs: readonly (readonly [itemId: number, amount: number])[] | undefined): boolean =>
    costs?.every(([itemId, amount]) => GameUtil.isItemEnough(itemId, amount)) ?? false,
  isItemEnough: (itemId: number, amount: number): boolean => (m.bag_m?.getNumByTabId(itemId) ?? 0) >= amount,

  checkHasHeroJob: (roleId: number): boolean =>
    m.role_m?.getRolesArr()?.some(({ role_id }) => role_id === roleId) ?? false,
  getTheMaxRoleLv: (): number => Math.max(0, ...(m.role_m?.getRolesArr() ?? []).map(({ grade }) => grade)),
  getMaxGrade(): number | undefined {
    const roles = m.role_m?.getRolesMap();
    return roles && Math.max(0, ...[...roles.values()].map(({ grade }) => grade));
  },

  /** Rounds values above 100,000 to ten thousands: 155,000 gives "16万". */
  formatToTenThousand: (value: number): string => (value > 100_000 ? `${Math.round(value / 10_000)}万` : String(value)),
  getNumberBit: (value: number): number => String(value).length,

  /** Calls back every second with the seconds left, starting after one second and ending with 0. */
  countTime(owner: unknown, seconds: number, callback: (left: number) => void): void {
    let left = seconds;
    const tick = (): void => {
      left--;
      if (left >= 0) callback(left);
      else timer.clear(owner, tick);
    };
    timer.loop(1000, owner, tick);
  },

  setDefultStyle(text: HtmlText): HtmlText {
    set(text.style, { fontSize: 26, family: DEFAULT_FONT, color: TEXT_COLOR });
    return text;
  },
  getLabel: (): Label => set(new Label(), { fontSize: 26 }),

  /** Fills a tooltip box with its title and one line per entry. */
  boxLayout(box: DisplayNode, { title, chilren }: BoxContent): DisplayNode {
    const heading = box.getChildByName('title') as Label;
    const group = box.getChildByName('group');
    heading.text = title;
    for (const [i, { text, color }] of chilren.entries()) {
      const label = set(GameUtil.getLabel(), { text, color });
      label.y = i * LINE * label.fontSize;
      group?.addChild(label);
    }
    box.height = heading.height + heading.y + chilren.length * LINE * heading.fontSize + 20;
    return box;
  },

  /** Width of a text on one line. */
  testTextWidth: (text: string, fontSize = 24, bold = false, font = DEFAULT_FONT): number =>
    services.measure(text, { ...defaultTextStyle, fontSize, bold, font }).width,
};
