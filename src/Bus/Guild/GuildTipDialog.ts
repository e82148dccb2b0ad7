/*
 * Runs guild founding, appointments, the bulletin, the application settings and the building
 * upgrades in one dialog. `showTypeTip` takes the mode and its data from the guild control, finds
 * the entry in `matters`, shows its box and calls its `draw`. The OK button calls the same entry's
 * `confirm`, which leads to a request through the guild model. While the dialog is open,
 * `refreshShared` calls the entry's `follow`, if it has one, to take in changes made elsewhere.
 */
import { NodeEvent } from '#engine';
import { CheckBoxComp } from '#src/Bus/Common/CheckBoxComp';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { GameUtil } from '#src/framework/game/GameUtil';
import type { Pt_New_role, Sc_10200014 } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GuildTipDialogUI } from '#src/ui/scenes/Guild/GuildTipDialogUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { showRefusal } from '#src/ui/tips/refusals';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { GuildHallView } from './GuildHallView';
import { GuildConst, GuildPost, guildAtlas } from './guildConst';
import { showCampUpgrade, showCentreUpgrade, showHallUpgrade, showShopUpgrade } from './upgradeBoxes';

const { TIP_CREATE, TIP_APPOINT, TIP_BULLETIN, TIP_APPLY_SET, TIP_HALL_UP, TIP_SKILL_UP, TIP_STORE_UP } = GuildConst;
const FULL = '#E63232';
const FREE = '#62E643';
const DESCRIPTION = '#7897C2';
const LEAST_NAME = 2;
/** Symbols that a sentence needs, though a name may not contain them. */
const PUNCTUATION = /[\p{P}\p{Sm}]/gu;

/** Appointment types: handing over the master's post, or assigning another post. */
const [HAND_OVER, APPOINT] = [1, 2];

interface Matter {
  readonly title: string;
  readonly box:
    | 'box_create'
    | 'box_appoint'
    | 'box_bulletin'
    | 'box_apply_set'
    | 'box_hall_up'
    | 'box_skill_up'
    | 'box_store_up'
    | 'box_camp_up';
  draw(data: unknown): void;
  confirm(): void;
  /** Shows what others have changed while the dialog is open. What the player has typed or chosen stays. */
  follow?(): void;
}

/** The dialog for all guild management actions. Each mode has its own box. */
export class GuildTipDialog extends UIPanel<GuildTipDialogUI> {
  static readonly _name = 'GuildTipDialog';
  static readonly ress = [...GuildTipDialogUI.ress, guildAtlas];
  override layerType = LayerType.TipsUILayer;
  override labelType = LabelType.Dynamic;

  /**
   * The mode drawn last; `refreshShared` and `onConfirm` use it to find the entry in `matters`.
   */
  private kind = 0;
  private member: Pt_New_role | undefined;
  /** The posts that the dialog offers. The player's own post may change while it is open. */
  private posts: readonly number[] = [];
  /** The guild's bulletin and settings when they were last shown. */
  private bulletin = '';
  private settings: Pick<Sc_10200014, 'combat' | 'auto_examine'> = { combat: 0, auto_examine: 0 };

  /**
   * One entry per mode. A new mode needs an entry here and its box in the union of `Matter`,
   * because `showTypeTip` hides the other boxes by going through these entries.
   */
  private readonly matters: Readonly<Record<number, Matter>> = {
    [TIP_CREATE]: {
      title: '创建兵团',
      box: 'box_create',
      draw: () => this.drawCreation(),
      confirm: () => this.create(),
    },
    [TIP_APPOINT]: {
      title: '官职任命',
      box: 'box_appoint',
      draw: (data) => this.drawPosts(data as Pt_New_role),
      follow: () => this.followPosts(),
      confirm: () => this.appoint(),
    },
    [TIP_BULLETIN]: {
      title: '公告编辑',
      box: 'box_bulletin',
      draw: (data) => this.drawBulletin(data as string | undefined),
      follow: () => this.followBulletin(),
      confirm: () => this.publish(),
    },
    [TIP_APPLY_SET]: {
      title: '申请设置',
      box: 'box_apply_set',
      draw: (data) => this.drawSettings(data as Sc_10200014),
      follow: () => this.followSettings(),
      confirm: () => this.set(),
    },
    [TIP_HALL_UP]: {
      title: '大厅升级',
      box: 'box_hall_up',
      // `confirm` reads nothing from this box, so drawing it all again loses no input.
      follow: () => this.showTypeTip(),
      draw: () => GuildHallView.hall && showHallUpgrade(this.ui, GuildHallView.hall),
      confirm: () => void m.guild_m.model.requestHallUp(),
    },
    [TIP_SKILL_UP]: {
      title: '研发中心升级',
      box: 'box_skill_up',
      follow: () => this.showTypeTip(),
      draw: () => m.guild_m.state.skills && showCentreUpgrade(this.ui, m.guild_m.state.skills),
      confirm: () => void m.guild_m.model.requestGuildSkillBuildUp(),
    },
    [TIP_STORE_UP]: {
      title: '商店升级',
      box: 'box_store_up',
      follow: () => this.showTypeTip(),
      draw: () => m.guild_m.state.shop && showShopUpgrade(this.ui, m.guild_m.state.shop),
      confirm: () => void m.guild_m.model.requestGuildShopUp(),
    },
    [GuildConst.TIP_CAMP_UP]: {
      title: '营地升级',
      box: 'box_camp_up',
      follow: () => this.showTypeTip(),
      draw: () => m.guild_m.state.camp && showCampUpgrade(this.ui, m.guild_m.state.camp),
      confirm: () => void m.guild_m.model.reqGuildCampUp(),
    },
  };

  override afterInit(): void {
    this.ui = new GuildTipDialogUI();
    popUpOf(this.ui.popView, () => this.onHide());
    EngineUtil.bindClickEvent(this.ui.btn_ok, this.onConfirm, this);
  }

  override afterShow(): void {
    this.showTypeTip();
  }

  override afterHide(): void {
    // Takes off the listener that `drawBulletin` adds, so none is left once the dialog is hidden.
    this.ui.text_bulletin.off(NodeEvent.INPUT, this, this.dropLineBreaks);
  }

  /** Draws the mode that the dialog was last opened with. */
  showTypeTip(): void {
    // Nothing is drawn while the dialog is hidden, since `afterShow` comes here once it opens.
    if (!this.isShow()) return;
    const { ui } = this;
    const { control } = m.guild_m;
    this.kind = control.getTipType();
    const matter = this.matters[this.kind];
    // A mode without an entry draws nothing, and because `kind` is already set, the OK button does
    // nothing either.
    if (!matter) return;
    for (const { box } of Object.values(this.matters)) ui[box].visible = box === matter.box;
    matter.draw(control.getTipData());
    popUpOf(ui.popView, () => this.onHide()).updateTitle(matter.title);
  }

  /** Called after a change to the guild. */
  refreshShared(): void {
    // Modes without `follow`, such as founding a guild, stay untouched.
    this.matters[this.kind]?.follow?.();
  }

  onConfirm(): void {
    this.matters[this.kind]?.confirm();
  }

  // ── Founding a guild ──

  private drawCreation(): void {
    const { text_input, create_num, btn_ok } = this.ui;
    text_input.text = '';
    create_num.text = String(m.st.getGuildLvInfo(1)?.create_cost?.[0]?.[1] ?? 0);
    // The box has its own caption for the button, with the price.
    btn_ok.label = '';
  }

  private create(): void {
    const name = this.ui.text_input.text.trim();
    // The length is taken after trimming, so a single letter between spaces counts as 1 and is
    // refused.
    if (name.length < LEAST_NAME) {
      showRefusal('兵团名称不规范');
      return;
    }
    // The request waits for the word check and goes out only if that reports true.
    GameUtil.inputCheckMaskWord(name, true, (isFit) => {
      if (isFit) void m.guild_m.model.requestCreateGuild(name);
    });
  }

  // ── Posts ──

  private drawPosts(member: Pt_New_role): void {
    this.member = member;
    const { radio_check, txt_member, btn_ok } = this.ui;
    txt_member.text = member.faction_role_name;
    const { master, deputy, elder, member: none } = GuildPost;
    // The order matters: `appoint` looks up the selected radio index in this list, and
    // `setAppointDiv` writes its lines in the same order. Index 1 is the deputy when the master
    // appoints, but an ordinary member when anyone else does.
    this.posts = this.isMaster ? [master, deputy, elder, none] : [elder, none];
    // The radio buttons get blank labels, one per post, because the text comes from
    // `setAppointDiv`.
    radio_check.labels = this.posts.map(() => ' ').join(',');
    // Nothing is chosen at first. Index -1 finds no post, so `appoint` refuses until the player
    // picks one.
    radio_check.selectedIndex = -1;
    btn_ok.label = '任 命';
    this.setAppointDiv();
  }

  private followPosts(): void {
    const members = m.guild_m.state.myGuildData?.role_list ?? [];
    // If the member is no longer in the guild, the dialog closes. Otherwise only the text is
    // rewritten, which keeps the chosen post.
    if (members.some(({ faction_role_id }) => faction_role_id === this.member?.faction_role_id)) this.setAppointDiv();
    else this.onHide();
  }

  private get isMaster(): boolean {
    return m.guild_m.guildpos === GuildPost.master;
  }

  /** Writes one line per post: its name, how many members hold it and its duties. */
  setAppointDiv(): void {
    const { bassinfo_list = [], deputy = 0, elder = 0 } = m.guild_m.state.myGuildData ?? {};
    const row = m.st.getGuildLvInfo(bassinfo_list[0]?.faction_lv ?? 1);
    const span = (text: string, color?: string) => RichTextUtil.HtmlDivFont(text, color, false, 22);
    // A full post is red: 2 of 2 uses `FULL`, 1 of 2 uses `FREE`. Without a known maximum, `(0/0)`
    // counts as full too.
    const count = (held: number, most = 0) => span(`(${held}/${most})`, held >= most ? FULL : FREE);
    const elders = span('长老') + count(elder, row?.elder_num) + span('：入宗审批，踢出成员', DESCRIPTION);
    // Tests `posts` and not `isMaster`, so the lines still match the radio buttons if the player's
    // post changes meanwhile.
    const lines = this.posts.includes(GuildPost.master)
      ? [
          span('团长') + span(`(1/${row?.master_num ?? 1})`, FULL) + span('：任命官员，建筑升级', DESCRIPTION),
          span('副团长') + count(deputy, row?.deputy_master_num) + span('：任命官员，建筑升级', DESCRIPTION),
          elders,
          span('成员') + span('：兵团的基础成员', DESCRIPTION),
        ]
      : [elders, span('成员:') + span('兵团的基础成员', DESCRIPTION)];
    const { appoint_div } = this.ui;
    RichTextUtil.setStyle(appoint_div, { width: 478, height: 220, fontSize: 22, leading: 35, color: '#FFFFFF' });
    appoint_div.innerHTML = lines.join('<br>');
  }

  private appoint(): void {
    const { radio_check } = this.ui;
    const post = this.posts[radio_check.selectedIndex];
    if (!post || !this.member) {
      showRefusal('请选择您的操作');
      return;
    }
    const kind = post === GuildPost.master ? HAND_OVER : APPOINT;
    void m.guild_m.model.requestSetGuildPosi(kind, this.member.faction_role_id, post);
    // Clears the choice, so another request needs a new one.
    radio_check.selectedIndex = -1;
  }

  // ── Bulletin ──

  private drawBulletin(text = ''): void {
    const { text_bulletin, btn_ok } = this.ui;
    this.bulletin = text;
    text_bulletin.text = text;
    // Removed before it is added, so that drawing the mode again does not leave two listeners.
    text_bulletin.off(NodeEvent.INPUT, this, this.dropLineBreaks).on(NodeEvent.INPUT, this, this.dropLineBreaks);
    btn_ok.label = '确 认';
  }

  private followBulletin(): void {
    const { announcement = '' } = m.guild_m.state.myGuildData ?? {};
    const { text_bulletin } = this.ui;
    // Text equal to the bulletin last shown counts as unedited and follows the change. If `A` was
    // shown and `B` is now published, a field with `A` turns to `B`, but one with `A!` stays.
    if (text_bulletin.text === this.bulletin) text_bulletin.text = announcement;
    // Must come after the comparison, which needs the old bulletin.
    this.bulletin = announcement;
  }

  private dropLineBreaks(): void {
    const { text_bulletin } = this.ui;
    const line = text_bulletin.text.replaceAll(/[\r\n]/g, '');
    // Assigned only if a line break was removed, so ordinary typing leaves the field alone.
    if (line !== text_bulletin.text) text_bulletin.text = line;
  }

  private publish(): void {
    const { text } = this.ui.text_bulletin;
    // Only the checked copy loses its punctuation: `Hi, all!` is checked with spaces for the comma
    // and the exclamation mark, but sent as typed.
    GameUtil.inputCheckMaskWord(text.replaceAll(PUNCTUATION, ' '), true, (isFit) => {
      if (isFit) void m.guild_m.model.requestSetBulletin(text);
    });
  }

  // ── Applications ──

  private drawSettings({ combat, auto_examine }: Sc_10200014): void {
    this.settings = { combat, auto_examine };
    this.ui.text_power.text = powerText(combat);
    this.automatic?.setCheckShow(auto_examine === 1);
    this.ui.btn_ok.label = '确 认';
  }

  /** Confirming must not undo what another officer has just set. */
  private followSettings(): void {
    const { ApplyData } = m.guild_m.control;
    if (!ApplyData) return;
    const { settings, automatic } = this;
    const { text_power } = this.ui;
    const { combat, auto_examine } = ApplyData;
    // Each setting is compared by itself. If 5000 was shown, a field still at 5000 takes the new
    // value, while a typed 6000 stays, whatever happens to the checkbox.
    if (text_power.text === powerText(settings.combat)) text_power.text = powerText(combat);
    // Without the component, `isCheck` is undefined and equals neither true nor false, so nothing
    // is set.
    if (automatic?.isCheck === (settings.auto_examine === 1)) automatic.setCheckShow(auto_examine === 1);
    this.settings = { combat, auto_examine };
  }

  private get automatic(): CheckBoxComp | undefined {
    return this.ui.check_auto.getComponent(CheckBoxComp);
  }

  private set(): void {
    // `parseInt` reads the leading digits, so `5000abc` gives 5000. Text without a number becomes
    // 0, and `-5` is raised to 0.
    const power = Math.max(0, Number.parseInt(this.ui.text_power.text, 10) || 0);
    void m.guild_m.model.requestApplySet(power, Number(this.automatic?.isCheck));
  }
}

/**
 * A requirement of 0 appears as an empty field, which `set` reads back as 0.
 */
const powerText = (power: number): string => (power > 0 ? String(power) : '');
