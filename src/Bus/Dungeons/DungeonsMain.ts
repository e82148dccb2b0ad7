/*
 * Draws the tower page and starts climbs from it. The tier list comes from the level table, while
 * the counts, the prices and the option for several challenges at once come from `m.dungons`,
 * which other code can change while the page is open. Opening the page selects the player's tier
 * and draws the stored counts, then draws them again when the server has answered. A click on the
 * challenge button passes a few checks, may lead through the purchase dialog, and ends in `enter`,
 * which swaps the page for the battle.
 */
import { challengePrice } from '#src/Bus/Common/challengeOffer';
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { LayerList, ownLayerOf } from '#src/Bus/Common/LayerList';
import { showRules } from '#src/Bus/Common/showRules';
import { text } from '#src/Bus/Common/text';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { EVipFunction } from '#src/Bus/Vip/CopyFunctions';
import type { FunctionRecord } from '#src/Bus/Vip/vipTypes';
import { MainButton } from '#src/config/buttonIds';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { DungeonsMainUI } from '#src/ui/scenes/Dungeons/DungeonsMainUI';
import { RichTextAlignType, RichTextUtil } from '#src/ui/text/RichTextUtil';
import { ON_AMBER } from '#src/ui/text/textColors';
import { UIPanel } from '#src/ui/view/UIPanel';

declare global {
  interface Views {
    DungeonsMain: DungeonsMain;
  }
}

const { frame } = ResConfig.engineUIRes.atlas;

type Level = Tables['cfg_instanceTower'];

/** The first level of each tier. */
const tiers = (): Level[] => {
  // Each row is compared with the one before it, so the rows of a tier must be adjacent in the
  // table. Tiers 1, 1, 2, 2 yield the rows at index 0 and 2; the first row has no predecessor and
  // is kept.
  const levels = [...m.st.table.cfg_instanceTower.rows.values()];
  return levels.filter(({ instance_tier }, index) => instance_tier !== levels[index - 1]?.instance_tier);
};

/** Lists the tower's tiers. The heroes' levels determine the player's tier. */
export class DungeonsMain extends UIPanel<DungeonsMainUI> {
  static readonly _name = 'DungeonsMain';
  static readonly ress = [...DungeonsMainUI.ress, 'uiRes/imgs/battle/img_tower_bg.png', frame];
  override layerType = LayerType.UseCommonTabViewLayer;
  override isPage = true;

  declare private layers: LayerList;

  override afterInit(): void {
    this.ui = new DungeonsMainUI();
    const { list, _panel, _notice, btn_challenge, btn_add, btn_vip } = this.ui;
    this.layers = new LayerList(list, _panel);
    EngineUtil.bindClickEvent(btn_challenge, this.challenge, this);
    EngineUtil.bindClickEvent(btn_add, () => m.dungons.popupBuyDialog(() => void this.refreshCounts()));
    EngineUtil.bindClickEvent(btn_vip, () => void m.vip.openVipFuntion(ECopy.Dungeons, this.onVipFunction));
    EngineUtil.bindClickEvent(_notice, () => {
      showRules(LanguageId.DUN_RULE, LanguageId.DUN_RULE_DES);
    });
  }

  override onLanguage(): void {
    // The entries keep the order of `tiers()`. The page converts between index and tier by adding
    // or subtracting 1, so tiers must be numbered from 1 without gaps.
    this.layers.entries = tiers().map(({ instance_tier, open_lv = [0, 0] }) => ({
      _id: String(instance_tier),
      _layer: text(LanguageId.DUN_TITLE) + text(LanguageId.COM_LAYER, text(LanguageId.COM_BASE_NUM_10 + instance_tier)),
      _condition: text(LanguageId.DUN_LAYERDES, ...open_lv),
    }));
    this.ui._notice.label = text(LanguageId.DUN_RULE);
    this.ui.btn_vip.label = text(LanguageId.COM_VIP_FUC);
  }

  override afterShow(): void {
    this.ui.btn_vip.visible = m.vip.hasVipFunc(ECopy.Dungeons);
    const own = ownLayerOf(tiers());
    // Tier 3 is entry 2. Without a tier of his own, the player keeps the selection that the list
    // already has.
    if (own) this.layers.current = own.instance_tier - 1;
    this.layers.refresh();
    this.ui.title.visible = this.layers.current >= 0;
    void this.refreshCounts();
  }

  override onClickMask(): void {
    m.common_tab.hideETabView();
  }

  // ── Challenges ──

  private async refreshCounts(): Promise<void> {
    // Draws the stored counts at once, so that the page is not blank while both requests are under
    // way.
    this.showCounts();
    await Promise.all([m.dungons.send_ChallengeNum(), m.dungons.send_BoughtdNum()]);
    m.main_m.updateBtnById(MainButton.tower);
    // The page may have been closed during the requests. The main screen's button above is updated
    // in either case.
    if (this.isShow()) this.showCounts();
  }

  showCounts(): void {
    const { challenge } = m.dungons;
    const { challenge_num, challenge_total, buy_num, buy_total } = challenge;
    const { btn_challenge, _surplus } = this.ui;
    _surplus.text = text(LanguageId.DUN_SURPLUS, challenge_num, challenge_total);
    // With no challenge left and 0 of 1 purchases made, the button stays active and shows a price.
    // With 1 of 1 made, it turns gray and ignores clicks. With a challenge left, it shows no
    // price.
    const canBuy = buy_num < buy_total;
    btn_challenge.gray = challenge_num < 1 && !canBuy;
    btn_challenge.mouseEnabled = !btn_challenge.gray;
    const isOffer = challenge_num < 1 && canBuy;
    const price = isOffer ? `[钻石] ${challengePrice(ECopy.Dungeons, buy_num)}` : '';
    const caption = childrenOf(btn_challenge).text;
    RichTextUtil.setStyle(caption, {
      width: btn_challenge.width,
      height: btn_challenge.height - 6,
      fontSize: 28,
      color: ON_AMBER,
      align: RichTextAlignType.center,
      valign: 'middle',
      bold: true,
    });
    caption.innerHTML = RichTextUtil.convertIMG(this.challengeText + price);
  }

  private get challengeText(): string {
    const { timesChanges, challenge } = m.dungons;
    // A setting of 3 with 2 challenges left gives "2倍挑战"; with 1 or 0 left, the plain caption
    // appears.
    const times = timesChanges?.isAutoAction ? Math.min(timesChanges.percent, challenge.challenge_num) : 1;
    return times > 1 ? `${times}倍挑战` : text(LanguageId.COM_CHALLENGE);
  }

  private challenge(): void {
    // The order matters: a full experience pool is reported before the player is asked to buy a
    // challenge.
    if (isHeldByCopy()) return;
    if (m.YMain.checkExpPoolisFull()) m.YMain.tipExpPoolisFull(() => m.common_tab.hideETabView());
    else if (m.dungons.challenge.challenge_num < 1) m.dungons.popupBuyDialog(() => this.enter(), true);
    else void this.enter();
  }

  private async enter(): Promise<void> {
    const { dungons, maincity_m } = m;
    // The list counts from 0, the server's tiers from 1. If the climb does not start, the page
    // stays open and the count is untouched.
    if (!(await dungons.send_EnterBattle(this.layers.current + 1))) return;
    // The challenge may have been paid with a ticket that the count does not reflect yet.
    dungons.challenge.challenge_num = Math.max(0, dungons.challenge.challenge_num - dungons.times);
    dungons.hidePanel();
    maincity_m.hide();
    await m.uiMgr.showUI('DungeonsBattle');
  }

  /**
   * An arrow function, because it is handed over as a bare callback and still needs `this`. Only
   * the setting for several challenges changes the caption, so only that one redraws it.
   */
  private readonly onVipFunction = (copy: ECopy, record: FunctionRecord): void => {
    if (copy !== ECopy.Dungeons) return;
    if (record.type === EVipFunction.AUTON_INSPIRE) {
      m.dungons.autoInspire = record;
      return;
    }
    m.dungons.timesChanges = record;
    this.showCounts();
  };
}
